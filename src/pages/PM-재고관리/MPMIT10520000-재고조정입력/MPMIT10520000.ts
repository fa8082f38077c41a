/*
 * Enters stock adjustments in two tabs, the adding one first.
 */
import { documentTabsPage } from '../../../families/document/document-page';
import { newAdjustment } from '../adjustment';

export const MPMIT10520000 = documentTabsPage({ title: '재고관리 ▶ 재고조정입력', tabs: [newAdjustment('2'), newAdjustment('1')] });

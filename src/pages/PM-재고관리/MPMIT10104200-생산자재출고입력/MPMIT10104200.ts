/*
 * Puts the tabs that `releaseTab` makes for '1' and '2' on one entry page.
 */
import { documentTabsPage } from '../../../families/document/document-page';
import { releaseTab } from '../release-lines';

export const MPMIT10104200 = documentTabsPage({ title: '재고관리 ▶ 생산자재출고입력', tabs: [releaseTab('1'), releaseTab('2')] });

/*
 * Builds the detail page where a listed sales return is edited.
 */
import { documentPage } from '../../../families/document/document-page';
import { salesReturn } from '../sales-return';

export const MPMSL10372100 = documentPage({ ...salesReturn.edit, title: '영업관리 ▶ 출고반품수정 ▶ 출고반품수정상세' });

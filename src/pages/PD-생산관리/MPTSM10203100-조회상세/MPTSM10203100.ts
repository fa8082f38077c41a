/*
 * Shows one work result as workResultInquiry declares it, adding only the title.
 */
import { inquiryDetailPage } from '../../../families/document-inquiry/document-inquiry';
import { workResultInquiry } from '../work-result';

export const MPTSM10203100 = inquiryDetailPage({ ...workResultInquiry, title: '생산관리 ▶ 작업실적조회 ▶ 작업실적조회상세' });

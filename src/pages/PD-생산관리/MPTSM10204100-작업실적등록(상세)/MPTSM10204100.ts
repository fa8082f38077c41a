/*
 * Shows the result found by the worker's scan, declared like the other inquiry detail.
 */
import { inquiryDetailPage } from '../../../families/document-inquiry/document-inquiry';
import { workResultInquiry } from '../work-result';

export const MPTSM10204100 = inquiryDetailPage({ ...workResultInquiry, title: '생산관리 ▶ 작업실적등록(작업자) ▶ 작업실적등록(상세)' });

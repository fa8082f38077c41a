import { documentPage } from '../../../families/document/document-page';
import { EnvSettings } from '../../../services/env-settings';
import { salesOrder, salesOrderHeadRows, salesOrderPage, salesOrderReplies } from '../sales-order';

export const MPMSL10160000 = documentPage({
  ...salesOrderPage({ replies: salesOrderReplies('reset', 'reset') }),
  title: '영업관리 ▶ 수주입력',
  open: (_row: void, common) => {
    const user = EnvSettings.USER_DEFAULT;
    return {
      ...salesOrder.emptyHead,
      bizInfo: { cd: user.BIZ_CD ?? '', nm: user.BIZ_NM ?? '', DEPT_EMP_CD: user.DEPT_EMP_CD },
      soDate: common.getToday(),
      custInfo: { cd: user.SALES_CUST_CD ?? '', nm: user.SALES_CUST_NM ?? '' },
      ucInfo: { cd: user.SALES_UC_TYPE ?? '', nm: user.SALES_UC_TYPE_NM ?? '' },
    };
  },
  head: salesOrderHeadRows({ bizInfo: { locked: (head) => head.soNo !== '' } }),
});

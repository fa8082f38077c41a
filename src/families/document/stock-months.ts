import type { CommonService } from '../../services/common-service';
import { EnvSettings } from '../../services/env-settings';
import type { DocumentTools, HeadField } from './document-declaration';
import type { Picked } from './head-fields';

/** The unit's last closed month when the date lies in a closed one, else "". Only where the company closes months. */
export const closedMonthOf = (biz: string, date: string, common: CommonService): string =>
  EnvSettings.PM_CLOSE_YN === '1' && biz && date ? common.closedMonth(biz, date.replaceAll('-', '')) : '';

interface StockMonths<Head> {
  /** For the business unit: where its month is closed, another date is to be chosen. */
  unit: Pick<HeadField<Head>, 'accepts'>;
  /** For the date: it can't go into a closed month and stays as it was. */
  date: Pick<HeadField<Head>, 'accepts'>;
  /** Whether lines can be entered. Who says no has told why. */
  isOpen(page: DocumentTools<Head>): boolean;
}

/** Documents that move stock aren't dated into a month that is closed for it. `field`: the head's date. */
export function stockMonths<Head extends { bizInfo: Picked }>(field: keyof Head & string): StockMonths<Head> {
  const dateOf = (head: Head) => String(head[field]);
  const accepts =
    (otherwise: Partial<Head> | undefined): HeadField<Head>['accepts'] =>
    async ({ common }, head) => {
      if (!closedMonthOf(head.bizInfo.cd, dateOf(head), common)) return {};
      await common.checkCloseDate(head.bizInfo.cd, dateOf(head).replaceAll('-', ''));
      return otherwise;
    };
  return {
    unit: { accepts: accepts({ [field]: '' } as Partial<Head>) },
    date: { accepts: accepts(undefined) },
    isOpen: (page) => {
      const head = page.head();
      const closed = closedMonthOf(head.bizInfo.cd, dateOf(head), page.common);
      if (closed) page.warn(`재고마감되었습니다.다시 확인하시기 바랍니다.<br>최종마감월:${closed}`, field);
      return !closed;
    },
  };
}

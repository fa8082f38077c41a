import type { CommonService } from '../../services/common-service';
import { EnvSettings } from '../../services/env-settings';
import type { DocumentTools, HeadField } from '../document/document-declaration';
import type { Picked } from '../document/head-fields';

/** The company's settings by which months are closed: for all stock, or for production's. */
type CloseSetting = 'PM_CLOSE_YN' | 'PD_CLOSE_YN';

/** The unit's last closed month when the date lies in a closed one, else "". Only where the company closes months. */
const closedMonthOf = (biz: string, date: string, common: CommonService, closedBy: readonly CloseSetting[] = ['PM_CLOSE_YN']): string =>
  closedBy.some((setting) => EnvSettings[setting] === '1') && biz && date ? common.closedMonth(biz, date.replaceAll('-', '')) : '';

export interface StockMonths<Head> {
  /** For the business unit: where its month is closed, another date is to be chosen. */
  unit: Pick<HeadField<Head>, 'accepts'>;
  /** For the date: it can't go into a closed month and stays as it was. So does a unit that is chosen for a date. */
  date: Pick<HeadField<Head>, 'accepts'>;
  /** Whether lines can be entered. Who says no has told why. */
  isOpen(page: DocumentTools<Head>): boolean;
  /** An existing document's head: nothing of it can be changed any more where the month is closed. */
  lock<Found extends Head>(head: Found, common: CommonService): Found;
}

interface MonthRules<Head> {
  closedBy?: readonly CloseSetting[];
  /** The units whose books the document changes. */
  units?(head: Head): readonly Picked[];
  /** What is closed, where lines can't be entered. */
  closed?(): string;
}

/** For documents that change the books of production as well. */
export const ofBothBooks = {
  closedBy: ['PM_CLOSE_YN', 'PD_CLOSE_YN'],
  closed: () => (EnvSettings.PD_CLOSE_YN === '1' ? '생산재고마감' : '물류재고마감'),
} as const satisfies MonthRules<unknown>;

/** Documents that move stock aren't dated into a month that is closed for it. `field`: the head's date. */
export function stockMonths<Head extends { bizInfo: Picked }>(field: keyof Head & string, rules: MonthRules<Head> = {}): StockMonths<Head> {
  const { closedBy, units = ({ bizInfo }) => [bizInfo], closed = () => '재고마감' } = rules;
  const dateOf = (head: Head) => String(head[field]);
  const closedUnit = (head: Head, common: CommonService) => units(head).find(({ cd }) => closedMonthOf(cd, dateOf(head), common, closedBy));
  const accepts =
    (otherwise: Partial<Head> | undefined): HeadField<Head>['accepts'] =>
    async ({ common }, head) => {
      const unit = closedUnit(head, common);
      if (!unit) return {};
      await common.checkCloseDate(unit.cd, dateOf(head).replaceAll('-', ''));
      return otherwise;
    };
  return {
    unit: { accepts: accepts({ [field]: '' } as Partial<Head>) },
    date: { accepts: accepts(undefined) },
    isOpen: (page) => {
      const head = page.head();
      const unit = closedUnit(head, page.common);
      const month = unit && closedMonthOf(unit.cd, dateOf(head), page.common, closedBy);
      if (month) page.warn(`${closed()}되었습니다.다시 확인하시기 바랍니다.<br>최종마감월:${month}`, field);
      return !month;
    },
    lock: (head, common) => ({ ...head, isCloseYn: !!closedUnit(head, common) }),
  };
}

import { salesReturn } from './sales-return';
import { type PrintTools, type PrintedHead, type PrintedLine, printEntered, printedGoods, totalText } from './statement';

const { number, amounts } = salesReturn.declared.names;

/** Dated by the day on which the customer gets it. On it a return is the opposite of a sale: all but the prices is negative. */
export const printSalesReturn = (head: PrintedHead, lines: readonly PrintedLine[], page: PrintTools): Promise<void> =>
  printEntered(lines, page, () => {
    const { quantity, sum, ...goods } = printedGoods(lines, amounts, figures, -1);
    return {
      ...goods,
      date: page.common.getToday(''),
      number: head[number.head],
      supplier: head.bizInfo.nm,
      customer: head.custInfo.nm,
      totals: [
        ['총매출액', '0'],
        ['반 품 액', sum],
        ['순매출액', sum],
        ['총 수 량', quantity],
      ],
      foot: ['현금입금', '카드입금', '통장입금'].map((payment) => totalText([payment, '0'])),
    };
  });

const figures = new Intl.NumberFormat('en-US', { maximumFractionDigits: 6, signDisplay: 'negative', useGrouping: false });

/*
 * Checks the printed text of shipments and sales returns, with `asText` turning print elements
 * into lines that can be compared. The first group lays out a statement directly through
 * `statementElements`. The other two replace `ReceiptPrinter.send` and read what reached it, so
 * they also cover the loading box, the alerts and the cases where nothing is sent. The clock, the
 * spies and `USER_DEFAULT` are global, so each group puts back what it has changed after every
 * test.
 */
import type { PrintElement } from '../../device/receipt-layout';
import { ReceiptPrinter } from '../../device/receipt-printer';
import { CommonService } from '../../services/common-service';
import { EnvSettings } from '../../services/env-settings';
import { printSalesReturn } from './sales-return-statement';
import { printShipments, shipmentStatement } from './shipment-statement';
import { statementElements } from './statement';

describe('shipmentStatement', () => {
  afterEach(() => {
    vi.useRealTimers();
    EnvSettings.USER_DEFAULT = {};
  });

  it('is printed with its saved lines, their totals and the rules at their places', () => {
    // Months count from zero, so this is 16 March 2024. It is a day after the document's date on
    // purpose of the check: the expected line shows the day of the document, 24.03.15, with the
    // time of the clock, 14:05.
    vi.useFakeTimers({ now: new Date(2024, 2, 16, 14, 5) });
    EnvSettings.USER_DEFAULT = {
      BUSNPLC_REGS_NO: '126-81-12345',
      REPSTV_NM: '김한빛',
      BUSNPLC_ADDR: '경기 이천시 부발읍 경충대로 2091',
      BUSNPLC_NO: '031-063-2000',
      DEPT_EMP_NM: '김하늘',
    };
    const head = { number: 'SH24030007', date: '20240315', supplier: '이천본사', customer: '새벽마트' };
    // Each line brings a case of its own: a price as text, a quantity to be rounded, amounts that
    // are empty, undefined or null, and a line without a number, which is left out. The quantities
    // 3 + 1.23456 - 0.5 make 3.73456, printed as 3.735. The sums 4950 + 1357950 make 1,362,900,
    // without the 900 of the unsaved line.
    const lines = [
      { ITM_LINE_NO: 1, ITM_NM: '참기름', SALES_QTY: 3, SALES_UC: '1500.00', SALES_AMT_KOR: 4500, SALES_VAT: 450, SALES_AMT_SUM: 4950 },
      {
        ITM_LINE_NO: 2,
        ITM_NM: '들깨',
        SALES_QTY: 1.23456,
        SALES_UC: 1e6,
        SALES_AMT_KOR: 1234500,
        SALES_VAT: 123450,
        SALES_AMT_SUM: 1357950,
      },
      { ITM_LINE_NO: 3, ITM_NM: '견본', SALES_QTY: -0.5, SALES_UC: 1.0005, SALES_AMT_KOR: '', SALES_VAT: undefined, SALES_AMT_SUM: null },
      { ITM_NM: '아직 저장되지 않은 품목', SALES_QTY: 9, SALES_AMT_SUM: 900 },
    ];

    const elements = statementElements(shipmentStatement(head, lines), new CommonService());

    // The positions follow from the counts. Three items end at 400 + 2 * 30 * 3 = 580, two totals
    // at 580 + 10 + 60 = 650, four taxes at 650 + 10 + 120 = 780, and the page is 780 + 110 = 890
    // high. The line feed put in front lets the expected text start on a line of its own.
    expect(`\n${elements.map(asText).join('')}`).toBe(`
<page 890>
<2 x 2>   거래명세서
<dot 20>
24.03.15금  007-14:05   외상매출
<line 0 85>
<dot 10>
사업번호 : 126-81-12345
공 급 자 : 이천본사
대 표 자 : 김한빛
경기 이천시 부발읍 경충대로 2091
전화: 031-063-2000
사원: 김하늘
<line 0 310>
<dot 10>
<2 x 4>새벽마트
<line 0 385>
<dot 10>
참기름
       3 *    1,500 =      4,500
들깨
   1.235 * 1,000,000 =  1,234,500
견본
    -0.5 *    1.001 =          0
<line 0 580>
<dot 10>
총매출액 :             1,362,900
총 수 량 :                 3.735
<line 0 650>
<dot 10>
과세품목 :             1,239,000
면세품목 :                     0
부 가 세 :               123,900
합계금액 :             1,362,900
<dot 10>
<line 0 780>
<dot 10>
    서명                    (인)
`);
  });
});

describe('printShipments', () => {
  afterEach(() => {
    vi.restoreAllMocks();
  });

  it('goes on when the lines of one shipment are missing and the printer fails at another', async () => {
    const alerts = vi.spyOn(window, 'alert').mockReturnValue();
    // The one-time answer is used up first, so the failure falls on SH001 and the later call
    // succeeds.
    const send = vi.spyOn(ReceiptPrinter, 'send').mockResolvedValue({}).mockResolvedValueOnce({ failure: '프린터가 꺼져 있습니다.' });
    // SH002 gets no lines. Its head is then undefined, and the loop goes on before anything is
    // printed.
    const select = async (_path: string, { SALES_NO }: { SALES_NO: string }) =>
      SALES_NO === 'SH002' ? [] : [{ SALES_NO, SALES_DT: '20240315', CUST_NM: '새벽마트', ITM_LINE_NO: 1, ITM_NM: '참기름' }];
    const messageBox = { loadType: {}, showLoading: vi.fn(), closeLoading: vi.fn() };
    // Only the members that printing uses are faked, which is why the cast goes through `unknown`.
    const list = { common: new CommonService(), messageBox, dbhelper: { select } } as unknown as Parameters<typeof printShipments>[2];

    await printShipments([{ SALES_NO: 'SH001' }, { SALES_NO: 'SH002' }, { SALES_NO: 'SH003' }], '이천본사 외 1건', list);

    const printed = send.mock.calls.map(([elements]) => elements.map(asText).join(''));
    // The date line prints the last three characters of the number, so these two texts show that
    // SH001 and SH003 were sent, in that order.
    expect(printed).toEqual([expect.stringContaining('  001-'), expect.stringContaining('  003-')]);
    expect(alerts.mock.calls).toEqual([['프린터가 꺼져 있습니다.']]);
    // Two and not three, as SH002 never opens the loading box. The failed SH001 counts, because
    // the box is closed before the failure is looked at.
    expect(messageBox.closeLoading).toHaveBeenCalledTimes(2);
  });
});

describe('printSalesReturn', () => {
  afterEach(() => {
    vi.useRealTimers();
    vi.restoreAllMocks();
  });

  // The head carries no date, so the date on paper has to come from the clock.
  const head = { bizInfo: { nm: '이천본사' }, salesRtnNo: 'SR24030012', custInfo: { nm: '새벽마트' } };
  const messageBox = { loadType: {}, showLoading: vi.fn(), closeLoading: vi.fn(), show: vi.fn() };
  const page = { common: new CommonService(), messageBox } as unknown as Parameters<typeof printSalesReturn>[2];

  it('is the opposite of a sale, dated by the day on which it is printed', async () => {
    vi.useFakeTimers({ now: new Date(2024, 2, 16, 14, 5) });
    const send = vi.spyOn(ReceiptPrinter, 'send').mockResolvedValue({});
    // Null amounts and missing ones both have to print as 0. The quantities 3 + 0.1 + 0.2 must
    // come out as -3.3, with no floating-point remainder, and the unsaved 9 must stay out.
    await printSalesReturn(
      head,
      [
        {
          ITM_LINE_NO: 1,
          ITM_NM: '참기름',
          RTN_QTY: 3,
          SALES_RTN_UC: 1000,
          SALES_RTN_AMT_KOR: '3000',
          SALES_RTN_VAT: 300,
          SALES_RTN_AMT_SUM: 3300,
        },
        { ITM_LINE_NO: 2, ITM_NM: '견본', RTN_QTY: 0.1, SALES_RTN_UC: null, SALES_RTN_AMT_KOR: null, SALES_RTN_AMT_SUM: null },
        { ITM_LINE_NO: 3, ITM_NM: '들깨', RTN_QTY: 0.2 },
        { ITM_NM: '아직 저장되지 않은 품목', RTN_QTY: 9 },
      ],
      page,
    );

    const printed = send.mock.calls[0]![0].map(asText).join('');
    // With four totals the rules move down: 580 + 10 + 120 = 710, then four taxes to 840, and 840
    // + 110 = 950.
    expect(printed).toContain('<page 950>');
    expect(printed).toContain('24.03.16토  012-14:05   외상매출');
    // The sign turns quantities and amounts but not the price: -3 * 1000 = -3000. A zero keeps no
    // minus sign, and the figures have no thousands separators here, unlike those of a shipment.
    expect(`\n${printed.slice(printed.indexOf('참기름'))}`).toBe(`
참기름
      -3 *     1000 =      -3000
견본
    -0.1 *        0 =          0
들깨
    -0.2 *        0 =          0
<line 0 580>
<dot 10>
총매출액 :                     0
반 품 액 :                 -3300
순매출액 :                 -3300
총 수 량 :                  -3.3
<line 0 710>
<dot 10>
과세품목 :                 -3000
면세품목 :                     0
부 가 세 :                  -300
합계금액 :                 -3300
<dot 10>
<line 0 840>
<dot 10>
현금입금 :                     0
카드입금 :                     0
통장입금 :                     0
`);
  });

  it('needs a saved line', async () => {
    const send = vi.spyOn(ReceiptPrinter, 'send');
    // The only line has no `ITM_LINE_NO`, so the page shows the message and the printer isn't
    // reached.
    await printSalesReturn(head, [{ ITM_NM: '참기름' }], page);
    expect(messageBox.show).toHaveBeenCalledWith('출력할 데이터가 없습니다.');
    expect(send).not.toHaveBeenCalled();
  });
});

/** Large texts have no line feed of their own. */
function asText(element: PrintElement): string {
  const { type, ...fields } = element;
  // Tests `element.type` and not the copy in `type`, as this is what narrows `element` to a text
  // for the line below.
  if (element.type !== 'text') return `<${[type, ...Object.values(fields)].join(' ')}>\n`;
  return element.fontWidth ? `<${element.fontWidth} x ${element.fontHeight}>${element.text}\n` : element.text;
}

import type { Database } from './database.ts';
import { addLine, amountColumn, openDocument, type DocumentKind } from './documents.ts';
import { purchaseOrder } from './kinds/purchase-order.ts';
import { purchaseReturn } from './kinds/purchase-return.ts';
import { receipt } from './kinds/receipt.ts';
import { adjustment } from './kinds/adjustment.ts';
import { movement } from './kinds/movement.ts';
import { release } from './kinds/release.ts';
import { salesOrder } from './kinds/sales-order.ts';
import { salesReturn } from './kinds/sales-return.ts';
import { shipment } from './kinds/shipment.ts';
import { openWorkOrder } from './kinds/work-order.ts';
import { workResult } from './kinds/work-result.ts';
import type { Fields } from './requests.ts';

/** What happened at 한빛식품 and 한빛유통 this month, told in the order in which it happened. */
export function tellStory(db: Database): void {
  const foods = bookkeeper(db, '1000', { BIZ_CD: '10', DEPT_EMP_CD: 'E101', PIC_CD: '102', UC_TYPE: 'S1', VAT_TYPE: '1' });

  // A shipment of a month whose books are closed: it can be looked at, no more.
  foods.ship({ SALES_DT: monthsAgo(2), CUST_CD: 'C1019', ETC1: '성수기 납품' }, 'JG212 × 10, MY304 × 20');

  // Standing orders of restaurants and shops fill the first days.
  for (let customer = 1020; customer <= 1042; customer++) {
    const day = 1 + (customer % 5);
    foods.order({ SO_DT: dayOfMonth(day), CUST_CD: `C${customer}`, UC_TYPE: 'S2', MEMO: '정기주문' }, 'KC102 × 4, JG222 × 6, MY302 × 20');
  }

  // The resort took everything it ordered. Its order is closed, its shipment stands in the accounts.
  const resort = foods.order({ SO_DT: dayOfMonth(2), CUST_CD: 'C1019', MEMO: '객실 조식용' }, 'KC103 × 5, GM502 × 48');
  const breakfasts = foods.ship({ SALES_DT: dayOfMonth(3), CUST_CD: 'C1019' }, 'KC103 × 5, GM502 × 48', resort);
  foods.setState(salesOrder, resort, { SO_CLS_ST: '1' });
  foods.setState(shipment, breakfasts, { SALES_SLIP_ST: '2' });
  const crushed = foods.takeBack({ SALES_RTN_DT: dayOfMonth(4), CUST_CD: 'C1019', ETC1: '포장 눌림' }, 'GM502 × 6', breakfasts);
  foods.setState(salesReturn, crushed, { RTN_SLIP_ST: '2' });

  // The school gets its month in parts; the first one has left, and three jars came back.
  const school = foods.order(
    { SO_DT: dayOfMonth(3), CUST_CD: 'C1014', PIC_CD: '101', VAT_TYPE: '3', MEMO: '급식 3주분' },
    'KC121 × 90, JG201 × 60, MY311 × 30',
  );
  const firstPart = foods.ship({ SALES_DT: dayOfMonth(4), CUST_CD: 'C1014', VAT_TYPE: '3' }, 'KC121 × 30, JG201 × 20', school);
  foods.takeBack({ SALES_RTN_DT: dayOfMonth(5), CUST_CD: 'C1014', VAT_TYPE: '3', ETC1: '병뚜껑 불량' }, 'JG201 × 3', firstPart);

  // A quotation became an order: it may grow by what was offered and not yet ordered.
  foods.order({ SO_DT: dayOfMonth(4), CUST_CD: 'C1020', MEMO: '견적 확정분' }, 'GF991 × 30, GF992 × 20', 'ES0001');
  db.insert('ESTIMATE', { CORP_CODE: '1000', EST_NO: 'ES0001', EST_ITM_LINE_NO: 1, EST_QTY: 50 });
  db.insert('ESTIMATE', { CORP_CODE: '1000', EST_NO: 'ES0001', EST_ITM_LINE_NO: 2, EST_QTY: 20 });

  // The kimchi season: production already works on this one.
  const season = foods.order({ SO_DT: dayOfMonth(5), CUST_CD: 'C1007', MEMO: '김장철 대량주문' }, 'KC103 × 200, KC111 × 120');
  db.insert('SO_FOLLOW', { CORP_CODE: '1000', SO_NO: season, ITM_LINE_NO: 1, PE_QTY: 150 });

  // Inspected and passed, waiting at the gate.
  const inspected = foods.order({ SO_DT: dayOfMonth(5), CUST_CD: 'C1006', MEMO: '출고검사 요청' }, 'JG211 × 60, MY301 × 48, CN601 × 96');
  [60, 48, 48].forEach((Q1_QTY, at) => {
    const passed = { Q1_NO: 'QC0001', Q1_LINE_NO: at + 1, Q1_DT: dayOfMonth(6), SO_NO: inspected, SO_ITM_LINE_NO: at + 1, Q1_QTY };
    db.insert('SALES_QC', { CORP_CODE: '1000', ...passed, STORAGE_CD: 'W11', LCT_CD: 'A-01', LOT_NO: at === 0 ? 'JG211-01' : '' });
  });

  // 이마을마트 orders every week. Last week's is confirmed, this week's shipment was begun, the newest order is untouched.
  const lastWeek = foods.ship({ SALES_DT: dayOfMonth(6), CUST_CD: 'C1001' }, 'KC101 × 24, JG201 × 20');
  foods.setState(shipment, lastWeek, { SALES_SLIP_ST: '1' });

  // Some of last week's kimchi had swollen; two of the three packs are on their way to the laboratory.
  const swollen = foods.takeBack(
    { SALES_RTN_DT: today(), CUST_CD: 'C1001', ETC1: '용기 팽창', QC_YN: '1' },
    'KC101 × 3, JG201 × 2',
    lastWeek,
  );
  db.insert('SALES_RTN_QC', { CORP_CODE: '1000', SALES_RTN_NO: swollen, ITM_LINE_NO: 1, R3_QTY: 2 });
  foods.ship({ SALES_DT: today(), CUST_CD: 'C1001', ETC1: '오전 배송' }, 'KC101 × 12, MY303 × 24');
  foods.order({ SO_DT: today(), CUST_CD: 'C1001', MEMO: '주간 정기주문' }, 'KC101 × 48, JG211 × 40, MY301 × 24, GM501 × 36');

  buySupplies(db);
  // Goods for the branch in 부산, and from the wet corner to a dry one.
  const fromCold = { STORAGE_CD: 'W13', LCT_CD: 'C-01', TO_BIZ_CD: '20', TO_STORAGE_CD: 'W22', TO_LCT_CD: 'P-11' };
  foods.count(movement, { ...fromCold, IM_DT: monthsAgo(2), ETC1: '부산 행사분' }, 'KC121 × 20');
  foods.count(movement, { ...fromCold, IM_DT: dayOfMonth(5), ETC1: '부산 보충' }, 'KC121 × 24, KC141 × 12');
  const shelves = { STORAGE_CD: 'W11', LCT_CD: 'B-01', TO_BIZ_CD: '10', TO_STORAGE_CD: 'W11', TO_LCT_CD: 'A-02' };
  foods.count(movement, { ...shelves, IM_DT: dayOfMonth(6), ETC1: '누수 구역 비움' }, 'MY302 × 100');

  // The monthly count found some jars more and some noodles less; a pallet of cans fell down.
  const counted = { IA_DT: dayOfMonth(6), IA_KIND: '01', STORAGE_CD: 'W11', LCT_CD: 'A-01', ETC1: '월 재고실사' };
  foods.count(adjustment, { ...counted, IA_SEC: '2' }, 'JG231 × 3, JG241 × 2');
  foods.count(adjustment, { ...counted, IA_SEC: '1' }, 'MY304 × 5');
  foods.count(adjustment, { ...counted, IA_SEC: '1', IA_DT: monthsAgo(2), IA_KIND: '02', ETC1: '팔레트 전도' }, 'MY301 × 12');

  // The kimchi of the season: salted, half of it mixed, nothing packed yet.
  const season103 = { PD_NO: 'PD0001', PD_LINE_NO: 1 };
  foods.produce(
    { ...season103, PD_DT: dayOfMonth(5), SO_NO: season, SO_ITM_LINE_NO: 1, ETC: '김장철 대량주문' },
    'KC103 × 150',
    'K11 3, K12 2, K14 1',
  );
  const mixing = { FACTORY_CD: 'F1', PRC_CD: 'P12', WKS_CD: 'K12', PS_DT: dayOfMonth(6) };
  const toMixing = { PS_SEC: '1', TO_FACTORY_CD: 'F1', TO_PRC_CD: 'P12', TO_WKS_CD: 'K12' };
  foods.count(
    workResult,
    { ...season103, PRO_SEQ: 1, REL_NO: 'PD0001-1', ...mixing, PRC_CD: 'P11', WKS_CD: 'K11', ...toMixing },
    'KC103 × 150',
  );
  const toPacking = { PS_SEC: '1', TO_FACTORY_CD: 'F1', TO_PRC_CD: 'P13', TO_WKS_CD: 'K14' };
  const spilled = { DFT_QTY: 2, DFT_CD: 'X2', DFT_RMK: '양념 부족' };
  foods.count(workResult, { ...season103, PRO_SEQ: 2, REL_NO: 'PD0001-2', ...mixing, ...toPacking, ...spilled }, 'KC103 × 60');

  // Orders of the week: one is under way at its only step, one waits, one is done.
  foods.produce({ PD_NO: 'PD0002', PD_DT: today(), ETC: '주간 생산' }, 'KC101 × 240', 'K12 2');
  foods.produce({ PD_NO: 'PD0003', PD_DT: today() }, 'KC121 × 120', 'K13 1');
  foods.produce({ PD_NO: 'PD0004', PD_DT: dayOfMonth(4) }, 'KC131 × 60', 'K12 3');
  foods.produce({ PD_NO: 'PD0005', PD_DT: today(), QC_YN: '1' }, 'JG211 × 200', 'K21 2, K22 2');

  // Made without an order: one lot was inspected, one has its material booked, one belongs to a closed month.
  const toCold = { ...mixing, PS_SEC: '2', TO_STORAGE_CD: 'W13', TO_LCT_CD: 'C-01', STORAGE_CD: 'W13' };
  const inspectedLot = foods.count(workResult, { ...toCold, ETC1: '오전 작업분' }, 'KC141 × 80, KC151 × 40');
  db.insert('PD_MFG_QC', { CORP_CODE: '1000', PS_NO: inspectedLot, ITM_LINE_NO: 1, Q6_QTY: 50 });
  foods.setState(workResult, foods.count(workResult, { ...toCold, ETC1: '오후 작업분' }, 'KC111 × 36'), { MAT_INPUT_YN: '1' });
  foods.count(workResult, { ...toCold, PS_DT: monthsAgo(2) }, 'KC101 × 48');
  feedProduction(foods);

  const busan = bookkeeper(db, '1000', { BIZ_CD: '20', DEPT_EMP_CD: 'E201', PIC_CD: '201', UC_TYPE: 'S2', VAT_TYPE: '1' });
  busan.order({ SO_DT: today(), CUST_CD: 'C1022', MEMO: '뷔페용' }, 'KC101 × 20, JG221 × 15');

  const kitchenware = bookkeeper(db, '2000', { BIZ_CD: '10', DEPT_EMP_CD: 'E1', PIC_CD: '1', UC_TYPE: 'S1', VAT_TYPE: '1' });
  kitchenware.order({ SO_DT: today(), CUST_CD: 'C02', MEMO: '' }, 'N01 × 10, N06 × 20');
}

/** What the kimchi and the sauces are made of, and what they are packed in. */
function buySupplies(db: Database): void {
  const buyer = bookkeeper(db, '1000', { BIZ_CD: '10', DEPT_EMP_CD: 'E121', PIC_CD: '121', UC_TYPE: 'P1', VAT_TYPE: '1' });

  // Of a month whose books are closed.
  buyer.receive({ PUR_DT: monthsAgo(2), CUST_CD: 'V0002', ETC1: '여름 비축분' }, 'SP802 × 60');

  // All containers have come, a few of them broken. Their receipt stands in the accounts, the order is closed.
  const fromPottery = { CUST_CD: 'V0005', UC_TYPE: 'P2' };
  const containers = buyer.buy({ ...fromPottery, PO_DT: dayOfMonth(2), MEMO: '용기 정기발주' }, 'PK951 × 2000, PK952 × 2400');
  buyer.setState(purchaseOrder, containers, { PO_CF_ST: '1', PO_CLS_ST: '3' });
  const pallets = buyer.receive({ ...fromPottery, PUR_DT: dayOfMonth(3) }, 'PK951 × 2000, PK952 × 2400', containers);
  buyer.setState(receipt, pallets, { PUR_SLIP_ST: '2' });
  buyer.sendBack({ ...fromPottery, PUR_RTN_DT: dayOfMonth(4), ETC1: '운송 중 파손' }, 'PK952 × 48', pallets);

  const cabbage = buyer.buy({ PO_DT: dayOfMonth(3), CUST_CD: 'V0001', MEMO: '김장 원료 1차' }, 'RM901 × 60, RM903 × 40');
  buyer.setState(purchaseOrder, cabbage, { PO_CF_ST: '1' });
  const firstTruck = buyer.receive({ PUR_DT: dayOfMonth(4), CUST_CD: 'V0001', ETC1: '1차 입고' }, 'RM901 × 30, RM903 × 10', cabbage);
  buyer.sendBack({ PUR_RTN_DT: dayOfMonth(5), CUST_CD: 'V0001', ETC1: '무름' }, 'RM903 × 2', firstTruck);
  // Whoever gave the ten boxes of radish their serial numbers was called away.
  for (const SERIAL_NO of ['RM903-1001', 'RM903-1002', 'RM903-1003', 'RM903-1004', 'RM903-1005', 'RM903-1006', 'RM903-1007']) {
    db.insert('SERIAL', { CORP_CODE: '1000', GUBUN: 'PM_PUR', SLIP_NO: firstTruck, ITM_LINE_NO: 2, ITM_CD: 'RM903', SERIAL_NO, QTY: 1 });
  }
  const salt = buyer.receive({ PUR_DT: dayOfMonth(5), CUST_CD: 'V0002' }, 'SP802 × 30');
  buyer.setState(receipt, salt, { PUR_SLIP_ST: '1' });

  const fish = buyer.buy({ PO_DT: dayOfMonth(4), CUST_CD: 'V0006', MEMO: '입고검사 대상' }, 'SP803 × 120');
  buyer.setState(purchaseOrder, fish, { PO_CF_ST: '1' });

  // Inspected and passed, each in its lot; the garlic wasn't all good.
  const spices = buyer.buy({ PO_DT: dayOfMonth(4), CUST_CD: 'V0003', MEMO: '양념 입고검사' }, 'SP801 × 60, SP804 × 40, SP801 × 20');
  buyer.setState(purchaseOrder, spices, { PO_CF_ST: '1' });
  [
    { Q2_QTY: 60, LOT_NO: 'SP801-03' },
    { Q2_QTY: 30, LOT_NO: 'SP804-03' },
  ].forEach((passed, at) => {
    const inspected = { Q2_NO: 'QP0001', Q2_LINE_NO: at + 1, Q2_DT: dayOfMonth(5), PO_NO: spices, PO_ITM_LINE_NO: at + 1 };
    db.insert('PUR_QC', { CORP_CODE: '1000', ...inspected, ...passed, STORAGE_CD: 'W12', LCT_CD: 'M-01' });
  });

  // The price is still being argued about.
  const pepper = buyer.buy({ PO_DT: dayOfMonth(5), CUST_CD: 'V0003', MEMO: '단가 협의중' }, 'SP801 × 100');
  buyer.setState(purchaseOrder, pepper, { PO_CLS_ST: '2' });

  // Production asked for salt and beans: the order may grow up to what it asked for.
  db.insert('PO_REQ', { CORP_CODE: '1000', PO_REQ_NO: 'PR0001', PO_REQ_LINE_NO: 1, REQ_QTY: 200 });
  db.insert('PO_REQ', { CORP_CODE: '1000', PO_REQ_NO: 'PR0001', PO_REQ_LINE_NO: 2, REQ_QTY: 30 });
  buyer.buy({ PO_DT: dayOfMonth(6), CUST_CD: 'V0002', PIC_CD: '122', MEMO: '생산팀 요청분' }, 'SP802 × 150, RM902 × 30', 'PR0001');

  buyer.buy({ PO_DT: today(), CUST_CD: 'V0001', MEMO: '김장 원료 2차' }, 'RM901 × 40, RM903 × 20');
}

/** Production asks for what it needs, and the warehouse has sent the first cabbages. */
function feedProduction(foods: ReturnType<typeof bookkeeper>): void {
  const seasoning = { FACTORY_CD: 'F1', PRC_CD: 'P12', WKS_CD: 'K12' };
  const materials = { ...seasoning, MF_SEC: '1', STORAGE_CD: 'W12' };
  foods.want('MQ', { ...seasoning, MQ_NO: 'MQ0001', MQ_DT: dayOfMonth(4), MQ_ETC1: '김장철 생산' }, 'RM901 × 30, SP801 × 40, SP804 × 24');
  foods.count(release, { ...materials, MF_DT: dayOfMonth(5), MQ_NO: 'MQ0001', MQ_LINE_NO: 1, ETC1: '1차 불출' }, 'RM901 × 12');
  foods.count(release, { ...materials, MF_DT: monthsAgo(2), ETC1: '시험 생산' }, 'SP801 × 6, SP802 × 10');
  foods.count(release, { ...materials, MF_DT: dayOfMonth(6), MF_SEC: '2', ETC1: '남은 소금' }, 'SP802 × 4');
  const packing = { FACTORY_CD: 'F1', PRC_CD: 'P13', PJT_CD: 'PJ01', MQ_NO: 'MQ0002', MQ_DT: today(), MQ_ETC1: '선물세트 포장' };
  foods.want('MQ', packing, 'GM501 × 60, CN601 × 90, OL701 × 30');
  const brewing = { FACTORY_CD: 'F2', PRC_CD: 'P21', WKS_CD: 'K21', PI_NO: 'PI0001', PI_DT: dayOfMonth(5), PI_ETC1: '된장 담그기' };
  foods.want('PI', brewing, 'RM902 × 15, SP802 × 24');
}

/** Writes documents as they come about, with the prices and the tax of the day. */
function bookkeeper(db: Database, CORP_CODE: string, usual: Fields) {
  const priceOf = `
    SELECT round(CASE GROUP_CD WHEN '002' THEN PUR_UC ELSE SALES_UC END * PRICE_RATE / 100) UC, VAT_INCLUDE_ST, STORAGE_CD, LCT_CD, LOT_NO
    FROM ITM JOIN UC_TYPE USING (CORP_CODE) LEFT JOIN STOCK USING (CORP_CODE, ITM_CD)
    WHERE CORP_CODE = :CORP_CODE AND ITM_CD = :ITM_CD AND UC_TYPE = :UC_TYPE ORDER BY STOCK.rowid`;

  function write(kind: DocumentKind, head: Fields, lines: string, sourceOf: (line: number, item: string) => Fields): string {
    const document: Fields = { ...usual, ...head, CORP_CODE };
    const number = openDocument(db, kind, document);
    itemsOf(lines).forEach(([ITM_CD, quantity], at) => {
      const item = db.row(priceOf, { ...document, ITM_CD })!;
      const [asked, taxed] = [quantity * Number(item['UC']), document['VAT_TYPE'] === '1'];
      const included = taxed && item['VAT_INCLUDE_ST'] === '1';
      const VAT = taxed ? Math.floor(included ? asked - asked / 1.1 : asked / 10) : 0;
      const AMT = included ? asked - VAT : asked;
      const money = { QTY: quantity, UC: item['UC'], AMT, AMT_KOR: AMT, VAT, AMT_SUM: AMT + VAT };
      const named = Object.entries(money).map(([name, value]) => [amountColumn(kind, name), value]);
      addLine(db, kind, {
        ...item,
        QC_YN: '0',
        ...document,
        ...sourceOf(at + 1, ITM_CD),
        ...Object.fromEntries(named),
        [kind.no]: number,
        ITM_CD,
      });
    });
    return number;
  }

  /** Goods that stay in the house have no partner and cost what was paid for them. */
  function count(kind: DocumentKind, head: Fields, lines: string): string {
    const document: Fields = { ...usual, ...head, CORP_CODE };
    const number = openDocument(db, kind, document);
    const lotOf = `
      SELECT PUR_UC UC, LOT_NO FROM ITM JOIN STOCK USING (CORP_CODE, ITM_CD)
      WHERE CORP_CODE = :CORP_CODE AND ITM_CD = :ITM_CD ORDER BY STORAGE_CD = :STORAGE_CD DESC, STOCK.rowid`;
    for (const [ITM_CD, quantity] of itemsOf(lines)) {
      const item = db.row(lotOf, { ...document, ITM_CD })!;
      const counted = { QTY_SUM: quantity, CPT_QTY: quantity - Number(head['DFT_QTY'] ?? 0), AMT: quantity * Number(item['UC']) };
      addLine(db, kind, { ...document, ...item, ...counted, [kind.no]: number, ITM_CD });
    }
    return number;
  }

  /** What production wants for its work: by a request, or as an input plan. */
  function want(source: 'MQ' | 'PI', head: Fields, lines: string): void {
    const quantity = source === 'MQ' ? 'MQ_QTY' : 'CPT_QTY';
    itemsOf(lines).forEach(([ITM_CD, wanted], at) => {
      const asked = { PIC_CD: '103', PD_NO: '', PJT_CD: '', ETC2: '', ...head, [`${source}_LINE_NO`]: at + 1, ITM_CD, [quantity]: wanted };
      db.insert(`PD_${source}`, { CORP_CODE, BIZ_CD: usual['BIZ_CD'], ...asked });
    });
  }

  return {
    count,
    produce: (order: Fields, item: string, route: string): void => {
      const [[ITM_CD, PD_QTY]] = itemsOf(item) as [[string, number]];
      const { BIZ_CD, DEPT_EMP_CD } = usual;
      openWorkOrder(db, { CORP_CODE, BIZ_CD, DEPT_EMP_CD, PD_LINE_NO: 1, QC_YN: '0', ETC: '', ...order, ITM_CD, PD_QTY }, route);
    },
    want,
    order: (head: Fields, lines: string, EST_NO = ''): string =>
      write(salesOrder, head, lines, (line) => ({ EST_NO, EST_ITM_LINE_NO: EST_NO && line })),
    buy: (head: Fields, lines: string, PO_REQ_NO = ''): string =>
      write(purchaseOrder, head, lines, (line) => ({ PO_REQ_NO, PO_REQ_LINE_NO: PO_REQ_NO && line })),
    receive: (head: Fields, lines: string, PO_NO = ''): string =>
      write(receipt, head, lines, (line) => ({ PO_NO, PO_ITM_LINE_NO: PO_NO && line })),
    sendBack: (head: Fields, lines: string, PUR_NO: string): string =>
      write(purchaseReturn, head, lines, (_line, ITM_CD) => {
        const received = 'SELECT PUR_NO, ITM_LINE_NO PUR_ITM_LINE_NO FROM PM_PUR_LINE WHERE PUR_NO = :PUR_NO AND ITM_CD = :ITM_CD';
        return db.row(received, { PUR_NO, ITM_CD })!;
      }),
    ship: (head: Fields, lines: string, SO_NO = ''): string =>
      write(shipment, head, lines, (line) => ({ SO_NO, SO_ITM_LINE_NO: SO_NO && line })),
    takeBack: (head: Fields, lines: string, SALES_NO: string): string =>
      write(salesReturn, head, lines, (_line, ITM_CD) => {
        const shipped =
          'SELECT SALES_NO, ITM_LINE_NO SALES_ITM_LINE_NO, SO_NO FROM PM_SALES_LINE WHERE SALES_NO = :SALES_NO AND ITM_CD = :ITM_CD';
        return db.row(shipped, { SALES_NO, ITM_CD })!;
      }),
    setState: ({ table, no }: DocumentKind, number: string, state: Record<string, string>): void => {
      const changes = Object.keys(state).map((column) => `${column} = :${column}`);
      db.run(`UPDATE ${table} SET ${changes} WHERE CORP_CODE = :CORP_CODE AND ${no} = :number`, { CORP_CODE, number, ...state });
    },
  };
}

/** "KC101 × 4, JG222 × 6" */
const itemsOf = (lines: string): [item: string, quantity: number][] =>
  lines.split(', ').map((line) => [line.split(' × ')[0]!, Number(line.split(' × ')[1])]);

const text = (date: Date): string =>
  `${date.getFullYear()}${String(date.getMonth() + 1).padStart(2, '0')}${String(date.getDate()).padStart(2, '0')}`;
const today = (): string => text(new Date());

/** A day of the current month that has come already, since that is the month that the lists show first. */
function dayOfMonth(day: number): string {
  const now = new Date();
  return text(new Date(now.getFullYear(), now.getMonth(), Math.min(day, now.getDate())));
}

function monthsAgo(months: number): string {
  const now = new Date();
  return text(new Date(now.getFullYear(), now.getMonth() - months, 15));
}

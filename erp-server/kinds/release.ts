/*
 * Describes the release of materials to production, together with the tables of requests (PD_MQ)
 * and input plans (PD_PI) that it can be made from. Two views take the released quantities off the
 * wanted ones, and the lists of open sources, the quantity checks and `sourceLeft` all read them.
 * A request is met by one sum, a plan by three separate quantities. The SQL is put together once,
 * when the module loads, and handlers only run it.
 */
import { countedQuantities, type DocumentKind } from '../documents.ts';
import { withNames } from '../names.ts';

/**
 * These names also become the columns of PD_PI, and with _RED added those of its view, so a change
 * here changes the schema.
 */
const counted = ['CPT_QTY', 'CCS_QTY', 'DFT_QTY'];

/** What a line was made from: "1" a request, "4" an input plan, "3" a work result, "2" nothing, entered by hand. */
const origin = (line: string): string =>
  `CASE WHEN ${line}.MQ_NO <> '' THEN '1' WHEN ${line}.PI_NO <> '' THEN '4' WHEN ${line}.PS_NO <> '' THEN '3' ELSE '2' END`;

/** Materials that a warehouse hands to production (MF_SEC "1"), and what comes back from there ("2"). */
export const release: DocumentKind = {
  table: 'PD_REL',
  no: 'MF_NO',
  dt: 'MF_DT',
  prefix: 'MF',
  head: ['MF_SEC', 'BIZ_CD', 'STORAGE_CD', 'LCT_CD', 'PIC_CD', 'DEPT_EMP_CD', 'ETC1'],
  states: {},
  line: [
    ...['ITM_CD', ...countedQuantities, 'FACTORY_CD', 'PRC_CD', 'WKS_CD', 'PJT_CD', 'LOT_NO', 'ETC2', 'BARCODE_NO'],
    ...['MQ_NO', 'MQ_LINE_NO', 'PI_NO', 'PI_LINE_NO', 'PS_NO', 'PS_LINE_NO', 'PD_NO', 'PD_LINE_NO'],
  ],
  inOut: "CASE MF_SEC WHEN '2' THEN -1 ELSE 1 END",
  moves: { STORAGE_CD: 'CPT_QTY' },
  // A release is of the kind of its lines, and goes where the first of them does.
  headExtras: {
    MF_TYPE: `coalesce(${firstLine(origin('l'))}, '2')`,
    ...Object.fromEntries(['FACTORY_CD', 'PRC_CD', 'WKS_CD'].map((column) => [column, firstLine(column)])),
  },
  lineExtras: { MF_TYPE: origin('d') },
  // Completes a line that is made from a request or plan; such a line is always a handover, never
  // something that comes back.
  fromSource: (request) => {
    // A missing quantity counts as 0: a CPT_QTY of 5 and a CCS_QTY of 1 without a DFT_QTY give 6.
    const sum = counted.reduce((all, quantity) => all + Number(request[quantity] ?? 0), 0);
    return { MF_SEC: '1', QTY: sum, QTY_SUM: sum };
  },
  sourceLeft: `
    SELECT REF_QTY_CAL FROM PD_MQ_USE WHERE CORP_CODE = :CORP_CODE AND MQ_NO = :MQ_NO AND MQ_LINE_NO = :MQ_LINE_NO UNION ALL
    SELECT CPT_QTY_RED + CCS_QTY_RED + DFT_QTY_RED FROM PD_PI_USE WHERE CORP_CODE = :CORP_CODE AND PI_NO = :PI_NO AND PI_LINE_NO = :PI_LINE_NO`,

  paths: {
    save: 'pm-inv/pd-rel-save',
    sourceSave: 'pm-inv/pd-rel-ref-save',
    select: 'pm-inv/pd-rel-select',
    deleteCheck: 'pm-inv/pd-rel-delete-check',
    delete: 'pm-inv/pd-rel-delete',
  },
  codes: {
    save: { monthClosed: 'ERR_01', productionClosed: 'ERR_02', noNumber: 'ERR_03', gone: 'ERR_04', lineGone: 'ERR_05' },
    sourceSave: { monthClosed: 'ERR_01', productionClosed: 'ERR_02', noNumber: 'ERR_03' },
    delete: { monthClosed: 'ERR_01', productionClosed: 'ERR_02', gone: 'ERR_03' },
  },

  further: {
    'pm-inv/pd-rel-qty-check': (db, request) =>
      db.rows(
        `SELECT ${counted.map((quantity) => `d.${quantity} OLD_${quantity}`)}, REF_QTY_CAL REF_POSS_QTY,
           CPT_QTY_RED CPT_POSS_QTY, CCS_QTY_RED CSS_POSS_QTY, DFT_QTY_RED DFT_POSS_QTY
         FROM PD_REL_LINE d LEFT JOIN PD_MQ_USE USING (CORP_CODE, MQ_NO, MQ_LINE_NO) LEFT JOIN PD_PI_USE USING (CORP_CODE, PI_NO, PI_LINE_NO)
         WHERE CORP_CODE = :CORP_CODE AND MF_NO = :MF_NO AND ITM_LINE_NO = :ITM_LINE_NO`,
        request,
      ),

    'pm-inv/pd-rel-mq-ref-select': (db, request) => db.rows(openRequests, request),
    'pm-inv/pd-rel-mq-ref-qty-check': (db, request) =>
      db.rows('SELECT REF_QTY_CAL FROM PD_MQ_USE WHERE CORP_CODE = :CORP_CODE AND MQ_NO = :MQ_NO AND MQ_LINE_NO = :ITM_LINE_NO', request),

    'pm-inv/pd-rel-pi-ref-select': (db, request) => db.rows(openPlans, request),
    'pm-inv/pd-rel-pi-ref-qty-check': (db, request) =>
      db.rows(
        'SELECT CPT_QTY_RED, CCS_QTY_RED, DFT_QTY_RED FROM PD_PI_USE WHERE CORP_CODE = :CORP_CODE AND PI_NO = :PI_NO AND PI_LINE_NO = :ITM_LINE_NO',
        request,
      ),
  },

  /** Production writes its requests and plans elsewhere; what was released for them is read from the releases. */
  schema: `
    CREATE INDEX PD_REL_LINE_MQ ON PD_REL_LINE (CORP_CODE, MQ_NO, MQ_LINE_NO);
    CREATE INDEX PD_REL_LINE_PI ON PD_REL_LINE (CORP_CODE, PI_NO, PI_LINE_NO);
    ${wanted('MQ', ['MQ_QTY'])}
    ${wanted('PI', counted)}
    CREATE VIEW PD_MQ_USE AS SELECT *, MQ_QTY - (SELECT total(QTY_SUM) ${released('MQ')}) REF_QTY_CAL FROM PD_MQ w;
    CREATE VIEW PD_PI_USE AS
      SELECT *, ${counted.map((quantity) => `${quantity} - (SELECT total(${quantity}) ${released('PI')}) ${quantity}_RED`)} FROM PD_PI w;
  `,
};

/**
 * Takes a value from the release's line with the lowest number. The subquery has no LIMIT: SQLite
 * uses the first row of a subquery that stands for a value, so the ORDER BY decides. The aliases
 * are fixed: `l` is the line, which is why MF_TYPE passes origin('l'), and `d` the release.
 * Without lines the result is null; MF_TYPE then falls back to '2', and the other columns stay
 * null.
 */
function firstLine(column: string): string {
  return `(SELECT ${column} FROM PD_REL_LINE l WHERE l.CORP_CODE = d.CORP_CODE AND l.MF_NO = d.MF_NO ORDER BY ITM_LINE_NO)`;
}

/**
 * Makes the table of requests or of plans, which differ only in their letters and quantities: 'MQ'
 * gives PD_MQ with MQ_NO, MQ_LINE_NO and MQ_QTY. The default of 0 keeps the subtraction in the
 * views from turning null when a quantity is left out.
 */
function wanted(source: 'MQ' | 'PI', quantities: string[]): string {
  return `CREATE TABLE PD_${source} (
    CORP_CODE TEXT, ${source}_NO TEXT, ${source}_LINE_NO NUMERIC, ${source}_DT TEXT, BIZ_CD TEXT, FACTORY_CD TEXT, PRC_CD TEXT, WKS_CD TEXT,
    PIC_CD TEXT, ${source}_ETC1 TEXT, PD_NO TEXT, PD_LINE_NO NUMERIC, ITM_CD TEXT, ${quantities.map((quantity) => `${quantity} NUMERIC DEFAULT 0`)}, PJT_CD TEXT,
    ETC2 TEXT, PRIMARY KEY (CORP_CODE, ${source}_NO, ${source}_LINE_NO));`;
}

/**
 * Only the tail of a query, so that each view can choose what to add up; the view must call its
 * source table `w`. If 50 are requested and lines with a QTY_SUM of 20 and 10 name that request,
 * REF_QTY_CAL is 20.
 */
function released(source: 'MQ' | 'PI'): string {
  return `FROM PD_REL_LINE r WHERE r.CORP_CODE = w.CORP_CODE AND r.${source}_NO = w.${source}_NO AND r.${source}_LINE_NO = w.${source}_LINE_NO`;
}

/**
 * Lists the source lines of which something is left. `quantities` must give the amounts the names
 * they have in a release line, and `left` is the expression that has to be above 0. This and the
 * constants below are set after `release`, which works because its handlers read them only when a
 * request comes.
 */
const open = (source: 'MQ' | 'PI', quantities: string, left: string): string =>
  withNames(
    ['FACTORY_CD', 'PRC_CD', 'WKS_CD', 'PIC_CD', 'ITM_CD', 'PJT_CD'],
    `SELECT CORP_CODE, ${source}_NO, ${source}_LINE_NO, ${source}_LINE_NO LINE_NO, ${source}_DT, BIZ_CD, FACTORY_CD, PRC_CD, WKS_CD, PIC_CD,
       ${source}_ETC1, PD_NO, PD_LINE_NO, ITM_CD, ${quantities}, PJT_CD, '' LOT_NO, ETC2
     FROM PD_${source}_USE
     WHERE CORP_CODE = :CORP_CODE AND ${left} > 0 AND within(:FR_DT, :TO_DT, ${source}_DT) AND listed(:BIZ_CD, BIZ_CD) AND listed(:PIC_CD, PIC_CD)
     ORDER BY ${source}_NO, ${source}_LINE_NO`,
  );

/**
 * A request knows no split into three quantities, so all that is left is offered as CPT_QTY and
 * the others are 0.
 */
const openRequests = open('MQ', 'REF_QTY_CAL CPT_QTY, 0 CCS_QTY, 0 DFT_QTY', 'REF_QTY_CAL');
const planLeft = counted.map((quantity) => `${quantity}_RED`).join(' + ');
/**
 * With 5, 0 and 2 left, the plan line shows these three and a QTY_SUM of 7; it drops out of the
 * list when the sum reaches 0.
 */
const openPlans = open('PI', `${counted.map((quantity) => `${quantity}_RED ${quantity}`)}, ${planLeft} QTY_SUM`, `(${planLeft})`);

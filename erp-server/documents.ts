import { createTable, holdsNumber, type Database, type Row } from './database.ts';
import { withNames } from './names.ts';
import { codesOf, Refusal, type Fields, type Handler, type Handlers, type Path } from './requests.ts';

/** What can stand in the way of a change. Each kind has its own codes for these, and others again for a deletion. */
const obstacles = {
  monthClosed: '재고마감된 월의 자료입니다.',
  productionClosed: '생산재고마감된 월의 자료입니다.',
  targetClosed: '입고사업장의 재고마감된 월의 자료입니다.',
  noNumber: '일자가 올바르지 않아 번호를 부여할 수 없습니다.',
  closed: '마감된 자료입니다.',
  confirmed: '확정된 자료입니다.',
  onHold: '보류된 자료입니다.',
  posted: '회계처리된 자료입니다.',
  processed: '실적/투입처리된 자료입니다.',
  gone: '다른 사용자가 삭제한 자료입니다.',
  lineGone: '다른 사용자가 삭제한 라인입니다.',
  taken: '다른 사용자가 먼저 적용하여 잔량이 부족합니다.',
  undeletable: '삭제할 수 없는 자료가 포함되어 있습니다.',
};
type Obstacle = keyof typeof obstacles;
type Codes = Partial<Record<Obstacle, string>>;

/** Months that may be closed: by which of the company's settings, and in which unit. A kind knows those that it has a code for. */
const months = {
  monthClosed: ['PM_CLOSE_YN', 'BIZ_CD'],
  productionClosed: ['PD_CLOSE_YN', 'BIZ_CD'],
  targetClosed: ['PM_CLOSE_YN', 'TO_BIZ_CD'],
} as const satisfies Partial<Record<Obstacle, [string, string]>>;

/** Lines of goods that are counted by their quality: good, accepted as they are, defect. */
export const countedQuantities = ['QTY_SUM', 'CPT_QTY', 'CCS_QTY', 'DFT_QTY'];

/**
 * One kind of document, as a table of what distinguishes it. Heads stand in `table`, lines in the table of that name with
 * "_LINE" behind it. What follows from other documents (what is left of an order, what lies in a warehouse) is never
 * stored: it is read from their lines.
 */
export interface DocumentKind {
  /** Also the code by which a stock check names the kind. */
  table: string;
  no: string;
  dt: string;
  /** The numbers' first letters. */
  prefix: string;
  /** Columns that a line's copies may write. */
  head: readonly string[];
  /** Columns that only the server writes: what they are at first, and which of their values keep everybody's hands off. */
  states: Record<string, { first: string; locks: Record<string, Obstacle> }>;
  line: readonly string[];
  /** What stands before QTY, UC, AMT, … in the kind's lines. Lines that come from a source have the bare names. */
  amounts?: string;
  /** The quantity's column, where it begins otherwise. */
  quantity?: string;
  /** Whether goods leave their warehouse ("1") or come into it ("-1"), as the client's stock checks have it: SQL, where the head says it. */
  inOut?: string;
  /** How much of a line does: SQL for its quantity, by the column of the warehouse, which stands in the line or in its head. */
  moves?: Partial<Record<'STORAGE_CD' | 'TO_STORAGE_CD', string>>;
  /** Further columns for the client, computed from the row `d`. */
  headExtras?: Record<string, string>;
  lineExtras?: Record<string, string>;
  /** SQL that tells of a line `d` whether other documents depend on it. */
  takenOver?: string;
  /** SQL for what is left of the source of a line that is made from another document. */
  sourceLeft?: string;
  /** What such a line has under other names, or can't know. */
  fromSource?(request: Fields): Fields;

  paths: { save: Path; select: Path; deleteCheck: Path; delete: Path; sourceSave?: Path };
  /** `headSave`: where a save that changes the head has codes of its own. */
  codes: { save: Codes; headSave?: Codes; delete: Codes; sourceSave?: Codes };
  /** Requests that only this kind knows. */
  further?: Handlers;
  /** Views and indexes for them. */
  schema?: string;
}

const amounts = ['QTY', 'UC', 'AMT', 'AMT_KOR', 'VAT', 'AMT_SUM'];
const amountsOf = (kind: DocumentKind): string[] => (kind.amounts === undefined ? [] : amounts);
const lineColumns = (kind: DocumentKind): string[] => [...kind.line, ...amountsOf(kind).map((amount) => amountColumn(kind, amount))];

/** The column of the kind's lines for the quantity, the price or an amount. */
export const amountColumn = (kind: DocumentKind, amount: string): string => (amount === 'QTY' && kind.quantity) || kind.amounts + amount;

/** Computed columns as they stand in a SELECT. */
export const extras = (columns: Record<string, string> = {}): string =>
  Object.entries(columns)
    .map(([name, sql]) => `, ${sql} ${name}`)
    .join('');

export function documentSchema(kind: DocumentKind): string {
  const { table, no, dt, head, states } = kind;
  const common = lineColumns(kind).filter((column) => head.includes(column));
  // Each line carries a copy of its head, which would be stored in place of the line's own.
  if (common.length) throw new Error(`${table}: its head and its lines can't both have ${common}.`);
  return [
    createTable(table, ['CORP_CODE', no, dt, ...Object.keys(states), ...head], `PRIMARY KEY (CORP_CODE, ${no})`),
    createTable(`${table}_LINE`, ['CORP_CODE', no, 'ITM_LINE_NO', ...lineColumns(kind)], `PRIMARY KEY (CORP_CODE, ${no}, ITM_LINE_NO)`),
    kind.schema ?? '',
  ].join('');
}

export function documentHandlers(kind: DocumentKind): Handlers {
  const { paths, codes, further } = kind;
  const shared: Record<string, Handler> = {
    [paths.save]: (db, request) => [save(db, kind, request, (request['HEAD_STATUS'] === 'U' && codes.headSave) || codes.save)],
    [paths.select]: select(kind),
    [paths.deleteCheck]: (db, request) => undeletable(db, kind, request),
    [paths.delete]: (db, request) => remove(db, kind, request),
  };
  if (paths.sourceSave) {
    shared[paths.sourceSave] = (db, request) => {
      const line = fromSource(kind, request);
      refuseFor(sourceTaken(db, kind, line), codes.sourceSave!);
      return [save(db, kind, line, codes.sourceSave!)];
    };
  }
  return { ...shared, ...further };
}

/**
 * One line with copies of its head. The flags alone decide what is written: "I" inserts, "U" changes, "R" leaves as it is.
 * The same line sent twice as new becomes two lines, as in any real company.
 */
export function save(db: Database, kind: DocumentKind, request: Fields, codes: Codes): Row {
  const isNew = !request[kind.no] && request['DETAIL_STATUS'] === 'I';
  if (isNew) refuseFor(monthClosed(db, kind, request), codes);
  else refuseUnlessOpen(db, kind, request, codes);

  const document = isNew ? { ...request, [kind.no]: openDocument(db, kind, request, codes) } : request;
  if (!isNew && request['HEAD_STATUS'] === 'U') {
    refuseFor(monthClosed(db, kind, request), codes);
    write(db, kind.table, [kind.dt, ...kind.head], [kind.no], request);
  }
  if (request['DETAIL_STATUS'] === 'I') return addLine(db, kind, document);
  if (request['DETAIL_STATUS'] === 'U' && !write(db, `${kind.table}_LINE`, lineColumns(kind), [kind.no, 'ITM_LINE_NO'], request)) {
    refuseFor('lineGone', codes);
  }
  return { [kind.no]: request[kind.no]!, ITM_LINE_NO: request['ITM_LINE_NO'] ?? null };
}

/** Writes the head that a new document's first line brings, and gives its number. */
export function openDocument(
  db: Database,
  { table, no, dt, prefix, head, states }: DocumentKind,
  request: Fields,
  codes: Codes = {},
): string {
  const day = plainDate(request[dt]);
  if (!/^\d{8}$/.test(day)) refuseFor('noNumber', codes);
  const stem = `${prefix}${day.slice(2)}`;
  const number = `${stem}${String(count(db, request, stem)).padStart(4, '0')}`;
  const first = Object.fromEntries(Object.entries(states).map(([column, state]) => [column, state.first]));
  db.insert(table, { CORP_CODE: request['CORP_CODE'], [no]: number, ...first, ...stored([dt, ...head], request) });
  return number;
}

export function addLine(db: Database, kind: DocumentKind, request: Fields): Row {
  const key = { [kind.no]: request[kind.no]!, ITM_LINE_NO: count(db, request, String(request[kind.no])) };
  db.insert(`${kind.table}_LINE`, { CORP_CODE: request['CORP_CODE'], ...stored(lineColumns(kind), request), ...key });
  return key;
}

/** Numbers are never given twice, whatever was deleted in between. */
function count(db: Database, request: Fields, stem: string): number {
  const counter = 'INSERT INTO COUNTER VALUES (:CORP_CODE, :stem, 1) ON CONFLICT DO UPDATE SET LAST = LAST + 1 RETURNING LAST';
  return Number(db.row(counter, { ...request, stem })!['LAST']);
}

/** Changes what was sent and nothing else. False: there is no such row. */
function write(db: Database, table: string, columns: readonly string[], key: string[], request: Fields): boolean {
  const sent = ['CORP_CODE', ...columns.filter((column) => column in request)];
  const equals = (column: string): string => `${column} = :${column}`;
  const update = `UPDATE ${table} SET ${sent.map(equals)} WHERE ${['CORP_CODE', ...key].map(equals).join(' AND ')}`;
  return db.run(update, { ...request, ...stored(sent, request) }) > 0;
}

/** As the tables keep it: dates without dashes, and an empty number as none. */
function stored(columns: readonly string[], request: Fields): Fields {
  const value = (column: string): Fields[string] => {
    const given = request[column] ?? '';
    if (column.endsWith('_DT')) return plainDate(given);
    return given === '' && holdsNumber(column) ? null : given;
  };
  return Object.fromEntries(columns.map((column) => [column, value(column)]));
}

const plainDate = (date: unknown): string => String(date ?? '').replaceAll('-', '');

const fromSource = (kind: DocumentKind, request: Fields): Fields => ({
  ...request,
  ...Object.fromEntries(amountsOf(kind).map((amount) => [amountColumn(kind, amount), request[amount]])),
  ...kind.fromSource?.(request),
  DETAIL_STATUS: 'I',
  HEAD_STATUS: 'R',
});

/** Somebody else may have been faster. Companies that don't look at quantities take any. */
function sourceTaken(db: Database, { sourceLeft }: DocumentKind, request: Fields): Obstacle | undefined {
  const taken = `SELECT 1 FROM SETTING WHERE CORP_CODE = :CORP_CODE AND QTY_RED_CHECK_YN = '1' AND :QTY > (${sourceLeft ?? 'NULL'})`;
  return db.row(taken, request) && 'taken';
}

export function select(kind: DocumentKind): Handler {
  const { table, no, dt } = kind;
  const copied = [...Object.keys(kind.states), ...kind.head];
  const headColumns = [no, dt, ...copied];
  const criteria = copied.map((column) => `listed(:${column}, ${column})`).join(' AND ');
  const heads = withNames(
    [...headColumns, ...Object.keys(kind.headExtras ?? {})],
    `SELECT d.*${extras(kind.headExtras)} FROM ${table} d
     WHERE CORP_CODE = :CORP_CODE AND within(:FR_DT, :TO_DT, ${dt}) AND ${criteria}`,
  );
  const lines = withNames(
    [...headColumns, ...lineColumns(kind)],
    `SELECT d.*, ${[dt, ...copied].map((column) => `h.${column}`)}, 'R' HEAD_STATUS, 'R' DETAIL_STATUS${extras(kind.lineExtras)}
     FROM ${table}_LINE d JOIN ${table} h USING (CORP_CODE, ${no}) WHERE CORP_CODE = :CORP_CODE AND ${no} = :${no}`,
  );
  return (db, request) =>
    request['GUBUN'] === 'HEAD'
      ? db.rows(`${heads} ORDER BY ${dt} DESC, ${no} DESC`, request)
      : db.rows(`${lines} ORDER BY ITM_LINE_NO`, request);
}

/** Of the listed documents, or of the listed lines of one document, those that have to stay. */
function undeletable(db: Database, kind: DocumentKind, request: Fields): Row[] {
  const { table, no, takenOver = '0' } = kind;
  const lines = `SELECT ${no}, ITM_LINE_NO FROM ${table}_LINE d WHERE CORP_CODE = :CORP_CODE AND among(:${no}, ${no}) AND ${takenOver}`;
  if (request['GUBUN'] !== 'HEAD') {
    refuseUnlessOpen(db, kind, request, kind.codes.delete);
    return db.rows(`${lines} AND among(:ITM_LINE_NO, ITM_LINE_NO)`, request);
  }
  const taken = new Set(db.rows(lines, request).map((line) => line[no]));
  return db
    .rows(`SELECT ${no} FROM ${table} WHERE CORP_CODE = :CORP_CODE AND among(:${no}, ${no})`, request)
    .filter((document) => taken.has(document[no]!) || obstacleTo(db, kind, { ...request, ...document }));
}

function remove(db: Database, kind: DocumentKind, request: Fields): [] {
  if (undeletable(db, kind, request).length) refuseFor('undeletable', {});
  const chosen = `WHERE CORP_CODE = :CORP_CODE AND among(:${kind.no}, ${kind.no})`;
  if (request['GUBUN'] === 'HEAD') {
    db.run(`DELETE FROM ${kind.table} ${chosen}`, request);
    db.run(`DELETE FROM ${kind.table}_LINE ${chosen}`, request);
  } else {
    db.run(`DELETE FROM ${kind.table}_LINE ${chosen} AND among(:ITM_LINE_NO, ITM_LINE_NO)`, request);
  }
  return [];
}

/** Gives the listed documents another state: all of them or, where somebody has deleted one, none. */
export function changeState(db: Database, { table, no }: DocumentKind, request: Fields, state: string): [] {
  const change = `UPDATE ${table} SET ${state} = :${state} WHERE CORP_CODE = :CORP_CODE AND among(:${no}, ${no})`;
  if (db.run(change, request) < codesOf(request[no]).length) refuseFor('gone', {});
  return [];
}

/** Whether the document may be changed. */
export const refuseUnlessOpen = (db: Database, kind: DocumentKind, request: Fields, codes: Codes): void =>
  refuseFor(obstacleTo(db, kind, request), codes);

function obstacleTo(db: Database, kind: DocumentKind, request: Fields): Obstacle | undefined {
  const document = db.row(`SELECT * FROM ${kind.table} WHERE CORP_CODE = :CORP_CODE AND ${kind.no} = :${kind.no}`, request);
  if (!document) return 'gone';
  const locks = Object.entries(kind.states).map(([column, { locks }]) => locks[String(document[column])]);
  return monthClosed(db, kind, document) ?? locks.find(Boolean);
}

function monthClosed(db: Database, kind: DocumentKind, document: Fields): Obstacle | undefined {
  const known = Object.entries(months).filter(([obstacle]) => obstacle in kind.codes.save);
  const closed = known.find(([, [setting, unit]]) =>
    db.row(
      `SELECT 1 FROM CLOSED_MONTH JOIN SETTING USING (CORP_CODE)
       WHERE CORP_CODE = :CORP_CODE AND BIZ_CD = :${unit} AND ${setting} = '1' AND substr(:day, 1, 6) <= MAX_CLS_DT`,
      { ...document, day: plainDate(document[kind.dt]) },
    ),
  );
  return closed?.[0] as Obstacle | undefined;
}

function refuseFor(obstacle: Obstacle | undefined, codes: Codes): void {
  if (obstacle) throw new Refusal(codes[obstacle] ?? 'ERR_99', obstacles[obstacle]);
}

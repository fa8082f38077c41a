import { Injectable, inject } from '@angular/core';
import { exact } from './amount-calc';
import { ApiPaths } from './api-paths';
import { listOf } from './code-list';
import { DbHelper } from './db-helper';
import { EnvSettings } from './env-settings';
import { MessageBox } from './message-box';

/**
 * What every check answers. The user has been told of a shortage or a failure by then; the caller only decides how to go on:
 * with everything, without the rows that fall short, or not at all.
 */
export interface StockCheck<Row> {
  result: 'enough' | 'short' | 'failed';
  /** The rows that fall short. */
  rows: readonly Row[];
}

/** Whether a document brings stock in or takes it out. */
export type StockDirection = 'IN' | 'OUT';

/** A new quantity less the old one, or the whole quantity of a line that goes to another warehouse. */
export interface StockChange {
  BIZ_CD: string;
  STORAGE_CD: string;
  STORAGE_NM: string;
  ITM_CD: string;
  QTY: number;
  IN_OUT: StockDirection;
}

/** A change of stock that takes from one warehouse what it brings to another. */
export interface StockMove extends Omit<StockChange, 'IN_OUT'> {
  TO_BIZ_CD: string;
  TO_STORAGE_CD: string;
  TO_STORAGE_NM: string;
}

/** What a check of several rows must know besides the rows. */
export interface EndQtyCheckRequest<Field extends string = 'QTY'> {
  BIZ_CD: string;
  STORAGE_CD?: string;
  /** For the message, as is `TO_STORAGE_NM`. Without it the rows' own name is shown. */
  STORAGE_NM?: string;
  TO_BIZ_CD?: string;
  TO_STORAGE_CD?: string;
  TO_STORAGE_NM?: string;
  IN_OUT?: StockDirection;
  /** "Y": the rows are about to be deleted. */
  IS_DEL?: 'Y';
  /** "Y": the rows move to the second warehouse. Tells the barcode dialogs which check to make. */
  IS_MOVE?: 'Y';
  /** The rows' field that holds the quantity; `QTY` unless given. */
  QTY_COL?: Field;
}

interface HeadCheckRequest {
  /** Document numbers, each followed by "|". */
  KEY_NO_LIST: string;
  TBL_GUBUN: string;
  IN_OUT: StockDirection;
}

export interface StockRow {
  ITM_CD: string;
  STORAGE_CD?: string | null;
  STORAGE_NM?: string | null;
  TO_STORAGE_NM?: string | null;
}

type RequestFor<Row> = EndQtyCheckRequest<keyof Row & string>;
type Places = Omit<EndQtyCheckRequest, 'QTY_COL'>;

interface Balance {
  ITM_CD: string;
  STORAGE_CD?: string;
  END_QTY: number;
  TO_END_QTY?: number;
}

/** Rows that draw on the same balance. */
interface Group<Row> {
  ITM_CD: string;
  /** Only where the rows may lie in different warehouses. */
  STORAGE_CD?: string;
  QTY: number;
  rows: Row[];
}

/** What a booking does to one warehouse: the balance that changes, and whether it rises or falls. */
interface Effect {
  balance: 'END_QTY' | 'TO_END_QTY';
  name: 'STORAGE_NM' | 'TO_STORAGE_NM';
  sign: 1 | -1;
}

interface Shortage<Row> {
  group: Group<Row>;
  storage: string;
  current: number;
  after: number;
}

const here = (sign: 1 | -1): Effect => ({ balance: 'END_QTY', name: 'STORAGE_NM', sign });
const there = (sign: 1 | -1): Effect => ({ balance: 'TO_END_QTY', name: 'TO_STORAGE_NM', sign });
const INTO = [here(1)];
const OUT_OF = [here(-1)];
const MOVE = [here(-1), there(1)];
const MOVE_BACK = [here(1), there(-1)];

const FAILED = { result: 'failed', rows: [] } as const;
const found = <Row>(rows: readonly Row[]): StockCheck<Row> => ({ result: rows.length ? 'short' : 'enough', rows });

/** Asks before a booking whether it would take a stock balance below zero, where the company forbids that. */
@Injectable({ providedIn: 'root' })
export class StockCheckService {
  private readonly dbHelper = inject(DbHelper);
  private readonly messageBox = inject(MessageBox);

  checkSingleStorageSingleDetailEndQty(change: StockChange): Promise<StockCheck<StockChange>> {
    return this.checkOne(change, change.IN_OUT === 'IN' ? INTO : OUT_OF);
  }

  checkMoveSingleStorageSingleDetailEndQty(move: StockMove): Promise<StockCheck<StockMove>> {
    return this.checkOne(move, MOVE);
  }

  /** All rows are booked in the request's warehouse, wherever they lie now. */
  checkSingleStorageMultiDetailEndQty<Row extends StockRow>(rows: readonly Row[], request: RequestFor<Row>): Promise<StockCheck<Row>> {
    return this.checkGroups(groupsOf(rows, request), request, request.IN_OUT === 'IN' ? INTO : OUT_OF);
  }

  checkMoveSingleStorageMultiDetailEndQty<Row extends StockRow>(rows: readonly Row[], request: RequestFor<Row>): Promise<StockCheck<Row>> {
    return this.checkGroups(groupsOf(rows, request), request, MOVE);
  }

  /** Each row is booked in its own warehouse or, with `IS_DEL`, taken back there. */
  checkMultiStorageMultiDetailEndQty<Row extends StockRow>(rows: readonly Row[], request: RequestFor<Row>): Promise<StockCheck<Row>> {
    const groups = groupsOf(rows, request, (row) => row.STORAGE_CD ?? '');
    const storages = listOf(groups.map((group) => group.STORAGE_CD));
    const rises = (request.IN_OUT === 'IN') !== (request.IS_DEL === 'Y');
    return this.checkGroups(groups, { ...request, STORAGE_CD: storages, STORAGE_NM: undefined }, rises ? INTO : OUT_OF);
  }

  /** Deleting moved lines gives the first warehouse its stock back and takes it from the second. */
  checkMoveDeleteMultiDetailEndQty<Row extends StockRow>(rows: readonly Row[], request: RequestFor<Row>): Promise<StockCheck<Row>> {
    return this.checkGroups(groupsOf(rows, request), request, MOVE_BACK);
  }

  /** Whole documents: the rows name those that fall short. Telling the user is left to the caller, who leaves them out. */
  async checkHeadEndQty({ KEY_NO_LIST, TBL_GUBUN, IN_OUT }: HeadCheckRequest): Promise<StockCheck<{ KEY_NO: string }>> {
    const request = { KEY_NO_LIST, TBL_GUBUN, IN_OUT: IN_OUT === 'IN' ? -1 : 1 };
    const short = await this.ask<{ KEY_NO: string }>(ApiPaths.HEAD_END_QTY, request);
    return short ? found(short) : FAILED;
  }

  showSingleDetailEndQtyMsg(item: string, storage: string, current: number, after: number): Promise<void> {
    return this.messageBox.show(
      `품목코드[${item}], 창고[${storage}]<br>현재고[${current}]<br>수불처리후 현재고[${after}]<br>(-)재고통제적용입니다.`,
    );
  }

  showMultiDetailEndQtyMsg(item: string): Promise<void> {
    return this.messageBox.show(`품목코드[${item}]등이 (-)재고통제적용입니다.`);
  }

  private async checkOne<Row extends StockChange | StockMove>(row: Row, effects: Effect[]): Promise<StockCheck<Row>> {
    const balances = row.QTY ? await this.balances(row, row.ITM_CD, effects) : [];
    if (!balances) return FAILED;
    const group = { ITM_CD: row.ITM_CD, QTY: row.QTY, rows: [row] };
    const shortages = balances.slice(0, 1).flatMap((balance) => shortagesOf(group, balance, effects, row));
    for (const shortage of shortages) await this.showShortage(shortage);
    return found(shortages.length ? [row] : []);
  }

  private async checkGroups<Row extends StockRow>(groups: Group<Row>[], request: Places, effects: Effect[]): Promise<StockCheck<Row>> {
    const balances = await this.balances(request, listOf(groups.map((group) => group.ITM_CD)), effects);
    if (!balances) return FAILED;
    const shortages = groups.flatMap((group) =>
      balances.filter((balance) => isOf(group, balance)).flatMap((balance) => shortagesOf(group, balance, effects, request)),
    );
    const [first, second] = shortages;
    if (!first) return found([]);
    if (second || first.group.rows.length > 1) await this.showMultiDetailEndQtyMsg(first.group.ITM_CD);
    else await this.showShortage(first);
    return found([...new Set(shortages.flatMap((shortage) => shortage.group.rows))]);
  }

  private showShortage({ group, storage, current, after }: Shortage<unknown>): Promise<void> {
    return this.showSingleDetailEndQtyMsg(group.ITM_CD, storage, current, after);
  }

  private async balances(places: Places, ITM_CD: string, effects: Effect[]): Promise<Balance[] | undefined> {
    const { BIZ_CD, STORAGE_CD, TO_BIZ_CD, TO_STORAGE_CD } = places;
    const isMove = effects.length > 1;
    if (!ITM_CD) return [];
    if (isMove) return this.ask(ApiPaths.DETAIL_MOVE_END_QTY, { BIZ_CD, TO_BIZ_CD, STORAGE_CD, TO_STORAGE_CD, ITM_CD });
    return STORAGE_CD ? this.ask(ApiPaths.DETAIL_END_QTY, { BIZ_CD, STORAGE_CD, ITM_CD }) : [];
  }

  /** Undefined when the server couldn't tell: nothing covers the screen then, and the user knows why. */
  private async ask<Row>(path: string, params: object): Promise<Row[] | undefined> {
    if (EnvSettings.INV_CTRL_YN !== '1') return [];
    // Until then the balance lacks what the user has just entered.
    await this.dbHelper.saved();
    const { reply, failure } = await this.dbHelper.checkStatus<Row>(path, params);
    if (reply && (reply.result?.length || !reply.errorcode)) return reply.result ?? [];
    this.messageBox.closeLoading();
    await this.messageBox.show(failure ?? reply!.errorMsg);
    return undefined;
  }
}

/** The rows by item and, where they lie in different warehouses, by warehouse. What adds up to nothing moves no stock. */
function groupsOf<Row extends StockRow>(
  rows: readonly Row[],
  { QTY_COL }: RequestFor<Row>,
  storageOf?: (row: Row) => string,
): Group<Row>[] {
  const groups = new Map<string, Group<Row>>();
  for (const row of rows) {
    const STORAGE_CD = storageOf?.(row);
    const key = JSON.stringify([row.ITM_CD, STORAGE_CD]);
    const group = groups.get(key) ?? { ITM_CD: row.ITM_CD, STORAGE_CD, QTY: 0, rows: [] };
    group.QTY = exact(group.QTY + (Number(row[QTY_COL ?? ('QTY' as keyof Row)]) || 0));
    group.rows.push(row);
    groups.set(key, group);
  }
  return [...groups.values()].filter((group) => group.QTY !== 0);
}

const isOf = (group: Group<unknown>, balance: Balance): boolean =>
  balance.ITM_CD === group.ITM_CD && (group.STORAGE_CD === undefined || balance.STORAGE_CD === group.STORAGE_CD);

function shortagesOf<Row extends StockRow>(group: Group<Row>, balance: Balance, effects: Effect[], request: Places): Shortage<Row>[] {
  return effects
    .map(({ balance: field, name, sign }) => {
      const current = Number(balance[field]);
      return { group, storage: request[name] || group.rows[0]?.[name] || '', current, after: exact(current + sign * group.QTY) };
    })
    .filter((side) => side.after < 0);
}

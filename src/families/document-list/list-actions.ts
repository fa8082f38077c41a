/*
 * Builds the actions behind a list's buttons: deletion, a new state, and a new state that the
 * server checks first. Each factory returns a ListAction whose `run` reads the ticked rows at the
 * moment of the tap. Rows that don't qualify are dropped and the ticks narrowed to the rest. Both
 * state actions end in `changeState`, which asks the user, saves, and only then updates the rows
 * on screen. The stock check is a step for the delete flow and narrows the rows of that run in the
 * same way.
 */
import { type DeleteStep, deleteTicked } from '../../engine/delete-flow';
import { systemAlert } from '../../device/system-alert';
import type { Keyed } from '../../engine/rows';
import { listOf } from '../../services/code-list';
import type { StockDirection } from '../../services/stock-check-service';
import type { ListAction, ListTools } from './list-declaration';

interface DocumentsDelete<Row> {
  label: string;
  /**
   * Serves twice: as the row's field that identifies a document, and as the name under which the
   * documents are sent.
   */
  key: keyof Row & string;
  paths: { deleteCheck: string; delete: string };
  steps(list: ListTools<Row>): readonly DeleteStep<Keyed<Row>>[];
}

/** Deletes the ticked documents. */
export const deleteDocuments = <Row extends object>({ label, key, paths, steps }: DocumentsDelete<Row>): ListAction<Row> => ({
  label,
  color: 'danger',
  run: (list) =>
    deleteTicked<Keyed<Row>>({
      steps: steps(list),
      // The list's methods are called through arrows because DocumentList's own rely on `this`,
      // which a bare method reference would lose.
      ticked: () => list.ticked(),
      select: (rows) => list.tick(rows),
      key,
      paths,
      params: (documents) => ({ [key]: documents, GUBUN: 'HEAD' }),
      refused: (_code, words) => list.refuse(words),
      failed: (failure) => list.refuse(failure),
      tell: (message) => list.refuse(message),
      done: (message) => list.done(message),
      deleted: (rows) => list.removeRows(rows),
      server: list.dbhelper,
      user: list.messageBox,
      systemAlert,
    }),
});

interface StateUpdate<Row> {
  label: string;
  path: string;
  key: keyof Row & string;
  /** The state that the documents take; the first field is the one that is sent. */
  state: Partial<Row>;
}

/** Gives the ticked documents another state. Those that have it already lose their tick. */
export const updateState = <Row extends object>(
  update: StateUpdate<Row> & { texts: { already: string; question: string; done: string } },
): ListAction<Row> => ({
  label: update.label,
  run: async (list: ListTools<Row>) => {
    const { state, texts } = update;
    // Needs at least one field in `state`; an empty object makes the destructuring throw. From {
    // X: '1', X_NM: 'done' } it takes X and '1'.
    const [[field, value]] = Object.entries(state);
    const ticked = list.ticked();
    if (!ticked.length) return;

    // Strict comparison: a number 1 in the row doesn't count as the state '1'. With three ticked
    // and one already there, two keep their tick and go on to the question.
    const rows = ticked.filter((row) => row[field as keyof Row] !== value);
    if (rows.length < ticked.length) {
      list.tick(rows);
      void list.messageBox.show(texts.already);
    }
    if (rows.length) await changeState(list, update, rows, texts);
    else void list.messageBox.show('선택된 항목이 존재하지 않습니다.');
  },
});

interface CheckedStateUpdate<Row> extends StateUpdate<Row> {
  /** What is done to the documents, as in "확정하시겠습니까?". */
  act: string;
  check: { path: string; GUBUN: 'CONFIRM' | 'CANCEL' };
}

/** A new state for the ticked documents, but for those that the server says may not take it: they lose their tick. */
export const updateCheckedState = <Row extends object>(update: CheckedStateUpdate<Row>): ListAction<Row> => ({
  label: update.label,
  run: async (list: ListTools<Row>) => {
    const { key, act, check } = update;
    const ticked = list.ticked();
    if (!ticked.length) return list.refuse('선택된 항목이 존재하지 않습니다.');

    list.messageBox.showLoading(list.messageBox.loadType.PROCESS);
    const params = { [key]: listOf(ticked.map((row) => row[key])), GUBUN: check.GUBUN };
    const { reply, failure } = await list.dbhelper.checkStatus<Row>(check.path, params);
    if (reply?.errorcode !== '') {
      list.messageBox.closeLoading();
      return list.refuse(failure ?? reply!.errorMsg);
    }

    // Both sides are compared as strings, so a key 7 matches '7'. Without a `result` the set is
    // empty and nobody loses a tick. If 1, 2 and 3 are ticked and 2 comes back, 1 and 3 go on.
    const refused = new Set(reply.result?.map((row) => String(row[key])));
    const rows = ticked.filter((row) => !refused.has(String(row[key])));
    const excluded = `${act} 불가 LIST는 제외합니다.`;
    if (refused.size) list.tick(rows);
    if (rows.length) {
      // After an exclusion the notice about it takes the place of the usual question, so the user
      // confirms the reduced list.
      const texts = { question: refused.size ? excluded : `${act}하시겠습니까?`, done: `${act}되었습니다.` };
      return changeState(list, update, rows, texts, { GUBUN: Object.keys(update.state)[0] });
    }
    list.messageBox.closeLoading();
    list.refuse(excluded);
    list.refuse(`${act} LIST가 없습니다.`);
  },
});

/**
 * Nothing is sent unless the user agrees, and the rows change only after the server has accepted.
 * The callers have already narrowed `rows`.
 */
async function changeState<Row extends object>(
  list: ListTools<Row>,
  { path, key, state }: StateUpdate<Row>,
  rows: readonly Keyed<Row>[],
  texts: { question: string; done: string },
  params?: object,
): Promise<void> {
  const [[field, value]] = Object.entries(state);
  list.messageBox.showLoading(list.messageBox.loadType.PROCESS);
  if (!(await list.messageBox.comfirmAlert(texts.question))) return;
  // Only the first state field is sent. `params` is spread last and would override a field of the
  // same name.
  const { reply, failure } = await list.dbhelper.save(path, { [key]: listOf(rows.map((row) => row[key])), [field]: value, ...params });
  list.messageBox.closeLoading();
  // A missing reply ends here too, so the rows below are never changed without an answer.
  if (reply?.errorcode !== '') return list.refuse(failure ?? reply!.errorMsg);
  // The whole state goes into the rows, including fields that weren't sent, such as a text shown
  // for the code.
  list.changeRows(rows, state);
  list.done(texts.done);
}

/**
 * Leaves out the documents whose deletion the stock can't do without. Of some kinds one document has brought goods and the other
 * taken them, or moved none.
 */
export const withoutShortDocuments =
  <Row>(
    list: ListTools<Row>,
    table: string,
    direction: StockDirection | ((row: Row) => StockDirection | undefined),
  ): DeleteStep<Keyed<Row>> =>
  async (flow, run) => {
    const short = new Set<string>();
    // A request carries one direction, so the two groups are asked about separately. A row whose
    // direction is undefined falls into neither and stays in the run unchecked.
    for (const IN_OUT of ['IN', 'OUT'] as const) {
      const rows = run.rows.filter((row) => (typeof direction === 'function' ? direction(row) : direction) === IN_OUT);
      if (!rows.length) continue;
      const KEY_NO_LIST = listOf(rows.map((row) => row[flow.key]));
      const { result, rows: missing } = await list.endQtyHelper.checkHeadEndQty({ KEY_NO_LIST, TBL_GUBUN: table, IN_OUT });
      // Stops before any row or tick is changed, even if the first direction had found short
      // documents.
      if (result === 'failed') return false;
      for (const { KEY_NO } of missing) short.add(KEY_NO);
    }
    if (!short.size) return true;
    // The run itself is narrowed, and the ticks with it. Of five documents with two short, three
    // remain and the step returns true; if all are short, it returns false after the second alert.
    run.rows = run.rows.filter((row) => !short.has(String(row[flow.key])));
    flow.select(run.rows);
    flow.systemAlert('(-)재고통제적용된 LIST는 제외합니다.');
    if (!run.rows.length) flow.systemAlert('삭제 LIST가 없습니다.');
    return run.rows.length > 0;
  };

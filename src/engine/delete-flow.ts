import { listOf } from '../services/code-list';
import type { DocumentServer, DocumentUser } from './document-kind';

/** What is deleted: ticked lines of one document, or whole documents of a list. */
export interface DeleteFlow<Row> {
  /** The order in which the kind asks, checks and leaves out. */
  steps: readonly DeleteStep<Row>[];
  ticked(): readonly Row[];
  select(rows: readonly Row[]): void;
  /** The field that names a row in the check's reply: its line number or its document's number. */
  key: keyof Row & string;
  paths: { deleteCheck: string; delete: string };
  /** The request for these keys, each followed by "|". */
  params(keys: string): object;
  /** The check was refused with this code: what it means is the kind's. */
  refused(errorcode: string, errorMsg: string): void;
  failed(failure: string): void;
  /** A refused delete. */
  tell(message: string): void;
  done(message: string): void;
  deleted(rows: readonly Row[]): void;
  server: DocumentServer;
  user: DocumentUser;
  /** The web view's own message box, which holds the flow until it is closed. */
  systemAlert(message: string): void;
}

/** One step of a flow; false ends it. */
export type DeleteStep<Row> = (flow: DeleteFlow<Row>, run: DeleteRun<Row>) => Promise<boolean>;

export interface DeleteRun<Row> {
  /** What is still to be deleted. */
  rows: readonly Row[];
  /** Keys that the server's check doesn't let go. */
  kept: Set<string>;
}

/** The last step of every flow is the delete itself. Nothing happens when nothing is ticked. */
export async function deleteTicked<Row>(flow: DeleteFlow<Row>): Promise<void> {
  const run: DeleteRun<Row> = { rows: flow.ticked(), kept: new Set() };
  if (!run.rows.length) return;
  for (const step of [...flow.steps, remove]) {
    if (!(await step(flow, run))) break;
  }
  flow.user.closeLoading();
}

export const confirm = <Row>({ user }: DeleteFlow<Row>): Promise<boolean> => user.comfirmAlert('삭제하시겠습니까?');

export async function check<Row>(flow: DeleteFlow<Row>, run: DeleteRun<Row>): Promise<boolean> {
  const { server, user, paths, key } = flow;
  user.showLoading(user.loadType.PROCESS);
  const { reply, failure } = await server.checkStatus<Row>(paths.deleteCheck, flow.params(keysOf(flow, run)));
  if (reply?.errorcode === '') {
    run.kept = new Set(reply.result?.map((row) => String(row[key])));
    return true;
  }
  user.closeLoading();
  if (reply) flow.refused(reply.errorcode, reply.errorMsg);
  else flow.failed(failure);
  return false;
}

/** Leaves out what the check doesn't let go. With nothing left the ticks stay or go as the kind has it. */
export const exclude =
  (whenNothingIsLeft: 'untick' | 'keepTicks') =>
  async <Row>(flow: DeleteFlow<Row>, run: DeleteRun<Row>): Promise<boolean> => {
    const rest = run.rows.filter((row) => !run.kept.has(String(row[flow.key])));
    if (run.kept.size) flow.systemAlert('삭제 불가 LIST는 제외합니다.');
    if (rest.length || whenNothingIsLeft === 'untick') flow.select(rest);
    run.rows = rest;
    if (rest.length) return true;
    flow.user.closeLoading();
    flow.systemAlert('삭제 LIST가 없습니다.');
    return false;
  };

async function remove<Row>(flow: DeleteFlow<Row>, run: DeleteRun<Row>): Promise<boolean> {
  const { reply, failure } = await flow.server.save(flow.paths.delete, flow.params(keysOf(flow, run)));
  flow.user.closeLoading();
  if (!reply) flow.failed(failure);
  else if (reply.errorcode) flow.tell(reply.errorMsg);
  else {
    flow.deleted(run.rows);
    flow.done('삭제되었습니다.');
  }
  return false;
}

const keysOf = <Row>({ key }: DeleteFlow<Row>, { rows }: DeleteRun<Row>): string => listOf(rows.map((row) => row[key]));

/*
 * Books a saved result together with its material, in a chain where each link can stop the rest:
 * saved lines, completeness, the user's consent, the server's check, room in the warehouse, and
 * the booking itself. Lines and head come from the page, while the server is sent only the result
 * number. Refusals become answers for the page to carry out, such as locking the document or
 * reloading it.
 */
import { type Answer, otherCode } from '../../engine/reply-table';
import type { DocumentAction, SheetTools } from '../../families/document/document-declaration';
import { ApiPaths } from '../../services/api-paths';
import type { Outcome } from '../../services/reply';
import { defectMissing, lacksDefect } from './result-columns';
import { storageBears } from './result-head';
import { type WorkResultFields, type WorkResultLine, bookedHead, closedMonths } from './work-result';

type Tools = SheetTools<WorkResultFields, WorkResultLine>;

const { monthClosed, productionClosed } = closedMonths('실적/투입처리할');
const refusals: Readonly<Record<string, Answer<WorkResultFields>>> = {
  ERR_01: monthClosed,
  ERR_02: productionClosed,
  ERR_03: { text: '다른 사용자가 해당 실적번호를 삭제 하였습니다.', then: 'gone' },
  ERR_04: { text: '다른 사용자가 해당 실적번호를 실적/투입처리 하였습니다.', then: { lock: bookedHead } },
  ERR_05: { text: 'BARCODE등록에 BARCODE번호가 존재하는 실적번호입니다.', then: 'none' },
  ERR_06: { then: 'none' },
};

/** Books the results and the material that they have used up. After that the document can't be changed any more. */
export const bookResult: DocumentAction<WorkResultFields, WorkResultLine> = {
  label: '실적/투입처리',
  changes: true,
  run: async (page) => {
    const { messageBox, dbhelper } = page;
    const lines = await savedLines(page);
    if (!lines.length || !areComplete(page, lines) || !(await messageBox.comfirmAlert('실적/투입처리하시겠습니까?'))) return;

    messageBox.showLoading(messageBox.loadType.PROCESS);
    const params = { PS_NO: page.head().psNo };
    const mayBook = isTaken(
      page,
      await dbhelper.checkStatus(ApiPaths.PD_INV.PD_MFG_MAT_INPUT_CHECK, params),
      (code) => refusals[code] ?? otherCode,
    );
    // The order matters: nothing is booked unless the check has passed and the warehouse can bear
    // the lines' CPT_QTY, which is asked only for handling kind 2.
    const isBooked =
      mayBook &&
      (await storageBears(page, lines, 'CPT_QTY')) &&
      isTaken(page, await dbhelper.save(ApiPaths.PD_INV.PD_MFG_MAT_INPUT, params), () => ({ then: 'none' }));
    // Still needed after a success and when the warehouse says no; on a refusal isTaken has closed
    // the indicator already.
    messageBox.closeLoading();
    if (isBooked) page.answer({ text: '실적/투입처리되었습니다.', then: { lock: bookedHead } });
  },
};

/** Scanned lines are read again first: they don't know yet whether their item has a bill of materials. None where that is in vain. */
async function savedLines(page: Tools): Promise<readonly WorkResultLine[]> {
  const saved = (): WorkResultLine[] => page.lines().filter((line) => line.ITM_LINE_NO);
  const areKnown = saved().every((line) => line.BOM_YN !== undefined);
  // The lines are filtered anew after the refresh, as it may have replaced them. Without saved
  // lines every is true, so the result is empty and no refresh is made.
  return areKnown || (await page.refresh()) ? saved() : [];
}

function areComplete(page: Tools, lines: readonly WorkResultLine[]): boolean {
  // Each incomplete line is reported, not just the first. One that lacks both is told only about
  // its bill of materials.
  const incomplete = lines.filter((line) => line.BOM_YN !== '등록' || lacksDefect(line));
  for (const line of incomplete) {
    if (line.BOM_YN === '등록') page.warnLine(defectMissing.message, line, defectMissing.field);
    else void page.messageBox.show(`품목코드 [${line.ITM_CD}]는(은) BOM미등록 품목입니다.`);
  }
  return !incomplete.length;
}

/**
 * True only for an empty code. Another code is answered through refusalOf; no reply at all makes
 * the page reload.
 */
function isTaken(page: Tools, { reply, failure }: Outcome, refusalOf: (code: string) => Answer<WorkResultFields>): boolean {
  if (reply?.errorcode === '') return true;
  page.messageBox.closeLoading();
  if (reply) page.answer(refusalOf(reply.errorcode), reply.errorMsg);
  else page.answer({ then: 'reload' }, failure);
  return false;
}

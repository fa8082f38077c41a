import type { DbHelper } from '../../services/db-helper';
import { type HelpDialogCodes, HelpDialogTypes, getParamsType, setHelpDialogParams } from '../../services/help-dialog-types';

/** What the server knows of a scanned code, or the words for its knowing nothing. */
export async function findLabel<Label>(
  dbhelper: DbHelper,
  code: string,
  conditions?: Partial<HelpDialogCodes>,
): Promise<{ label: Label; refusal?: undefined } | { label?: undefined; refusal: string }> {
  const { params } = setHelpDialogParams(HelpDialogTypes.BARCODE_NO, { ...getParamsType(), ...conditions, P_CODE: code });
  const { reply, failure } = await dbhelper.getBarcodeData<Label>(params);
  const label = reply?.errorcode === '' && reply.result?.[0];
  return label ? { label } : { refusal: failure ?? ((reply!.errorcode !== '' && reply!.errorMsg) || '조회된 데이터가 없습니다.') };
}

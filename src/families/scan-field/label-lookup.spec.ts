import type { DbHelper } from '../../services/db-helper';
import { findLabel } from './label-lookup';

describe('findLabel', () => {
  it.each([
    ['', '정상 처리되었습니다.', '조회된 데이터가 없습니다.'],
    ['ERR_01', '사용할 수 없는 BARCODE입니다.', '사용할 수 없는 BARCODE입니다.'],
  ])('an unknown label, answered with "%s" and "%s": %s', async (errorcode, errorMsg, refusal) => {
    const dbhelper = { getBarcodeData: async () => ({ reply: { errorcode, errorMsg, result: [] } }) };
    expect(await findLabel(dbhelper as unknown as DbHelper, 'NO-SUCH-CODE')).toEqual({ refusal });
  });
});

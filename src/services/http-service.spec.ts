import { HttpService } from './http-service';

describe('HttpService', () => {
  afterEach(() => vi.unstubAllGlobals());

  it.each([
    ['{"errorcode":"","errorMsg":"","result":[]}', 200, { reply: { errorcode: '', errorMsg: '', result: [] } }],
    ['{"errorcode":"ERR_01","errorMsg":null,"result":null}', 200, { reply: { errorcode: 'ERR_01', errorMsg: 'ERR_01', result: null } }],
    ['{"result":[{"END_QTY":5}]}', 200, { reply: { errorMsg: '서버의 응답을 읽을 수 없습니다.', result: [{ END_QTY: 5 }] } }],
    ['{}', 200, { failure: '서버의 응답을 읽을 수 없습니다.' }],
    ['null', 200, { failure: '서버의 응답을 읽을 수 없습니다.' }],
    ['<html>Wi-Fi</html>', 200, { failure: '서버의 응답을 읽을 수 없습니다.' }],
    ['{"errorcode":""}', 502, { failure: '서버 오류입니다. (502)' }],
  ])('%s with status %i', async (body, status, outcome) => {
    vi.stubGlobal('fetch', async () => new Response(body, { status }));
    expect(await new HttpService().post('sales/so-save', {})).toEqual(outcome);
  });
});

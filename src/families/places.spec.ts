/*
 * Checks how places nested in one another become fields of a head and criteria of a list, without
 * opening a dialog. Both are built from the same four places, so their different rules can be
 * compared.
 */
import { headPlaces, placeCriteria } from './places';

const places = {
  bizInfo: { kind: 'biz', label: '사업장' },
  factoryInfo: { kind: 'factory', label: '공장', in: 'bizInfo' },
  prcInfo: { kind: 'process', label: '공정', in: 'factoryInfo' },
  storageInfo: { kind: 'storage', label: '입고창고', in: 'bizInfo', word: '창고' },
} as const;

describe('places that lie in one another', () => {
  const head = headPlaces<keyof typeof places>(places);
  const criteria = placeCriteria<keyof typeof places>(places);

  it('are chosen from the outermost on', () => {
    const messages = Object.values(head).map(({ needs }) => needs?.map(({ message }) => message));
    expect(messages).toEqual([
      [],
      ['사업장을 먼저 입력하세요.'],
      ['사업장을 먼저 입력하세요.', '공장을 먼저 입력하세요.'],
      ['사업장을 먼저 입력하세요.'],
    ]);
    // The factory lies in a business unit and isn't marked as required, so a list's process waits
    // for the business unit alone, while in a head it waits for both.
    expect(criteria.prcInfo.needs).toEqual([{ field: 'bizInfo', message: '사업장을 먼저 입력하세요.' }]);
    expect(criteria.bizInfo.missing).toBe('사업장은 필수 입력 항목입니다.');
  });

  it('are emptied with the place that they lay in, and leave the others alone', () => {
    const emptied = Object.values(head).map(({ follow }) => Object.keys(follow!({} as never)));
    expect(emptied).toEqual([['factoryInfo', 'prcInfo', 'storageInfo'], ['prcInfo'], [], []]);
  });
});

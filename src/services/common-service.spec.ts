import { CommonService, getQcYnCd, getVatIncludeStCd } from './common-service';
import { EnvSettings } from './env-settings';

describe('CommonService', () => {
  const common = new CommonService();

  afterEach(() => {
    vi.useRealTimers();
    vi.restoreAllMocks();
  });

  it.each(['20240229', '2024-02-29', '2024/02/29', '20001231'])('takes %s for a date', (text) => {
    expect(common.isdate(text)).toBe(true);
  });

  it.each([
    '',
    '20230229',
    '19000229',
    '2024-02-30',
    '2024-02/29',
    '2024-2-29',
    '20241301',
    '20240100',
    '00990101',
    'abcd0101',
    '2024+1+5',
  ])('takes %j for no date', (text) => {
    expect(common.isdate(text)).toBe(false);
  });

  it.each([
    // now, first and last day of the month, time, weekday
    [new Date(2024, 1, 15, 9, 5), '2024-02-01', '2024-02-29', '09:05', '목'],
    [new Date(2023, 1, 28, 21, 40), '2023-02-01', '2023-02-28', '21:40', '화'],
    [new Date(2023, 11, 31, 0, 0), '2023-12-01', '2023-12-31', '00:00', '일'],
  ])('tells the calendar at %s', (now, first, last, time, weekday) => {
    vi.useFakeTimers({ now });
    expect([common.getMonthFirsttDay(), common.getMonthLasttDay(), common.getHhMm()]).toEqual([first, last, time]);
    expect(common.getDayOfWeek(common.getToday())).toBe(weekday);
    expect(common.getToday('')).toBe(common.getToday().replaceAll('-', ''));
  });

  it('finds the code of a name, and the usual code for an unknown one', () => {
    expect([getVatIncludeStCd('포함'), getVatIncludeStCd('')]).toEqual(['1', '0']);
    expect([getQcYnCd('검사'), getQcYnCd('?')]).toEqual(['1', '0']);
  });

  it.each([
    // unit, date, closed month, alerted
    ['B1', '20240131', '202401', true],
    ['B1', '20231201', '202401', true],
    ['B1', '20240201', '', false],
    ['B2', '20240131', '', false],
    ['without a row', '20240131', '', false],
  ])('checks %s on %s against the closed months', async (biz, date, closed, alerted) => {
    const alert = vi.spyOn(window, 'alert').mockReturnValue();
    EnvSettings.CLS_DATE = [
      { BIZ_CD: 'B1', MAX_CLS_DT: '202401' },
      { BIZ_CD: 'B2', MAX_CLS_DT: '' },
    ];

    expect(await common.checkCloseDate(biz, date, false)).toBe(closed);
    expect(alert).not.toHaveBeenCalled();

    expect(await common.checkCloseDate(biz, date)).toBe(closed);
    expect(alert.mock.calls).toEqual(alerted ? [['재고마감되었습니다. 다시 확인하시기 바랍니다.\n최종마감월:202401']] : []);
  });
});

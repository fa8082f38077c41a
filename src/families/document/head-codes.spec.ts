/*
 * Checks how a head's read merges a record into the values known so far, using one business unit,
 * one person, a date and a memo as the starting point.
 */
import { headCodes } from './head-codes';

describe('a head that was read again', () => {
  const { read } = headCodes({ bizInfo: 'BIZ_CD', picInfo: 'PIC_CD', soDate: 'SO_DT', etc1: 'MEMO' });
  const known = {
    bizInfo: { cd: '10', nm: '본사', DEPT_EMP_CD: 'E101' },
    picInfo: { cd: '102', nm: '이서준' },
    soDate: '2026-03-02',
    etc1: '오전 배송',
  };

  // The third column lists only what differs from the known head. PIC_CD '103' comes without a
  // name and isn't the known '102', so the code doubles as the name; null empties a field, whereas
  // an absent column keeps it.
  it.each([
    ['keeps what the line does not bring', {}, {}],
    ['keeps the names of the same codes', { BIZ_CD: '10', PIC_CD: '102' }, {}],
    ['shows another code without a name', { PIC_CD: '103' }, { picInfo: { cd: '103', nm: '103' } }],
    ['has lost what somebody else has emptied', { PIC_CD: null, MEMO: null }, { picInfo: { cd: '', nm: '' }, etc1: '' }],
    ['has the employee that its documents go by', { DEPT_EMP_CD: 'E102' }, { bizInfo: { ...known.bizInfo, DEPT_EMP_CD: 'E102' } }],
  ])('%s', (_case, line, changed) => {
    expect(read(line as Parameters<typeof read>[0], known)).toEqual({ ...known, ...changed });
  });
});

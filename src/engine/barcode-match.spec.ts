/*
 * Checks how scanned labels are judged against the lines they were scanned for, how they are
 * summed into rows, and what remains after a part is posted. The helper builds a match from short
 * label texts and returns functions that read its present state, so a test can change the match
 * and ask again.
 */
import { BarcodeMatch } from './barcode-match';

interface Line {
  ITM_CD: string;
  ITM_NM: string;
  QTY: number;
  SO_NO: string;
  LINE_NO: number;
}

const item = (ITM_CD: string, QTY: number): Line => ({ ITM_CD, ITM_NM: ITM_CD, QTY, SO_NO: 'SO1', LINE_NO: 1 });

/** Labels are written as "line item quantity lot". */
function open(lines: Line[], ...labels: string[]) {
  const match = new BarcodeMatch(lines, 'QTY', 'SO_NO');
  for (const label of labels) {
    const [line, ITM_CD, QTY, LOT_NO = ''] = label.split(' ') as [string, string, string, string?];
    // The label names its line by index, but the match is given the line object itself.
    match.add(match.lines()[Number(line)]!, { ITM_CD, ITM_NM: ITM_CD, QTY, LOT_NO, BARCODE_NO: `880${ITM_CD}` });
  }
  return {
    match,
    errors: () => match.scans().map((scan) => scan.ERR_MSG),
    wrongLines: () => match.lines().flatMap((line) => (line.IS_OK === '0' ? [line.M_SEQ] : [])),
    rows: () => match.rows().map((row) => [row.M_SEQ, row.ITM_CD, row.QTY, row.LOT_NO].join(' ').trim()),
  };
}

const over = '수량오버';
const other = '품목불일치';

describe('BarcodeMatch', () => {
  // Too much marks all labels of the line, not just the last: 6 + 4 + 1 is over 10, so three
  // errors are expected. A wrong item marks itself and the line, and leaves the right labels
  // alone. The case of 0.1 and 0.2 guards against floating point, where their sum is slightly more
  // than 0.3.
  it.each([
    // labels, what is wrong with each, lines at fault
    [[], [], []],
    [['0 A 6', '0 A 4'], ['', ''], []],
    [['0 A 6', '0 A 4', '0 A 1'], [over, over, over], [0]],
    [['0 A 10', '0 B 1'], ['', other], [0]],
    [['0 A 11', '0 B 1', '1 B 5'], [over, other, ''], [0]],
    [['2 C 0.1', '2 C 0.2'], ['', ''], []],
    [['0 A 0'], [''], []],
  ])('judges %j', (labels, errors, wrongLines) => {
    const match = open([item('A', 10), item('B', 5), item('C', 0.3)], ...labels);
    expect(match.errors()).toEqual(errors);
    expect(match.wrongLines()).toEqual(wrongLines);
  });

  it('judges anew after each correction', () => {
    const { match, errors, wrongLines } = open([item('A', 10)], '0 A 8', '0 A 4', '0 B 1');
    // 8 + 4 is over 10; with 2 instead of 4 the sum fits exactly, and only the wrong item is left.
    match.changeQuantity(match.scans()[1]!, 2);
    expect(errors()).toEqual(['', '', other]);
    match.remove([match.scans()[2]!]);
    expect([errors(), wrongLines()]).toEqual([['', ''], []]);
  });

  it.each([
    [
      ['0 A 1 L1', '0 A 2 L1', '0 A 1 L2'],
      ['0 A 3 L1', '0 A 1 L2'],
    ],
    [
      ['1 A 1', '0 A 0.1', '1 A 1', '0 A 0.2'],
      ['0 A 0.3', '1 A 2'],
    ],
  ])('makes rows of %j, in the order of the lines', (labels, rows) => {
    // Both lines want the same item, yet their labels stay apart by line; within a line, equal
    // lots are added up.
    expect(open([item('A', 10), item('A', 10)], ...labels).rows()).toEqual(rows);
  });

  it('keeps what was not posted, for so much as its lines still want', () => {
    const { match, rows, errors } = open([item('A', 10), item('B', 5)], '0 A 4 L1', '0 A 3 L1', '0 A 1 L2', '1 B 5');
    // Posting 4 + 3 of A leaves 10 - 7 = 3 wanted, and B with nothing left disappears. The label
    // of lot L2 stays and fits into the 3.
    match.removePosted(match.rows().filter((row) => row.LOT_NO !== 'L2'));
    expect(match.lines().map((line) => `${line.ITM_CD} ${line.QTY}`)).toEqual(['A 3']);
    expect([rows(), errors()]).toEqual([['0 A 1 L2'], ['']]);
  });
});

import { computed, signal } from '@angular/core';
import { exact, numberOf } from '../services/amount-calc';
import { type Keyed, keyed, sameRow } from './rows';

interface Item {
  ITM_CD: string;
  ITM_NM: string;
}

export interface PickedLine extends Item {
  /** The line's number in the document that it comes from. */
  LINE_NO: number | string;
}

/** What the server knows of a label. */
export interface Label extends Item {
  QTY: number | string | null;
  LOT_NO: string;
  BARCODE_NO: string;
}

/** A picked line. M_SEQ is its place in the list, DEATIL_CNT how many labels it has; IS_OK is "0" when one of them is wrong. */
export type MatchLine<Line> = Keyed<Line & { M_SEQ: number; DEATIL_CNT: number; IS_OK: '0' | '1' }>;

/**
 * A label that was read for a line: a copy of the line, as it was until then, with the label's item, quantity and lot. SEQ is its
 * place among the line's labels; KEY_NO keeps the one in which it was read.
 */
export type Scan<Line> = MatchLine<Line> & { SEQ: number; KEY_NO: string; LOT_NO: string; BARCODE_NO: string; ERR_MSG: string };

/**
 * Labels against the picked lines for which they were read. What is wrong with a label follows from all labels of its line,
 * so it is worked out anew after every change and kept nowhere.
 */
export class BarcodeMatch<Line extends PickedLine> {
  private readonly quantity: keyof Line;
  private readonly source: keyof Line;
  private readonly picked;
  private readonly read = signal<readonly Scan<Line>[]>([]);

  readonly scans = computed(() => this.read().map((scan) => this.judge(scan)));
  readonly lines = computed(() =>
    this.picked().map((line): MatchLine<Line> => {
      const scans = this.scansOf(line);
      return { ...line, DEATIL_CNT: scans.length, IS_OK: scans.some(isWrong) ? '0' : '1' };
    }),
  );

  /** `quantity`, `source`: the fields of the lines that hold it and the number of the document that they come from. */
  constructor(lines: readonly Line[], quantity: keyof Line, source: keyof Line) {
    this.quantity = quantity;
    this.source = source;
    this.picked = signal<readonly MatchLine<Line>[]>(lines.map((line, M_SEQ) => keyed({ ...line, M_SEQ, DEATIL_CNT: 0, IS_OK: '1' })));
  }

  scansOf(line: MatchLine<Line>): Scan<Line>[] {
    return this.scans().filter(isFor(line));
  }

  add(line: MatchLine<Line>, { ITM_CD, ITM_NM, LOT_NO, BARCODE_NO, QTY }: Label): void {
    const SEQ = line.DEATIL_CNT + 1;
    const KEY_NO = [line[this.source], line.LINE_NO, SEQ].join('_');
    const label = { SEQ, KEY_NO, ITM_CD, ITM_NM, LOT_NO, BARCODE_NO, [this.quantity]: numberOf(QTY), ERR_MSG: '' };
    const scan = keyed({ ...line, ...label });
    this.read.update((scans) => [...scans, scan]);
  }

  changeQuantity(scan: Scan<Line>, quantity: number): void {
    this.read.update((scans) => scans.map((other) => (sameRow(scan)(other) ? { ...other, [this.quantity]: quantity } : other)));
  }

  remove(scans: readonly Scan<Line>[]): void {
    this.read.update((all) => all.filter((scan) => !scans.some(sameRow(scan))));
  }

  /** What is to be posted, in the order of the lines: the labels of one line, barcode and lot make one row. */
  rows(): Scan<Line>[] {
    const rows: Scan<Line>[] = [];
    for (const scan of this.scans()) {
      const at = rows.findIndex(isAlike(scan));
      if (at < 0) rows.push(scan);
      else rows[at] = { ...rows[at]!, [this.quantity]: this.sumOf([rows[at]!, scan]) };
    }
    return rows.toSorted((one, other) => one.M_SEQ - other.M_SEQ);
  }

  /** Rows that were posted leave with their labels. Their lines want so much less, and one that wants nothing more goes too. */
  removePosted(rows: readonly Scan<Line>[]): void {
    this.read.update((scans) => scans.filter((scan) => !rows.some(isAlike(scan))));
    this.picked.update((lines) =>
      lines.flatMap((line) => {
        const posted = rows.filter(isFor(line));
        if (!posted.length) return [line];
        const left = exact(numberOf(line[this.quantity]) - this.sumOf(posted));
        return left > 0 || this.read().some(isFor(line)) ? [{ ...line, [this.quantity]: left }] : [];
      }),
    );
  }

  private judge(scan: Scan<Line>): Scan<Line> {
    const line = this.picked().find(isFor(scan))!;
    const scans = this.read().filter(isFor(line));
    const isOver = this.sumOf(scans.filter(({ ITM_CD }) => ITM_CD === line.ITM_CD)) > numberOf(line[this.quantity]);
    const ERR_MSG = scan.ITM_CD !== line.ITM_CD ? '품목불일치' : isOver ? '수량오버' : '';
    return { ...scan, SEQ: scans.indexOf(scan) + 1, ERR_MSG, IS_OK: ERR_MSG ? '0' : '1' };
  }

  private sumOf(scans: readonly Scan<Line>[]): number {
    return exact(scans.reduce((sum, scan) => sum + numberOf(scan[this.quantity]), 0));
  }
}

type Place = MatchLine<unknown>;

const isFor =
  (line: Place) =>
  (other: Place): boolean =>
    other.M_SEQ === line.M_SEQ;

const isAlike =
  (scan: Scan<unknown>) =>
  (other: Scan<unknown>): boolean =>
    isFor(scan)(other) && other.BARCODE_NO === scan.BARCODE_NO && other.LOT_NO === scan.LOT_NO;

const isWrong = ({ IS_OK }: Place): boolean => IS_OK === '0';

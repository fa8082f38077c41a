import type { WritableSignal } from '@angular/core';
import type { DocumentLine } from '../../engine/document-kind';
import { Entries, type LineEntry } from '../../engine/entries';
import { type Keyed, keyOf, sameRow } from '../../engine/rows';
import type { GridCell, GridEdit } from '../data-grid/grid-column';
import type { DocumentTools, Keypad, LineColumn } from './document-declaration';
import { isUsable } from './line-columns';

/** Only some pages lead on from one number to the next. */
export type OwnColumn<Head, Line> = Omit<LineColumn<Head, Line>, 'keypad'> & {
  keypad?: Pick<Keypad<Head, Line>, 'kind' | 'accepts' | 'write'>;
};

/** What the user enters into lines that their page alone holds until they are posted. Each entry resolves with whether it is in. */
export class LineEditor<Head, Line extends DocumentLine> {
  private readonly page: DocumentTools<Head>;
  private readonly columns: readonly OwnColumn<Head, Line>[];
  private readonly lines: WritableSignal<readonly Keyed<Line>[]>;

  readonly entries = new Entries();

  constructor(page: DocumentTools<Head>, columns: readonly OwnColumn<Head, Line>[], lines: WritableSignal<readonly Keyed<Line>[]>) {
    this.page = page;
    this.columns = columns;
    this.lines = lines;
  }

  /** A tap on a number opens the calculator. */
  enterNumber({ row, field }: GridCell<Keyed<Line>>): Promise<boolean> {
    return this.entries.add(this.askNumber(row, this.columnOf(field)));
  }

  search({ row, field }: GridCell<Keyed<Line>>): Promise<boolean> {
    return this.entries.add(this.lookUp(row, this.columnOf(field)));
  }

  async clear({ row, field }: GridCell<Keyed<Line>>): Promise<boolean> {
    const column = this.columnOf(field);
    return isUsable(column, row, this.page.head()) && this.enter(row, { changes: () => column.clear! });
  }

  edit({ row, field, value }: GridEdit<Keyed<Line>>): Promise<boolean> {
    const typed = { [field]: value } as Partial<Line>;
    const { follow } = this.columnOf(field);
    return this.enter(row, { changes: (line) => ({ ...typed, ...follow?.({ ...line, ...typed }, this.page.head()) }) });
  }

  /** Waits for what is still being checked. False: something couldn't be taken, and nothing goes out before the user has seen it. */
  async areIn(): Promise<boolean> {
    const { messageBox, navigation } = this.page;
    // A dialog is coming up. It is an entry: whoever waited for it would lie over it for ever.
    if (navigation.moving) return false;
    messageBox.showLoading(messageBox.loadType.PROCESS);
    const areIn = await this.entries.done();
    messageBox.closeLoading();
    return areIn;
  }

  private async askNumber(row: Keyed<Line>, column: OwnColumn<Head, Line>): Promise<boolean> {
    const { keypad } = column;
    if (!keypad || !isUsable(column, row, this.page.head())) return false;
    const entered = await this.page.navigation.openDialog<number>('CalculatorPage', { type: keypad.kind });
    if (typeof entered !== 'number') return false;
    return this.enter(row, {
      changes: (line) => keypad.write(line, entered, this.page.head()),
      accepts: (line) => keypad.accepts?.(this.page, line, entered),
    });
  }

  private async lookUp(row: Keyed<Line>, column: OwnColumn<Head, Line>): Promise<boolean> {
    if (!isUsable(column, row, this.page.head())) return false;
    const found = await column.search!(this.page, row);
    return !!found && this.enter(row, { changes: () => found, accepts: (line) => column.accepts?.(this.page, line, found) });
  }

  private enter(row: Keyed<Line>, { changes, accepts }: LineEntry<Line>): Promise<boolean> {
    const place = {
      line: () => this.lines().find(sameRow(row)),
      write: (line: Keyed<Line>) =>
        this.lines.update((lines) => lines.map((other) => (other === line ? { ...line, ...changes(line) } : other))),
    };
    return this.entries.intoLine(keyOf(row), place, accepts, this.page.messageBox);
  }

  private columnOf(field: string): OwnColumn<Head, Line> {
    return this.columns.find((column) => column.field === field)!;
  }
}

import { Component, signal, viewChild } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { type Keyed, keyed } from '../../engine/rows';
import { dateFormatter } from '../../services/grid-helper';
import { DataGrid } from './data-grid';
import type { GridColumn } from './grid-column';

type Row = Keyed<Record<string, unknown>>;

// Pinned, since only those are drawn where nothing has a size.
const withButtons = { header: '', button: 'searchWithClear', idle: (row: Row) => !!row['SO_NO'], pinned: true } as const;

@Component({
  imports: [DataGrid],
  template: `
    <tovi-grid [columns]="columns" [rows]="rows()" />
  `,
})
class Page {
  readonly columns: readonly GridColumn<Row>[] = [
    { field: 'CHK', header: '' },
    { field: 'ETC', header: '', editable: () => true, pinned: true },
    { ...withButtons, field: 'LOT_NO', hasButtons: (row) => !!row['LOT_YN'] },
    { ...withButtons, field: 'DUE_DT', format: dateFormatter },
  ];
  readonly rows = signal<readonly Row[]>([]);
  readonly grid = viewChild.required<DataGrid<Row>>(DataGrid);
}

describe('DataGrid', () => {
  async function open(...rows: Row[]) {
    const fixture = TestBed.createComponent(Page);
    const show = async (...shown: Row[]): Promise<void> => {
      fixture.componentInstance.rows.set(shown);
      await fixture.whenStable();
    };
    await show(...rows);
    const parts = (field: string): string =>
      [...fixture.nativeElement.querySelector(`[col-id="${field}"] .button-cell`).children]
        .map((part: HTMLElement) => (part.matches(':disabled') ? '-' : '') + (part.getAttribute('name') ?? part.textContent))
        .join(' ');
    return { grid: fixture.componentInstance.grid(), element: fixture.nativeElement as HTMLElement, show, parts };
  }

  it.each<[string, Record<string, unknown>, string]>([
    ['LOT_NO', { LOT_NO: 'L1', LOT_YN: '1' }, 'search L1 clear'],
    ['LOT_NO', { LOT_NO: 'L1', LOT_YN: '' }, 'L1'],
    ['DUE_DT', { DUE_DT: null }, 'search '],
    ['DUE_DT', { DUE_DT: '20240105', SO_NO: 'SO1' }, '-search 2024-01-05 -clear'],
  ])('shows the buttons of %s for %j: %j', async (field, row, expected) => {
    const { parts } = await open(keyed(row));
    await vi.waitFor(() => expect(parts(field)).toBe(expected));
  });

  it('shows and hides the buttons when another field of the row changes', async () => {
    const row = keyed({ LOT_NO: '', LOT_YN: '' });
    const { show, parts } = await open(row);
    await vi.waitFor(() => expect(parts('LOT_NO')).toBe(''));
    await show({ ...row, LOT_YN: '1' });
    await vi.waitFor(() => expect(parts('LOT_NO')).toBe('search '));
  });

  it('takes nobody away from a cell that he types in', async () => {
    const row = keyed({ ETC: '' });
    const { grid, element } = await open(row);
    const cell = await vi.waitFor(() => element.querySelector<HTMLElement>('[row-index="0"] [col-id="ETC"]')!);
    grid.focus(row, 'LOT_NO');
    // There is no layout here for a tap to hit.
    grid['grid'].startEditingCell({ rowIndex: 0, colKey: 'ETC' });
    await new Promise((done) => setTimeout(done, 50));
    expect(document.activeElement).toBe(cell.querySelector('input'));
  });

  it('shows what changes just as a cell is opened', async () => {
    const row = keyed({ ETC: '', QTY: 1 });
    const { grid, element, show } = await open(row);
    await vi.waitFor(() => expect(element.querySelector('[row-index="0"] [col-id="ETC"]')).not.toBeNull());
    grid['grid'].startEditingCell({ rowIndex: 0, colKey: 'ETC' });
    const changed = { ...row, QTY: 2 };
    void show(changed);
    TestBed.tick();
    grid.select([changed]);
    await vi.waitFor(() => expect(grid.selected()).toEqual([changed]));
  });

  it('keeps a row ticked while it changes, until it is gone', async () => {
    const [first, second, third] = [keyed({ ID: 1 }), keyed({ ID: 2 }), keyed({ ID: 3 })];
    const { grid, show } = await open(first, second, third);
    grid.select([third, first]);
    const changed = { ...third, ID: 33 };
    await show(first, second, changed);
    expect(grid.selected()).toEqual([first, changed]);
    await show(second, changed);
    expect(grid.selected()).toEqual([changed]);
  });
});

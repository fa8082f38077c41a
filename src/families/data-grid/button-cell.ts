import type { ICellRendererFunc, ICellRendererParams } from 'ag-grid-community';
import { EnvSettings } from '../../services/env-settings';
import { dateFormatter } from '../../services/grid-helper';
import type { GridColumn } from './grid-column';

type Line = Readonly<Record<string, unknown>>;

const dates = new Set(['PRO_CLS_DT', 'DUE_DT']);

/** Whether the row's item has lot numbers. Of one that has none, the server may send no flag at all. */
export const hasLots = ({ LOT_YN }: { LOT_YN?: unknown }): boolean => EnvSettings.LOT_YN === '1' && !!LOT_YN;

/** Fields whose buttons are there only at times. All others always have theirs. */
const buttonsShown: Readonly<Record<string, (row: Line) => boolean>> = {
  PJT_NM: () => EnvSettings.PJT_YN === '1',
  LCT_NM: () => EnvSettings.LCT_YN === '1',
  WKS_NM: () => EnvSettings.WKS_YN === '1',
  LOT_NO: hasLots,
  DFT_NM: (row) => !!Number(row['DFT_QTY']),
  PRO_CLS_DT: (row) => row['PRO_ST'] === '2',
};

/** Long texts take two lines: most columns are narrower than what they hold. */
export const textCell: ICellRendererFunc = ({ value, valueFormatted }: ICellRendererParams) => textElement(valueFormatted ?? value);

/** A cell with a search button and, while it has a value, perhaps a clear button. The grid hears their taps itself. */
export const buttonCell =
  <Row>(buttons: NonNullable<GridColumn<Row>['button']>, idle?: GridColumn<Row>['idle']): ICellRendererFunc =>
  ({ column, data, value }: ICellRendererParams) => {
    const field = column!.getColId();
    const cell = document.createElement('div');
    cell.className = 'button-cell';
    const text = textElement(dates.has(field) ? dateFormatter(value) : value);
    cell.append(text);
    if (buttonsShown[field]?.(data) ?? true) {
      const disabled = !!idle?.(data);
      cell.prepend(button('search', '찾기', disabled));
      if (buttons === 'searchWithClear' && text.textContent) cell.append(button('clear', '지우기', disabled));
    }
    return cell;
  };

function textElement(text: string | null | undefined): HTMLElement {
  const element = document.createElement('span');
  element.textContent = text ?? '';
  return element;
}

function button(name: 'search' | 'clear', label: string, disabled: boolean): HTMLButtonElement {
  const element = document.createElement('button');
  Object.assign(element, { type: 'button', name, ariaLabel: label, tabIndex: -1, disabled });
  element.className = `ag-icon ag-icon-${name === 'search' ? 'search' : 'cross'}`;
  return element;
}

import type { ICellRendererFunc, ICellRendererParams } from 'ag-grid-community';
import type { GridColumn } from './grid-column';

/** Long texts take two lines: most columns are narrower than what they hold. */
export const textCell: ICellRendererFunc = ({ value, valueFormatted }: ICellRendererParams) => textElement(valueFormatted ?? value);

/** A cell with a search button and, while it has a value, perhaps a clear button. The grid hears their taps itself. */
export const buttonCell =
  <Row>({ button: buttons, hasButtons, idle }: GridColumn<Row>): ICellRendererFunc =>
  ({ data, value, valueFormatted }: ICellRendererParams) => {
    const cell = document.createElement('div');
    cell.className = 'button-cell';
    const text = textElement(valueFormatted ?? value);
    cell.append(text);
    if (hasButtons?.(data) ?? true) {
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

import type { ICellEditorComp, ICellEditorParams } from 'ag-grid-community';

/** Opens its list with the cell and takes the tapped choice at once. */
export class ChoiceEditor implements ICellEditorComp {
  private readonly list = document.createElement('div');
  private value = '';

  init({ value, choices, stopEditing }: ICellEditorParams & { choices: readonly string[] }): void {
    this.value = value;
    this.list.className = 'choices';
    for (const choice of choices) {
      const button = document.createElement('button');
      button.type = 'button';
      button.textContent = choice;
      button.ariaCurrent = String(choice === value);
      button.onclick = () => {
        this.value = choice;
        stopEditing(true);
      };
      this.list.append(button);
    }
  }

  getGui(): HTMLElement {
    return this.list;
  }

  afterGuiAttached(): void {
    this.list.querySelector<HTMLElement>('[aria-current=true]')?.focus();
    // In the last rows of a small screen the other choices would be beneath the buttons.
    this.list.scrollIntoView({ block: 'nearest' });
  }

  getValue(): string {
    return this.value;
  }

  isPopup(): boolean {
    return true;
  }

  getPopupPosition(): 'under' {
    return 'under';
  }
}

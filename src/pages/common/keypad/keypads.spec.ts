/*
 * Runs both keypad dialogs with their real templates and real key handling, replacing only the
 * modal and the navigation that supplies the parameters. Each case taps a row of keys and compares
 * the number the dialog closed with; the calculator cases compare the text on show as well.
 * Rounding depends on EnvSettings, which is shared, so it is set before each test.
 */
import type { Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { EnvSettings } from '../../../services/env-settings';
import { Navigation } from '../../../services/navigation';
import { BarcodeQtyHelp } from '../barcodeQtyHelp/barcode-qty-help';
import { Calculator } from '../calculator/calculator';

/** Opens a keypad, taps the keys and tells what it shows and what it closed with. */
async function tap(keypad: Type<unknown>, params: object, keys: string) {
  // Stands for the closing of the dialog: its recorded arguments are the result.
  const dismiss = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      { provide: IonModalToken, useValue: { dismiss } },
      { provide: Navigation, useValue: { opened: () => [{ params }] } },
    ],
  });
  const fixture = TestBed.createComponent(keypad);
  const screen: HTMLElement = fixture.nativeElement;
  await fixture.whenStable();

  for (const key of keys.split(' ').filter(Boolean)) {
    // A key is found by its aria-label, or by its text when it has none. "지우기" is the label of the
    // backspace key.
    const button = [...screen.querySelectorAll('button')].find((one) => (one.ariaLabel ?? one.textContent) === key)!;
    // A touch sends both events. Keys with the tapped directive answer to pointerdown and ignore a
    // click whose detail is 1, so they count once; a key that waits for the click gets it here.
    button.dispatchEvent(new Event('pointerdown'));
    button.dispatchEvent(new MouseEvent('click', { detail: 1 }));
  }
  await fixture.whenStable();
  // The last output element is the one compared. An empty closed list means that no number was
  // handed over.
  return { shown: [...screen.querySelectorAll('output')].at(-1)!.textContent, closed: dismiss.mock.calls.flat() };
}

describe('keypads', () => {
  // With a scale of 2, 1.234 closes as 1.23 and 10/3 as 3.33.
  beforeEach(() => Object.assign(EnvSettings, { QTY_SCALE: 2, QTY_ROUND_TYPE: '3', UC_SCALE: 2, UC_ROUND_TYPE: '3' }));

  it.each([
    // start, keys, what the dialog closes with
    [12, 'ENTER', [12]],
    ['1.234', 'ENTER', [1.23]],
    [12, '5 0 ENTER', [50]],
    [12, '지우기 7 ENTER', [7]],
    [12, '. 5 ENTER', [0.5]],
    [1.5, '. 3 ENTER', [3]],
    [0, '00 3 ENTER', [3]],
    [12, '지우기 지우기 ENTER', [0]],
    [12, '. ENTER', []],
  ])('quantity keypad: %j, then %s', async (qty, keys, closed) => {
    expect((await tap(BarcodeQtyHelp, { qty }, keys)).closed).toEqual(closed);
  });

  it.each([
    ['1 2 X 3 + 4', '12×3+4', []],
    ['1 2 X 3 + 4 ENTER', '12×3+4', [40]],
    ['1 0 / 3 =', '3.33', []],
    ['1 0 / 3 ENTER', '10/3', [3.33]],
    ['1 0 / 3 = 지우기 X 2 ENTER', '3.3×2', [6.6]],
    ['ENTER', '', [0]],
    ['5 / 0 = ENTER', '5/0', []],
  ])('calculator: %s', async (keys, shown, closed) => {
    // In the fifth case "=" turns 10/3 into 3.33, backspace leaves 3.3, and times 2 that closes
    // with 6.6.
    expect(await tap(Calculator, { type: 1 }, keys)).toEqual({ shown, closed });
  });
});

import { registerPlugin } from '@capacitor/core';
import { isAndroid } from './platform';
import type { PrintElement } from './receipt-layout';

const plugin = registerPlugin<{ print(receipt: { data: string }): Promise<void>; disconnect(): Promise<void> }>('ReceiptPrinter');

/** A printer without paper takes nothing and says nothing until it has some. Nobody waits for that. */
const PATIENCE = 15_000;

/** The Bluetooth printer that staff carry. A browser shows its paper instead. */
export const ReceiptPrinter = {
  /** Done when the printer has the receipt; it prints on by itself. */
  async send(elements: readonly PrintElement[]): Promise<{ failure?: string }> {
    try {
      await (isAndroid() ? print(elements) : show(elements));
      return {};
    } catch (error) {
      return { failure: (error as Error).message || String(error) };
    }
  },

  disconnect: (): Promise<void> => plugin.disconnect(),
};

async function print(elements: readonly PrintElement[]): Promise<void> {
  const { escPos } = await import('./esc-pos');
  await Promise.race([plugin.print({ data: btoa(escPos(elements)) }), new Promise((resolve) => setTimeout(resolve, PATIENCE))]);
}

async function show(elements: readonly PrintElement[]): Promise<void> {
  const { showReceipt } = await import('./receipt-picture');
  await showReceipt(elements);
}

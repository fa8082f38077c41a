import { registerPlugin } from '@capacitor/core';

/** The Bluetooth printer that staff carry. Without its service on the device every call fails. */
export const receiptPrinter = registerPlugin<{ disconnect(): Promise<void> }>('ReceiptPrinter');

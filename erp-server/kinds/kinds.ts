/*
 * Gathers the sales, purchase, stock and production kinds into one list, which a new kind has to
 * join here. Work orders are not among them: they have a schema and handlers of their own.
 */
import type { DocumentKind } from '../documents.ts';
import { adjustment } from './adjustment.ts';
import { movement } from './movement.ts';
import { purchaseOrder } from './purchase-order.ts';
import { purchaseReturn } from './purchase-return.ts';
import { receipt } from './receipt.ts';
import { release } from './release.ts';
import { salesOrder } from './sales-order.ts';
import { salesReturn } from './sales-return.ts';
import { shipment } from './shipment.ts';
import { workResult } from './work-result.ts';

export const documentKinds: DocumentKind[] = [
  ...[salesOrder, shipment, salesReturn],
  ...[purchaseOrder, receipt, purchaseReturn],
  ...[release, movement, adjustment, workResult],
];

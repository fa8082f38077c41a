import type { DocumentKind } from '../documents.ts';
import { salesOrder } from './sales-order.ts';
import { salesReturn } from './sales-return.ts';
import { shipment } from './shipment.ts';

export const documentKinds: DocumentKind[] = [salesOrder, shipment, salesReturn];

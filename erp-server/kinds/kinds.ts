import type { DocumentKind } from '../documents.ts';
import { salesOrder } from './sales-order.ts';
import { shipment } from './shipment.ts';

export const documentKinds: DocumentKind[] = [salesOrder, shipment];

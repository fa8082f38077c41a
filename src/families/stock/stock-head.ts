import type { Picked } from '../document/head-fields';
import { headPlaces } from '../places';

/** Where the goods of a document lie. Lines with a warehouse of their own take the head's when they are new. */
export interface StockHead {
  bizInfo: Picked;
  storageInfo: Picked;
  lctInfo: Picked;
}

export const stockPlaces = headPlaces({
  bizInfo: { kind: 'biz', label: '사업장' },
  storageInfo: { kind: 'storage', label: '창고', in: 'bizInfo' },
  lctInfo: { kind: 'location', label: '장소', in: 'storageInfo' },
});

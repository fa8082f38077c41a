import { goodsReturn } from './goods-return.ts';

/** What goes back to suppliers. */
export const purchaseReturn = goodsReturn('PUR', {
  prefix: 'RR',
  inOut: '1',
  paths: {
    save: 'pur/pur-rtn-save',
    sourceSave: 'pur/pur-rtn-ref-save',
    select: 'pur/pur-rtn-select',
    deleteCheck: 'pur/pur-rtn-delete-check',
    delete: 'pur/pur-rtn-delete',
    quantityCheck: 'pur/pur-rtn-qty-check',
    sourceSelect: 'pur/pur-rtn-pur-ref-select',
    sourceQuantityCheck: 'pur/pur-rtn-pur-ref-qty-check',
  },
});

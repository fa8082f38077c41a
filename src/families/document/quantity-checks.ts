import type { DocumentLine } from '../../engine/document-kind';
import { type QuantityCheck, quantityAllowed } from '../../engine/quantity-check';
import { EnvSettings } from '../../services/env-settings';
import type { Keypad } from './document-declaration';

/** Where the company wants it, the server is asked whether a saved line may take another quantity. */
export const storedQuantityAllows =
  <Head>(check: QuantityCheck, documentKey: (head: Head) => object): NonNullable<Keypad<Head, DocumentLine>['accepts']> =>
  async (page, line, entered) => {
    if (!line.ITM_LINE_NO || EnvSettings.QTY_RED_CHECK_YN !== '1') return true;
    const params = { ...documentKey(page.head()), ITM_LINE_NO: line.ITM_LINE_NO };
    return quantityAllowed(check, entered, params, page.dbhelper, (message) => page.messageBox.show(message));
  };

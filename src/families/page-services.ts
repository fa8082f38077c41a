import { inject } from '@angular/core';
import { CommonService } from '../services/common-service';
import { ControlHelper } from '../services/control-helper';
import { DbHelper } from '../services/db-helper';
import { GridHelper } from '../services/grid-helper';
import { MessageBox } from '../services/message-box';
import { Navigation } from '../services/navigation';
import { StockCheckService } from '../services/stock-check-service';
import { DatePicker } from './date-picker/date-picker';

/** What a page and the functions of its declaration work with, under the names that all pages have for it. */
export abstract class PageServices {
  readonly controlhelper = inject(ControlHelper);
  readonly gridhelper = inject(GridHelper);
  readonly dbhelper = inject(DbHelper);
  readonly endQtyHelper = inject(StockCheckService);
  readonly messageBox = inject(MessageBox);
  readonly common = inject(CommonService);
  readonly datePickerProvider = inject(DatePicker);
  readonly navigation = inject(Navigation);

  /** Tells why something isn't accepted. */
  refuse(message: string): void {
    void this.messageBox.show(message);
  }
}

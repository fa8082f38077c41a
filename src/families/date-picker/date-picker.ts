import { Injectable, inject } from '@angular/core';
import { Navigation } from '../../services/navigation';

/** The calendar in which every date of the client is chosen. */
@Injectable({ providedIn: 'root' })
export class DatePicker {
  private readonly navigation = inject(Navigation);

  /** The chosen day as yyyy-mm-dd; undefined when the calendar was closed without one. */
  pick(): Promise<string | undefined> {
    return this.navigation.openSmallDialog(() => import('./calendar').then((file) => file.Calendar));
  }
}

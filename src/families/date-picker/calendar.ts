import { Component, computed, inject, signal } from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { CommonService } from '../../services/common-service';

/** One month to choose a day from, this month at first. */
@Component({
  selector: 'tovi-calendar',
  template: `
    <header>
      <button type="button" aria-label="이전 해" (click)="turn(-12)">«</button>
      <button type="button" aria-label="이전 달" (click)="turn(-1)">‹</button>
      <h1>{{ month().getFullYear() }}년 {{ month().getMonth() + 1 }}월</h1>
      <button type="button" aria-label="다음 달" (click)="turn(1)">›</button>
      <button type="button" aria-label="다음 해" (click)="turn(12)">»</button>
      <button type="button" aria-label="닫기" (click)="dialog.dismiss()">×</button>
    </header>
    <div class="days">
      @for (weekday of '일월화수목금토'; track weekday) {
        <span>{{ weekday }}</span>
      }
      @for (day of days(); track day) {
        <button
          type="button"
          [style.grid-column-start]="$first ? month().getDay() + 1 : null"
          [attr.aria-current]="day === today ? 'date' : null"
          (click)="dialog.dismiss(day)"
        >
          {{ $index + 1 }}
        </button>
      }
    </div>
  `,
  styleUrl: './calendar.css',
})
export class Calendar {
  private readonly common = inject(CommonService);
  protected readonly dialog = inject(IonModalToken);

  protected readonly today = this.common.getToday();
  /** Its first day. */
  protected readonly month = signal(monthOf(new Date(), 0));
  protected readonly days = computed(() => {
    const month = this.month();
    const length = new Date(month.getFullYear(), month.getMonth() + 1, 0).getDate();
    return Array.from({ length }, (_, day) => this.common.convertDateToString(new Date(month.getFullYear(), month.getMonth(), day + 1)));
  });

  protected turn(months: number): void {
    this.month.update((month) => monthOf(month, months));
  }
}

const monthOf = (date: Date, later: number): Date => new Date(date.getFullYear(), date.getMonth() + later, 1);

import { TestBed } from '@angular/core/testing';
import { MessageBox } from './message-box';

describe('MessageBox', () => {
  const alert = () => document.querySelector('ion-alert');
  const answer = (button: string) =>
    vi.waitFor(() => {
      // A button does nothing before its message is shown.
      const buttons = [...document.querySelectorAll<HTMLElement>('ion-alert:not(.overlay-hidden) button')];
      buttons.find(({ textContent }) => textContent === button)!.click();
    });

  it('shows every text as text, only breaks lines, and says nothing twice', async () => {
    const message = '품번 <img src=x onerror=alert(1)><br>재고가 부족합니다.\n(A&amp;B)';
    const box = TestBed.inject(MessageBox);
    const closed = Promise.all([box.show(message), box.show(message)]);
    await vi.waitFor(() => expect(alert()!.textContent).toContain('품번 <img src=x onerror=alert(1)>\n재고가 부족합니다.\n(A&amp;B)'));
    await answer('확인');
    await closed;
    expect(alert()).toBeNull();
  });

  it('shows one message after the other', async () => {
    const box = TestBed.inject(MessageBox);
    const closed = Promise.all([box.show('첫째'), box.show('둘째')]);
    await vi.waitFor(() => expect(alert()!.textContent).toContain('첫째'));
    expect(document.querySelectorAll('ion-alert')).toHaveLength(1);
    await answer('확인');
    await vi.waitFor(() => expect(alert()!.textContent).toContain('둘째'));
    await answer('확인');
    await closed;
  });

  it('closes by itself where nobody has to answer', async () => {
    const box = TestBed.inject(MessageBox);
    const closed = box.autoCloseAlert('저장되었습니다.', 1);
    expect(box.notice()?.message).toBe('저장되었습니다.');
    await closed;
    expect(box.notice()).toBeUndefined();
  });

  it.each([
    ['확인', true, '데이터 처리 중...'],
    ['취소', false, undefined],
  ])('answers %s with %s and leaves the overlay as it should be', async (button, confirmed, loading) => {
    const box = TestBed.inject(MessageBox);
    box.showLoading(box.loadType.PROCESS);
    const answered = box.comfirmAlert('삭제하시겠습니까?');
    // The second half of a double tap.
    expect(await box.comfirmAlert('삭제하시겠습니까?')).toBe(false);
    await answer(button);
    expect(await answered).toBe(confirmed);
    expect(box.loading()).toBe(loading);
  });
});

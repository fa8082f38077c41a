import { StrayScans } from './stray-scans';

describe('a scan that misses its field', () => {
  let field: HTMLInputElement;
  let message: HTMLButtonElement;
  const complete = vi.fn();
  const answer = vi.fn();

  beforeEach(() => {
    vi.useFakeTimers();
    document.body.innerHTML = '<input id="field"><button>확인</button>';
    field = document.querySelector('input')!;
    message = document.querySelector('button')!;
    message.onclick = answer;
    const stray = new StrayScans(field, complete);
    message.onkeydown = (event) => stray.catch(event);
  });
  afterEach(() => {
    vi.useRealTimers();
    vi.clearAllMocks();
  });

  const press = (...keys: string[]): void => {
    for (const key of keys) {
      const isHandled = !message.dispatchEvent(new KeyboardEvent('keydown', { key, cancelable: true }));
      if (key === 'Enter' && !isHandled) message.click();
    }
  };

  it('waits behind a message, with an Enter before and after the code', () => {
    press('Enter', 'A', '1', 'Enter');
    vi.runAllTimers();
    expect(field.value).toBe('A1');
    expect(complete).toHaveBeenCalledOnce();
    expect(answer).not.toHaveBeenCalled();
  });

  it('leaves the Enter of a person to the message', () => {
    press('Enter');
    vi.runAllTimers();
    expect(answer).toHaveBeenCalledOnce();
    expect(complete).not.toHaveBeenCalled();
  });
});

/** What the user's hands or a scanner have sent, by whichever road. */
export interface Stroke {
  /** "\n" for Enter, and "" for a key that writes nothing. */
  text: string;
  time: number;
  event: KeyboardEvent | InputEvent;
}

/** Keys tell their text themselves, or leave it to the input method; some scanners insert theirs without any key. */
export function listenToStrokes(handle: (stroke: Stroke) => void): void {
  let told = '';
  let pressedAt: number | undefined;
  let composed = '';

  const keyDown = (event: KeyboardEvent): void => {
    // Not one that this client has made itself.
    if (!event.isTrusted) return;
    told = textOf(event);
    pressedAt = event.keyCode === 229 ? event.timeStamp : undefined;
    handle({ text: told, time: event.timeStamp, event });
  };

  const beforeInput = (event: InputEvent): void => {
    const data = event.data ?? '';
    const isTold = data === told;
    told = '';
    if (!data || isTold) return;
    // While a text is being composed, each event tells all of it.
    const text = composed && data.startsWith(composed) ? data.slice(composed.length) : data;
    composed = event.isComposing ? data : '';
    const time = pressedAt ?? event.timeStamp;
    pressedAt = undefined;
    const line = text.replace(/[\r\n]+$/, '');
    if (line) handle({ text: line, time, event });
    if (line !== text) handle({ text: '\n', time, event });
  };

  addEventListener('keydown', keyDown, { capture: true });
  addEventListener('beforeinput', beforeInput, { capture: true });
  addEventListener('compositionend', () => (composed = ''), { capture: true });
}

/** Some scanners press their keys with Alt, and end with Ctrl + J or Ctrl + M as a terminal does. */
function textOf({ key, ctrlKey, metaKey }: KeyboardEvent): string {
  if (key === 'Enter' || (ctrlKey && /^[jm]$/i.test(key))) return '\n';
  return key.length === 1 && !ctrlKey && !metaKey ? key : '';
}

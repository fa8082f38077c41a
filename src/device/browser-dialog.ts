const LOOK = `
  dialog { width: 100%; height: 100%; max-width: none; max-height: none; padding: 0; border: 0; background: #16202c }
  dialog[open] { display: grid; grid-template-rows: minmax(0, 1fr) auto }
  div { overflow: auto }
  button { width: 100%; height: 52px; border: 0; background: #fff; color: #16202c; font: 600 16px sans-serif }
`;

/** Covers the screen with a stand-in for something that only the device has, until the user or `close` takes it away. */
export function openBrowserDialog(content: Element, look: string): HTMLDialogElement {
  const host = document.body.appendChild(document.createElement('div'));
  const view = host.attachShadow({ mode: 'open' });
  view.innerHTML = `<style>${LOOK}${look}</style><dialog><div></div><form method="dialog"><button autofocus>닫기</button></form></dialog>`;
  view.querySelector('div')!.append(content);
  const dialog = view.querySelector('dialog')!;
  dialog.addEventListener('close', () => host.remove());
  dialog.showModal();
  return dialog;
}

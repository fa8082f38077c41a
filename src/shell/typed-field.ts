/** The soft keyboard takes half of the screen. The field that it writes to stays in view. */
export function keepTypedFieldInView(): void {
  addEventListener('resize', () => {
    const focused = document.activeElement;
    if (focused?.matches(':read-write')) focused.scrollIntoView({ block: 'nearest' });
  });
}

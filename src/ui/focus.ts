import { $$ } from '../base/dom.ts';

const TAB_STOPS = 'a[href], button, input, select, textarea, [tabindex="0"]';

/** Traps the Tab key inside `box`. Returns a function that ends the trap and restores the previous focus. */
export function holdFocus(box: HTMLElement): () => void {
  const before = document.activeElement;
  const wrapAround = (e: KeyboardEvent) => {
    if (e.key !== 'Tab') return;
    const stops = $$(TAB_STOPS, box).filter((el) => !el.matches(':disabled') && el.getClientRects().length > 0);
    const [from, to] = e.shiftKey ? [stops[0], stops.at(-1)] : [stops.at(-1), stops[0]];
    if (e.target !== from && !(e.shiftKey && e.target === box)) return;
    e.preventDefault();
    to?.focus();
  };
  box.addEventListener('keydown', wrapAround);
  box.tabIndex = -1;
  box.focus({ preventScroll: true });
  return () => {
    box.removeEventListener('keydown', wrapAround);
    if (box.contains(document.activeElement) && before instanceof HTMLElement) before.focus({ preventScroll: true });
  };
}

import { $$ } from '../base/dom.ts';

const STOPS = 'a[href], button, input, select, textarea, [tabindex="0"]';

/** Holds the keyboard inside `box`. Answers the function that gives the focus back to where it was. */
export function holdFocus(box: HTMLElement): () => void {
  const before = document.activeElement;
  const turn = (e: KeyboardEvent) => {
    if (e.key !== 'Tab') return;
    const stops = $$(STOPS, box).filter((el) => !el.matches(':disabled') && el.getClientRects().length > 0);
    const [from, to] = e.shiftKey ? [stops[0], stops.at(-1)] : [stops.at(-1), stops[0]];
    if (e.target !== from && !(e.shiftKey && e.target === box)) return;
    e.preventDefault();
    to?.focus();
  };
  box.addEventListener('keydown', turn);
  box.tabIndex = -1;
  box.focus({ preventScroll: true });
  return () => {
    box.removeEventListener('keydown', turn);
    if (box.contains(document.activeElement) && before instanceof HTMLElement) before.focus({ preventScroll: true });
  };
}

import { $$, isRendered } from '../base/dom.ts';

const TAB_STOPS = 'a[href], button, input, select, textarea, [tabindex="0"]';

const tabStops = (box: ParentNode) => $$(TAB_STOPS, box).filter((el) => !el.matches(':disabled') && isRendered(el));
const follows = (el: Node, other: Node) => (other.compareDocumentPosition(el) & Node.DOCUMENT_POSITION_FOLLOWING) > 0;

/**
 * Focuses `first` and traps the Tab key inside `box`. Returns a function that ends the trap and restores the previous
 * focus.
 */
export function holdFocus(box: HTMLElement, first = box): () => void {
  const restoreFocus = markFocus();
  const wrapAround = (e: KeyboardEvent) => {
    const from = e.target;
    if (e.key !== 'Tab' || !(from instanceof Node)) return;
    const stops = tabStops(box);
    if (stops.some((stop) => (e.shiftKey ? follows(from, stop) : follows(stop, from)))) return;
    e.preventDefault();
    stops.at(e.shiftKey ? -1 : 0)?.focus();
  };
  box.addEventListener('keydown', wrapAround);
  box.tabIndex = first.tabIndex = -1;
  first.focus({ preventScroll: true });
  return () => {
    box.removeEventListener('keydown', wrapAround);
    if (box.contains(document.activeElement)) restoreFocus();
  };
}

/**
 * Returns a function that puts the focus back where it is now. If a redraw has replaced the focused control by then,
 * the focus goes to its new copy, or else to the first button or link from that place on.
 */
export function markFocus(): () => void {
  const path: HTMLElement[] = [];
  for (let el = document.activeElement; el instanceof HTMLElement; el = el.parentElement) path.push(el);
  return () => {
    const [before] = path;
    const kept = path.find((el) => el.isConnected);
    if (!kept || kept === before) return kept?.focus({ preventScroll: true });
    const candidates = $$('a[href], button:enabled').filter((el) => follows(el, kept) && isRendered(el));
    const copy = candidates.find((el) => kept.contains(el) && dataOf(el) === dataOf(before));
    (copy ?? candidates[0])?.focus({ preventScroll: true });
  };
}

/**
 * Runs `draw`, which replaces what is in `el`, and focuses the new copy of the focused control, or else the control now in
 * its place. If that is disabled, the focus is lost: moved on, a second press of Enter would do something else.
 */
export function keepFocus(el: Element, draw: () => void): void {
  const controls = $$(TAB_STOPS, el);
  const at = controls.findIndex((control) => control.matches(':focus'));
  draw();
  if (at < 0) return;
  const isCopy = (control: HTMLElement) => dataOf(control) === dataOf(controls[at]);
  const nth = controls.slice(0, at).filter(isCopy).length; // the options of two choices may have the same values
  const drawn = $$(TAB_STOPS, el);
  (drawn.filter(isCopy)[nth] ?? drawn[at])?.focus({ preventScroll: true });
}

/** A control's data attributes say what it does. */
const dataOf = (el: HTMLElement) => JSON.stringify({ ...el.dataset });

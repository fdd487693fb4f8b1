import { $$, isRendered } from '../base/dom.ts';

const CONTROLS = 'a[href], button, input, select, textarea, [tabindex="0"]';

const canFocus = (el: Element) => !el.matches(':disabled') && isRendered(el);
const tabStops = (box: ParentNode) => $$(CONTROLS, box).filter(canFocus);
const follows = (el: Node, other: Node) => (other.compareDocumentPosition(el) & Node.DOCUMENT_POSITION_FOLLOWING) > 0;

interface Holder {
  readonly box: HTMLElement;
  restoreFocus: () => void;
}
/** The open layers that hold the focus, the newest last. */
const holders: Holder[] = [];

/** `aria-modal` alone does not keep every screen reader off what lies below. The toast and the chat stay readable. */
function hideBelow(): void {
  const top = holders.at(-1)?.box;
  for (const layer of $$('#auth, #app, #sheet, #game')) layer.ariaHidden = top && !layer.contains(top) ? 'true' : null;
}

/** Keeps the Tab key inside the newest layer. If the focus is lost, it would go on to what lies below. */
function wrapAround(e: KeyboardEvent): void {
  const box = holders.at(-1)?.box;
  const from = e.target;
  if (e.key !== 'Tab' || !box || !(from instanceof Node)) return;
  const isLost = from === document.body;
  if (!isLost && !box.contains(from)) return;
  const stops = tabStops(box);
  if (!isLost && stops.some((stop) => (e.shiftKey ? follows(from, stop) : follows(stop, from)))) return;
  e.preventDefault();
  stops.at(e.shiftKey ? -1 : 0)?.focus();
}
globalThis.document?.addEventListener('keydown', wrapAround); // unit tests import this where there is no page

/**
 * Focuses `first`, traps the Tab key inside `box`, and hides what lies below from screen readers. Returns a function that
 * ends this and restores the previous focus. Call it once.
 */
export function holdFocus(box: HTMLElement, first = box): () => void {
  const holder: Holder = { box, restoreFocus: markFocus() };
  box.tabIndex = first.tabIndex = -1;
  first.focus({ preventScroll: true });
  holders.push(holder);
  hideBelow();
  return () => {
    const at = holders.indexOf(holder);
    holders.splice(at, 1);
    hideBelow();
    const above = holders.at(at);
    // The focus that the newer layer has marked is in the one that closes.
    if (above) above.restoreFocus = holder.restoreFocus;
    else if (box.contains(document.activeElement) || isFocusLost()) holder.restoreFocus();
  };
}

/** A control that is disabled or removed loses the focus, and no other element gets it. */
export const isFocusLost = (): boolean => document.activeElement === document.body;

/** `el` and the elements around it, up to `end`. */
function pathOf(el: Element | null, end?: Element): HTMLElement[] {
  const path: HTMLElement[] = [];
  for (let at = el; at instanceof HTMLElement && at !== end; at = at.parentElement) path.push(at);
  return path;
}

/** A control's address, its id, and the data attributes of it and of what is around it say what it does. */
const actionOf = (path: readonly HTMLElement[]): string =>
  JSON.stringify([path[0].getAttribute('href'), path[0].id, path.flatMap(({ dataset }) => Object.entries(dataset))]);

/**
 * Returns a function that puts the focus back where it is now. If a redraw has replaced the focused control by then, the
 * focus goes to its new copy. Without one it goes to the block around it and never to another control, which a second
 * press of Enter would press.
 */
export function markFocus(): () => void {
  const path = pathOf(document.activeElement);
  const places = path.map((el) => [...(el.parentElement?.children ?? [])].indexOf(el));
  return () => {
    const depth = path.findIndex((el) => el.isConnected);
    const kept = path[depth];
    if (!kept || kept === document.body) return;
    const lost = path.slice(0, depth);
    const el = depth ? copyOf(lost, kept) : kept;
    if (el && canFocus(el)) el.focus({ preventScroll: true });
    else focusBlock(depth ? blockAt(places.slice(0, depth), kept) : kept);
  };
}

function copyOf(lost: readonly HTMLElement[], kept: Element): HTMLElement | undefined {
  if (!lost[0].matches(CONTROLS)) return undefined;
  const action = actionOf(lost);
  return tabStops(kept).find((el) => actionOf(pathOf(el, kept)) === action);
}

/** Follows the places of what was lost, the innermost first, down from `kept`, as far as there are still blocks. */
function blockAt(places: readonly number[], kept: Element): Element {
  let block = kept;
  for (const place of places.toReversed()) {
    const next = block.children[place];
    if (!next || next.matches(CONTROLS)) break;
    block = next;
  }
  return block;
}

/** Focuses a block, or what follows it in its layer if it is hidden. The Tab key and screen readers go on from there. */
function focusBlock(block: Element): void {
  let el = block.matches(CONTROLS) ? block.parentElement : block;
  for (; el && el.parentElement !== document.body; el = el.nextElementSibling ?? el.parentElement) {
    if (!(el instanceof HTMLElement) || el.matches(CONTROLS) || !isRendered(el)) continue;
    el.tabIndex = -1;
    el.focus({ preventScroll: true });
    return;
  }
}

/** Runs `draw`, which replaces what is in `el`, and keeps the focus as `markFocus` does. */
export function keepFocus(el: Element, draw: () => void): void {
  const restoreFocus = el.contains(document.activeElement) ? markFocus() : null;
  draw();
  restoreFocus?.();
}

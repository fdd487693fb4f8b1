import { put } from '../base/dom.ts';
import type { Content } from '../base/html.ts';
import { keepFocus } from './focus.ts';

const RETRY_MS = 100;
const newest = new WeakMap<Element, Content>();

/**
 * Replaces content that changes without input, such as a room list. Waits while `el` is pressed, and keeps the focus.
 */
export function redraw(el: HTMLElement, content: Content): void {
  const isPending = newest.has(el);
  newest.set(el, content);
  if (!isPending) draw(el);
}

function draw(el: HTMLElement): void {
  if (el.matches(':active')) {
    setTimeout(draw, RETRY_MS, el);
    return;
  }
  keepFocus(el, () => put(el, newest.get(el) ?? ''));
  newest.delete(el);
}

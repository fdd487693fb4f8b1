import { $$, put } from '../base/dom.ts';
import type { Content } from '../base/html.ts';

const RETRY = 100;
const newest = new WeakMap<Element, Content>();

/** Draws what changes by itself. It waits while a finger is on it, and the keyboard stays where it was. */
export function redraw(el: HTMLElement, content: Content): void {
  const waits = newest.has(el);
  newest.set(el, content);
  if (!waits) draw(el);
}

function draw(el: HTMLElement): void {
  if (el.matches(':active')) {
    setTimeout(draw, RETRY, el);
    return;
  }
  const buttons = () => $$('button', el);
  const focused = buttons().findIndex((button) => button.matches(':focus'));
  put(el, newest.get(el) ?? '');
  newest.delete(el);
  buttons()[focused]?.focus({ preventScroll: true });
}

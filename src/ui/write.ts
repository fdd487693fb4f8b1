import { put } from '../base/dom.ts';
import type { Markup } from '../base/html.ts';
import { keepFocus } from './focus.ts';

const written = new WeakMap<Element, string>();

/** Like `put`, but keeps the focus. Skips unchanged markup, which keeps scroll positions and IME composition too. */
export function write(el: Element, content: Markup): void {
  const text = String(content);
  if (written.get(el) === text) return;
  written.set(el, text);
  keepFocus(el, () => put(el, content));
}

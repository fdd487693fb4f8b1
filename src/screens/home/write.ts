import { put } from '../../base/dom.ts';
import type { Markup } from '../../base/html.ts';

const written = new WeakMap<Element, string>();

/**
 * Like `put`, but skips unchanged markup. That keeps the focus, scroll positions and IME composition across redraws.
 */
export function write(el: Element, content: Markup): void {
  const text = String(content);
  if (written.get(el) === text) return;
  written.set(el, text);
  put(el, content);
}

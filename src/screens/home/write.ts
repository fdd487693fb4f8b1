import { put } from '../../base/dom.ts';
import type { Markup } from '../../base/html.ts';

const written = new WeakMap<Element, string>();

/**
 * Home is drawn again whenever anything changes. What stays the same is left alone, and with it the player's focus, the
 * place in a row that scrolls, and a syllable still being typed.
 */
export function write(el: Element, content: Markup): void {
  const text = String(content);
  if (written.get(el) === text) return;
  written.set(el, text);
  put(el, content);
}

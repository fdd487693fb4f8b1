import { type Content, html, joinParticles } from './html.ts';

// Small helpers for finding, filling and timing page elements.

export const $ = <E extends Element = HTMLElement>(selector: string, root: ParentNode = document): E | null =>
  root.querySelector<E>(selector);
export const $$ = <E extends Element = HTMLElement>(selector: string, root: ParentNode = document): E[] => [
  ...root.querySelectorAll<E>(selector),
];

/** Returns an element that both index.html and auth.html contain. Throws if it is missing. */
export function host<E extends HTMLElement = HTMLElement>(id: string): E {
  const el = document.getElementById(id);
  if (!el) throw new Error(`The page has no #${id}`);
  return el as E;
}

/** Yields to the browser, so that it can handle input and paint. */
export const nextTask = (): Promise<void> => new Promise((go) => setTimeout(go));

/** Resolves after the next paint. */
export const painted = (): Promise<void> => new Promise((go) => requestAnimationFrame(() => setTimeout(go)));

/** The only place that writes markup into the page. */
export function put(el: Element, content: Content): void {
  el.innerHTML = joinParticles(String(html`${content}`));
}

/** The event target's closest ancestor (or itself) that has the attribute, with the attribute's value. */
export function pressed(e: Event, attribute: string): { el: HTMLElement; value: string } | null {
  const el = e.target instanceof Element ? e.target.closest<HTMLElement>(`[${attribute}]`) : null;
  return el && { el, value: el.getAttribute(attribute) ?? '' };
}

/**
 * Whether an IME handles the key, as the Enter that ends a Korean syllable. `isComposing` does not tell: Android's keyboards
 * keep the last word composing, and Safari sends that Enter after the composition.
 */
export const isForIme = (e: KeyboardEvent): boolean => e.keyCode === 229;

/** Whether a mouse's back or forward button was pressed, which the browser handles. */
export const isHistoryButton = ({ button }: MouseEvent): boolean => button === 3 || button === 4;

/** False when the element or an ancestor has `display: none`. Safari has `checkVisibility` only from 17.4 on. */
export const isRendered = (el: Element): boolean => el.getClientRects().length > 0;

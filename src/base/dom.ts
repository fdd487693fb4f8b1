import { type Content, html } from './html.ts';

export const $ = <E extends Element = HTMLElement>(selector: string, root: ParentNode = document): E | null =>
  root.querySelector<E>(selector);
export const $$ = <E extends Element = HTMLElement>(selector: string, root: ParentNode = document): E[] => [
  ...root.querySelectorAll<E>(selector),
];

/** An element that both documents always hold. */
export function host<E extends HTMLElement = HTMLElement>(id: string): E {
  const el = document.getElementById(id);
  if (!el) throw new Error(`The page has no #${id}`);
  return el as E;
}

/** Lets the browser answer and paint before the work goes on. */
export const nextTask = (): Promise<void> => new Promise((go) => setTimeout(go));

/** Settles when the browser has shown what stands on the page now. */
export const painted = (): Promise<void> => new Promise((go) => requestAnimationFrame(() => setTimeout(go)));

/** The only place that writes markup into the page. */
export function put(el: Element, content: Content): void {
  el.innerHTML = String(html`${content}`);
}

/** The nearest element around a click that carries the attribute, with the attribute's value. */
export function pressed(e: Event, attribute: string): { el: HTMLElement; value: string } | null {
  const el = e.target instanceof Element ? e.target.closest<HTMLElement>(`[${attribute}]`) : null;
  return el && { el, value: el.getAttribute(attribute) ?? '' };
}

import { $$ } from '../base/dom.ts';
import { html, type Markup } from '../base/html.ts';

type Item = readonly [value: string, label: string, off?: boolean];

/** A segmented control under its title. `what` becomes its `data-seg`, and each item's value its `data-v`. */
export const seg = (what: string, title: string, items: readonly Item[], chosen: string): Markup => html`
  <h3>${title}</h3>
  <div class="seg" role="group" aria-label="${title}" data-seg="${what}">${items.map(
    ([value, label, off]) =>
      html`<button type="button" data-v="${value}" aria-pressed="${String(value === chosen)}" ${value === chosen && html`class="active"`} ${off && html`disabled`}>${label}</button>`,
  )}</div>`;

export function markSeg(el: Element, chosen: string): void {
  for (const button of $$('[data-v]', el)) {
    const active = button.dataset.v === chosen;
    button.classList.toggle('active', active);
    button.ariaPressed = String(active);
  }
}

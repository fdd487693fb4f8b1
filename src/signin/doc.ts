import { host } from '../base/dom.ts';
import { html, type Markup } from '../base/html.ts';
import { sheet } from '../ui/sheet.ts';

/** Shows a legal document, also above the sign-up screen. */
export function showDoc(title: string, doc: Markup): void {
  sheet.open(html`
    <h2 class="doc-title">${title}</h2>
    <div class="doc">${doc}</div>
    <div class="doc-foot"><button type="button" class="btn wide" data-close>닫기</button></div>
  `);
  host('sheet').classList.add('over-game');
}

import { $, host, put } from '../../base/dom.ts';
import { html, type Markup } from '../../base/html.ts';
import type { Outcome } from '../../base/terms.ts';
import type { StatRow } from '../../engine/e.ts';
import type { IconName } from '../../ui/icon-names.ts';
import { icon } from '../../ui/icons.ts';
import { celeOf } from '../../wallet/cosmetics.ts';
import { focusLayer, showHud } from '../round/layer.ts';
import { state } from '../session/state.ts';
import { celebrate } from './celebrate.ts';

// The building blocks shared by all result panels: solo, duel and party.

export const OUT: Readonly<Record<Outcome, { readonly label: string; readonly icon: IconName }>> = {
  win: { label: '승리', icon: 'trophy' },
  draw: { label: '무승부', icon: 'flag' },
  loss: { label: '패배', icon: 'close' },
};

/** Shows a result panel in place of the HUD. Its buttons carry `data-r`, which buttons.ts handles. */
export function showPanel(content: Markup, celebrated = false): void {
  const el = host('result');
  showHud(false);
  put(el, html`${celebrated && celebrate(celeOf())}<section class="res">${content}</section>`);
  $('h2', el)?.setAttribute('id', 'resultTitle'); // names the panel
  el.hidden = false;
  el.scrollTop = 0;
  // Focus the panel, not a button: a player who is still hitting keys would press the button.
  el.tabIndex = -1;
  focusLayer(el);
}

/** The tag above the title. With `kind`, its icon is drawn as a badge in the outcome's colour. */
export const tag = (text: string, name: IconName | null, kind?: 'best' | Outcome): Markup =>
  html`<p class="res-tag ${kind && `sealed ${kind}`}">${name && html`<i>${icon(name)}</i>`}${text && html`<span>${text}</span>`}</p>`;

/** The outcome's badge, with its word unless the title below already says it. */
export function outcomeTag(outcome: Outcome, title?: string | null): Markup {
  const { label, icon: picture } = OUT[outcome];
  return tag(!title || title.startsWith(label) ? '' : label, picture, outcome);
}

export const statRows = (stats: readonly StatRow[]): Markup | false =>
  stats.length > 0 &&
  html`<dl class="res-stats num">${stats.slice(0, 3).map(([name, value]) => html`<div><dt>${name}</dt><dd>${value}</dd></div>`)}</dl>`;

/** The button that opens the brag sheet, if the result has a card. */
export const bragButton = (): Markup | null =>
  state.brag &&
  html`<button type="button" class="btn" data-r="brag" aria-label="결과 자랑하기">${icon('share')}자랑하기</button>`;

/** The buttons of a result: home, ranking, sharing, and "again" nearest to the thumb. */
export const resButtons = (again: string, ranking = true): Markup => html`
  <div class="res-acts">
    <button type="button" class="btn" data-r="home">${icon('home')}홈으로</button>
    ${ranking && html`<button type="button" class="btn" data-r="rank">${icon('trophy')}랭킹 보기</button>`}
    ${bragButton()}
    <button type="button" class="btn go" data-r="again">${icon('restart')}${again}</button>
  </div>
  ${state.brag && html`<button type="button" class="btn res-dare" data-r="brag">${icon('mail')}친구에게 도전장 보내기</button>`}`;

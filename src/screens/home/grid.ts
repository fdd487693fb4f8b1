import { Stats, winRate } from '../../account/stats.ts';
import { $, $$, host, isRendered, painted } from '../../base/dom.ts';
import { html, type Markup } from '../../base/html.ts';
import { isWeb } from '../../base/native.ts';
import { kstStart } from '../../base/seed.ts';
import { fmtPct, fmtScore } from '../../base/util.ts';
import { byId, CATS, catName, colorVars, GAMES, inCat, inMode, isVersus, MODES } from '../../catalogue/index.ts';
import type { GameData } from '../../engine/data.ts';
import { unitOf } from '../../engine/levels.ts';
import { art, icon } from '../../ui/icons.ts';
import { write } from '../../ui/write.ts';
import { shownBest } from './best.ts';
import { gameLink } from './picks.ts';
import { matches } from './search.ts';
import { state } from './state.ts';

// The grid of all games, with its filter chips and search box. Filtering hides cards instead of removing them, which
// keeps typing fast.

/** The first day in Korea on which a game is no longer new. */
const NEW_UNTIL: Readonly<Partial<Record<string, string>>> = {
  janggi: '2026-11-19',
  dots: '2026-11-19',
  slide: '2026-11-19',
  lightup: '2026-11-20',
  hex: '2026-11-20',
  splash: '2026-11-20',
};
const isNewGame = (id: string) => Date.now() < kstStart(NEW_UNTIL[id] ?? '1970-01-01');

export const gamesSection = (): Markup => html`
  <div class="head games-head">
    <h2>모든 게임</h2><small class="num">${GAMES.length}개</small>
    ${isWeb && html`<input type="search" id="homeFind" placeholder="게임 찾기 (예: ㅅㄷㅋ · 오목)  /" aria-label="게임 찾기" autocomplete="off" spellcheck="false">`}
  </div>
  ${chips('cat', '분류', CATS, inCat)}${chips('mode', '방식', MODES, inMode)}
  <ul id="homeGrid" class="games">${GAMES.map((g) => html`<li data-cell="${g.id}"></li>`)}</ul>
  <p id="homeNone" class="games-none" role="status"></p>`;

function chips<Id extends string>(
  row: 'cat' | 'mode',
  label: string,
  choices: readonly { readonly id: Id; readonly name: string }[],
  fits: (g: GameData, id: Id) => boolean,
): Markup {
  const count = (id: Id) => GAMES.filter((g) => fits(g, id)).length;
  return html`<div class="chips ${row}" role="group" aria-label="${label}">${choices.map(
    ({ id, name }) =>
      html`<button type="button" class="chip" data-chip="${row}" data-id="${id}">${name} <small class="num">${count(id)}</small></button>`,
  )}</div>`;
}

/** Applies the chips and the search text. `anim`: the cards appear one after another. */
export function renderGrid(anim = true): void {
  const grid = host('homeGrid');
  const restart = anim && grid.classList.contains('deal');
  grid.classList.remove('deal');
  drawCards();
  if (restart) void grid.offsetWidth; // a forced reflow restarts the animation
  grid.classList.toggle('deal', anim);
}

const CARDS_PER_FRAME = 6;
/** Fills the grid for the first time, a few cards per frame, so that taps are not held up. */
export async function dealCards(): Promise<void> {
  const grid = host('homeGrid');
  await painted();
  // Below the window nobody sees the cards rise, and the animation would double the work of this whole start.
  grid.classList.toggle('deal', grid.getBoundingClientRect().top < innerHeight);
  const cells = $$('[data-cell]', grid);
  for (let i = 0; i < cells.length; i += CARDS_PER_FRAME) {
    const dealt = cells.slice(i, i + CARDS_PER_FRAME);
    for (const [n, cell] of dealt.entries()) drawCell(cell, i + n);
    await painted();
    // Behind another tab no card has been laid out.
    if (isRendered(grid)) for (const cell of dealt) cell.classList.add('measured');
  }
}

/** Updates the cards in place. */
export function drawCards(): void {
  const shown = $$('[data-cell]', host('homeGrid')).reduce((n, cell) => n + Number(drawCell(cell, n)), 0);
  write(host('homeNone'), html`${!shown && noneText()}`);
}

/** Draws or hides one card. Returns whether it is shown. */
function drawCell(cell: HTMLElement, place: number): boolean {
  const g = byId(cell.dataset.cell);
  cell.hidden = !g || !(inCat(g, state.cat) && inMode(g, state.mode) && matches(g, state.query));
  if (!g || cell.hidden) return false;
  write(cell, card(g));
  cell.style.setProperty('--i', String(place));
  return true;
}

/** Blames the search text only if it matches no game outside the chips either. */
const noneText = () =>
  GAMES.some((g) => matches(g, state.query))
    ? '이 분류 · 방식에 맞는 게임이 없어요'
    : `'${state.query}'에 맞는 게임이 없어요`;

export function markChips(): void {
  for (const chip of $$('[data-chip]', host('screen-home'))) {
    const active = state[chip.dataset.chip as 'cat' | 'mode'] === chip.dataset.id;
    chip.classList.toggle('active', active);
    chip.ariaPressed = String(active);
  }
}

export const firstCard = (): string | undefined => $('li:not([hidden]) [data-game]', host('homeGrid'))?.dataset.game;

function card(g: GameData): Markup {
  return html`<a class="game-card" href="${gameLink(g)}" data-game="${g.id}" style="${colorVars(g)}">
    <span class="art">${art(g.id)}</span>${badge(g)}
    <b>${g.name}</b> <small class="num">${isVersus(g) ? '대결' : catName(g.cat)}${record(g)}</small>
    ${(g.online || g.party) && html`<span class="net">${icon('globe')}온라인</span>`}
  </a>`;
}

function badge({ id }: GameData): Markup | false {
  if (!Stats.game(id).plays && isNewGame(id)) return html`<span class="badge new">NEW</span>`;
  const rank = state.ranks.get(id)?.rank;
  if (!rank) return false;
  return html`<span class="badge ${rank === 1 && 'first'}">${icon(rank === 1 ? 'crown' : 'trophy')}${rank}위</span>`;
}

/** The player's best score or win rate in the game, on this device. */
function record(g: GameData): Markup | false {
  if (isVersus(g)) {
    const rate = winRate(Stats.game(g.id));
    return rate !== null && html`<i> · </i> <span>승률 ${fmtPct(rate)}</span>`;
  }
  const { level, best } = shownBest(g);
  return best !== null && html`<i> · </i> <span>최고 ${fmtScore(best, unitOf(g, level))}</span>`;
}

import { html, type Markup } from '../../base/html.ts';
import { byId, colorVars } from '../../catalogue/index.ts';
import type { GameData } from '../../engine/data.ts';
import { sitePage } from '../../i18n/lang.ts';
import { art, icon } from '../../ui/icons.ts';

// Suggested games for a new player.

const HOT = ['watermelon', 'apple10', 'splash', 'bullets', 'blockpuzzle', 'g2048', 'snake', 'stack'];
const HOT_VS = ['janggi', 'gomoku', 'chess', 'hex', 'dots', 'reversi', 'connect4', 'checkers', 'go'];

const gamesOf = (ids: readonly string[]): GameData[] => ids.flatMap((id) => byId(id) ?? []);

/** A card links to its game's guide, for search engines and new tabs. A plain click opens the game. */
export const gameLink = ({ id }: GameData): string => sitePage(`/guide/${id}.html`);

export function picks(todays: string): Markup {
  const games = gamesOf(HOT)
    .filter((g) => g.id !== todays)
    .slice(0, 6);
  return html`<div class="head"><h2>이것부터 해 보세요</h2><small>처음엔 게임 방법부터</small></div>
    <div class="picks">${games.map(pick)}</div>`;
}

const pick = (g: GameData) =>
  html`<a class="pick" href="${gameLink(g)}" data-game="${g.id}" data-known style="${colorVars(g)}">
    <span class="art">${art(g.id)}</span><span class="pick-go">${icon('play')}시작</span>
    <b>${g.name}</b><small>${g.tagline}</small>
  </a>`;

export function versusRow(): Markup {
  return html`<div class="head"><h2>AI와 1:1 대결</h2><small>처음엔 게임 방법부터</small></div>
    ${shelf(gamesOf(HOT_VS), html`data-known`)}`;
}

/** A row of small buttons. `data-known`: a game that was played before starts at once. `seen` is highlighted. */
export const shelf = (games: readonly GameData[], known?: Markup, seen?: GameData): Markup =>
  html`<div class="shelf">${games.map(
    (g) => html`<button type="button" data-game="${g.id}" ${known} ${g === seen && html`class="seen"`}>
      <span class="art" style="${colorVars(g)}">${art(g.id)}</span>${g === seen ? '방금 본 게임' : g.name}
    </button>`,
  )}</div>`;

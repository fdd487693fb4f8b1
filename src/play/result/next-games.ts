/*
 * Fills the "next round" section of a result panel with up to three tiles. Each tile carries its
 * action in `data-r` and its game in `data-id`, which the click handler in buttons.ts reads to
 * load and open that game.
 */
import { Stats } from '../../account/stats.ts';
import { html, type Markup } from '../../base/html.ts';
import { byId, colorVars } from '../../catalogue/index.ts';
import { Daily } from '../../ranking/daily.ts';
import { art } from '../../ui/icons.ts';
import { state } from '../session/state.ts';

const POPULAR = [
  'watermelon',
  'apple10',
  'bullets',
  'blockpuzzle',
  'g2048',
  'snake',
  'stack',
  'flappy',
  'gomoku',
  'reversi',
];
const TILES = 3;

/** Suggests what to play next: today's challenge if not yet played, then popular games, unplayed ones first. */
export function nextGames(): Markup {
  const today = Daily.today();
  const daily = !state.dly && !Daily.mine(today.date);
  // Today's game is left out even when its daily tile is not shown, so it never appears twice.
  const others = POPULAR.filter((id) => id !== state.game?.id && id !== today.game);
  const fresh = (id: string) => Stats.game(id).plays === 0;
  // Both halves keep the order of POPULAR. The daily tile takes one of the three places, leaving
  // two for these games.
  const games = [...others.filter(fresh), ...others.filter((id) => !fresh(id))].slice(0, daily ? TILES - 1 : TILES);
  return html`<section class="res-next"><h3>다음 한 판</h3><div>
    ${daily && tile(today.game, 'daily', `오늘의 한판 #${today.no}`)}
    ${games.map((id) => tile(id, 'next'))}
  </div></section>`;
}

/**
 * An id that the catalogue does not know yields no tile instead of an error.
 */
function tile(id: string, act: 'daily' | 'next', label?: string): Markup | false {
  const g = byId(id);
  return (
    g !== undefined &&
    html`<button type="button" data-r="${act}" data-id="${id}" style="${colorVars(g)}"><span class="art">${art(id)}</span>${label ?? g.name}</button>`
  );
}

// The markup of the profile's records: the summary tiles, the versus record and the list of games.

import { Stats, winRate } from '../../account/stats.ts';
import type { Wdl } from '../../account/tally.ts';
import { html, type Markup } from '../../base/html.ts';
import type { BoardLevel } from '../../base/terms.ts';
import { tr, trAs } from '../../base/tr.ts';
import { fmtDuration, fmtNum, fmtPct, fmtScore } from '../../base/util.ts';
import { colorVars, GAMES, hasLevels, isVersus, VERSUS_IDS } from '../../catalogue/index.ts';
import type { GameData } from '../../engine/data.ts';
import { lvLabel, unitOf } from '../../engine/levels.ts';
import { art, icon } from '../../ui/icons.ts';
import { shownBest } from '../home/best.ts';

interface Ranked {
  readonly rank: number;
  readonly lv: BoardLevel;
}
/** This week's best place by game id. An unranked game has no entry. Null: the places are not known. */
export type Ranks = ReadonlyMap<string, Ranked> | null;

/** The results in the order in which they are drawn. Each key is also the CSS class of its colour. */
const RESULTS = [
  ['w', '승리'],
  ['d', '무승부'],
  ['l', '패배'],
] as const;
/**
 * Callers use a sum of 0 to mean that there is no record to show.
 */
const gamesIn = ({ w, d, l }: Wdl) => w + d + l;
/** Sorts after every real rank. */
const UNRANKED = Number.MAX_SAFE_INTEGER;
/**
 * Unknown ranks and a game without an entry both give `UNRANKED`. With null, then, all games tie
 * and the sort falls back on recency.
 */
const rankOf = (ranks: Ranks, { id }: GameData) => ranks?.get(id)?.rank ?? UNRANKED;

// ── the summary ──────────────────────────────────────────────────────────────────────────────────────────────────────

export function summary(ranks: Ranks): Markup {
  const { plays, time } = Stats.totals(VERSUS_IDS);
  const unit = plays === 1 ? trAs('판', '하나뿐인 판') : '판';
  // With unknown ranks this is 0, so the tile below tests `ranks` itself and shows a dash. A real
  // 0 is shown as a number.
  const inTopTen = GAMES.filter((g) => rankOf(ranks, g) <= 10).length;
  return html`${bestRankTile(ranks)}
    ${tile(ranks ? html`${inTopTen}<small>${trAs('개', '게임 개수')}</small>` : html`—`, 'TOP 10 게임')}
    ${tile(html`${fmtNum(plays)}<small>${unit}</small>`, `이 기기에서 ${fmtDuration(time)}`)}`;
}

/** Of equal ranks, the game that comes first in the catalogue is named. */
function bestRankTile(ranks: Ranks): Markup {
  // The strict comparison keeps the earlier game on a tie. If no game is ranked, the first one is
  // left over, has no place, and leads to the dash below.
  const g = GAMES.reduce((best, other) => (rankOf(ranks, other) < rankOf(ranks, best) ? other : best));
  const place = ranks?.get(g.id);
  if (!place) return tile(html`—`, '이번 주 최고 순위');
  return tile(html`<em>${place.rank}위</em>`, hasLevels(g) ? `${g.name} · ${lvLabel(g, place.lv)}` : g.name);
}

const tile = (value: Markup, label: string) => html`<div class="card"><b class="num">${value}</b><p>${label}</p></div>`;

// ── the versus record ────────────────────────────────────────────────────────────────────────────────────────────────

export function versusRecord(): Markup {
  const totals = Stats.totals(VERSUS_IDS);
  // With no results the ring stays bare, and the text says so in place of a rate.
  const games = gamesIn(totals);
  return html`<header class="head"><h2>대결 전적</h2><small>이 기기 · 대결 게임 ${VERSUS_IDS.length}종</small></header>
    <div class="profile-record card">
      ${donut(totals)}
      <dl class="num">
        ${RESULTS.map(([key, name]) => html`<div class="${key}"><dt>${name}</dt><dd>${fmtNum(totals[key])}</dd></div>`)}
        <div><dt>총 ${fmtNum(games)}판</dt><dd>${games ? `승률 ${fmtPct(winRate(totals))}` : '대결 기록 없음'}</dd></div>
      </dl>
      ${onlineLine()}
    </div>`;
}

/**
 * In `viewBox` units. Half the stroke of 14 lies outside the radius, so the ring reaches 59 of the
 * 64 from the centre to the edge.
 */
const RADIUS = 52;
const CIRCUMFERENCE = 2 * Math.PI * RADIUS;
const ARC_GAP = 3;

/** The ring of wins, draws and losses, clockwise from the top, around the win rate. */
export function donut(totals: Wdl): Markup {
  const shown = RESULTS.map(([key]) => key).filter((key) => totals[key] > 0);
  // A single result is drawn as a closed ring; a gap would cut it open.
  const gap = shown.length > 1 ? ARC_GAP : 0;
  let start = 0;
  const arcs = shown.map((key) => {
    // `shown` holds only keys above 0, so the total is not 0 when this division runs.
    const length = (totals[key] / gamesIn(totals)) * CIRCUMFERENCE;
    // The second number is a blank as long as the whole ring, so the dash is not repeated. A share
    // smaller than the gap would give a negative length, which is not valid in a dash array, so it
    // stops at 0.
    const dashes = [Math.max(0, length - gap), CIRCUMFERENCE].map((part) => part.toFixed(2)).join(' ');
    // A negative offset moves the dash forward along the circle. The group is turned by -90
    // degrees because a circle's path begins at the right, not at the top.
    const arc = html`<circle class="${key}" r="${RADIUS}" stroke-dasharray="${dashes}" stroke-dashoffset="${(-start).toFixed(2)}"/>`;
    // Advances by the full share and not by the shortened dash, which leaves the gap at the end of
    // each arc.
    start += length;
    return arc;
  });
  // The rate is a fraction, and null without any results. Testing for null keeps a real 0% from
  // turning into a dash.
  const rate = winRate(totals);
  return html`<div class="profile-donut">
    <svg width="128" height="128" viewBox="0 0 128 128" aria-hidden="true">
      <g transform="translate(64 64) rotate(-90)" fill="none" stroke-width="14"><circle r="${RADIUS}"/>${arcs}</g>
    </svg>
    <b class="num">${rate === null ? '—' : html`${Math.round(rate * 100)}<small>%</small>`}</b><p>대결 승률</p>
  </div>`;
}

function onlineLine(): Markup | null {
  const byGame = GAMES.filter((g) => g.online).map(({ id }) => Stats.lvStats(id, 'online'));
  // The names on the left rely on the order of `RESULTS`: wins, draws, losses.
  const [w, d, l] = RESULTS.map(([key]) => byGame.reduce((sum, results) => sum + results[key], 0));
  if (!gamesIn({ w, d, l })) return null;
  return html`<div class="row num">
    ${icon('globe')}<span>온라인 대결</span><p>${recordText({ w, d, l }, d > 0)}</p>
  </div>`;
}

/**
 * The caller decides on the draws: a game's own row shows them, even 0, if the game can end in
 * one, while the online line shows them only when there are some.
 */
const recordText = (results: Wdl, withDraws?: boolean): string =>
  `${results.w}승${withDraws ? ` ${results.d}무` : ''} ${results.l}패 · 승률 ${fmtPct(winRate(results))}`;

// ── the list of games ────────────────────────────────────────────────────────────────────────────────────────────────

/** Played games first, then by rank, then the most recently played. */
export function sortGames(ranks: Ranks): GameData[] {
  const isPlayed = ({ id }: GameData) => Number(Stats.game(id).plays > 0);
  // The copy keeps `GAMES` in catalogue order, which `bestRankTile` needs for its ties. Each
  // difference that comes out as 0 hands over to the next rule, so two unranked games are compared
  // by their last play.
  return [...GAMES].sort(
    (a, b) =>
      isPlayed(b) - isPlayed(a) || rankOf(ranks, a) - rankOf(ranks, b) || Stats.game(b.id).last - Stats.game(a.id).last,
  );
}

/**
 * The order is the caller's and is not renewed here, so `ranks` may be newer than the order of the
 * rows.
 */
export const gameList = (games: readonly GameData[], ranks: Ranks): Markup =>
  html`<header class="head">
      <h2>게임별 기록</h2><small class="num">이 기기 · ${Stats.totals().played}/${GAMES.length} 플레이</small>
    </header>
    <div class="profile-list">${games.map((g) => gameRow(g, ranks))}</div>`;

/**
 * The badge needs a play on this device and known ranks. The result bar needs at least one result,
 * as a game may count plays without any.
 */
function gameRow(g: GameData, ranks: Ranks): Markup {
  const stats = Stats.game(g.id);
  const isPlayed = stats.plays > 0;
  return html`<button type="button" class="card ${!isPlayed && 'unplayed'}" data-game="${g.id}" style="${colorVars(g)}">
    <span class="art">${art(g.id)}</span>
    <span class="line"><b>${g.name}</b>${isVersus(g) && html`<i>대결</i>`}${isPlayed && ranks && badge(g, ranks.get(g.id))}</span>
    <small class="line num"><span>${bestText(g)}</span>${isPlayed && html`<span>${fmtNum(stats.plays)}판</span>`}</small>
    ${isVersus(g) && gamesIn(stats) > 0 && resultBar(stats)}
  </button>`;
}

function badge(g: GameData, place?: Ranked): Markup {
  // The ranks are known at this point, so a missing place really means unranked.
  if (!place) return html`<span class="profile-rank none">순위 없음</span>`;
  const { rank, lv } = place;
  // Ranks 1 to 3 get the extra classes `p1` to `p3`. Level and rank are translated apart, so no
  // joined text such as "어려움 2위" is looked up.
  return html`<span class="profile-rank num ${rank <= 3 && `p${rank}`}">${hasLevels(g) && `${tr(lvLabel(g, lv))} `}${tr(`${rank}위`)}</span>`;
}

function bestText(g: GameData): string {
  if (isVersus(g)) {
    const stats = Stats.game(g.id);
    return gamesIn(stats) ? recordText(stats, g.draws) : '아직 대결 기록 없음';
  }
  // `level` is the one the record belongs to, which can differ from the chosen level: a game set
  // to hard with only an easy record shows the easy one.
  const { level, best } = shownBest(g);
  // Compared with null, so that a best of 0 still counts as a record.
  if (best === null) return '아직 기록 없음';
  return `${level ? `${lvLabel(g, level)} ` : ''}최고 ${fmtScore(best, unitOf(g, level))}`;
}

/**
 * The counts serve directly as flex weights: three wins and one loss split the bar 3 to 1. A
 * result with no games gets no segment.
 */
const resultBar = (results: Wdl) =>
  html`<span class="profile-bar">${RESULTS.map(
    ([key]) => results[key] > 0 && html`<span class="${key}" style="flex:${results[key]}"></span>`,
  )}</span>`;

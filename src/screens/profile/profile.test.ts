// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from 'vitest';
import { Stats } from '../../account/stats.ts';
import { $, $$, put } from '../../base/dom.ts';
import type { Markup } from '../../base/html.ts';
import { GAMES } from '../../catalogue/index.ts';
import { Farm } from '../../garden/farm/farm.ts';
import { MINT } from '../../testing/account.ts';
import { farmRowHTML } from './garden-card.ts';
import { donut, gameList, type Ranks, sortGames, summary, versusRecord } from './records.ts';

/** Draws the markup into the page, and returns its text. */
function draw(markup: Markup): string {
  put(document.body, markup);
  return textOf(document.body);
}
/**
 * Runs of white space become one space, so the expected texts do not depend on line breaks in the
 * templates. A missing element gives an empty string.
 */
const textOf = (el: Element | null) => el?.textContent?.replace(/\s+/g, ' ').trim() ?? '';

/**
 * `Stats` is loaded again after the write, so that it holds these records and not those of the
 * test before.
 */
function playedWith(games: object, levels = {}): void {
  localStorage.setItem('qm.stats.guest', JSON.stringify({ games, levels }));
  Stats.load('guest');
}
/**
 * Each rank is given the level `hard`, which is why 어려움 stands beside the ranks expected below.
 */
const ranked = (ranks: Record<string, number>): Ranks =>
  new Map(Object.entries(ranks).map(([id, rank]) => [id, { rank, lv: 'hard' }]));
beforeEach(() => playedWith({}));

// The full ring is 2π × 52 = 326.73. Three wins and a draw split it into 245.04 and 81.68, each
// drawn 3 shorter, and the draw starts where the full win share ends. One win in 1000 has a share
// of 0.33, less than the gap, so its length is 0.
test.each([
  [{ w: 0, d: 0, l: 0 }, '—', []],
  [{ w: 2, d: 0, l: 0 }, '100%', ['w 326.73 0.00']],
  [{ w: 3, d: 1, l: 0 }, '88%', ['w 242.04 0.00', 'd 78.68 -245.04']],
  [{ w: 1, d: 0, l: 999 }, '0%', ['w 0.00 0.00', 'l 323.40 -0.33']],
])('the ring of %j', (results, rate, arcs) => {
  expect(draw(donut(results))).toBe(`${rate}대결 승률`);
  // The background ring has no class and is skipped. Only the first dash number is kept, as the
  // second is the same full circumference for each arc.
  const drawn = $$('circle[class]').map((arc) =>
    ['class', 'stroke-dasharray', 'stroke-dashoffset'].map((name) => arc.getAttribute(name)?.split(' ')[0]).join(' '),
  );
  expect(drawn).toEqual(arcs);
});

test('the online line sums the online results, and is absent without any', () => {
  playedWith({ chess: { plays: 1, w: 1 } });
  expect(draw(versusRecord())).not.toContain('온라인 대결');
  // The nine losses at `easy` must not count. Two wins, a draw and a loss make 2.5 of 4, shown as
  // 63%.
  playedWith({ chess: { lv: { online: { w: 2, d: 1 }, easy: { l: 9 } } }, pong: { lv: { online: { l: 1 } } } });
  expect(draw(versusRecord())).toContain('온라인 대결2승 1무 1패 · 승률 63%');
});

test('of two first places, the summary names the game that comes first in the catalogue', () => {
  // Filtering `GAMES` keeps catalogue order. The map below is filled in reverse, so its insertion
  // order cannot produce the right answer.
  const [first, second] = GAMES.filter(({ id }) => ['chess', 'snake'].includes(id));
  // Rank 10 still counts for the top ten and 11 does not, which makes three games.
  const text = draw(summary(ranked({ [second.id]: 1, [first.id]: 1, sudoku: 10, pong: 11 })));
  expect(text).toContain(`1위${first.name} · 어려움 3개TOP 10`);
});

test('games are listed by play, rank and recency, with a badge only after a play on this device', () => {
  playedWith(
    {
      snake: { plays: 1, last: 1, lvb: { easy: 5, hard: 1200 } },
      chess: { plays: 4, last: 2, w: 3, l: 1 },
      pong: { plays: 1, last: 3, l: 1 },
      sudoku: { plays: 1, last: 4 },
      mines: { lvb: { easy: 33 } },
    },
    { snake: 'hard', mines: 'hard' },
  );
  const ranks = ranked({ snake: 2, chess: 40, gomoku: 1 });
  draw(gameList(sortGames(ranks), ranks));
  const rows = $$('[data-game]').map((row) => row.dataset.game);
  // Sudoku and pong are both unranked, so the later play wins. Gomoku holds first place but has no
  // play here, and so follows the played games.
  expect(rows.slice(0, 5)).toEqual(['snake', 'chess', 'sudoku', 'pong', 'gomoku']);
  const row = (id: string) => textOf($(`[data-game="${id}"]`));
  expect(row('snake')).toContain('어려움 2위 어려움 최고 1,200점1판');
  expect(row('chess')).toContain('3승 0무 1패 · 승률 75%');
  expect(row('pong')).toContain('순위 없음 0승 1패 · 승률 0%');
  expect(row('gomoku')).not.toContain('위');
  expect(row('mines')).toContain('초급 최고'); // a level without a record is chosen
  // Unknown ranks must not read as no rank or as a count of zero.
  expect(draw(gameList(sortGames(null), null)) + draw(summary(null))).not.toMatch(/순위 없음|0개/);
});

/**
 * 125 minutes, expected as 2 hours and 5 minutes.
 */
const GROWING = { size: 3, ready: 0, empty: 1, next: 125 * 60_000, auto: 0 };
test.each([
  [null, '텃밭 열기'],
  [GROWING, '텃밭 3칸 다음 수확 2시간 5분'],
  [{ ...GROWING, ready: 1 }, '텃밭 3칸 1칸 다 자람!'],
  [{ ...GROWING, empty: 3, auto: 30_000 }, '텃밭 3칸 · 🤖 자동 1분 빈 밭 · 심어 보세요'],
])('the farm row of %j', (farm, text) => {
  // The row reads the farm only through `summary`, so no farm needs to be loaded.
  vi.spyOn(Farm, 'summary').mockReturnValue(farm);
  expect(draw(farmRowHTML(MINT))).toBe(`🌱${text}`);
});

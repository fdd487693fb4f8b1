// @vitest-environment happy-dom
import { expect, test } from 'vitest';
import { player } from '../../account/player.ts';
import { byId } from '../../catalogue/index.ts';
import type { BoardEntry, BoardReply } from '../../net/routes.ts';
import { inEnglish } from '../../testing/english.ts';
import { boardTabs, ownBar, places, type View, weekNote } from './view.ts';

// The entries made below have uids such as `u1`, so none of them counts as this player's own.
player.user = { id: 'ume', email: '', nick: '나', points: 0, guest: false, admin: false };

/**
 * Builds a normal-level view of this week. `more` is spread last and so overrides any default. An
 * unknown id throws here, before it can fail somewhere inside the markup.
 */
const view = (id: string, more: Partial<View> = {}): View => {
  const g = byId(id);
  if (!g) throw new Error(id);
  return { g, lv: 'normal', week: 'cur', dev: g.mode ? null : 't', ...more };
};
/**
 * Points fall as the rank number rises: rank 15 has 85 points and rank 16 has 84, as the cases
 * below expect.
 */
const entry = (rank: number): BoardEntry => ({ uid: `u${rank}`, nick: `선수${rank}`, cos: {}, v: 100 - rank, rank });
/**
 * `top` stops at 100 entries while `total` does not, so `board(101)` is a list that was cut off.
 * `ends` lies 1500.5 minutes ahead, which reads as 1 day 1 hour; the spare half minute absorbs the
 * time that the test itself takes.
 */
const board = (n: number, more: Partial<BoardReply> = {}): BoardReply => ({
  total: n,
  me: null,
  paid: false,
  week: 'cur',
  ends: Date.now() + 90_030_000,
  top: Array.from({ length: Math.min(n, 100) }, (_, i) => entry(i + 1)),
  ...more,
});
/**
 * Each tag becomes a space before white space is folded, so texts of neighbouring elements do not
 * run together.
 */
const read = (markup: unknown) =>
  String(markup)
    .replace(/<[^>]*>/g, ' ')
    .replace(/\s+/g, ' ');

// Of 30 players, rank 15 is exactly the top 50% and shows it, while rank 16 falls just outside and
// shows no percentage.
test.each([
  [view('airhockey'), board(0, { progress: { n: 7 }, min: 10 }), '3판 더 하면 등록돼요 (7/10)'],
  [view('airhockey', { week: 'prev' }), board(0, { progress: { n: 7 }, min: 10 }), '10판을 채우지 못했어요 (7/10)'],
  [view('airhockey', { week: 'prev' }), board(0), '지난주 대결 기록이 없어요'],
  [view('snake'), board(3), '내 순위 · 휴대폰 · 보통 이번 주 기록이 없어요'],
  [view('snake', { dev: 'p' }), board(30, { me: entry(15) }), '내 순위 · PC · 상위 50% 15위 / 30명 85점'],
  [view('snake'), board(30, { me: entry(16) }), '내 순위 · 휴대폰 16위 / 30명 84점'],
  [view('snake'), { top: [], total: 0, me: null, offline: true, error: '' } as const, '연결되면 보여 드려요'],
])('the own place of %j', (at, shown, text) => {
  expect(read(ownBar(at, shown))).toContain(text);
});

// The steps run 2, 1, 3 from the left, so a single player stands between two free ones.
test('the podium keeps free steps, and a long list says where it ends', () => {
  expect(read(places(view('snake'), board(1)))).toMatch(/도전자 없음 2 .* 선수1 99점 1 \? 도전자 없음 3/);
  expect(read(places(view('snake'), board(100)))).not.toContain('상위');
  expect(read(places(view('snake'), board(101)))).toContain('상위 100명까지 보여 드려요');
});

test('the tabs follow the game, and the week note shows the time left', () => {
  expect(read(boardTabs(view('chess')))).toBe(' AI 쉬움 AI 보통 AI 어려움 온라인 ');
  expect(read(boardTabs(view('go')))).toBe(' 9줄 13줄 19줄 온라인 ');
  expect(read(boardTabs(view('sudoku')))).toContain('휴대폰 순위 PC 순위');
  expect(read(weekNote('cur', board(1)))).toContain('주간 정산까지 1일 1시간 · 이 랭킹은 순위만');
  expect(read(weekNote('cur', board(1, { paid: true })))).toContain('순위에 따라 포인트');
  expect(read(weekNote('prev', board(1, { paid: true })))).toContain('우편함');
  expect(read(weekNote('prev', board(1)))).toBe('지난주 최종 순위예요');
  inEnglish();
  expect(read(boardTabs(view('chess')))).toContain('AI Easy AI Normal AI Hard');
});

test('a guest, too, is offered the rules of the rewards', () => {
  player.user = { id: 'guest', email: '', nick: '게스트', points: 0, guest: true, admin: false };
  expect(read(weekNote('cur', board(1)))).toContain('보상 보기');
});

// @vitest-environment happy-dom
import { afterEach, expect, test, vi } from 'vitest';
import { rng } from '../../base/seed.ts';
import { patch } from '../../base/util.ts';
import { middle } from '../../kits/grid.ts';
import { fakePartyServer } from '../../testing/party-match.ts';
import { fakeStage } from '../../testing/stage.ts';
import { dotsAi } from './ai.ts';
import game from './game.ts';
import { dots } from './party.ts';
import { ends, view } from './picture.ts';
import { type DotsState, dotsBoxesOf, dotsLine, dotsNew, dotsSidesOf } from './rules.ts';

/** A state in which only these lines are free. The boxes that are closed belong to side 1; `sc` is given apart. */
function withFree(free: readonly number[], sc: number[], team = false): DotsState {
  // The length of `sc` sets the number of seats, except in team play, which has four. `moves` and
  // `last` stay as in a new game.
  const s = { ...dotsNew(sc.length, team), sc };
  for (const l of s.ln.keys()) if (!free.includes(l)) s.ln[l] = 1;
  for (const box of s.box.keys()) if (dotsSidesOf(5, box).every((l) => s.ln[l] >= 0)) s.box[box] = 1;
  return s;
}

test('lines and boxes agree on their borders', () => {
  expect([dotsSidesOf(5, 0), dotsSidesOf(5, 24)].flat()).toEqual([0, 5, 30, 31, 24, 29, 58, 59]);
  const { ln, box } = dotsNew(2);
  // The two functions must be inverse to each other. `toEqual` compares the order too, so the
  // lower box number has to come first.
  for (const l of ln.keys()) {
    expect(dotsBoxesOf(5, l)).toEqual([...box.keys()].filter((each) => dotsSidesOf(5, each).includes(l)));
  }
});

test('what is no free line is refused and changes nothing', () => {
  const s = dotsNew(2);
  dotsLine(s, 0);
  const before = structuredClone(s);
  for (const l of [0, 60, -1, 2.5, '3', 'length', null, undefined, [3]])
    expect(dots.act(s, { a: 'line', l })).toBeNull();
  expect([dots.act(s, { a: 'throw', l: 3 }), s]).toEqual([null, before]);
});

test("a line that closes two boxes scores both for the seat's team, and the seat draws again", () => {
  const s = { ...withFree([31, 59], [10, 12], true), turn: 3 };
  expect([dotsLine(s, 31), s.turn, s.over]).toEqual([{ got: [0, 1] }, 3, null]);
  dotsLine(s, 59);
  expect(s).toMatchObject({ sc: [10, 15], over: { winner: 1, tie: false, sides: [1] } });
});

/** The lines that join a whole row of boxes into one chain. */
const BOTTOM_CHAIN = [54, 55, 56, 57, 58, 59];
// A row holds the level, a name, the free lines and the acceptable choices. In the fourth, taking
// 31 and then 1 wins two boxes, but the mover must then open the bottom chain and ends with 2.
// Drawing 1 leaves those two to the opponent, who has to open the chain, and the mover ends with
// 5. Without that chain, declining would earn 0 against 2.
test.each([
  ['normal', 'takes two boxes at once before one', [31, 59], [31]],
  ['normal', 'opens the shortest chain', [0, 30, ...BOTTOM_CHAIN], [0, 30]],
  ['normal', 'takes the end of a chain', [31, 1, ...BOTTOM_CHAIN], [31]],
  ['hard', 'declines the end of a chain to get a longer one', [31, 1, ...BOTTOM_CHAIN], [1]],
  ['hard', 'takes the end of the last chain', [31, 1], [31]],
] as const)('the %s AI %s', (level, _, free, good) => {
  const s = withFree(free, [0, 0]);
  const random = rng(1);
  // Twelve seeded picks have to turn up every good line and no other.
  expect(new Set(Array.from({ length: 12 }, () => dotsAi(s, level, random)?.l))).toEqual(new Set(good));
  expect(s).toEqual(withFree(free, [0, 0]));
});

const phone = fakeStage();
afterEach(() => void vi.restoreAllMocks());
function tapLine(l: number): void {
  const [[x0, y0], [x1, y1]] = ends(l);
  phone.tap((x0 + x1) / 2, (y0 + y1) / 2);
}

test("a tap in the middle of a box draws nothing; the AIs answer a line one by one, and the player can't cut in", () => {
  phone.start(game, { opts: { mode: 'three' } });
  // The middle of a box is half a cell from its lines. Weighted by 1.6 that is 0.8 of a cell,
  // beyond the reach of 0.38.
  phone.tap(...middle(view, 12));
  tapLine(45);
  tapLine(0);
  // A local line is followed by 0.5 seconds of rest, so AI 1 is still waiting now; after 1.1
  // seconds both AIs have drawn.
  phone.wait(0.4);
  expect(game._s.g).toMatchObject({ moves: 1, last: 45 });
  expect(phone.texts).toContain('▶ AI 1');
  phone.wait(0.7);
  expect([game._s.g.moves, phone.hud.label, phone.hud.right]).toEqual([3, '점과 선 · 3인', '내 차례']);
});

test('with three players the AIs play at normal, whatever the level', () => {
  // 0.99 is above the easy level's 0.7 chance of taking a box.
  vi.spyOn(Math, 'random').mockReturnValue(0.99);
  phone.start(game, { level: 'easy', opts: { mode: 'three' } });
  patch(game._s, { g: { ...withFree([31, ...BOTTOM_CHAIN], [0, 0, 0]), turn: 1 } });
  // At 0.45 seconds the starting rest of 0.4 is over and the next one is not, so `last` is the
  // AI's first line.
  phone.wait(0.45);
  expect(game._s.g.last).toBe(31); // an easy AI would overlook these two boxes
});

test('the arrows reach both kinds of line up to the far corner, and Enter draws a free one only', () => {
  phone.start(game, { p2: true });
  const keys = (name: string, times = 1) => Array(times).fill(name).forEach(phone.key);
  const drawn = () => [...game._s.g.ln.keys()].filter((l) => game._s.g.ln[l] >= 0);
  keys('ArrowDown', 2);
  keys('Enter', 2);
  keys('ArrowDown', 8);
  keys('ArrowRight', 6);
  keys('Enter');
  keys('ArrowDown', 2);
  keys('Enter');
  expect([drawn(), game._s.g.moves]).toEqual([[29, 30, 59], 3]);
});

test.each([
  [[12, 12], { p2: true }, 'win', '파랑 승리! (13 : 12)'],
  [[4, 20], { p2: true }, 'win', '분홍 승리! (5 : 20)'],
  [[4, 20], {}, 'loss', 'AI 1 승리'],
  [[12, 12], { opts: { mode: 'team' } }, 'win', '우리 팀 승리!'],
  [[9, 10, 5], {}, 'draw', '공동 1등 · 무승부'],
  [[4, 10, 10], {}, 'loss', '패배'],
])('the last box at %j with %j: %s, "%s"', (sc, options, outcome, title) => {
  phone.start(game, options);
  patch(game._s, { g: withFree([0], sc, 'opts' in options) });
  tapLine(0);
  phone.wait(1.5);
  expect(phone.result).toMatchObject({ outcome, title });
});

test("online, a line waits for the server, others' lines appear one by one, and a backlog is skipped", () => {
  const server = fakePartyServer(dots);
  const serverDraws = (...lines: number[]) => {
    for (const l of lines) server.act({ a: 'line', l });
  };
  phone.start(game, { online: server.match });
  tapLine(0);
  tapLine(1);
  phone.wait(0.5);
  expect(server.sent).toMatchObject([{ t: 'pact', a: 'line', l: 0 }]);
  expect([game._s.g.moves, phone.texts.at(-1)]).toEqual([0, '서버 확인 중…']);

  serverDraws(0, 1, 2);
  // The player's own line is followed by a rest of 0.05 seconds and the next by 0.32, so the third
  // is still queued.
  phone.wait(0.2);
  expect(game._s.g.moves).toBe(2);
  // With the one still queued these make seven events, one more than the queue may hold.
  serverDraws(3, 4, 5, 6, 7, 8);
  phone.frame();
  expect(game._s.g.moves).toBe(9);

  server.end(null);
  phone.wait(1);
  expect(phone.result).toMatchObject({ outcome: 'loss', title: '판이 끝났어요', stats: [['칸', '0개']] });
});

// @vitest-environment happy-dom

import { afterEach, beforeEach, expect, test } from 'vitest';
import { rng } from '../../base/seed.ts';
import { fakeStage } from '../../testing/stage.ts';
import { fakeTurnServer } from '../../testing/turn-match.ts';
import { backgammonAi, bgFinals, bgPip } from './ai.ts';
import game from './game.ts';
import { spot } from './layout.ts';
import type { Place } from './round.ts';
import {
  type BgState,
  BLACK,
  backgammon,
  bgDiceLeft,
  bgLegal,
  bgStart,
  bgWinKind,
  CHECKERS,
  type Dice,
  type Position,
  type Step,
  WHITE,
} from './rules.ts';
import { startTurn } from './turn.ts';

/**
 * Keeps the real generator, because the tests replace `Math.random` and `afterEach` has to put it
 * back.
 */
const { random } = Math;
// The same seed before each test makes the dice and the AI's random choices repeat from run to
// run.
beforeEach(() => {
  Math.random = rng(7);
});
afterEach(() => {
  Math.random = random;
});

/**
 * Counts by point, 0 to 23, or on the bar. Both sides give positive counts; `position` turns
 * black's negative.
 */
type Checkers = Partial<Record<number | 'bar', number>>;
/** Checkers that are not named are borne off. */
function position(white: Checkers, black: Checkers): Position {
  // Starts from all 15 checkers and takes away the named ones, so `{ 1: 2 }` leaves 13 borne off
  // and `{}` means that the side has finished.
  const offOf = (own: Checkers) => Object.values(own).reduce<number>((off, n = 0) => off - n, CHECKERS);
  return {
    p: Array.from({ length: 24 }, (_, point) => (white[point] ?? 0) - (black[point] ?? 0)),
    bar: { [WHITE]: white.bar ?? 0, [BLACK]: black.bar ?? 0 },
    off: { [WHITE]: offOf(white), [BLACK]: offOf(black) },
  };
}
/**
 * The later keys override those of `init`. `left` is derived from `dice`, since a double gives
 * four dice to play: [2, 2] becomes four twos.
 */
const stateOf = (b: Position, dice: Dice, turn: 0 | 1 = 0): BgState => ({
  ...backgammon.init(),
  ...{ b, dice, left: bgDiceLeft(dice), turn, moves: 2 },
});
/** A generator that rolls these faces, and then sixes. */
const faces =
  (...list: number[]) =>
  () =>
    ((list.shift() ?? 6) - 0.5) / 6;
/**
 * Writes steps as from/to:die, so `back(7, 3)` reads 7/4:3. The order of the steps counts in the
 * comparisons.
 */
const written = (steps: readonly Step[]) => steps.map(({ from, to, d }) => `${from}/${to}:${d}`).join(' ');
/** A step of white. */
const back = (from: number, d: number): Step => ({ from, to: from - d, d });
/**
 * White holds points 0 to 5 with two checkers each. Black enters on exactly these points, so it
 * cannot leave the bar with any roll.
 */
const CLOSED_HOME = { 0: 2, 1: 2, 2: 2, 3: 2, 4: 2, 5: 2 };

// In the third case 9/8 is missing although point 8 is free: the 6 would then lead from 8 to 2 or
// from 20 to 14, both blocked. 20/19 is allowed because 9/3 can still follow.
test.each<[string, Checkers, Checkers, Dice, string]>([
  ['one die only: the larger', { 20: 1 }, { 9: 2 }, [5, 6], '20/14:6'],
  ['or the smaller, if the larger is blocked', { 20: 1 }, { 9: 2, 14: 2 }, [5, 6], '20/15:5'],
  ['no step that would strand the other die', { 20: 1, 9: 1 }, { 14: 2, 13: 2, 2: 2 }, [6, 1], '9/3:6 20/19:1'],
  ['the bar comes first', { bar: 1, 10: 1 }, { 22: 2, 20: 1 }, [2, 4], 'bar/20:4'],
  ['a blocked entry', { bar: 1, 10: 1 }, { 22: 2, 20: 2 }, [2, 4], ''],
  ['no bearing off before all are home', { 9: 1, 0: 1 }, { 23: 1 }, [1, 2], '9/8:1 9/7:2'],
  ['a larger die bears off the rearmost only', { 3: 2, 1: 1 }, { 23: 1 }, [6, 2], '3/off:6 1/off:2 3/1:2'],
])('%s', (_, white, black, dice, legal) => {
  expect(written(bgLegal(position(white, black), WHITE, dice, true))).toBe(legal);
});

// Kind 1: black has borne one off. Kind 2: none is off. Kind 3: none is off and one is still in
// white's home or on the bar.
test.each<[Checkers, number]>([
  [{ 3: 14 }, 1],
  [{ 6: 15 }, 2],
  [{ 5: 1, 20: 14 }, 3],
  [{ bar: 1, 20: 14 }, 3],
])('against %j white wins a game of kind %i', (black, kind) => {
  expect(bgWinKind(position({}, black), WHITE)).toBe(kind);
});

// 3 and 3 tie and are thrown again. Then seat 0 has 2 and seat 1 has 5, so seat 1 starts and plays
// both dice.
test('the opening roll is repeated on a tie, and the higher die starts with both', () => {
  expect(backgammon.init({}, faces(3, 3, 2, 5))).toMatchObject({ turn: 1, opening: [2, 5], left: [2, 5] });
});

test('a turn with a bad, missing or extra step changes nothing', () => {
  const state = stateOf(bgStart(), [3, 1]);
  // `play` changes the state in place, so the comparison needs a deep copy taken beforehand.
  const before = structuredClone(state);
  const [three, one] = [back(7, 3), back(5, 1)];
  for (const seq of [[], [three], [three, null], [three, { ...one, d: 3 }], [three, one, one], 'ab']) {
    expect(backgammon.play(state, 0, { seq })).toBe(false);
  }
  expect(state).toEqual(before);
  // The same state accepts the correct turn, which shows that the refusals above came from the
  // steps and not from the position.
  expect(backgammon.play(state, 0, { seq: [three, one] })).toBe(true);
});

test('a hit checker that cannot enter loses its turn', () => {
  // White hits on 10 with the 2 and moves on with the 1. Black rolls 4 and 2, whose entry points 3
  // and 1 are both made, so its turn is skipped and white's 1-1 leaves four ones.
  const state = stateOf(position({ ...CLOSED_HOME, 12: 1 }, { 10: 1 }), [2, 1]);
  backgammon.play(state, 0, { seq: [back(12, 2), back(10, 1)] }, faces(4, 2, 1, 1));
  expect(state).toMatchObject({ turn: 0, left: [1, 1, 1, 1], skipped: [{ seat: 1, dice: [4, 2] }] });
  expect(state.last?.seq.map(({ hit }) => hit)).toEqual([true, false]);
});

// Starting `b` at `a` counts each pair of faces once: 6 + 5 + 4 + 3 + 2 + 1 = 21 rolls.
test('the 21 rolls lead to 447 positions from the start, where each side needs 167 pips', () => {
  let positions = 0;
  for (let a = 1; a <= 6; a++)
    for (let b = a; b <= 6; b++) positions += bgFinals(bgStart(), BLACK, bgDiceLeft([a, b])).length;
  expect([positions, bgPip(bgStart(), WHITE), bgPip(bgStart(), BLACK)]).toEqual([447, 167, 167]);
});

// The hard level never plays a random turn, and its noise is at most 0.5 either way. Both steps
// end on 19, which makes that point.
test('the hard AI makes a point with 3-1', () => {
  expect(written(backgammonAi(bgStart(), [3, 1], 'hard'))).toBe('16/19:3 18/19:1');
});

// ── the screen ───────────────────────────────────────────────────────────────────────────────────────────────────────

const phone = fakeStage();
/**
 * Reads `game._s` at each tap, because every start replaces the round.
 */
const tap = (place: Place) => phone.tap(...spot(place, game._s.turn, 0, 1));
const tapButton = () => phone.tap(game._s.btns[0].x + 1, game._s.btns[0].y + 1);
function step(from: Place, to: Place): void {
  tap(from);
  tap(to);
  phone.wait(0.3);
}
/**
 * The position is put in place before `startTurn`, so that the turn begins from it and not from
 * the normal setup.
 */
function startAt(b: Position, dice: Dice): void {
  phone.start(game, { level: 'easy' });
  game._s.b = b;
  startTurn(game._s, WHITE, dice);
}

test('a round against the AI is played to its end', () => {
  phone.start(game, { level: 'easy' });
  while (!phone.result) {
    const { phase, b, left } = game._s;
    if (phase === 'roll') tapButton();
    if (phase === 'move') {
      // Only the first step of the planned turn is tapped; the loop then plans again with the dice
      // that are left. The destructuring throws if a move phase ever comes without a legal move.
      const [{ from, to }] = backgammonAi(b, left, 'hard', WHITE);
      tap(from);
      tap(to);
    }
    phone.frame(0.05);
  }
  expect(game._s.b.off[phone.result.outcome === 'win' ? WHITE : BLACK]).toBe(CHECKERS);
});

// The first arrow only shows the cursor. Enter picks up the checker on 10 and jumps to its nearest
// destination, so the left arrow leads back to the checker and Enter puts it down.
test('keys choose a checker, put it back, move one and undo; Enter alone plays a round to its end', () => {
  const keys = (...names: string[]) => names.forEach(phone.key);
  startAt(position({ 10: 1, 3: 1 }, { 20: 1 }), [2, 1]);
  keys('ArrowRight', 'Enter', 'ArrowLeft', 'Enter');
  expect(game._s.sel).toBeNull();
  keys('ArrowRight', 'Enter', 'ArrowRight', 'Enter');
  expect(written(game._s.seq)).toBe('3/1:2');
  keys('ArrowRight', 'Enter');
  expect(game._s.left).toEqual([2, 1]);
  // The limit of 400 frames, 20 seconds of play, makes a stuck round fail instead of looping
  // forever.
  for (let i = 0; i < 400 && !phone.result; i++) {
    keys('Enter');
    phone.frame(0.05);
  }
  expect(phone.result).not.toBeNull();
});

// White enters with the 4 on 24 - 4 = 20, where a lone black checker is hit. Undo must restore the
// board, the dice and the count of hits.
test('the bar comes first, and undo takes a hit back', () => {
  const b = position({ bar: 1, 10: 1 }, { 20: 1 });
  startAt(b, [4, 2]);
  tap(10);
  phone.frame();
  expect(phone.texts).toContain('바에 있는 말부터 들여보내야 해요');
  step('bar', 20);
  expect([game._s.b.bar[BLACK], game._s.hits[WHITE]]).toEqual([1, 1]);
  tapButton();
  expect(game._s).toMatchObject({ b, left: [4, 2], hits: { [WHITE]: 0 } });
});

// Both dice can bear off from point 1, and spending the 3 keeps the more useful 6. Black has borne
// off none and has no checker in white's home, hence the double win.
test('bearing off spends the smaller die, and the last checker ends the round', () => {
  startAt(position({ 1: 2 }, { 12: 15 }), [6, 3]);
  step(1, 'off');
  expect(game._s.left).toEqual([6]);
  step(1, 'off');
  phone.wait(1.2);
  expect(phone.result).toMatchObject({ outcome: 'win', title: '승리!' });
  expect(phone.result?.stats[0]).toEqual(['승리 유형', '개먼(2배 승)']);
});

test('online: the turn is sent with its last die, and cannot be undone then', () => {
  const server = fakeTurnServer(backgammon, { st: stateOf(bgStart(), [3, 1], 1), you: 1 });
  phone.start(game, { online: server.match });
  tap(16);
  tap(19); // the next taps come while this checker is in the air
  // One die is still unplayed, so the server must not have heard of the turn yet.
  expect(server.sent).toEqual([]);
  step(18, 19);
  tapButton();
  server.confirm();
  phone.frame();
  expect(game._s).toMatchObject({ b: server.st.b, dice: server.st.dice, phase: 'opp' });
});

test('online: turns of the opponent in a row are shown in order, each with its dice and the turn that was skipped', () => {
  const st = stateOf(position({ ...CLOSED_HOME, 22: 1, 23: 2 }, { bar: 1 }), [2, 1]);
  const server = fakeTurnServer(backgammon, { st, you: 1 });
  phone.start(game, { online: server.match });
  // Set after the start, so that only the server's rolls use these faces up: 1-1 for black, 5-3
  // for white, 1-2 for black, 4-4 for white. Black cannot enter with either of its rolls.
  Math.random = faces(1, 1, 5, 3, 1, 2, 4, 4);
  server.play({ seq: [back(23, 2), back(23, 1)] });
  server.play({ seq: [back(22, 5), back(22, 3)] });
  // The server is already two turns ahead, while the screen still shows the first step of the
  // first turn.
  phone.wait(0.8);
  expect([game._s.dice, written(game._s.seq)]).toEqual([[2, 1], '23/21:2']);
  phone.wait(1.3);
  expect([game._s.dice, written(game._s.seq)]).toEqual([[5, 3], '22/17:5 22/19:3']);
  expect([game._s.msg, phone.hud.banner]).toEqual(Array(2).fill('나는 1·1(으)로 움직일 수 없어 넘어갔어요'));
  phone.wait(0.5);
  expect(game._s).toMatchObject({ b: st.b, dice: [4, 4], phase: 'opp' });
  expect(phone.hud.banner).toBe('나는 1·2(으)로 움직일 수 없어 넘어갔어요');
});

// Seat 0 is the player here, so the player's own skipped turn goes to the line and the opponent's
// to the banner.
test('online: of two skipped turns the line tells one and the banner the other', () => {
  const skipped: BgState['skipped'] = [
    { seat: 0, dice: [1, 2] },
    { seat: 1, dice: [6, 6] },
  ];
  const st = { ...stateOf(bgStart(), [3, 1]), moves: 9, skipped };
  phone.start(game, { online: fakeTurnServer(backgammon, { st }).match });
  expect([game._s.msg, phone.hud.banner]).toEqual([
    '나는 1·2(으)로 움직일 수 없어 넘어갔어요',
    '하늘고래님은 6·6(으)로 움직일 수 없어 넘어갔어요',
  ]);
});

test("online: the verdict does not overtake the opponent's last turn", () => {
  const server = fakeTurnServer(backgammon, { st: stateOf(position({ 3: 2 }, { 23: 3 }), [2, 2], 1) });
  phone.start(game, { online: server.match });
  // The AI plays black by default, which is seat 1. Three of its four twos bear off the last
  // checkers, and white has 13 off, so it is a plain win.
  server.play({ seq: backgammonAi(server.st.b, server.st.left, 'hard') });
  phone.wait(1.5);
  expect(game._s.b).toEqual(server.st.b);
  expect(phone.result).toMatchObject({
    outcome: 'loss',
    stats: [
      ['승리 유형', '일반 승'],
      ['잡은 말', '0개'],
      ['대결', '온라인'],
    ],
  });
});

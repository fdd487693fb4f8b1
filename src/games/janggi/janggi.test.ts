/*
 * Checks the rules, the notation-built positions and the search against small boards and short
 * games. Most cases build a position from text, feed it actions through `act` and compare what was
 * accepted and how the game ended. The random games instead test two ways of finding an attack
 * against each other and check that `unmake` restores the state exactly.
 */
import { expect, test } from 'vitest';
import { randInt, rng } from '../../base/seed.ts';
import { attacked, CHO, HAN, kingSq, other, pseudo, type Side } from './board.ts';
import { act, clone, initial, type JanggiAction, type JanggiState, legal, make, perft, setup, unmake } from './core.ts';
import { point, position } from './notation.ts';
import { janggi } from './rules.ts';
import { evaluate, search } from './search.ts';

const action = (text: string): JanggiAction =>
  text === 'pass' ? { pass: true } : { from: point(text), to: point(text.slice(2)) };

/**
 * Han has to come first: `setup` refuses the side that is not on turn, and its result is not
 * looked at here.
 */
function opening(han: number, cho: number): JanggiState {
  const st = initial();
  setup(st, HAN, han);
  setup(st, CHO, cho);
  return st;
}

test.each([
  ['a cannon needs a screen, which is no cannon, and takes no cannon', 'Cc5 Pc3 cc1 Cd5 pb5 ra5', 'a5 c2'],
  ['a cannon jumps along a palace diagonal', 'Cd2 ae1 rf0', 'f0'],
  ['a chariot follows the diagonal from a corner', 'Rd7 Pd6 Pc7 Pe7 Ad8', 'e8 f9'],
  ['a horse is blocked by its neighbour', 'Hb8 pb7', 'd7 d9'],
  ['an elephant is blocked on either point of its path', 'Ec9 pb7', 'e6 f7'],
  ['a soldier never steps back', 'Pe5', 'd5 e4 f5'],
  ['a soldier takes the palace diagonal forward', 'Pd2', 'c2 d1 e1 e2'],
  ['a soldier has no diagonal on the edge of the palace', 'Pe2', 'd2 e1 f2'],
  ['a soldier on the last row steps sideways only', 'Pd0', 'c0 e0'],
  ['a guard stays in the palace', 'Ad8', 'd7 d9 e8'],
])('%s', (_, pieces, targets) => {
  // The first piece listed is the one under test; `point` reads just two characters, so the rest
  // of the string does no harm. No kings are needed, as `pseudo` does not judge the safety of a
  // king.
  const reached = pseudo(position(pieces).b, CHO).filter(({ from }) => from === point(pieces.slice(1)));
  expect(new Set(reached.map(({ to }) => to))).toEqual(new Set(targets.split(' ').map(point)));
});

test('Han arranges first, each side from its own left, and Cho then has 31 moves', () => {
  const state = janggi.init();
  // Refused for different reasons: seat 0 is Cho, who is not yet on turn, and index 4 lies past
  // the four arrangements.
  expect([janggi.play(state, 0, { setup: 0 }), janggi.play(state, 1, { setup: 4 })]).toEqual([false, false]);
  expect([janggi.play(state, 1, { pass: true }), janggi.play(state, 1, { setup: 0 })]).toEqual([false, true]);
  expect([janggi.play(state, 0, { setup: 0 }), janggi.play(state, 0, { setup: 0 })]).toEqual([true, false]);
  expect(state.st.b.slice(0, 9)).toEqual([-6, -3, -4, -2, 0, -2, -3, -4, -6]);
  expect(state.st.b.slice(81)).toEqual([6, 4, 3, 2, 0, 2, 4, 3, 6]);
  expect(state).toMatchObject({ turn: 0, moves: 2, st: { moves: 0 } });
  expect(perft(state.st, 1)).toBe(31);
  // Both armies are worth 72 points, so the difference is Han's bonus of 1.5, here as -150 with
  // Cho to move.
  expect(evaluate(state.st)).toBe(-150);
});

test('over random games the attack test agrees with the moves, and a move taken back leaves no trace', () => {
  const random = rng(3);
  let checks = 0;
  for (let game = 0; game < 4; game++) {
    const st = opening(game, 3 - game);
    while (!st.over) {
      const before = JSON.stringify(st);
      for (const move of pseudo(st.b, st.turn).slice(0, 12)) {
        const undo = make(st, move);
        // `make` has passed the turn on, so `other(st.turn)` is the mover. Its king may well hang,
        // because these moves are not filtered by `legal`.
        const king = kingSq(st.b, other(st.turn));
        const captured = pseudo(st.b, st.turn, true).some(({ to }) => to === king);
        if (attacked(st.b, king, st.turn) !== captured) expect.fail(`attack on ${king} in ${st.b}`);
        if (captured) checks++;
        unmake(st, move, undo);
      }
      expect(JSON.stringify(st)).toBe(before);
      const moves = legal(st);
      // Without a legal move the lookup gives undefined and the side passes. Two passes running or
      // the move cap end the game, so the loop does too.
      act(st, st.turn, moves[randInt(random, moves.length)] ?? { pass: true });
    }
  }
  // Keeps the comparison from passing merely because no king was ever attacked.
  expect(checks).toBeGreaterThan(100);
});

test('the kings may face each other only after an earlier capture', () => {
  // The move itself captures, and that does not count: from 0 captures it leaves 1 - 1 = 0 earlier
  // ones, from 1 it leaves 2 - 1 = 1.
  const opens = (caps: number) => act(position('Ke8 ke1 Re5 pa5', { caps }), CHO, action('e5a5'));
  expect([opens(0), opens(1)]).toEqual([false, true]);
});

test.each<[why: string, pieces: string, moves: number, actions: string, winner: Side]>([
  ['mate', 'Kd9 ke0 Ra1 Ri5', 199, 'i5i0', CHO], // although it is also the 200th move
  ['bik', 'Ke8 ke1 Pe5 pa3', 0, 'e5d5 pass', HAN],
  ['bik', 'Ke8 ke1 Re5 pa3', 0, 'e5d5 a3a4', CHO],
  ['pass', 'Ke8 ke1 Pe5 pa3', 0, 'e5d5 e1f1 pass a3a4 pass pass', HAN],
  ['cap', 'Kd8 ke1 Ha9 pa3', 198, 'a9b7 pass b7a9', CHO],
])('the end by %s: %s', (why, pieces, moves, actions, winner) => {
  const st = position(pieces, { moves });
  for (const text of actions.split(' ')) expect(act(st, st.turn, action(text)), text).toBe(true);
  expect(st.over).toMatchObject({ why, winner });
  expect([act(st, st.turn, { pass: true }), legal(st)]).toEqual([false, []]);
});

test('no position arises a fourth time, and no side passes in check', () => {
  const st = opening(0, 0);
  const shuffle = ['a9a8', 'a0a1', 'a8a9', 'a1a0'];
  const accepted = [...shuffle, ...shuffle, ...shuffle].map((text) => act(st, st.turn, action(text)));
  // The opening counts as the first occurrence. The rounds bring it back at indexes 3 and 7, so
  // index 11 would be the fourth.
  expect(accepted.indexOf(false)).toBe(11);
  expect(act(position('Kd8 ke1 rd4'), CHO, { pass: true })).toBe(false);
});

test('a perpetual check is no mate: the side that gives it has to stop', () => {
  const st = position('Kf9 Ra0 Re5 kd0 pd2', { turn: HAN });
  const round = ['d0d1', 'a0a1', 'd1d0', 'a1a0'];
  const accepted = [...round, ...round, ...round, ...round].map((text) => act(st, st.turn, action(text)));
  // Han's fourth d0d1, at index 12, is accepted because Han is in check. Cho's a0a1 arose at 1, 5
  // and 9 and is refused at 13; the turn then stays with Cho, so the rest fail too.
  expect([accepted.indexOf(false), st.turn, st.over]).toEqual([13, CHO, null]);
});

test.each([
  ['mates', position('Kd9 ke0 Ra1 Ri5'), action('i5i0')],
  ['takes the chariot rather than the guarded soldier', position('Kd9 ke1 Ra5 pa3 pb3 rh5'), action('a5h5')],
  ['passes when a bikjang finds it ahead', position('Ke8 ke1 Ra5', { bik: true }), action('pass')],
  ['arranges', initial(), { setup: 2 }],
])('the search %s and leaves the position alone', (_, st, expected) => {
  const before = clone(st);
  // The time is ample, so that depth ends the search, and the fixed random source keeps the result
  // the same on each run.
  expect(search(st, { maxDepth: 3, ms: 60_000, noise: 0 }, () => 0.6)).toEqual(expected);
  expect(st).toEqual(before);
});

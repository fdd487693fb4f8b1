/*
 * Checks the yut rules and the computer player, first on small positions set by hand and then in
 * whole games. `board` places pieces, `thrown` feeds chosen results to the seat to act, and
 * `throwing` turns such a result into stick draws. The rule functions change the state they are
 * given and return null when they refuse, so the order of calls within a test matters.
 */
import { describe, expect, test } from 'vitest';
import { rng } from '../../base/seed.ts';
import { yutAi } from './ai.ts';
import {
  YUT_HOME,
  YUT_OUT,
  type YutState,
  yutMoveIn,
  yutNew,
  yutOptions,
  yutRem,
  yutSteps,
  yutThrow,
  yutThrowIn,
} from './rules.ts';

/** A game in which every throw is what the test wants: the draws that make a stick fall flat or not. */
const throwing = (r: number) => {
  // One entry per stick, 1 for flat. A lone flat first stick means -1, so the other results fill
  // up from the last stick: 1 gives [0, 0, 0, 1] and 4 gives all ones. 5 is the throw without a
  // flat stick, hence `r < 5`.
  const flat = r === -1 ? [1, 0, 0, 0] : [0, 1, 2, 3].map((i) => Number(r < 5 && i >= 4 - r));
  return () => (flat.shift() ? 0 : 0.9);
};
/** Seat to act throws these, one after another, as long as they are due. */
function thrown(state: YutState, ...results: number[]): YutState {
  for (const r of results) expect(yutThrowIn(state, throwing(r))).toBe(r);
  return state;
}
/** A board with pieces of side 0 and 1 standing here, each with the trail of the outer ring. */
function board(...sides: number[][]): YutState {
  const state = yutNew(2);
  for (const [side, stations] of sides.entries()) {
    for (const [i, at] of stations.entries()) {
      // A piece on 3 gets the trail [20, 1, 2, 3], so a piece on 1 still has 20 behind it to go
      // back to.
      state.pc[side][i] = { at, tr: at === YUT_OUT ? [] : [20, ...Array.from({ length: at }, (_, k) => k + 1)] };
    }
  }
  return state;
}
const at = (state: YutState, side = 0) => state.pc[side].map((piece) => piece.at);

test('sixteen throws are equally likely', () => {
  const counts: Record<number, number> = {};
  for (let sticks = 0; sticks < 16; sticks++) {
    let i = 0;
    // The bits of `sticks` give each combination once, and `i` doubles as a count of the draws, of
    // which a throw must take four.
    const r = yutThrow(() => ((sticks >> i++) & 1 ? 0.2 : 0.5));
    counts[r] = (counts[r] ?? 0) + 1;
    expect(i).toBe(4);
  }
  expect(counts).toEqual({ '-1': 1, 1: 3, 2: 6, 3: 4, 4: 1, 5: 1 });
});

test.each([
  [YUT_HOME, 5, false, [1, 2, 3, 4, 5], 21],
  [4, 3, false, [5, 6, 7], 17], // only passes the corner
  [5, 4, false, [21, 22, 23, 24], 12],
  [5, 2, true, [6, 7], 12],
  [22, 2, false, [23, 24], 10], // and past the centre
  [27, 2, false, [23, 28], 5],
  [23, 5, false, [28, 29, 20, YUT_OUT], 4],
  [25, 2, false, [15, 16], 7],
  [19, 1, false, [20], 2],
  [20, 1, false, [YUT_OUT], 1],
  [YUT_OUT, 3, false, [], 0],
])('from %i, %i steps lead along the right road', (from, n, outer, path, left) => {
  // `yutRem` knows neither the steps nor the road, so both rows from 5 expect 12: stations 21 to
  // 25, 15 to 20, then out. Steps past the exit are dropped, which is why 5 steps from 23 list
  // four places.
  expect([yutSteps(from, n, outer), yutRem(from)]).toEqual([path, left]);
});

describe('a turn', () => {
  test('is thrown out first, and ends when every throw is used', () => {
    const state = thrown(yutNew(2), 4, 5);
    // The 4 and the 5 each earn another throw, so one is still due and no move is accepted yet.
    expect([yutMoveIn(state, 0, YUT_HOME), state.bonus]).toEqual([null, 1]);
    thrown(state, 2);
    expect(yutThrowIn(state)).toBeNull();
    expect(yutMoveIn(state, 1, YUT_HOME)).toMatchObject({ r: 5, from: -1, pieces: [0], dest: 5, got: 0 });
    // `yutOptions` takes the value of a throw, whereas `yutMoveIn` takes its index among the
    // pending ones.
    expect(yutOptions(state, 0, 4).map(({ from, dest, alt }) => [from, dest, alt])).toEqual([
      [5, 24, undefined],
      [5, 9, true],
      [-1, 4, undefined],
    ]);
    yutMoveIn(state, 0, 5, true);
    // A used throw leaves the list, so index 0 is now the 2, which leads from 9 to 11.
    yutMoveIn(state, 0, 9);
    expect([at(state), state.turn, state.bonus]).toEqual([[11, -1, -1, -1], 1, 1]);
  });

  test('goes back only where a piece came from, or together with a throw that brings one on', () => {
    // With no piece on the board a lone -1 cannot be played, so it is dropped and the turn passes.
    const alone = thrown(yutNew(2), -1);
    expect([alone.turn, alone.dropped]).toEqual([1, 1]);

    const state = thrown(yutNew(2), 4, -1);
    expect(state.pend).toEqual([4, -1]);
    yutMoveIn(state, 0, YUT_HOME);
    expect(yutMoveIn(state, 0, 4)?.dest).toBe(3);

    const onOne = thrown(board([1]), -1);
    yutMoveIn(onOne, 0, 1);
    expect(at(onOne)).toEqual([20, -1, -1, -1]); // the next throw takes it out
    // The move has passed the turn on, so it is handed back to side 0 by hand.
    onOne.turn = 0;
    expect(yutOptions(onOne, 0, -1)).toEqual([]);
    thrown(onOne, 1);
    yutMoveIn(onOne, 0, 20);
    expect(at(onOne)).toEqual([YUT_OUT, -1, -1, -1]);
  });

  test('earns one more throw by catching, however many it sends home', () => {
    const state = thrown(board([1], [3, 3]), 2);
    expect(yutMoveIn(state, 0, 1)?.got).toBe(2);
    expect([at(state, 1), state.caught, state.turn, state.bonus]).toEqual([[-1, -1, -1, -1], [2, 0], 0, 1]);
  });

  test('moves a whole stack, and whoever brings the last piece out wins', () => {
    const state = thrown(board([18, 18, YUT_OUT, YUT_OUT]), 3);
    expect(yutMoveIn(state, 0, 18)).toMatchObject({ pieces: [0, 1], path: [19, 20, YUT_OUT] });
    expect(state.over).toEqual({ winner: 0, why: 'home' });
    expect([yutThrowIn(state), yutAi(state)]).toEqual([null, null]);
  });

  test('of a team moves the pieces of both', () => {
    const state = thrown(yutNew(4, true), 1);
    yutMoveIn(state, 0, YUT_HOME);
    thrown(state, 2);
    yutMoveIn(state, 0, YUT_HOME);
    thrown(state, 3);
    // Seats 0 and 2 share side 0. The elements are evaluated in order, so `state.turn` is read
    // before the move can change it.
    expect([state.turn, yutMoveIn(state, 0, 1)?.dest, at(state)]).toEqual([2, 4, [4, -1, -1, -1]]);
  });

  test.each([
    [1, -1],
    ['0', -1],
    [0.5, -1],
    [-1, -1],
    [0, 3],
    [0, '2'],
    [0, 2, true],
  ])('refuses throw %j from %j and stays as it was', (ri, from, alt = false) => {
    const state = thrown(board([2]), 1);
    const before = structuredClone(state);
    // Comparing with the clone also catches a refused move that has already altered something.
    expect([yutMoveIn(state, ri, from, alt), state]).toEqual([null, before]);
  });
});

describe('the computer', () => {
  const choice = (state: YutState) => yutAi(state, () => 0);

  test('takes a piece out rather than catching, and catches rather than running', () => {
    // With a 2, the piece on 19 gets out and the one on 1 would catch on 3.
    expect(choice(thrown(board([19, 1], [3]), 2))).toMatchObject({ a: 'move', from: 19 });
    expect(choice(thrown(board([6, 1], [3]), 2))).toMatchObject({ from: 1 });
    expect(choice(thrown(board([2, 6], []), 3))).toMatchObject({ from: 2 }); // onto the corner
  });

  test('plays whole games by the rules', () => {
    const rnd = rng(7);
    for (const state of [yutNew(2), yutNew(3), yutNew(4), yutNew(4, true)]) {
      for (let action = yutAi(state, rnd); action; action = yutAi(state, rnd)) {
        const done =
          action.a === 'throw' ? yutThrowIn(state, rnd) : yutMoveIn(state, action.ri, action.from, action.alt);
        // A null would mean that the computer chose something the rules refuse. A throw of -1
        // still passes.
        expect(done).not.toBeNull();
      }
      // Fails too if the computer stops acting before the game has a winner.
      expect(state.over?.winner).toBeGreaterThanOrEqual(0);
    }
  });
});

/*
 * Holds the whole rules table to one contract: a game refuses junk by returning false, neither
 * throwing nor touching the state it was given. That state must also survive a JSON round trip.
 * Tic-tac-toe then covers turn order, a finished game and counting.
 */
import { expect, test } from 'vitest';
import type { TurnRules } from '../../kits/turn/rules.ts';
import { TURN } from './turn.ts';

const games = Object.entries(TURN) as [string, TurnRules][];
const JUNK = [
  undefined,
  null,
  '',
  '3',
  1.5,
  -2,
  999,
  Number.NaN,
  true,
  [],
  {},
  { from: '52', to: '36' },
  { from: 0, to: 0 },
];

test.each(games)('%s refuses whatever is no move, and the position stays as it was', (_, rules) => {
  const state = rules.init();
  const before = structuredClone(state);
  for (const m of JUNK) expect(rules.play(state, state.turn, m), `${JSON.stringify(m)}`).toBe(false);
  expect(state).toEqual(before);
  expect(JSON.parse(JSON.stringify(state))).toEqual(before);
});

test('no move out of turn, after the end or while points are counted', () => {
  const rules = TURN.tictactoe;
  const play = (more: object, seat: 0 | 1 = 0) => rules?.play({ ...rules.init(), ...more }, seat, 4);
  // The same move passes without overrides, so each refusal below comes from its override alone.
  expect(play({})).toBe(true);
  expect([play({}, 1), play({ over: { winner: 1, why: 'line' } }), play({ counting: true })]).toEqual([
    false,
    false,
    false,
  ]);
});

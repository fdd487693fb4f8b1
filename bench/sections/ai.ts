// Whether the levels differ: each game's hard AI plays its easy one, by the rules that the server judges with.

import type { Level, Seat } from '../../src/base/terms.ts';
import { AI_GAMES, aiMove } from '../../src/catalogue/tables/ai.ts';
import { TURN } from '../../src/catalogue/tables/turn.ts';
import type { TurnRules } from '../../src/kits/turn/rules.ts';
import { row, type Section } from '../section.ts';

const MATCHES = 4;
/** Where dice decide much, a few matches say nothing. */
const MATCHES_WITH_DICE = new Map([['backgammon', 100]]);
/** Games whose levels differ only in the size of the board. */
const ONE_STRENGTH = ['go'];
/** The searches' clock runs this much faster, so that a match takes seconds. */
const CLOCK_SPEED = 16;
/** A match that lasts longer counts as a draw. */
const MOVE_LIMIT = 600;

function withFastClock<T>(work: () => T): T {
  const realNow = performance.now.bind(performance);
  performance.now = () => realNow() * CLOCK_SPEED;
  try {
    return work();
  } finally {
    performance.now = realNow;
  }
}

/** Returns the points of the hard AI: 1 for a win, a half for a draw. */
function playMatch(id: string, rules: TurnRules, hardSeat: Seat): number {
  const state = rules.init({}, Math.random);
  for (let moves = 0; !state.over && moves < MOVE_LIMIT; moves++) {
    const level: Level = state.turn === hardSeat ? 'hard' : 'easy';
    const move = aiMove(id, structuredClone(state), level);
    if (!rules.play(state, state.turn, move, Math.random)) {
      throw new Error(`The rules of ${id} refuse the ${level} AI's move ${JSON.stringify(move)}`);
    }
    if (state.counting) rules.finish?.(state, []);
  }
  const winner = state.over?.winner ?? null;
  return winner === null ? 0.5 : Number(winner === hardSeat);
}

export default {
  perGame: true,
  run(games) {
    for (const id of games.filter((game) => AI_GAMES.includes(game))) {
      const rules = TURN[id];
      if (!rules || ONE_STRENGTH.includes(id)) continue;
      const matches = MATCHES_WITH_DICE.get(id) ?? MATCHES;
      let points = 0;
      for (let match = 0; match < matches; match++) {
        points += withFastClock(() => playMatch(id, rules, match % 2 === 0 ? 0 : 1));
      }
      row(`${id}: hard against easy, with 1/${CLOCK_SPEED} of their time`, points, `of ${matches} points`);
    }
  },
} satisfies Section;

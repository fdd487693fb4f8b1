// Whether the levels of dots and boxes differ. It is a party game, so the section on the turn games' AIs leaves it out.
import type { Level } from '../../src/base/terms.ts';
import { dotsAi } from '../../src/games/dots/ai.ts';
import { dotsLine, dotsNew } from '../../src/games/dots/rules.ts';
import { row, type Section } from '../section.ts';

const MATCHES = 200;

function hardWins(opponent: Level, hardSeat: number): boolean {
  const state = dotsNew(2);
  while (!state.over) {
    const action = dotsAi(state, state.turn === hardSeat ? 'hard' : opponent);
    if (!dotsLine(state, action?.l)) throw new Error(`The rules of dots refuse the AI's line ${action?.l}`);
  }
  return state.over.winner === hardSeat;
}

export default {
  perGame: true,
  run(games) {
    if (!games.includes('dots')) return;
    for (const opponent of ['easy', 'normal'] as const) {
      const wins = Array.from({ length: MATCHES }, (_, match) => hardWins(opponent, match % 2)).filter(Boolean);
      row(`dots: hard against ${opponent}`, wins.length, `of ${MATCHES} points`);
    }
  },
} satisfies Section;

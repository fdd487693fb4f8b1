import { chess } from './chess/rules.ts';
import { tictactoe } from './tictactoe/rules.ts';
import type { TurnRules } from './turn-rules.ts';

export type { TurnOver, TurnRules, TurnState } from './turn-rules.ts';

/** The rules of every game by turns, by the game's id: what the server judges matches with. */
export const TURN: Readonly<Partial<Record<string, TurnRules>>> = { tictactoe, chess };

import type { Level } from '../../src/base/terms.ts';
import { aiMove } from '../../src/catalogue/tables/ai.ts';
import { PARTY } from '../../src/catalogue/tables/party.ts';
import { dailySolution } from '../../src/catalogue/tables/puzzles.ts';
import { TURN } from '../../src/catalogue/tables/turn.ts';
import type { PartyState } from '../../src/kits/party/rules.ts';
import type { TurnState } from '../../src/kits/turn/rules.ts';

/** Work that is too slow for the main thread. Inputs and results cross threads, so they must be plain data. */
export const JOBS = {
  aiMove: ({ game, state, lv }: { game: string; state: TurnState; lv: Level }): unknown => aiMove(game, state, lv),
  findDead: ({ game, state }: { game: string; state: TurnState }) => TURN[game]?.findDead?.(state) ?? [],
  dailySolution,
  partyMove: ({ game, state }: { game: string; state: PartyState }) => PARTY[game]?.ai(state) ?? null,
};
export type Jobs = typeof JOBS;
export type Job = keyof Jobs;

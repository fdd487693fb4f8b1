import type { LevelId } from '../../base/terms.ts';
import { lvPick, type PerLevel } from '../../engine/levels.ts';
import type { ChessMove, ChessState } from './core.ts';
import { type SearchOptions, search } from './search.ts';

export const CHESS_LV: PerLevel<SearchOptions> = {
  easy: { maxDepth: 2, ms: 350, noise: 180 },
  normal: { maxDepth: 3, ms: 800, noise: 25 },
  hard: { maxDepth: 6, ms: 1600, noise: 0 },
};

export const chessAi = (st: ChessState, lv: LevelId): ChessMove | null => search(st, lvPick(CHESS_LV, lv));

export interface SearchRequest {
  readonly st: ChessState;
  readonly o: SearchOptions;
}
/** For the worker and, where it fails, for the page. Null, also after an error: the screen then plays any legal move. */
export function answer({ st, o }: SearchRequest): { m: ChessMove | null } {
  try {
    return { m: search(st, o) };
  } catch {
    return { m: null };
  }
}

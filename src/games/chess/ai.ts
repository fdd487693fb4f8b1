/*
 * Binds the chess search to the difficulty levels, for direct calls and as a job.
 */
import type { LevelId } from '../../base/terms.ts';
import { lvPick, type PerLevel } from '../../engine/levels.ts';
import { type SearchOptions, searchJob } from '../../kits/turn/search.ts';
import type { ChessMove, ChessState } from './core.ts';
import { search } from './search.ts';

/**
 * Higher levels search deeper and longer with less noise; at `hard` nothing blurs the choice.
 */
export const CHESS_LV: PerLevel<SearchOptions> = {
  easy: { maxDepth: 2, ms: 350, noise: 180 },
  normal: { maxDepth: 3, ms: 800, noise: 25 },
  hard: { maxDepth: 6, ms: 1600, noise: 0 },
};

export const chessAi = (st: ChessState, lv: LevelId): ChessMove | null => search(st, lvPick(CHESS_LV, lv));

export const answer = searchJob(search);

import type { CatId, ModeId } from '../../catalogue/index.ts';
import type { LevelPlace } from '../../ranking/boards.ts';

/** The state of home that survives a redraw. */
export const state = {
  cat: 'all' as CatId,
  mode: 'all' as ModeId,
  /** The text in the search box. */
  query: '',
  /** The player's places this week, by game. */
  ranks: new Map<string, LevelPlace>(),
  /** The number of players of the daily challenge, and the date that it is for. */
  crowd: { date: '', n: 0 },
};

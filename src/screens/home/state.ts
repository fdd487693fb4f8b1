import type { CatId, ModeId } from '../../catalogue/index.ts';
import type { LevelPlace } from '../../ranking/rank.ts';

/** What outlives a redraw of home. */
export const state = {
  cat: 'all' as CatId,
  mode: 'all' as ModeId,
  /** The text in the search box. */
  query: '',
  /** The player's places this week, by game. */
  ranks: new Map<string, LevelPlace>(),
  /** Everybody who played the daily challenge, and on which day. */
  crowd: { date: '', n: 0 },
};

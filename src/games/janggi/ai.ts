/*
 * Chooses janggi moves by a search limited by level, either directly through `janggiAi` or as a
 * job through `answer`.
 */
import type { LevelId } from '../../base/terms.ts';
import { lvPick, type PerLevel } from '../../engine/levels.ts';
import { type SearchOptions, searchJob } from '../../kits/turn/search.ts';
import type { JanggiAction, JanggiState } from './core.ts';
import { search } from './search.ts';

/**
 * From easy to hard the depth and time grow while the noise falls to 0.
 */
export const JANGGI_LV: PerLevel<SearchOptions> = {
  easy: { maxDepth: 2, ms: 400, noise: 260 },
  normal: { maxDepth: 3, ms: 900, noise: 40 },
  hard: { maxDepth: 5, ms: 1800, noise: 0 },
};

export const janggiAi = (st: JanggiState, lv: LevelId): JanggiAction | null => search(st, lvPick(JANGGI_LV, lv));

export const answer = searchJob(search);

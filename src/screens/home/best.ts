import { Stats } from '../../account/stats.ts';
import type { Level } from '../../base/terms.ts';
import { defLevel, levelsOf } from '../../catalogue/index.ts';
import type { ScoreData } from '../../engine/data.ts';

/** The record that home and the profile show: at the level last chosen, or else at one that has a record. */
export function shownBest(g: ScoreData): { readonly level: Level | null; readonly best: number | null } {
  if (!g.levels) return { level: null, best: Stats.game(g.id).best };
  const levels = [Stats.level(g.id, defLevel(g)), ...levelsOf(g).map(({ id }) => id)];
  const bests = levels.map((level) => ({ level, best: Stats.lvBest(g.id, level, g.levelLegacy) }));
  return bests.find(({ best }) => best !== null) ?? bests[0];
}

// The three levels, and look-ups of what a game defines per level.

import type { BoardLevel, Level, LevelId, Unit } from '../base/terms.ts';
import type { GameData } from './data.ts';

export const LEVELS: readonly { readonly id: Level; readonly name: string }[] = [
  { id: 'easy', name: '쉬움' },
  { id: 'normal', name: '보통' },
  { id: 'hard', name: '어려움' },
];

export const lvName = (id?: BoardLevel | null): string =>
  id === 'online' ? '온라인' : (LEVELS.find((level) => level.id === id)?.name ?? '보통');

/** A value per level; a level without an entry uses that of "normal". */
export type PerLevel<T> = { readonly normal: T } & { readonly [L in LevelId]?: T };
export const lvPick = <T>(table: PerLevel<T>, level?: LevelId | null): T => (level && table[level]) ?? table.normal;

type MaybeGame = GameData | null | undefined;
type MaybeLevel = BoardLevel | null | undefined;

/** A level's own entry in a game's table, if it has one. */
export function atLevel<T>(table: Partial<Record<string, T>> | undefined, lv: MaybeLevel): T | undefined {
  return lv ? table?.[lv] : undefined;
}

/** The game's own name of a level: a board size, a time limit. */
export const lvLabel = (g: MaybeGame, lv?: MaybeLevel): string => atLevel(g?.levelNames, lv) ?? lvName(lv);

/** True when a lower record is better. */
export const lowerOf = (g: MaybeGame, lv?: MaybeLevel): boolean =>
  Boolean(g && !g.mode && (g.lowerBetter || atLevel(g.levelLower, lv)));

export const unitOf = (g: MaybeGame, lv?: MaybeLevel): Unit | undefined =>
  g && !g.mode ? (atLevel(g.levelUnit, lv) ?? g.unit) : undefined;

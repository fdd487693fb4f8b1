import type { BoardLevel, Level, LevelId } from '../base/terms.ts';

export const LEVELS: readonly { readonly id: Level; readonly name: string }[] = [
  { id: 'easy', name: '쉬움' },
  { id: 'normal', name: '보통' },
  { id: 'hard', name: '어려움' },
];

export const lvName = (id?: BoardLevel | null): string =>
  id === 'online' ? '온라인' : (LEVELS.find((level) => level.id === id)?.name ?? '보통');

/** Tuning by level; what a game does not tune for a level plays as "normal". */
export type PerLevel<T> = { readonly normal: T } & { readonly [L in LevelId]?: T };
export const lvPick = <T>(table: PerLevel<T>, level?: LevelId | null): T => (level && table[level]) ?? table.normal;

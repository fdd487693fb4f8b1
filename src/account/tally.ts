import { fields } from '../base/store.ts';
import type { Level, LevelId, Outcome } from '../base/terms.ts';

// The pure logic of statistics: reading stored data, counting a round, merging two players' records.

export interface Wdl {
  w: number;
  d: number;
  l: number;
}
export interface StatsEntry extends Wdl {
  /** The best score; a scored game with levels keeps its bests in `lvb` instead. */
  best: number | null;
  plays: number;
  /** Seconds. */
  time: number;
  /** When the last round was recorded. */
  last: number;
  lv?: Partial<Record<LevelId, Wdl>>;
  lvb?: Partial<Record<LevelId, number>>;
}
export interface UserStats {
  games: Record<string, StatsEntry>;
  /** Newest first. */
  recent: string[];
  /** The level last chosen for a game. */
  levels: Record<string, Level>;
  /** The ids of the moves that were already merged into this record. */
  moved: string[];
}
export interface RoundTally {
  /** Null for a score game. */
  readonly outcome: Outcome | null;
  readonly score: number | null;
  /** Seconds. */
  readonly duration?: number;
  readonly lowerBetter?: boolean;
  readonly level?: LevelId;
  /** The level that a best from before the game had levels belongs to. */
  readonly legacy?: Level;
}
/** Whether the lower of two scores is the better one. */
export type LowerBetter = (game: string, level?: LevelId) => boolean;

const RECENT = 8;
const LEVELS: readonly unknown[] = ['easy', 'normal', 'hard'] satisfies Level[];
const isScore = (value: unknown): value is number => Number.isFinite(value);

// ── reading: a damaged value counts as absent ────────────────────────────────────────────────────────────────────────

const count = (value: unknown): number => (isScore(value) ? value : 0);
const texts = (value: unknown): string[] =>
  Array.isArray(value) ? value.filter((item) => typeof item === 'string') : [];

function readResults(stored: unknown): Wdl {
  const { w, d, l } = fields(stored);
  return { w: count(w), d: count(d), l: count(l) };
}

export function readEntry(stored?: unknown): StatsEntry {
  const { best, plays, time, last, lv, lvb } = fields(stored);
  const entry: StatsEntry = {
    ...readResults(stored),
    best: isScore(best) ? best : null,
    plays: count(plays),
    time: count(time),
    last: count(last),
  };
  if (lv)
    entry.lv = Object.fromEntries(Object.entries(fields(lv)).map(([level, results]) => [level, readResults(results)]));
  if (lvb) entry.lvb = Object.fromEntries(Object.entries(fields(lvb)).filter(([, score]) => isScore(score)));
  return entry;
}

export function readStats(stored?: unknown): UserStats {
  const { games, recent, levels, moved } = fields(stored);
  const chosen = Object.entries(fields(levels)).filter(([, level]) => LEVELS.includes(level));
  return {
    games: Object.fromEntries(Object.entries(fields(games)).map(([id, entry]) => [id, readEntry(entry)])),
    recent: texts(recent).slice(0, RECENT),
    levels: Object.fromEntries(chosen) as Record<string, Level>,
    moved: texts(moved),
  };
}

// ── levels: rounds from before a game had levels count under a default one ───────────────────────────────────────────

const resultsByLevel = ({ lv, w, d, l }: StatsEntry): Partial<Record<LevelId, Wdl>> =>
  lv ?? (w + d + l ? { normal: { w, d, l } } : {});
const bestsByLevel = ({ lvb, best }: StatsEntry, legacy: Level): Partial<Record<LevelId, number>> =>
  lvb ?? (best === null ? {} : { [legacy]: best });

export const levelResults = (g: StatsEntry, level: LevelId): Wdl => resultsByLevel(g)[level] ?? { w: 0, d: 0, l: 0 };
export const levelBest = (g: StatsEntry, level: LevelId, legacy: Level = 'easy'): number | null =>
  bestsByLevel(g, legacy)[level] ?? null;

// ── a round ──────────────────────────────────────────────────────────────────────────────────────────────────────────

/** Adds a round to the game's entry. `isBest` is true only when an earlier best was beaten. */
export function tally(g: StatsEntry, round: RoundTally): { isBest: boolean; best: number | null } {
  const { outcome, level, duration = 0 } = round;
  const result = outcome && ({ win: 'w', draw: 'd', loss: 'l' } as const)[outcome];
  if (result && level) {
    const results = levelResults(g, level);
    g.lv = { ...resultsByLevel(g), [level]: { ...results, [result]: results[result] + 1 } };
  }
  if (result) g[result]++;
  g.plays++;
  g.time += duration;
  g.last = Date.now();
  return result || !level ? tallyBest(g, round) : tallyLevelBest(g, level, round);
}

function tallyBest(g: StatsEntry, { score, lowerBetter }: RoundTally): { isBest: boolean; best: number | null } {
  const before = g.best;
  if (isScore(score)) g.best = better(before, score, lowerBetter);
  return { isBest: before !== null && g.best !== before, best: g.best };
}

function tallyLevelBest(g: StatsEntry, level: LevelId, { score, lowerBetter, legacy = 'easy' }: RoundTally) {
  const before = levelBest(g, level, legacy);
  if (!isScore(score)) return { isBest: false, best: before };
  const best = better(before, score, lowerBetter);
  g.lvb = { ...bestsByLevel(g, legacy), [level]: best };
  return { isBest: before !== null && best !== before, best };
}

const better = (a: number | null, b: number, lower = false): number => (a === null || (lower ? b < a : b > a) ? b : a);

// ── merging ──────────────────────────────────────────────────────────────────────────────────────────────────────────

export const newestFirst = (ids: readonly string[]): string[] => [...new Set(ids)].slice(0, RECENT);

export function mergeStats(into: UserStats, from: UserStats, lower: LowerBetter): UserStats {
  const games = { ...into.games };
  for (const [id, entry] of Object.entries(from.games)) {
    games[id] = games[id] ? mergeGame(games[id], entry, (level) => lower(id, level)) : entry;
  }
  return {
    games,
    recent: newestFirst([...into.recent, ...from.recent]),
    levels: { ...from.levels, ...into.levels },
    moved: into.moved,
  };
}

function mergeGame(a: StatsEntry, b: StatsEntry, lower: (level?: LevelId) => boolean): StatsEntry {
  const merged: StatsEntry = {
    ...add(a, b),
    best: b.best === null ? a.best : better(a.best, b.best, lower()),
    plays: a.plays + b.plays,
    time: a.time + b.time,
    last: Math.max(a.last, b.last),
  };
  if (a.lv || b.lv) {
    merged.lv = { ...resultsByLevel(a) };
    for (const [level, results] of entries(resultsByLevel(b))) merged.lv[level] = add(levelResults(a, level), results);
  }
  if (a.lvb || b.lvb) {
    merged.lvb = { ...a.lvb };
    for (const [level, best] of entries(b.lvb ?? {})) {
      merged.lvb[level] = better(merged.lvb[level] ?? null, best, lower(level));
    }
  }
  return merged;
}

const add = (a: Wdl, b: Wdl): Wdl => ({ w: a.w + b.w, d: a.d + b.d, l: a.l + b.l });
const entries = <T>(byLevel: Partial<Record<LevelId, T>>) => Object.entries(byLevel) as [LevelId, T][];

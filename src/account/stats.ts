import { emit } from '../base/events.ts';
import { onOtherTabWrite, storage } from '../base/store.ts';
import type { Level, LevelId } from '../base/terms.ts';
import {
  type LowerBetter,
  levelBest,
  levelResults,
  mergeStats,
  newestFirst,
  type RoundTally,
  readEntry,
  readStats,
  type StatsEntry,
  tally,
  type UserStats,
  type Wdl,
} from './tally.ts';

interface Recorded {
  /** An earlier best was beaten. */
  readonly isBest: boolean;
  /** The game's overall best before this round. */
  readonly prevBest: number | null;
  readonly entry: Readonly<StatsEntry>;
  /** The best that the round was measured against, this round included. */
  readonly best: number | null;
}
interface Totals extends Wdl {
  plays: number;
  /** Seconds. */
  time: number;
  /** Games played at least once. */
  played: number;
}
export type MoveOutcome = 'done' | 'none' | 'fail';

const keyOf = (id: string): string => `qm.stats.${id}`;
const stored = (id: string): UserStats => readStats(storage.read(keyOf(id), null));
const hasGames = (stats: UserStats): boolean => Object.keys(stats.games).length > 0;

let uid = 'guest';
let data = readStats();
let lowerBetter: LowerBetter = () => false;

/** The current player's statistics on this device, for guests too. The server keeps its rankings apart. */
export const Stats = {
  /** Whose statistics are loaded. */
  get uid(): string {
    return uid;
  },
  load(userId: string): void {
    uid = userId;
    data = stored(userId);
  },
  save(): void {
    storage.write(keyOf(uid), data);
  },

  game: (id: string): Readonly<StatsEntry> => data.games[id] ?? readEntry(),
  lvStats: (id: string, level: LevelId): Readonly<Wdl> => levelResults(Stats.game(id), level),
  /** `legacy`: the level that a best from before the game had levels belongs to. */
  lvBest: (id: string, level: LevelId, legacy?: Level): number | null => levelBest(Stats.game(id), level, legacy),
  /** The level last chosen for a game. */
  level: (id: string, def: Level = 'normal'): Level => data.levels[id] ?? def,
  setLevel(id: string, lv: Level): void {
    data.levels[id] = lv;
    Stats.save();
  },

  record(id: string, round: RoundTally): Recorded {
    const entry = (data.games[id] ??= readEntry());
    const prevBest = entry.best;
    const measured = tally(entry, round);
    data.recent = newestFirst([id, ...data.recent]);
    Stats.save();
    return { ...measured, prevBest, entry };
  },

  /** `wdlIds`: the games whose results count; all when absent. Plays and time are always those of all games. */
  totals(wdlIds?: readonly string[]): Totals {
    const sum: Totals = { w: 0, d: 0, l: 0, plays: 0, time: 0, played: 0 };
    for (const [id, g] of Object.entries(data.games)) {
      sum.plays += g.plays;
      sum.time += g.time;
      if (g.plays) sum.played++;
      if (wdlIds && !wdlIds.includes(id)) continue;
      sum.w += g.w;
      sum.d += g.d;
      sum.l += g.l;
    }
    return sum;
  },
  /** Game ids, newest first. */
  recent: (): string[] => [...data.recent],
  reset(): void {
    data = readStats();
    Stats.save();
  },

  /** Sets the rule for which of two bests wins in a merge. Until it is set, the higher one does. */
  setLowerBetter(fn: LowerBetter): void {
    lowerBetter = fn;
  },
  hasData: (userId: string): boolean => hasGames(stored(userId)),
  /** Merges one player's statistics into another's and removes the source. A repeated `moveId` is not merged twice. */
  migrate(fromId: string, toId: string, moveId: string | null = null): MoveOutcome {
    const from = stored(fromId);
    if (!hasGames(from)) return 'none';
    const into = stored(toId);
    if (!moveId || !into.moved.includes(moveId)) {
      const merged = mergeStats(into, from, lowerBetter);
      if (moveId) merged.moved = [...into.moved, moveId].slice(-20);
      if (!storage.write(keyOf(toId), merged)) return 'fail';
      if (toId === uid) data = merged;
    }
    storage.remove(keyOf(fromId));
    return 'done';
  },
  drop: (userId: string): void => storage.remove(keyOf(userId)),
};

onOtherTabWrite(
  () => keyOf(uid),
  () => {
    Stats.load(uid);
    emit('qm:data');
  },
);

/** Draws count half, as in the rankings. Null without any result. */
export function winRate({ w, d, l }: Readonly<Wdl>): number | null {
  return w + d + l ? (w + d / 2) / (w + d + l) : null;
}

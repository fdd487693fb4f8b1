// Decides which puzzle a round plays, and stores the progress of the daily puzzle.
//
// The daily puzzle is the same for everybody. A player's first solution is ranked, and until then the board, the clock and
// the hints are saved, so that starting over cannot shorten the record. Every other round is practice.

import { Stats } from '../../account/stats.ts';
import { kstDate } from '../../base/seed.ts';
import { fields, storage } from '../../base/store.ts';
import type { Level } from '../../base/terms.ts';
import { E } from '../../engine/e.ts';
import { records } from './records.ts';
import { dailySeed, puzzleId } from './seeds.ts';

/** Progress as it comes from storage: every field has to be checked. */
export type Saved = Readonly<Record<string, unknown>>;

export const isAmount = (n: unknown): n is number => typeof n === 'number' && Number.isFinite(n) && n >= 0;

/** Checks a saved list: `length` integers from 0 to `max`. */
export const isIntList = (list: unknown, length: number, max: number): list is number[] =>
  Array.isArray(list) && list.length === length && list.every((n) => Number.isInteger(n) && n >= 0 && n <= max);

export interface PuzzleSession {
  readonly gameId: string;
  readonly level: Level;
  /** The date in Korea when the round began. */
  readonly date: string;
  readonly daily: boolean;
  /** This player has already solved the daily puzzle, perhaps since the round began, in another tab. */
  readonly already: boolean;
  readonly ranked: boolean;
  readonly pid: number;
  readonly uid: string;
  /** Binds the start ticket to this puzzle. */
  readonly tag: string;
  readonly seed: number;
  readonly label: string;
  /** The saved progress of this puzzle; null when there is none or the round is not ranked. */
  load(): Saved | null;
  /** Does nothing unless the round is ranked. */
  save(state: object): void;
  clear(): void;
  markDone(): void;
}

let latest: PuzzleSession | null = null;

/** False once the player has left the session's game or started another round. */
export const isCurrent = (sess: PuzzleSession): boolean => latest === sess && E.game?.id === sess.gameId;

/** Opens the session of the round that is starting. */
export function session(gameId: string): PuzzleSession {
  const { level, opts } = E;
  const { uid } = Stats;
  const date = kstDate();
  const daily = opts.mode !== 'random';
  const { isDone, markDone } = doneMark(uid, `${gameId}.${level}`, date);
  const ranked = daily && !isDone();
  const pid = puzzleId(gameId, level, date);
  const opened: PuzzleSession = {
    gameId,
    level,
    date,
    daily,
    get already() {
      return daily && isDone();
    },
    ranked,
    pid,
    uid,
    tag: `${date}.${pid}`,
    markDone,
    ...progressStore(`qm.pzprog.${uid}.${gameId}.${level}`, date, pid, ranked),
    seed: daily ? dailySeed(gameId, level, date) : Math.floor(Math.random() * 2 ** 32),
    label: `${daily ? '오늘의 문제' : '새 문제'}${ranked ? '' : ' · 연습'}`,
  };
  if (ranked) records.begin(opened);
  latest = opened;
  return opened;
}

// A tab left open over midnight must not overwrite the next day's done marks or progress, so both compare dates.

function doneMark(uid: string, puzzle: string, date: string) {
  const key = `qm.pzdone.${uid}`;
  const marks = () => fields(storage.read(key, null)) as Readonly<Record<string, string>>;
  return {
    isDone: () => marks()[puzzle] === date,
    markDone(): void {
      const notExpired = Object.entries(marks()).filter(([, day]) => day >= date);
      storage.write(key, { [puzzle]: date, ...Object.fromEntries(notExpired) });
    },
  };
}

function progressStore(key: string, date: string, pid: number, ranked: boolean) {
  const stored = () => fields(storage.read(key, null));
  const isSuperseded = () => String(stored().date ?? '') > date;
  return {
    load() {
      const found = stored();
      return ranked && found.date === date && (found.pid ?? pid) === pid ? found : null;
    },
    save(state: object): void {
      if (ranked && !isSuperseded()) storage.write(key, { ...state, date, pid });
    },
    clear(): void {
      if (!isSuperseded()) storage.remove(key);
    },
  };
}

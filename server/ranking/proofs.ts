// Verifies a daily puzzle's record by generating the same puzzle and comparing solutions.

import { setTimeout } from 'node:timers/promises';
import type { Level } from '../../src/base/terms.ts';
import { MAKERS } from '../../src/catalogue/tables/puzzles.ts';
import { type PuzzleKind, pzDateOk, pzVersion } from '../../src/kits/puzzle/seeds.ts';
import type { GameRecord } from '../../src/net/routes.ts';
import { refuse } from '../http/refusal.ts';
import type { ThreadPool } from '../jobs/threads.ts';

/** How far a client's clock may run ahead of the server's. */
export const MAX_CLOCK_DRIFT_MS = 3_600_000;
/** Shorter than the client's request timeout of 9 s. */
const TIMEOUT_MS = 8000;
/** Enough for three weeks of daily puzzles, which is how long their records are accepted. */
const CACHED_PUZZLES = 400;

/** Resolves to true when the record holds the solution of its day's puzzle. */
export type ProofCheck = (record: GameRecord, now: number) => Promise<boolean>;

export function proofCheck(threads: ThreadPool): ProofCheck {
  const solutions = new Map<string, Promise<readonly number[] | null>>();

  /** Concurrent records of one puzzle share one generation. Resolves to null when generating fails. */
  function solutionOf(kind: PuzzleKind, level: Level, date: string): Promise<readonly number[] | null> {
    const key = `${kind} ${level} ${date}`;
    const known = solutions.get(key);
    if (known) return known;
    const made = threads.run('dailySolution', { kind, level, date }).catch(() => {
      solutions.delete(key);
      return null;
    });
    const [oldest = ''] = solutions.keys();
    if (solutions.size >= CACHED_PUZZLES) solutions.delete(oldest);
    solutions.set(key, made);
    return made;
  }

  return async ({ game, lv, score = 0, at, pz }, now) => {
    if (!pz || !isKind(game) || lv === '-' || lv === 'online' || score <= 0) return false;
    const { date, sol, v } = pz;
    if (v !== pzVersion(date) || !pzDateOk(date, Math.min(at, now + MAX_CLOCK_DRIFT_MS), score)) return false;
    const timeout = setTimeout(TIMEOUT_MS, null, { ref: false });
    // "busy" is a 503, so the client sends the record again later.
    const solution = (await Promise.race([solutionOf(game, lv, date), timeout])) ?? refuse('busy');
    return Array.isArray(sol) && sol.length === solution.length && solution.every((cell, i) => cell === sol[i]);
  };
}

const isKind = (game: string): game is PuzzleKind => Object.hasOwn(MAKERS, game);

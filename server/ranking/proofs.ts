import { setTimeout } from 'node:timers/promises';
import type { Level } from '../../src/base/terms.ts';
import { MAKERS } from '../../src/catalogue/tables/puzzles.ts';
import { dailySeed, type PuzzleKind, pzDateOk, pzVersion } from '../../src/kits/puzzle/seeds.ts';
import type { GameRecord } from '../../src/net/routes.ts';
import { refuse } from '../http/refusal.ts';
import type { ThreadPool } from '../jobs/threads.ts';

/** So far ahead of ours a player's clock may be. */
const MAX_CLOCK_DRIFT_MS = 3_600_000;
/** Clients wait for nine seconds. */
const TIMEOUT_MS = 8000;
/** The puzzles of three weeks, as long as records of them may arrive. */
const CACHED_PUZZLES = 400;

/** Tells whether a record brings the solution of its day's puzzle. */
export type ProofCheck = (record: GameRecord, now: number) => Promise<boolean>;

export function proofCheck(threads: ThreadPool): ProofCheck {
  const solutions = new Map<string, Promise<readonly number[] | null>>();

  /** Whoever has solved the same puzzle waits for the same making of it. Null when it failed. */
  function solutionOf(kind: PuzzleKind, level: Level, date: string): Promise<readonly number[] | null> {
    const key = `${kind} ${level} ${date}`;
    const known = solutions.get(key);
    if (known) return known;
    const made = threads.run('makePuzzle', { kind, level, seed: dailySeed(kind, level, date) }).then(
      ({ puzzle }) => puzzle.solution,
      () => {
        solutions.delete(key);
        return null;
      },
    );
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
    // "busy" is no refusal for good: the player's device sends the record again.
    const solution = (await Promise.race([solutionOf(game, lv, date), timeout])) ?? refuse('busy');
    return Array.isArray(sol) && sol.length === solution.length && solution.every((cell, i) => cell === sol[i]);
  };
}

const isKind = (game: string): game is PuzzleKind => Object.hasOwn(MAKERS, game);

// Gets a round's puzzle: from the device's cache, else from the worker, else by making it on the page.

import { hashStr } from '../../base/seed.ts';
import { fields, storage } from '../../base/store.ts';
import type { Level } from '../../base/terms.ts';
import { workerClient } from '../../engine/worker-client.ts';
import { startWorker } from './records.ts';
import type { PuzzleKind, PuzzleRequest } from './seeds.ts';
import { isCurrent, type PuzzleSession } from './session.ts';

export type Maker<Puzzle> = (seed: number, level: Level) => Puzzle;

interface PuzzleReply {
  readonly puzzle?: object;
}

const WORKER_TIMEOUT_MS = 20_000;
const pageMakers = new Map<PuzzleKind, Maker<object>>();

function makeOnPage({ kind, seed, level }: PuzzleRequest): PuzzleReply {
  try {
    return { puzzle: pageMakers.get(kind)?.(seed, level) };
  } catch (error) {
    console.error(error);
    return {};
  }
}

const request = workerClient({
  start: () => startWorker(),
  work: makeOnPage,
  accepts: ({ puzzle }) => Boolean(puzzle),
  pause: 0,
});

/**
 * Calls `ready` with the puzzle, or `failed` when the page cannot make it either. The call comes at once or seconds later,
 * possibly during a pause, but never after another round has begun.
 */
export function makePuzzle<Puzzle extends object>(
  sess: PuzzleSession,
  kind: PuzzleKind,
  local: Maker<Puzzle>,
  ready: (puzzle: Puzzle) => void,
  failed?: () => void,
): void {
  const { daily, seed, level } = sess;
  const cached = daily && readCache(sess, kind);
  if (cached) {
    ready(cached as Puzzle);
    return;
  }
  pageMakers.set(kind, local);
  request(
    { kind, seed, level },
    {
      patience: WORKER_TIMEOUT_MS,
      wanted: () => isCurrent(sess),
      take({ puzzle }) {
        if (!puzzle) return failed?.();
        if (daily) writeCache(sess, kind, puzzle);
        ready(puzzle as Puzzle);
      },
    },
  );
}

// ── the cache of the daily puzzles ───────────────────────────────────────────────────────────────────────────────────

const cacheKey = ({ level }: PuzzleSession, kind: PuzzleKind): string => `qm.pzcache.${kind}.${level}`;

/** Detects a damaged puzzle of any kind, including one that has the right shape but can no longer be solved. */
const checksum = (puzzle: unknown): number => hashStr(JSON.stringify(puzzle));

function readCache(sess: PuzzleSession, kind: PuzzleKind): unknown {
  const { v, pid, seed, puzzle, sum } = fields(storage.read(cacheKey(sess, kind), null));
  const fits = puzzle && v === 1 && pid === sess.pid && seed === sess.seed && sum === checksum(puzzle);
  return fits ? puzzle : null;
}

function writeCache(sess: PuzzleSession, kind: PuzzleKind, puzzle: object): void {
  storage.write(cacheKey(sess, kind), { v: 1, pid: sess.pid, seed: sess.seed, puzzle, sum: checksum(puzzle) });
}

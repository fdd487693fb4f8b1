// The two services that the puzzle kit needs from higher floors. The play screen injects both at start-up.

import type { QueuedRecord } from '../../engine/e.ts';
import type { PuzzleProof } from '../../net/routes.ts';
import type { PuzzleSession } from './session.ts';

type Puzzle = Pick<PuzzleSession, 'uid' | 'gameId' | 'level' | 'tag'>;

export interface PuzzleRecords {
  /** Binds the round's start ticket to this puzzle, which may be finished after the app has restarted. */
  begin(puzzle: Puzzle): void;
  /** Puts the record into the outbox. Returns null when storage is full. */
  queue(puzzle: Puzzle, score: number, pz: PuzzleProof): QueuedRecord | null;
}

export let records: PuzzleRecords = { begin() {}, queue: () => null };
export function setPuzzleRecords(to: PuzzleRecords): void {
  records = to;
}

/** Starts the worker that makes puzzles. The worker imports every game's maker, which a kit may not do. */
export let startWorker = (): Worker => {
  throw new Error('no puzzle worker');
};
export function setPuzzleWorker(start: () => Worker): void {
  startWorker = start;
}

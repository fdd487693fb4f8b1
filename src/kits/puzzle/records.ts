import type { QueuedRecord } from '../../engine/e.ts';
import type { PuzzleProof } from '../../net/routes.ts';
import type { PuzzleSession } from './index.ts';

type Puzzle = Pick<PuzzleSession, 'uid' | 'gameId' | 'level' | 'tag'>;

/** What a day's puzzle needs of the ranking, which stands above the games: the play screen hands it in. */
export interface PuzzleRecords {
  /** The round's start ticket belongs to this puzzle from now on: it may be finished in a later run of the app. */
  begin(puzzle: Puzzle): void;
  /** Keeps a solved puzzle for the server. Null: the device has no room for it. */
  queue(puzzle: Puzzle, score: number, pz: PuzzleProof): QueuedRecord | null;
}

export let records: PuzzleRecords = { begin() {}, queue: () => null };
export function setPuzzleRecords(to: PuzzleRecords): void {
  records = to;
}

/** Starts the worker that makes puzzles. It holds every game's maker, so the play screen hands it in as well. */
export let startWorker = (): Worker => {
  throw new Error('no puzzle worker');
};
export function setPuzzleWorker(start: () => Worker): void {
  startWorker = start;
}

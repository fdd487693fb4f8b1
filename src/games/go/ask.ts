// The page's side of the go worker. An answer is dropped once `wanted` returns false.

import { workerClient } from '../../engine/worker-client.ts';
import { answer } from './ai.ts';
import { type GoState, PASS } from './core.ts';
import type { Strength } from './search.ts';

/** Time for the worker to load and reply, on top of its work. */
const GRACE_MS = 8000;
/** Stands in for the budget of a dead-stone estimate, which has none. */
const ESTIMATE_MS = 3000;

const ask = workerClient({
  start: () => new Worker(new URL('./worker.ts', import.meta.url), { type: 'module' }),
  work: answer,
  pause: 20,
});

export function askMove(g: GoState, o: Strength, wanted: () => boolean, take: (move: number) => void): void {
  ask({ type: 'think', g, o }, { patience: o.ms + GRACE_MS, wanted, take: ({ move = PASS }) => take(move) });
}

export function askDead(g: GoState, runs: number, wanted: () => boolean, take: (dead: number[]) => void): void {
  ask(
    { type: 'dead', g, o: { runs } },
    { patience: ESTIMATE_MS + GRACE_MS, wanted, take: ({ dead = [] }) => take(dead) },
  );
}

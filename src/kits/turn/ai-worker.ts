// Runs a board game's AI in a worker. `Args` are the AI's arguments, which must be plain data.

import { workerClient } from '../../engine/worker-client.ts';

/** Time for the worker to load, to end the search of an abandoned round, and to reply. A search takes up to 1.2 s. */
const PATIENCE_MS = 5000;

type Ai<Args extends unknown[], Move> = (...args: Args) => Move;

/** The worker's job. */
export const aiJob =
  <Args extends unknown[], Move>(ai: Ai<Args, Move>) =>
  ({ args }: { readonly args: Args }) => ({ move: ai(...args) });

/** The page's side: returns the function that asks for a move. `start` is that of a worker client. */
export function aiWorker<Args extends unknown[], Move>(start: () => Worker, ai: Ai<Args, Move>) {
  const ask = workerClient({ start, work: aiJob(ai), pause: 0 });
  return (args: Args, wanted: () => boolean, take: (move: Move) => void): void =>
    ask({ args }, { patience: PATIENCE_MS, wanted, take: ({ move }) => take(move) });
}

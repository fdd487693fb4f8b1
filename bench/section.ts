// What a file of sections/ exports, and how it prints its figures.

/** The default export of a file in sections/. The file's name selects it on the command line. */
export interface Section {
  /** The section measures game by game, so it also runs when the command line names only games. */
  readonly perGame?: true;
  /** `games`: the ids on the command line, or else those of all games. */
  run(games: readonly string[]): void | Promise<void>;
}

const format = (value: number, unit: string): string =>
  `${value.toLocaleString('en-US', { maximumFractionDigits: Math.abs(value) < 100 ? 1 : 0 })} ${unit}`;

/** Prints one figure. `budget` is its upper limit, in the same unit. */
export function row(what: string, value: number, unit: string, budget?: number): void {
  const verdict = budget === undefined ? '' : `budget ${format(budget, unit)}${value > budget ? '  OVER' : ''}`;
  console.log(`  ${what.padEnd(64)}${format(value, unit).padStart(16)}   ${verdict}`.trimEnd());
}

/** The value that this share (0 to 1) of the list stays below. */
export const percentile = (list: readonly number[], share: number): number =>
  list.toSorted((a, b) => a - b)[Math.min(Math.floor(list.length * share), list.length - 1)];
export const median = (list: readonly number[]): number => percentile(list, 0.5);

/** Runs the work and returns the milliseconds that it took. */
export function timed(work: () => unknown): number {
  const began = performance.now();
  work();
  return performance.now() - began;
}

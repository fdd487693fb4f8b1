import type { Arrived, SnapSample } from './match.ts';

/** Adds a snapshot that arrives now, and forgets the oldest beyond `most`. */
export function keep<S extends object>(snaps: Arrived<S>[], snap: S, most: number): void {
  snaps.push({ ...snap, at: performance.now() });
  if (snaps.length > most) snaps.shift();
}

/** What to draw for the moment `delay` ms ago. Nothing is guessed beyond the newest snapshot: it stands still. */
export function sampled<S>(snaps: readonly Arrived<S>[], delay: number): SnapSample<S> | null {
  const t = performance.now() - delay;
  const reached = snaps.findLastIndex((snap) => snap.at <= t);
  const a: Arrived<S> | undefined = snaps[reached];
  const b: Arrived<S> | undefined = snaps[reached + 1];
  if (a && b) return { a, b, f: (t - a.at) / (b.at - a.at) };
  const only = a ?? b;
  return only ? { a: only, b: only, f: 0 } : null;
}

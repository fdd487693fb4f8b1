import type { Arrived, SnapSample } from './match.ts';

// The buffer of recent server snapshots from which real-time games draw.

/** Appends a snapshot with its arrival time, and drops the oldest one beyond `limit`. */
export function addSnapshot<S extends object>(snaps: Arrived<S>[], snap: S, limit: number): void {
  snaps.push({ ...snap, at: performance.now() });
  if (snaps.length > limit) snaps.shift();
}

/** Returns the snapshots around the moment `delay` ms ago. Past the newest one the picture holds: no extrapolation. */
export function sampleAt<S>(snaps: readonly Arrived<S>[], delay: number): SnapSample<S> | null {
  const t = performance.now() - delay;
  const reached = snaps.findLastIndex((snap) => snap.at <= t);
  const a: Arrived<S> | undefined = snaps[reached];
  const b: Arrived<S> | undefined = snaps[reached + 1];
  if (a && b) return { a, b, f: (t - a.at) / (b.at - a.at) };
  const only = a ?? b;
  return only ? { a: only, b: only, f: 0 } : null;
}

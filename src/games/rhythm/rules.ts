// The chart of a song, and how a tap is judged. Times are seconds on the song clock.

import { randi } from '../../base/util.ts';
import type { PerLevel } from '../../engine/levels.ts';

export const LANES = 4;
/** The song's length, its lead-in included. */
export const LEN = 60;
export const LEAD = 2;
const BPM = 120;
export const BEAT = 60 / BPM;
/** Notes and drums fall on eighth-note slots; the even slots are on the beat. */
export const SLOT = BEAT / 2;
const LAST_NOTE = LEN - 1;

interface Tuning {
  /** A factor on the chance of every note. */
  readonly dens: number;
  /** The song's progress, 0 to 1, from which notes also fall between beats. */
  readonly off: number;
  /** The chance of a second note on a beat, in the second half of the song. */
  readonly chord: number;
  /** Seconds that a note falls. */
  readonly travel: number;
}

export const LV: PerLevel<Tuning> = {
  easy: { dens: 0.7, off: 0.5, chord: 0, travel: 1.7 },
  normal: { dens: 1, off: 0.25, chord: 0.16, travel: 1.35 },
  hard: { dens: 1.25, off: 0.15, chord: 0.3, travel: 1.05 },
};

export interface Note {
  readonly t: number;
  readonly lane: number;
  state: 'open' | 'hit' | 'missed';
}

/** A new random chart, in time order. */
export function chart(tuning: Tuning): Note[] {
  const notes: Note[] = [];
  let lane = -1;
  for (let slot = 0, t = LEAD; t <= LAST_NOTE; slot++, t += SLOT) {
    const onBeat = slot % 2 === 0;
    const progress = t / LEN;
    if (Math.random() >= noteChance(tuning, onBeat, progress)) continue;
    lane = laneAfter(lane);
    notes.push({ t, lane, state: 'open' });
    if (onBeat && progress > 0.5 && Math.random() < tuning.chord) {
      notes.push({ t, lane: (lane + randi(1, LANES - 1)) % LANES, state: 'open' });
    }
  }
  return notes;
}

function noteChance({ dens, off }: Tuning, onBeat: boolean, progress: number): number {
  if (!onBeat && progress <= off) return 0;
  return Math.min(0.97, dens * (onBeat ? 0.55 + 0.4 * progress : 0.12 + 0.45 * progress));
}

/** A random lane that seldom repeats the previous one. */
function laneAfter(previous: number): number {
  const lane = randi(0, LANES - 1);
  return lane === previous && Math.random() < 0.7 ? laneAfter(previous) : lane;
}

// ── judging ──────────────────────────────────────────────────────────────────────────────────────────────────────────

/** A note can be hit this early or late; any later, it is missed. */
const REACH = 0.15;

/** The first whose window holds the timing error applies. */
const JUDGEMENTS = [
  { name: 'PERFECT', window: 0.05, points: 100, health: 3 },
  { name: 'GREAT', window: 0.1, points: 70, health: 1 },
  { name: 'GOOD', window: REACH, points: 40, health: 0 },
] as const;
type Judgement = (typeof JUDGEMENTS)[number];
export type Verdict = Judgement['name'] | 'MISS';

/** Judges a tap by the nearest open note of its lane; null when none is within reach. */
export function judge(notes: readonly Note[], lane: number, now: number): { note: Note; judgement: Judgement } | null {
  const error = (note: Note) => Math.abs(note.t - now);
  const [note] = notes
    .filter((each) => each.lane === lane && each.state === 'open')
    .sort((a, b) => error(a) - error(b));
  const judgement = note && JUDGEMENTS.find(({ window }) => error(note) <= window);
  return judgement ? { note, judgement } : null;
}

export const isOverdue = (note: Note, now: number): boolean => note.state === 'open' && now - note.t > REACH;

export const comboBonus = (combo: number): number => 2 * Math.min(combo, 50);

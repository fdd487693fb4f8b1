// The pads, the pace of each level, and the state of a game.

import type { PerLevel } from '../../engine/levels.ts';

/** Each pad's colour and MIDI note. A level with four pads uses the first four. */
export const PADS = [
  { color: '#3DDC97', note: 64 },
  { color: '#FF5A79', note: 69 },
  { color: '#35C8FF', note: 76 },
  { color: '#FFC43D', note: 73 },
  { color: '#A66CFF', note: 71 },
  { color: '#FF9F43', note: 66 },
] as const;

interface Pace {
  /** The number of pads. */
  readonly n: number;
  /** Seconds that a pad shines: `on0`, less `step` for each pad of the sequence, but at least `onMin`. */
  readonly on0: number;
  readonly step: number;
  readonly onMin: number;
  /** Seconds of dark between two lights. */
  readonly gap: number;
}
export const LV: PerLevel<Pace> = {
  easy: { n: 4, on0: 0.62, step: 0.015, onMin: 0.34, gap: 0.2 },
  normal: { n: 4, on0: 0.46, step: 0.02, onMin: 0.2, gap: 0.14 },
  hard: { n: 6, on0: 0.4, step: 0.02, onMin: 0.16, gap: 0.1 },
};

export const onTime = ({ on0, step, onMin }: Pace, length: number): number => Math.max(onMin, on0 - length * step);

export interface Round {
  readonly pace: Pace;
  readonly seq: number[];
  /** A pause before the show, the show, the player's turn, or the end after a wrong press. */
  phase: 'wait' | 'show' | 'input' | 'fail';
  /** How many pads of the sequence have been shown, or pressed back. */
  position: number;
  /** The player has pressed pads between the lights of this show. */
  tapsAlong: boolean;
  /** Seconds until the next step of "wait" or "show". */
  timer: number;
  /** The pad lit last, and the `E.clock` at which it goes dark. */
  lit: { readonly pad: number; readonly until: number } | null;
  /** The `E.clock` at which each pad was lit last. */
  readonly litAt: Map<number, number>;
  /** The `E.clock` at which the phase began. */
  phaseAt: number;
}

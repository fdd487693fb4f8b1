// The state of a round, shared by the hooks and the picture. Every `at` is the `E.clock` at which an animation began.

import type { Pace, Problem } from './rules.ts';

export interface Question extends Problem {
  readonly stage: number;
  /** The number on each button, row by row. */
  readonly choices: readonly number[];
  readonly at: number;
}

interface Feedback {
  readonly button: number;
  readonly right: boolean;
  readonly at: number;
  /** Seconds until the next question. */
  left: number;
}

export interface Round {
  readonly pace: Pace;
  question: Question;
  /** Set from a pick until the next question; further picks are ignored meanwhile. */
  feedback: Feedback | null;
  /** Seconds left to play. */
  left: number;
  correct: number;
  wrong: number;
  /** Right answers in a row, and the longest such run. */
  streak: number;
  maxStreak: number;
}

import { rand, randi } from '../../base/util.ts';
import type { PerLevel } from '../../engine/levels.ts';

/** Differences are in percentage points of HSL lightness. */
interface Tuning {
  /** Cells added to the side per stage, and the longest side. */
  readonly grow: number;
  readonly nMax: number;
  /** The difference before the first stage, its decrease per stage, and its floor. */
  readonly d0: number;
  readonly dStep: number;
  readonly dMin: number;
}

export const LV: PerLevel<Tuning> = {
  easy: { grow: 0.5, nMax: 7, d0: 26, dStep: 0.6, dMin: 5 },
  normal: { grow: 1, nMax: 8, d0: 24, dStep: 0.9, dMin: 3.2 },
  hard: { grow: 1, nMax: 9, d0: 20, dStep: 1.1, dMin: 2.4 },
};

/** One grid, with its common colour in HSL. */
export interface Board {
  /** Cells per side. */
  readonly n: number;
  readonly hue: number;
  readonly saturation: number;
  readonly lightness: number;
  /** The cell that differs, counted row by row. */
  readonly odd: number;
  readonly oddLightness: number;
}

/** Above this lightness the odd cell is darker than the others, otherwise lighter. */
const LIGHT_ABOVE = 52;

/** Stages count from 1. */
export function newBoard({ grow, nMax, d0, dStep, dMin }: Tuning, stage: number): Board {
  const n = Math.min(nMax, Math.floor(stage * grow) + (grow < 1 ? 2 : 1)); // 2 × 2 at the first stage of every level
  const difference = Math.max(dMin, d0 - stage * dStep);
  const lightness = rand(45, 60);
  return {
    n,
    hue: rand(0, 360),
    saturation: rand(55, 75),
    lightness,
    odd: randi(0, n * n - 1),
    oddLightness: lightness > LIGHT_ABOVE ? lightness - difference : lightness + difference,
  };
}

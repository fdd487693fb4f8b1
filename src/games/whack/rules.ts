// The field of holes: when figures appear, how they rise and sink, and which can be struck.

import { patch, pick, rand } from '../../base/util.ts';
import type { PerLevel } from '../../engine/levels.ts';

interface Tuning {
  /** Factors on how long a figure stays up, and on the pause between appearances. */
  readonly stay: number;
  readonly spawn: number;
  /** The chance that an appearance is a bomb. */
  readonly bomb: number;
  /** Further holes that may be busy at once. */
  readonly extra: number;
}

export const LV: PerLevel<Tuning> = {
  easy: { stay: 1.35, spawn: 1.25, bomb: 0.07, extra: 0 },
  normal: { stay: 1, spawn: 1, bomb: 0.13, extra: 0 },
  hard: { stay: 0.75, spawn: 0.8, bomb: 0.17, extra: 1 },
};

export type Figure = 'mole' | 'gold' | 'bomb';

export interface Hole {
  state: 'idle' | 'up' | 'hit' | 'down';
  figure: Figure;
  /** How far the figure is raised, 0 to 1. */
  height: number;
  /** Seconds that the figure still stays fully up. */
  stay: number;
  /** Seconds since the figure was struck; null while it is untouched. */
  sinceHit: number | null;
}

export interface Field {
  readonly tuning: Tuning;
  /** Row by row from the top left. */
  readonly holes: readonly Hole[];
  /** Seconds until the next figure may appear. */
  spawn: number;
  /** Moles, golden ones included, that were struck, and those that sank untouched. */
  hits: number;
  misses: number;
}

export const SIDE = 3;
/** Seconds for which a struck figure holds its pose. */
export const HIT_SECONDS = 0.35;
/** In heights per second. */
const RISE = 7;
const SINK = 6;
const MIN_HEIGHT_TO_STRIKE = 0.25;
/** Seconds of play before the first bomb. */
const BOMBS_AFTER = 4;
const GOLD_CHANCE = 0.08;

export function newField(tuning: Tuning): Field {
  const idle = (): Hole => ({ state: 'idle', figure: 'mole', height: 0, stay: 0, sinceHit: null });
  return { tuning, holes: Array.from({ length: SIDE * SIDE }, idle), spawn: 0.5, hits: 0, misses: 0 };
}

/** One frame. `progress` is the share of the clock that is used up, penalties included; `played` is in seconds. */
export function advance(field: Field, dt: number, progress: number, played: number): void {
  field.spawn -= dt;
  if (field.spawn <= 0) raiseFigure(field, progress, played);
  for (const hole of field.holes) moveFigure(field, hole, dt);
}

function raiseFigure(field: Field, progress: number, played: number): void {
  const { tuning, holes } = field;
  const idle = holes.filter((hole) => hole.state === 'idle');
  if (holes.length - idle.length >= 2 + Math.floor(2 * progress) + tuning.extra) return;
  field.spawn = rand(0.35, 0.75) * (1 - 0.4 * progress) * tuning.spawn;
  const figure = randomFigure(played > BOMBS_AFTER ? tuning.bomb : 0);
  const stay = rand(0.7, 1.2) * (1 - 0.35 * progress) * (figure === 'gold' ? 0.7 : 1) * tuning.stay;
  patch(pick(idle), { state: 'up', figure, height: 0, stay, sinceHit: null });
}

function randomFigure(bombChance: number): Figure {
  const roll = Math.random();
  if (roll < bombChance) return 'bomb';
  return roll > 1 - GOLD_CHANCE ? 'gold' : 'mole';
}

function moveFigure(field: Field, hole: Hole, dt: number): void {
  if (hole.sinceHit !== null) hole.sinceHit += dt;
  if (hole.state === 'up') {
    hole.height = Math.min(1, hole.height + RISE * dt);
    if (hole.height === 1) hole.stay -= dt;
    if (hole.stay > 0) return;
    hole.state = 'down';
    if (hole.figure !== 'bomb') field.misses++;
  } else if (hole.state === 'down') {
    hole.height = Math.max(0, hole.height - SINK * dt);
    if (hole.height === 0) hole.state = 'idle';
  } else if (hole.state === 'hit' && (hole.sinceHit ?? 0) >= HIT_SECONDS) {
    hole.state = 'down';
  }
}

/** Strikes a hole. Returns the figure that was hit, or null when none is within reach. */
export function strike(field: Field, index: number): Figure | null {
  const hole = field.holes[index];
  if (hole.state !== 'up' || hole.height < MIN_HEIGHT_TO_STRIKE) return null;
  patch(hole, { state: 'hit', sinceHit: 0 });
  if (hole.figure !== 'bomb') field.hits++;
  return hole.figure;
}

// The round's score, its first valid action, and the moment when it beats the best record.

import { haptic } from '../base/native.ts';
import { fmtNum } from '../base/util.ts';
import { sfx } from '../ui/audio.ts';
import { popup } from './effects.ts';
import { showNewBest } from './hud.ts';
import { lowerOf } from './levels.ts';
import { runtime, stage } from './runtime.ts';

export function acted(): void {
  if (runtime._acted || runtime.state !== 'play') return;
  runtime._acted = true;
  runtime.onActed?.();
}

export function setScore(v: number): void {
  const rose = v > runtime.score;
  if (rose) acted();
  runtime.score = v;
  if (!runtime._hideScore) {
    stage.hud({ center: fmtNum(v) });
    if (rose) stage.bump();
  }
  checkBest();
}

export function add(n: number, x?: number, y = 0, color?: string): void {
  if (x !== undefined) popup(`+${n}`, x, y, color);
  setScore(runtime.score + n);
}

/** Celebrates once per round, when the score first passes the best record. */
function checkBest(): void {
  const { game, best, beatBest, state, score, level } = runtime;
  if (best === null || beatBest || state !== 'play' || score <= best || lowerOf(game, level)) return;
  runtime.beatBest = true;
  showNewBest();
  sfx.goal();
  haptic('success');
}

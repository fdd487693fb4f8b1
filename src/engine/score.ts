import { haptic } from '../base/native.ts';
import { fmtNum } from '../base/util.ts';
import { sfx } from '../ui/audio.ts';
import { popup } from './effects.ts';
import { showNewBest } from './hud.ts';
import { lowerOf } from './levels.ts';
import { live, stage } from './live.ts';

export function acted(): void {
  if (live._acted || live.state !== 'play') return;
  live._acted = true;
  live.onActed?.();
}

export function setScore(v: number): void {
  const rose = v > live.score;
  if (rose) acted();
  live.score = v;
  if (!live._hideScore) {
    stage.hud({ center: fmtNum(v) });
    if (rose) stage.bump();
  }
  checkBest();
}

export function add(n: number, x?: number, y = 0, color?: string): void {
  if (x !== undefined) popup(`+${n}`, x, y, color);
  setScore(live.score + n);
}

/** Cheers once a round, the moment the old best is passed. */
function checkBest(): void {
  const { game, best, beatBest, state, score, level } = live;
  if (best === null || beatBest || state !== 'play' || score <= best || lowerOf(game, level)) return;
  live.beatBest = true;
  showNewBest();
  sfx.goal();
  haptic('success');
}

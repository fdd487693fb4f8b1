import type { Outcome } from '../base/terms.ts';
import { E } from '../engine/e.ts';

/** The sound and haptic that end a versus game. With two players on one device, one of them has always won. */
export function playEndSound(outcome: Outcome): void {
  if (outcome === 'draw') E.sfx.draw();
  else if (outcome === 'win' || E.p2) {
    E.sfx.win();
    E.haptic('success');
  } else {
    E.sfx.lose();
    E.haptic('error');
  }
}

// A match on this device: the player and two AI team-mates against three AI opponents.

import { patch } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { holdAim, moveDir, walk } from './controls.ts';
import { hooksFor, updateEffects } from './effects.ts';
import { lineUp } from './heroes.ts';
import { finish, newRound, playerAim, type Round } from './round.ts';
import { fire, newGame } from './rules.ts';
import { step, winnerOf } from './step.ts';

/** The speed of the effects during a hit-stop. */
const SLOW_MOTION = 0.25;

export function startOffline(): Round {
  const round = newRound(newGame(lineUp([E.opts.hero]), { lv: ['mate', E.level] }), 0);
  round.me.ai = false;
  round.g.fx = hooksFor(round);
  return round;
}

export function updateOffline(round: Round, dt: number): void {
  const { g, me, vfx } = round;
  if (vfx.stopT > 0) {
    vfx.stopT -= dt;
    g.t += SLOW_MOTION * dt;
    updateEffects(round, SLOW_MOTION * dt);
    return;
  }
  const direction = moveDir(round);
  const ended = step(g, dt, () => {
    walk(round, direction, dt);
    if (holdAim(round, dt) && round.aim && fire(g, me, playerAim(round))) round.aim.fired = true;
  });
  // Copies, as the rules append to their lists and the effects compare each frame's with the last.
  patch(round, { shots: [...g.shots], balloons: [...g.balloons] });
  updateEffects(round, dt);
  if (ended) finish(round, winnerOf(g));
}

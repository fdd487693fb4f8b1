// The AI plays the top paddle: it waits for its reaction time, then runs to where it thinks the ball will arrive.

import { clamp, rand } from '../../base/util.ts';
import { type Play, paddleX, SPEED, speed } from './rules.ts';

interface Skill {
  /** The paddle's speed, in px/s. */
  readonly spd: number;
  /** Seconds before it reacts to a ball that comes towards it. */
  readonly react: number;
  /** The size of its misreadings, in paddle widths. */
  readonly err: number;
}
export const AI_LV = {
  easy: { spd: 300, react: 0.3, err: 1.1 },
  normal: { spd: 380, react: 0.2, err: 0.95 },
  hard: { spd: 470, react: 0.12, err: 0.74 },
} satisfies Record<string, Skill>;

/** The share by which the paddle gets faster for each point of the player, and at most. */
const CATCH_UP = { perPoint: 0.03, max: 0.15 };
const SERVE_ERROR = 0.35;

export interface Mind {
  /** The current misreading, in paddle widths. */
  aimErr: number;
  /** Seconds for which the ball has been coming towards the AI. */
  seen: number;
}
/** The AI's state at a serve. */
export const newMind = (): Mind => ({ aimErr: rand(-SERVE_ERROR, SERVE_ERROR), seen: 0 });

/** A new misreading for a ball that has just been hit. Fast and steep balls are misread more. */
export function misreading(play: Play, { err }: Skill): number {
  const pace = speed(play) / SPEED.max;
  const slant = Math.abs(play.bvx) / speed(play);
  return rand(-1, 1) * err * (0.35 + 0.65 * pace) * (0.55 + 0.9 * slant);
}

export function moveAi(play: Play, mind: Mind, { spd, react }: Skill, dt: number): void {
  const incoming = play.wait === 0 && play.bvy < 0;
  mind.seen = incoming ? mind.seen + dt : 0;
  if (incoming && mind.seen < react) return;
  const target = incoming ? arrival(play) + mind.aimErr * play.pw : play.w / 2;
  const reach = spd * (1 + Math.min(CATCH_UP.max, CATCH_UP.perPoint * play.me)) * dt;
  play.ax = paddleX(play, play.ax + clamp(target - play.ax, -reach, reach));
}

/** Where the ball will cross the top paddle's line, reflections off the walls included. */
function arrival({ bx, by, bvx, bvy, ay, w }: Play): number {
  const unfolded = Math.abs(bx + (bvx * (by - ay)) / -bvy) % (2 * w);
  return unfolded > w ? 2 * w - unfolded : unfolded;
}

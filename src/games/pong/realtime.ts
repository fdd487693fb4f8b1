// Pong as the server simulates it.

import {
  eventCodes,
  type PlayEvent,
  type RealtimeRules,
  type RealtimeSim,
  rounded,
  seenBy,
} from '../../kits/realtime/rules.ts';
import type { PongArena } from '../../net/wire.ts';
import { newPlay, paddleX, step, WIN } from './rules.ts';

const ARENA = { w: 600, h: 1000, pw: 156, ph: 20, br: 13, py0: 930, py1: 70 } satisfies PongArena;
/** Arena units per pixel, by the size of the ball. On a phone that is a little slower than local play. */
const UNIT = 13 / 9;

function start(countdown: number): RealtimeSim {
  const { w, h, pw, ph, br, py0, py1 } = ARENA;
  const play = newPlay({ w, top: 0, bot: h, ay: py1, py: py0, pw, ph, br, unit: UNIT });
  play.wait += countdown;
  let events: PlayEvent[] = [];

  return {
    put(seat, x) {
      if (seat === 0) play.px = paddleX(play, x * w);
      else play.ax = paddleX(play, (1 - x) * w);
    },
    step(dt) {
      events = step(play, dt);
    },
    view: (seat) => ({
      sc: seat === 0 ? [play.me, play.ai] : [play.ai, play.me],
      w: rounded(play.wait),
      b: seenBy(seat, ARENA, { x: play.bx, y: play.by }),
      o: rounded(seat === 0 ? play.ax : w - play.px),
      ev: eventCodes(seat, events),
    }),
    get rally() {
      return play.maxRally;
    },
    get over(): RealtimeSim['over'] {
      return play.done ? { winner: play.me > play.ai ? 0 : 1, why: 'score' } : null;
    },
  };
}

export const pong: RealtimeRules = { arena: ARENA, win: WIN, start };

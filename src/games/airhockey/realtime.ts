/*
 * Runs a match on one rink for the realtime kit: put stores where a seat wants its mallet, step
 * moves the rink towards both targets, and view and over report from it. The rink keeps seat 0's
 * view of the table. Seat 1 looks from the other end, so its input is turned round before use.
 */
import { eventCodes, type RealtimeRules, type RealtimeSim, rounded, seenBy } from '../../kits/realtime/rules.ts';
import type { HockeyArena } from '../../net/wire.ts';
import { MALLET_SPEED, newRink, type Rink, type RinkEvent, step, WIN } from './physics.ts';

// Air hockey as the server simulates it.

const ARENA = { w: 600, h: 1000, pr: 27, mr: 45, gw: 240, cr: 68, maxMallet: 3600 } satisfies HockeyArena;
const { w, h } = ARENA;
const TABLE = { ...ARENA, l: 0, r: w, t: 0, b: h, mid: h / 2, px: ARENA.maxMallet / MALLET_SPEED };

/** Seat 0 plays the lower side. */
function start(countdown: number): RealtimeSim {
  const rink = newRink(TABLE);
  rink.wait += countdown;
  const mallets = [rink.me_, rink.ai_];
  // Copies, so a new target does not move the mallet itself. Until a seat's first put, its target
  // is where its mallet started.
  const targets = mallets.map(({ x, y }) => ({ x, y }));
  let events: RinkEvent[] = [];

  return {
    put(seat, x, y) {
      // Input is a fraction of the table. For seat 1, (0.25, 0.9) becomes x 450, y 100.
      targets[seat] = seat === 0 ? { x: x * w, y: y * h } : { x: (1 - x) * w, y: (1 - y) * h };
    },
    step(dt) {
      // The list is replaced, so view tells only the latest step's events.
      events = step(rink, dt, targets[0], targets[1]);
    },
    view(seat) {
      return {
        sc: seat === 0 ? [rink.me, rink.ai] : [rink.ai, rink.me],
        w: rounded(rink.wait),
        p: seenBy(seat, ARENA, rink.p),
        o: seenBy(seat, ARENA, mallets[1 - seat]),
        tl: rounded(rink.clock),
        gg: rink.golden,
        ev: eventCodes(
          seat,
          events.filter((event) => event.type !== 'golden'),
        ),
      };
    },
    get over() {
      return rink.done ? verdict(rink) : null;
    },
  };
}

const verdict = ({ me, ai, golden }: Rink): RealtimeSim['over'] => ({
  winner: me > ai ? 0 : 1,
  why: golden || Math.max(me, ai) >= WIN ? 'score' : 'time',
});

export const airhockey: RealtimeRules = { arena: ARENA, win: WIN, start };

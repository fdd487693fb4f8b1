import type { Seat } from '../../base/terms.ts';
import type { RealtimeRules, RealtimeSim } from '../../kits/realtime/rules.ts';
import type { HockeyArena, HockeySnapshot } from '../../net/wire.ts';
import { MALLET_SPEED, newRink, type Rink, type RinkEvent, step, WIN } from './physics.ts';

// Air hockey as the server simulates it.

const ARENA = { w: 600, h: 1000, pr: 27, mr: 45, gw: 240, cr: 68, maxMallet: 3600 } satisfies HockeyArena;
const { w, h } = ARENA;
const TABLE = { ...ARENA, l: 0, r: w, t: 0, b: h, mid: h / 2, px: ARENA.maxMallet / MALLET_SPEED };

/** Two decimals are enough to draw from, and keep a snapshot small. */
const rounded = (v: number): number => Math.round(v * 100) / 100;

/** Seat 0 plays the lower side. */
function start(countdown: number): RealtimeSim {
  const rink = newRink(TABLE);
  rink.wait += countdown;
  const mallets = [rink.me_, rink.ai_];
  const targets = mallets.map(({ x, y }) => ({ x, y }));
  let events: RinkEvent[] = [];

  return {
    put(seat, x, y) {
      targets[seat] = seat === 0 ? { x: x * w, y: y * h } : { x: (1 - x) * w, y: (1 - y) * h };
    },
    step(dt) {
      events = step(rink, dt, targets[0], targets[1]);
    },
    view(seat) {
      const seen = ({ x, y }: { x: number; y: number }) =>
        seat === 0 ? ([rounded(x), rounded(y)] as const) : ([rounded(w - x), rounded(h - y)] as const);
      return {
        sc: seat === 0 ? [rink.me, rink.ai] : [rink.ai, rink.me],
        w: rounded(rink.wait),
        p: seen(rink.p),
        o: seen(mallets[1 - seat]),
        tl: rounded(rink.clock),
        gg: rink.golden,
        ev: [...new Set(events.flatMap((event) => codeOf(event, seat) ?? []))],
      };
    },
    get over() {
      return rink.done ? verdict(rink) : null;
    },
  };
}

function codeOf(event: RinkEvent, seat: Seat): NonNullable<HockeySnapshot['ev']>[number] | null {
  if (event.type === 'golden') return null;
  if (event.type === 'wall') return 'wl';
  const own = event.me === (seat === 0);
  if (event.type === 'goal') return own ? 'gm' : 'go';
  return own ? 'hm' : 'ho';
}

const verdict = ({ me, ai, golden }: Rink): RealtimeSim['over'] => ({
  winner: me > ai ? 0 : 1,
  why: golden || Math.max(me, ai) >= WIN ? 'score' : 'time',
});

export const airhockey: RealtimeRules = { arena: ARENA, win: WIN, start };

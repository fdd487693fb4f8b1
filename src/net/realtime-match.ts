import type { Arrived, Held, RealtimeMatch } from './match.ts';
import { Net } from './net.ts';
import { keep, sampled } from './snaps.ts';
import type { RealtimeStart, Snapshot } from './wire.ts';

const KEPT = 30;
const BEHIND = 70;
const INPUT_GAP = 33;

const rounded = (v: number): number => Math.round(v * 10_000) / 10_000;

export function createMatch(start: RealtimeStart): RealtimeMatch {
  const snaps: Arrived<Snapshot>[] = [];
  const heard = new WeakSet<Snapshot>();
  let sentAt = Number.NEGATIVE_INFINITY;

  const match: Held<RealtimeMatch> = {
    game: start.game,
    you: start.you,
    opp: start.opp,
    stake: start.stake ?? 0,
    opt: start.opt ?? {},
    arena: start.arena,
    win: start.win,
    snaps,
    sc: [0, 0],
    ph: 'count',
    cd: 3,
    wait: 0,
    result: null,
    lost: false,

    input(x, y) {
      const now = performance.now();
      if (now - sentAt < INPUT_GAP) return;
      sentAt = now;
      Net.send({ t: 'in', x: rounded(x), y: rounded(y) });
    },
    sample: (delay = BEHIND) => sampled(snaps, delay),
    take(delay = BEHIND) {
      const t = performance.now() - delay;
      const reached = snaps.filter((snap) => snap.at <= t && !heard.has(snap));
      for (const snap of reached) heard.add(snap);
      return reached.flatMap((snap) => snap.ev ?? []);
    },
    leave: () => Net.send({ t: 'leave' }),

    onMessage(msg) {
      switch (msg.t) {
        case 's':
          keep(snaps, msg, KEPT);
          match.sc = msg.sc;
          match.ph = msg.ph;
          match.cd = msg.cd;
          match.wait = msg.w;
          break;
        case 'end':
          match.result = msg;
          break;
        case 'closed':
          match.lost = true;
      }
    },
  };
  return match;
}

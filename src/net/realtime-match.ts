/*
 * Passes the player's position to the server at a limited rate and keeps the snapshots that come
 * back. Score, phase and countdown follow the newest snapshot at once, whereas `sample` and `take`
 * look a little into the past, so that effects match the delayed picture.
 */
import type { Arrived, RealtimeMatch, Writable } from './match.ts';
import { Net } from './net.ts';
import { addSnapshot, sampleAt } from './snaps.ts';
import type { RealtimeStart, Snapshot } from './wire.ts';

const MAX_SNAPSHOTS = 30;
/** How far the picture runs behind the server. */
export const DELAY_MS = 70;
/**
 * About 30 messages a second at most.
 */
const INPUT_GAP_MS = 33;

/**
 * Four decimals: 0.123456 is sent as 0.1235.
 */
const rounded = (v: number): number => Math.round(v * 10_000) / 10_000;

/** The client's side of a real-time 1:1 match: throttled input out, snapshots in. */
export function createMatch(start: RealtimeStart): RealtimeMatch {
  const snaps: Arrived<Snapshot>[] = [];
  /** Snapshots whose events `take` has returned. */
  const taken = new WeakSet<Snapshot>();
  // Lets the first input through whatever the clock says.
  let sentAt = Number.NEGATIVE_INFINITY;

  const match: Writable<RealtimeMatch> = {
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
      // An early call is dropped, not queued: after a send at 1000, one at 1016 is lost and one at
      // 1033 goes out.
      if (now - sentAt < INPUT_GAP_MS) return;
      sentAt = now;
      Net.send({ t: 'in', x: rounded(x), y: rounded(y) });
    },
    sample: (delay = DELAY_MS) => sampleAt(snaps, delay),
    take(delay = DELAY_MS) {
      const t = performance.now() - delay;
      // At 5000 with a delay of 70, a snapshot from 4920 is due and one from 4940 waits for a
      // later call.
      const reached = snaps.filter((snap) => snap.at <= t && !taken.has(snap));
      for (const snap of reached) taken.add(snap);
      return reached.flatMap((snap) => snap.ev ?? []);
    },
    leave: () => Net.send({ t: 'leave' }),

    onMessage(msg) {
      switch (msg.t) {
        case 's':
          addSnapshot(snaps, msg, MAX_SNAPSHOTS);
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

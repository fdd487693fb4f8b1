import type { Point } from '../../base/geometry.ts';
import { E, type StatRow } from '../../engine/e.ts';
import { playerName } from '../../engine/names.ts';
import type { Arrived, RealtimeMatch, SnapSample } from '../../net/match.ts';
import { DELAY_MS } from '../../net/realtime-match.ts';
import { sampleAt } from '../../net/snaps.ts';
import type { MatchEnd, Snapshot } from '../../net/wire.ts';
import { onlineTitle, scoreRow } from './screen.ts';

// Follows a real-time 1:1 match that the server simulates. The game moves the player's own piece at once and sends its
// position; everything else is drawn slightly in the past, between two snapshots. Snapshots use arena units, with the
// player's side at the bottom.

/** The round's real-time match, or null in a local round. `A` and `S` are the game's arena and snapshot. */
export const realtime = <A, S>(): RealtimeMatch<A, S> | null =>
  E.online && !E.online.kind ? (E.online as RealtimeMatch<A, S>) : null;

/** The arena on the canvas. */
interface ArenaView {
  /** Pixels per arena unit. */
  k: number;
  /** The left, right, top and bottom edge, and the centre line. */
  l: number;
  r: number;
  t: number;
  b: number;
  mid: number;
}

/** The largest arena that fits the playfield, centred. `margin` is the width kept free, both sides together. */
export function fitArena({ w, h }: { readonly w: number; readonly h: number }, margin: number): ArenaView {
  const room = E.bottom - E.top - 12;
  const k = Math.min((E.W - margin) / w, room / h);
  const l = (E.W - w * k) / 2;
  const t = E.top + 6 + (room - h * k) / 2;
  return { k, l, t, r: l + w * k, b: t + h * k, mid: t + (h * k) / 2 };
}

export const onScreen = ({ l, t, k }: ArenaView, [x, y]: Point) => ({ x: l + x * k, y: t + y * k });

/** In arena units; farther than anything moves between two snapshots. */
const JUMP = 300;

/** True when the ball was put back for a serve between two snapshots. Draw the later one alone then. */
export const jumped = (a: Point, b: Point): boolean => Math.hypot(b[0] - a[0], b[1] - a[1]) > JUMP;

// ── following the server ─────────────────────────────────────────────────────────────────────────────────────────────

/** The part of a round that the kit keeps. */
export interface OnlineState<S> {
  phase: Snapshot['ph'];
  /** The countdown's number. */
  cd: number;
  /** The latest snapshots with evened-out times, and when the newest really arrived. */
  readonly snaps: Arrived<S>[];
  newestAt: number;
}
/** For `init`. The countdown starts above 3, so that the first snapshot's 3 beeps. */
export const newOnlineState = <S>(): OnlineState<S> => ({ phase: 'count', cd: 4, snaps: [], newestAt: -1 });

/** What the kit writes into the game's round besides: the points of the bottom and the top side, and the end. */
interface Scores {
  me: number;
  ai: number;
  done: boolean;
}

/** What a game supplies. */
interface OnlineGame<S> {
  /** Places the ball and the opponent `f` of the way from snapshot `a` to `b`. */
  show(sample: SnapSample<S>): void;
  /** Plays the effects of an event. "hm", "ho": the player, the opponent hit; "wl": a wall; "gm", "go": who scored. */
  onEvent(code: string): void;
  /** The result's second row. `result` is null when the connection was lost. */
  statRow(result: MatchEnd | null): StatRow;
  /** Seconds before the result; absent: the engine's default. */
  readonly endDelay?: number;
}

/** For `update`: shows the server's state, plays its events and ends the round. Write the HUD after it. */
export function followServer<S extends Snapshot>(round: OnlineState<S> & Scores, game: OnlineGame<S>): void {
  const match = realtime<unknown, S>();
  if (!match || round.done) return;
  const sample = sampleEvenly(round, match.snaps);
  if (sample) {
    game.show(sample);
    onPhase(round, sample.b);
    [round.me, round.ai] = sample.b.sc;
  }
  for (const code of match.take()) game.onEvent(code);
  // The result arrives ahead of the picture, so wait until the last snapshot has been drawn.
  const caughtUp = !sample || sample.a === round.snaps.at(-1);
  if (match.result ? caughtUp : match.lost) onFinish(round, match, game);
}

const SNAPSHOT_GAP_MS = 1000 / 30;
const MAX_SNAPSHOTS = 10;

/**
 * The server sends snapshots at even intervals, but they arrive unevenly, and drawing by arrival time would make the ball
 * jerk. So each is timed one interval after the one before, corrected by a tenth of its lateness.
 */
function sampleEvenly<S>(state: OnlineState<S>, arrived: readonly Arrived<S>[]): SnapSample<S> | null {
  const { snaps } = state;
  for (const snap of arrived.filter(({ at }) => at > state.newestAt)) {
    const last = snaps.at(-1)?.at ?? snap.at - SNAPSHOT_GAP_MS;
    const late = snap.at - last - SNAPSHOT_GAP_MS;
    const at = Math.abs(late) < 2 * SNAPSHOT_GAP_MS ? last + SNAPSHOT_GAP_MS + 0.1 * late : Math.max(last, snap.at);
    snaps.push({ ...snap, at });
    state.newestAt = snap.at;
  }
  snaps.splice(0, snaps.length - MAX_SNAPSHOTS);
  return sampleAt(snaps, DELAY_MS);
}

function onPhase(state: OnlineState<unknown>, { ph, cd }: Snapshot): void {
  if (ph === 'count' && cd !== state.cd) {
    state.cd = cd;
    if (cd <= 3) E.sfx.beep();
  }
  if (ph === 'play' && state.phase === 'count') {
    E.sfx.goal();
    E.haptic('medium');
  }
  state.phase = ph;
}

function onFinish<S>(round: Scores, { result, opp }: RealtimeMatch<unknown, S>, game: OnlineGame<S>): void {
  round.done = true;
  const [me, ai] = result?.sc ?? [round.me, round.ai];
  // A last goal whose snapshot was never drawn still gets its effects.
  if (me > round.me) game.onEvent('gm');
  else if (ai > round.ai) game.onEvent('go');
  [round.me, round.ai] = [me, ai];

  const outcome = result?.r === 'void' ? 'draw' : (result?.r ?? 'loss');
  E.sfx[outcome === 'loss' ? 'lose' : outcome]();
  E.end(outcome, {
    title: result ? onlineTitle(result) : '연결이 끊겼어요',
    delay: result ? game.endDelay : 0.4,
    stats: [scoreRow(round), game.statRow(result), ['상대', playerName(opp.nick)]],
  });
}

// A match that the server runs. The player's unit moves at once and is eased towards the server's position; the other
// units are drawn a little in the past, between two snapshots; water in flight is moved on from the newest snapshot.

import { dist, lerp, patch } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { BROKEN_OFF } from '../../kits/party/table.ts';
import type { Arrived, PartyMatch } from '../../net/match.ts';
import { holdAim, moveDir, walk } from './controls.ts';
import { hooksFor, updateEffects } from './effects.ts';
import { keepClear, otherTeam, type Position } from './field.ts';
import {
  r2,
  type SplashEvent,
  type SplashInput,
  type SplashSnapshot,
  type SplashView,
  teamFor,
  type UnitEntry,
} from './messages.ts';
import { finish, newRound, playerAim, type Round, stop } from './round.ts';
import { newGame, type SplashUnit } from './rules.ts';
import { fadeMarks, setOwner } from './step.ts';

type SplashMatch = PartyMatch<SplashView, object, SplashSnapshot>;

export interface Link {
  readonly match: SplashMatch;
  /** Seconds of countdown left. */
  cd: number;
  /** Where the own unit was in the recent frames, by `performance.now()`. */
  history: (Position & { readonly at: number })[];
  /** The snapshot applied last. */
  applied: SplashSnapshot | null;
  /** The input sent last, as text, and when. */
  sentKey: string;
  sentAt: number;
}

const HISTORY_MS = 1500;
const ASSUMED_RTT_MS = 80;
/** Changed input is sent at most this often, and unchanged input at least this often. */
const MIN_SEND_GAP_MS = 50;
const MAX_SEND_GAP_MS = 500;
/** In field units: a smaller error in the own position is ignored, and a larger difference is a jump, as at a respawn. */
const TOLERANCE = 2;
const JUMP = 80;
/** The share of the error that each snapshot corrects. */
const CORRECTION = 0.2;
/** Seconds for which water flies on without a newer snapshot. */
const MAX_EXTRAPOLATION = 0.2;

export const splashMatch = (): SplashMatch | null => (E.online?.kind === 'party' ? (E.online as SplashMatch) : null);

/** The server's AI plays the player's seat, after a time without input. */
export const isAway = ({ match }: Link): boolean => Boolean(match.players[match.you].afk);

/** Builds the round from the match's latest view, at the start and after rejoining. */
export function netInit(match: SplashMatch): Round {
  const { tm, k, hero, snap } = match.st;
  const g = newGame(tm.map((team, i) => ({ team: teamFor(tm[match.you], team), k: k[i], hero: hero[i] })));
  const link = { match, cd: snap.cd, history: [], applied: null, sentKey: '', sentAt: Number.NEGATIVE_INFINITY };
  const round = newRound(g, match.you, link);
  g.fx = hooksFor(round);
  for (const unit of g.units) follow(round, unit, { a: snap, b: snap, f: 0 });
  netApply(round, link, snap);
  return round;
}

export function netUpdate(round: Round, link: Link, dt: number): void {
  const { g, me } = round;
  const { match } = link;
  for (const event of match.rtEv.splice(0)) netEvent(round, event as SplashEvent);
  if (match.result) {
    netFinish(round, match);
    return;
  }
  g.t += dt;
  fadeMarks(g, dt);
  const newest = match.snaps.at(-1);
  if (newest && newest !== link.applied) netApply(round, link, newest);
  if (newest) extrapolateWater(round, newest);
  const sample = match.sample();
  for (const unit of g.units) if (sample && (unit !== me || isAway(link))) follow(round, unit, sample);
  netMe(round, link, dt);
  updateEffects(round, dt);
}

function netEvent({ g }: Round, event: SplashEvent): void {
  const { fx, units } = g;
  switch (event[0]) {
    case 'r': {
      const [, x, y, t, r, c] = event;
      g.rings.push({ x, y, t, r, c });
      break;
    }
    case 'b': {
      const [, x0, y0, x1, y1, t, team] = event;
      const beam = { x0, y0, x1, y1, t, team };
      g.beams.push(beam);
      fx.beam?.(beam);
      break;
    }
    case 'f':
      fx.fire?.(units[event[1]]);
      break;
    case 's':
      fx.special?.(units[event[1]]);
      break;
    case 'h':
      fx.hit?.(units[event[1]], units[event[2]], event[3]);
      break;
    case 'k':
      fx.kill?.(units[event[1]], units[event[2]]);
  }
}

const entryOf = ({ u }: SplashSnapshot, { i }: SplashUnit): UnitEntry | undefined => u.find(([seat]) => seat === i);

// ── the own unit ─────────────────────────────────────────────────────────────────────────────────────────────────────

/** Takes the clock, the zone and the own unit's state from a new snapshot. */
function netApply({ g, me }: Round, link: Link, snap: SplashSnapshot): void {
  patch(g, { time: snap.tm, zone: snap.z, count: snap.c });
  patch(link, { cd: snap.cd, applied: snap });
  setOwner(g, snap.o);
  const entry = entryOf(snap, me);
  if (!entry) return;
  const [, x, y, hp, dead, charge] = entry;
  patch(me, { hp, dead, charge });
  reconcile(me, link, { x, y });
}

/** The server's position is one round trip old, so it is compared with where the unit was that long ago. */
function reconcile(me: SplashUnit, link: Link, reported: Position): void {
  const then = performance.now() - (link.match.rtt ?? ASSUMED_RTT_MS);
  const reference = link.history.findLast(({ at }) => at <= then) ?? me;
  const [dx, dy] = [reported.x - reference.x, reported.y - reference.y];
  const error = Math.hypot(dx, dy);
  if (me.dead || error > JUMP) {
    patch(me, reported);
    link.history = [];
  } else if (error > TOLERANCE) {
    // The history moves too, or the next snapshots would correct the same error again.
    for (const point of [me, ...link.history]) {
      point.x += CORRECTION * dx;
      point.y += CORRECTION * dy;
    }
    keepClear(me);
  }
}

/** Moves the own unit at once, and sends the input. */
function netMe(round: Round, link: Link, dt: number): void {
  const { me, aim } = round;
  const now = performance.now();
  const direction = moveDir(round);
  if (link.cd <= 0 && !me.dead && !link.match.lost) walk(round, direction, dt);
  link.history = link.history.filter(({ at }) => now - at <= HISTORY_MS);
  link.history.push({ at: now, x: me.x, y: me.y });

  const f = holdAim(round, dt);
  if (aim && f) {
    aim.fired = true;
    me.ang = playerAim(round).ang; // as on the server, where auto-aim without a target keeps the last angle
  }
  sendInput(link, { x: r2(direction.x), y: r2(direction.y), f, a: f === 2 ? r2(me.ang) : 0 }, now);
}

function sendInput(link: Link, input: SplashInput, now: number): void {
  const key = Object.values(input).join();
  if (now - link.sentAt < (key === link.sentKey ? MAX_SEND_GAP_MS : MIN_SEND_GAP_MS)) return;
  link.match.input(input);
  patch(link, { sentKey: key, sentAt: now });
}

// ── everything else ──────────────────────────────────────────────────────────────────────────────────────────────────

/** Places a unit the fraction `f` of the way from snapshot `a` to snapshot `b`. */
function follow(
  { figures }: Round,
  unit: SplashUnit,
  { a, b, f }: { a: SplashSnapshot; b: SplashSnapshot; f: number },
): void {
  const entry = entryOf(b, unit);
  figures[unit.i].gone = !entry;
  if (!entry) {
    unit.dead = 1; // keeps auto-aim off it
    return;
  }
  const [, x, y, hp, dead] = entry;
  const [, fromX, fromY] = entryOf(a, unit) ?? entry;
  const at = dist(fromX, fromY, x, y) < JUMP ? { x: lerp(fromX, x, f), y: lerp(fromY, y, f) } : { x, y };
  // A unit that has just fired passes the local test for hiding, which the server has made already.
  patch(unit, { ...at, hp, dead, shotT: 0 });
}

function extrapolateWater(round: Round, { sh, bl, at }: Arrived<SplashSnapshot>): void {
  const age = Math.min(MAX_EXTRAPOLATION, (performance.now() - at) / 1000);
  round.shots = sh.map(([id, jet, team, x, y, vx, vy]) => {
    return { id, team, kind: jet ? 'jet' : 'drop', x: x + vx * age, y: y + vy * age, vx, vy };
  });
  round.balloons = bl.map(([id, team, seat, x0, y0, x1, y1, t, dur, r]) => {
    return { id, team, o: round.g.units[seat], x0, y0, x1, y1, t: Math.min(dur, t + age), dur, r };
  });
}

function netFinish(round: Round, { result, st, you }: SplashMatch): void {
  const winner = result?.winner;
  if (typeof winner !== 'number') {
    stop(round);
    E.end('loss', { delay: 0.6, title: BROKEN_OFF, net: true });
    return;
  }
  const team = st.tm[you];
  const [kills, deaths] = st.kd[you];
  patch(round.g, { time: st.snap.tm, zone: [st.zone[team], st.zone[otherTeam(team)]] });
  patch(round.me, { kills, deaths });
  finish(round, winner === -1 ? -1 : teamFor(team, st.tm[winner]));
}

import { clamp, lerp } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { onlineTitle } from '../../kits/realtime/online.ts';
import type { SnapSample } from '../../net/match.ts';
import { sampleAt } from '../../net/snaps.ts';
import type { HockeySnapshot } from '../../net/wire.ts';
import { bounced, goldenGoal, hud, online, type Point, type Round, scored, steer, struck } from './round.ts';

// A match that the server plays. The own mallet moves at once; all else is drawn as it was a moment ago, so that there is
// always a next state to glide to. Positions come in the arena's own units, the own side at the bottom.

type Match = NonNullable<ReturnType<typeof online>>;

const MARGIN = 24;
const START = 230; // from the end line
/** Milliseconds from one snapshot to the next, and how far the picture runs behind them. */
const PACE = 1000 / 30;
const BEHIND = 70;
const KEPT = 10;
/** Farther than anything moves between two snapshots: the puck was served. */
const JUMP = 300;

/** Fits the arena into the playfield. */
export function place(round: Round, first: boolean): void {
  const match = online();
  if (!match) return;
  const { w, h, pr, mr, gw, cr = 1.5 * mr } = match.arena;
  const room = E.bottom - E.top - 12;
  const k = Math.min((E.W - MARGIN) / w, room / h);
  const l = (E.W - w * k) / 2;
  const t = E.top + 6 + (room - h * k) / 2;
  Object.assign(round, {
    k,
    l,
    t,
    r: l + w * k,
    b: t + h * k,
    mid: t + (h * k) / 2,
    pr: pr * k,
    mr: mr * k,
    gw: gw * k,
    cr: cr * k,
    trail: [],
  } satisfies Partial<Round>);
  if (first) {
    round.meA = { x: w / 2, y: h - START };
    Object.assign(round.p, onScreen(round, w / 2, h / 2));
    Object.assign(round.ai_, onScreen(round, w / 2, START));
  }
  Object.assign(round.me_, onScreen(round, round.meA.x, round.meA.y));
}
const onScreen = ({ l, t, k }: Round, x: number, y: number): Point => ({ x: l + x * k, y: t + y * k });

export function follow(round: Round, dt: number): void {
  const match = online();
  if (!match || round.done) return;
  moveOwn(round, match, dt);
  const seen = evenly(round, match);
  if (seen) {
    drawnFrom(round, seen.a, seen.b, seen.f);
    onPhase(round, seen.b);
  }
  for (const code of match.take()) onEvent(round, code);
  // The verdict is ahead of the picture, which has yet to show the puck in the goal.
  const seenAll = !seen || seen.a === round.snaps.at(-1);
  if (match.result ? seenAll : match.lost) onFinish(round, match);
}

/**
 * What to draw. Snapshots leave the server evenly and arrive unevenly; drawn by their bare arrival the puck would jerk. So
 * each is taken for a moment after the last, and only leans towards its own arrival.
 */
function evenly(round: Round, match: Match): SnapSample<HockeySnapshot> | null {
  const { snaps } = round;
  for (const snap of match.snaps.filter(({ at }) => at > round.newest)) {
    const last = snaps.at(-1)?.at ?? snap.at - PACE;
    const late = snap.at - last - PACE;
    const at = Math.abs(late) < 2 * PACE ? last + PACE + 0.1 * late : Math.max(last, snap.at);
    snaps.push({ ...snap, at });
    round.newest = snap.at;
  }
  snaps.splice(0, snaps.length - KEPT);
  return sampleAt(snaps, BEHIND);
}

function moveOwn(round: Round, match: Match, dt: number): void {
  const { w, h, mr, maxMallet } = match.arena;
  const { l, t, k, meA } = round;
  const { pointer } = E;
  const finger = pointer.down && { x: (pointer.x - l) / k, y: (pointer.y - t) / k - 0.6 * mr };
  const to = steer(finger || meA, dt, k);
  const dx = clamp(to.x, mr, w - mr) - meA.x;
  const dy = clamp(to.y, h / 2 + 0.6 * mr, h - mr) - meA.y;
  const share = Math.min(1, (maxMallet * dt) / (Math.hypot(dx, dy) || 1));
  meA.x += dx * share;
  meA.y += dy * share;
  match.input(meA.x / w, meA.y / h);
  Object.assign(round.me_, onScreen(round, meA.x, meA.y));
}

function drawnFrom(round: Round, a: HockeySnapshot, b: HockeySnapshot, f: number): void {
  const served = Math.hypot(b.p[0] - a.p[0], b.p[1] - a.p[1]) > JUMP;
  if (served) round.trail = [];
  const between = (from: HockeySnapshot['p'], to: HockeySnapshot['p']) =>
    served ? onScreen(round, ...to) : onScreen(round, lerp(from[0], to[0], f), lerp(from[1], to[1], f));
  Object.assign(round.p, between(a.p, b.p));
  Object.assign(round.ai_, between(a.o, b.o));
  round.wait = b.w;
}

function onPhase(round: Round, { ph, cd, tl, gg, sc }: HockeySnapshot): void {
  if (ph === 'count' && cd !== round.cd) {
    round.cd = cd;
    if (cd <= 3) E.sfx.beep();
  }
  if (ph === 'play' && round.phase === 'count') {
    E.sfx.goal();
    E.haptic('medium');
  }
  round.phase = ph;
  round.clock = tl ?? round.clock;
  if (gg && !round.golden) {
    round.golden = true;
    goldenGoal();
  }
  [round.me, round.ai] = sc;
}

function onEvent(round: Round, code: string): void {
  const { p, pr } = round;
  if (code === 'hm') struck(round, true, { x: p.x, y: p.y + pr });
  else if (code === 'ho') struck(round, false, { x: p.x, y: p.y - pr });
  else if (code === 'wl') bounced(round);
  else if (code === 'gm' || code === 'go') scored(round, code === 'gm');
}

function onFinish(round: Round, { result, opp }: Match): void {
  round.done = true;
  const opponent = ['상대', opp.nick] as const;
  const hits = ['타격', `${round.hits}회`] as const;
  const score = () => ['점수', `${round.me} : ${round.ai}`] as const;
  if (!result) {
    E.sfx.lose();
    E.end('loss', { title: '연결이 끊겼어요', delay: 0.4, stats: [score(), hits, opponent] });
    return;
  }
  const [me, ai] = result.sc ?? [round.me, round.ai];
  if (me > round.me) scored(round, true);
  else if (ai > round.ai) scored(round, false);
  Object.assign(round, { me, ai });
  hud(round);
  const { r } = result;
  if (r === 'win') E.sfx.win();
  else if (r === 'void') E.sfx.draw();
  else E.sfx.lose();
  E.end(r === 'void' ? 'draw' : r, { title: onlineTitle(result), delay: 1, stats: [score(), hits, opponent] });
}

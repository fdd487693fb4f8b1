import { between } from '../../base/geometry.ts';
import { clamp, patch } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { fitArena, followServer, jumped, onScreen } from '../../kits/realtime/online.ts';
import type { SnapSample } from '../../net/match.ts';
import type { HockeySnapshot } from '../../net/wire.ts';
import { bounced, goldenGoal, type Match, type Round, scored, steer, struck } from './round.ts';

// Air hockey online: the player's mallet moves at once, and the rest follows the server's snapshots.

const MARGIN = 24;
/** A mallet's distance from its end line at the start, in arena units. */
const START = 230;

/** Fits the arena into the playfield. `first`: also puts the puck and the mallets in their starting places. */
export function onLayout(round: Round, { arena }: Match, first: boolean): void {
  const { w, h, pr, mr, gw, cr = 1.5 * mr } = arena;
  const view = fitArena(arena, MARGIN);
  const { k } = view;
  patch(round, { ...view, pr: pr * k, mr: mr * k, gw: gw * k, cr: cr * k, trail: [] });
  if (first) {
    round.meA = { x: w / 2, y: h - START };
    patch(round.p, onScreen(round, [w / 2, h / 2]));
    patch(round.ai_, onScreen(round, [w / 2, START]));
  }
  patch(round.me_, onScreen(round, [round.meA.x, round.meA.y]));
}

export function onUpdate(round: Round, match: Match, dt: number): void {
  moveOwn(round, match, dt);
  followServer(round, {
    show: (sample) => show(round, sample),
    onEvent: (code) => onEvent(round, code),
    statRow: () => ['타격', `${round.hits}회`],
    endDelay: 1,
  });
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
  patch(round.me_, onScreen(round, [meA.x, meA.y]));
}

function show(round: Round, { a, b, f }: SnapSample<HockeySnapshot>): void {
  const served = jumped(a.p, b.p);
  if (b.w > 0) round.trail = []; // for the whole wait, as a slow frame can skip the jump
  patch(round.p, onScreen(round, between(a.p, b.p, served ? 1 : f)));
  patch(round.ai_, onScreen(round, between(a.o, b.o, served ? 1 : f)));
  round.wait = b.w;
  round.clock = b.tl ?? round.clock;
  if (b.gg && !round.golden) {
    round.golden = true;
    goldenGoal();
  }
}

function onEvent(round: Round, code: string): void {
  const { p, pr } = round;
  if (code === 'hm') struck(round, true, { x: p.x, y: p.y + pr });
  else if (code === 'ho') struck(round, false, { x: p.x, y: p.y - pr });
  else if (code === 'wl') bounced(round);
  else if (code === 'gm' || code === 'go') scored(round, code === 'gm');
}

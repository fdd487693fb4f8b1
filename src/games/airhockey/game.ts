/*
 * Runs an air hockey match and keeps its whole state in the module's `round`. `init` builds that
 * state; after that an update takes one of two paths: an online match goes to `onUpdate`, a local
 * one to `play`, which gathers both targets, runs `step` and hands the returned events to
 * `playEvent`. A new layout rescales the positions first and then repaints the sprites, whose
 * sizes depend on the table.
 */
import { patch } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { defineGame } from '../../engine/game.ts';
import { lvPick } from '../../engine/levels.ts';
import { extendTrail } from '../../kits/ball.ts';
import { newOnlineState } from '../../kits/realtime/online.ts';
import { endLocalMatch } from '../../kits/realtime/screen.ts';
import about from './about.ts';
import { AI_LV, aiThink, newMind } from './ai.ts';
import { onLayout, onUpdate } from './online.ts';
import { type Body, newRink, type RinkEvent, step, type Target } from './physics.ts';
import { draw, paint } from './picture.ts';
import { bounced, goldenGoal, hud, online, type Round, scored, steer, struck, tableIn } from './round.ts';

const TRAIL = 10;
let round: Round;

export default defineGame(about, {
  init() {
    round = {
      ...newRink(tableIn(E)),
      hits: 0,
      trail: [],
      mind: newMind(),
      upper: new Map(),
      sparks: [],
      goalAt: null,
      metAt: { me: -1, ai: -1, wall: -1 },
      k: 1,
      meA: { x: 0, y: 0 },
      ...newOnlineState(),
    };
    const match = online();
    // The online arena replaces the sizes from `tableIn`, so it must be in place before `paint`
    // makes the sprites.
    if (match) onLayout(round, match, true);
    paint(round);
    hud(round);
  },

  update(dt) {
    const match = online();
    if (match) onUpdate(round, match, dt);
    else play(dt);
    // While a serve waits the puck lies still, so the trail gets no points.
    if (!round.wait) extendTrail(round.trail, round.p.x, round.p.y, TRAIL);
    hud(round);
  },

  down(_x, y, id) {
    // Remembers the half in which a finger came down, so that it keeps its mallet even when it
    // slides across the centre line.
    round.upper.set(id, y < round.mid);
  },

  layout() {
    const match = online();
    if (match) onLayout(round, match, false);
    else refit();
    paint(round);
  },
  draw: (c) => draw(c, round),
  get _s() {
    return round;
  },
});

/** Scales all positions to the new table, so that a resize, as by an address bar, cannot put the puck into a goal. */
function refit(): void {
  const { l, r, t, b } = round;
  const to = tableIn(E);
  // If the table grows from 366 to 549 wide, `kx` is 1.5, and a puck 100 from the left wall ends
  // up 150 from it. Velocities are not scaled.
  const [kx, ky] = [(to.r - to.l) / (r - l), (to.b - to.t) / (b - t)];
  const moved = ({ x, y, vx, vy }: Body): Body => ({ x: to.l + (x - l) * kx, y: to.t + (y - t) * ky, vx, vy });
  const { p, me_, ai_ } = round;
  patch(round, { ...to, p: moved(p), me_: moved(me_), ai_: moved(ai_), trail: [] });
}

// ── a match on this device ───────────────────────────────────────────────────────────────────────────────────────────

function play(dt: number): void {
  if (round.done) return;
  const opponent = E.p2 ? fingerTarget(true) : aiThink(round, round.mind, dt, lvPick(AI_LV, E.level));
  for (const event of step(round, dt, steer(fingerTarget(false), dt), opponent)) playEvent(event);
  if (round.done) finish();
}

/** A mallet's target: a little ahead of its finger, so that the finger does not hide it. */
function fingerTarget(top: boolean): Target {
  const mallet = top ? round.ai_ : round.me_;
  const finger = E.p2 ? touchIn(top) : E.pointer.down && E.pointer;
  // Without a finger the mallet is its own target, which makes `step` leave the upper one where it
  // stands.
  return finger ? { x: finger.x, y: finger.y + (top ? 0.6 : -0.6) * round.mr } : mallet;
}
const touchIn = (top: boolean) =>
  [...E.touches].find(([id, { y }]) => (round.upper.get(id) ?? y < round.mid) === top)?.[1];

function playEvent(event: RinkEvent): void {
  if (event.type === 'hit') struck(round, event.me, event);
  else if (event.type === 'wall') bounced(round);
  else if (event.type === 'golden') goldenGoal();
  else {
    scored(round, event.me);
    // The new serve needs a fresh mind and an empty trail, else the trail would run from the goal
    // to the serving spot.
    patch(round, { trail: [], mind: newMind(round.mind.back) });
  }
}

function finish(): void {
  // With two players on one device somebody at the table has won, whichever side it is.
  if (round.me > round.ai || E.p2) E.sfx.win();
  else E.sfx.lose();
  endLocalMatch(round, ['타격', `${round.hits}회`], 1);
}

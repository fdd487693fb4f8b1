import { clamp, lerp, patch } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { defineGame } from '../../engine/game.ts';
import { lvPick } from '../../engine/levels.ts';
import { extendTrail } from '../../kits/ball.ts';
import type { PlayEvent } from '../../kits/realtime/rules.ts';
import { endLocalMatch } from '../../kits/realtime/screen.ts';
import { heldAxes } from '../../kits/steer.ts';
import about from './about.ts';
import { AI_LV, misreading, moveAi, newMind } from './ai.ts';
import { moveOwn, onLayout, onUpdate } from './online.ts';
import { draw } from './picture.ts';
import { bounced, hudUpdate, KEY_SPEED, localCourt, newRound, online, type Round, scored, struck } from './round.ts';
import { paddleX, step } from './rules.ts';

const TRAIL = 12;
/** Pixels that the paddle moves for each pixel of a drag. */
const DRAG_GAIN = 1.35;
/** With two players: how fast a finger pulls its paddle, in px/s. */
const PULL_SPEED = 2400;

let round: Round;

export default defineGame(about, {
  init() {
    round = newRound();
    const match = online();
    if (match) onLayout(round, match, true);
    hudUpdate(round);
  },

  update(dt) {
    const match = online();
    if (match) onUpdate(round, match, dt);
    else play(dt);
    if (!round.wait) extendTrail(round.trail, round.bx, round.by, TRAIL);
    hudUpdate(round);
  },

  move(_x, _y, dx, _dy, id) {
    if (E.p2 || id !== E.pointer.id) return;
    const match = online();
    if (match) moveOwn(round, match, DRAG_GAIN * dx);
    else shift('px', DRAG_GAIN * dx);
  },

  layout() {
    const match = online();
    if (match) onLayout(round, match, false);
    else refit();
  },
  draw: (c) => draw(c, round),
  get _s() {
    return round;
  },
});

/** Keeps the ball's place between the paddles, so that a resize, as by an address bar, cannot cost a point. */
function refit(): void {
  const { w, ay, py, bx, by } = round;
  const to = localCourt();
  patch(round, { ...to, bx: (bx * to.w) / w, by: lerp(to.ay, to.py, (by - ay) / (py - ay)), trail: [] });
  shift('px', 0);
  shift('ax', 0);
}

// ── a match on this device ───────────────────────────────────────────────────────────────────────────────────────────

function play(dt: number): void {
  if (E.p2) touch2p(dt);
  else {
    shift('px', heldAxes().x * KEY_SPEED * dt);
    moveAi(round, round.mind, lvPick(AI_LV, E.level), dt);
  }
  for (const event of step(round, dt)) playEvent(event);
  if (round.done) endLocalMatch(round, ['최장 랠리', `${round.maxRally}회`]);
}

function shift(paddle: 'px' | 'ax', pixels: number): void {
  round[paddle] = paddleX(round, round[paddle] + pixels);
}

/** Two players: A and D move the bottom paddle, the arrows the top one, and each finger pulls the paddle of its half. */
function touch2p(dt: number): void {
  const held = (key: string) => (E.keys[key] ? KEY_SPEED * dt : 0);
  shift('px', held('d') - held('a'));
  shift('ax', held('ArrowRight') - held('ArrowLeft'));
  for (const { x, y } of E.touches.values()) {
    const paddle = y > (round.ay + round.py) / 2 ? 'px' : 'ax';
    shift(paddle, clamp(x - round[paddle], -PULL_SPEED * dt, PULL_SPEED * dt));
  }
}

function playEvent(event: PlayEvent): void {
  if (event.type === 'wall') bounced(round);
  else if (event.type === 'hit') {
    struck(round, event.me);
    round.mind.aimErr = misreading(round, lvPick(AI_LV, E.level));
  } else {
    scored(round, event.me);
    patch(round, { trail: [], mind: newMind() });
  }
}

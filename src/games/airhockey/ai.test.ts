/*
 * Lets the computer play in the real physics, on a table without a screen. One test sets two
 * levels against each other over whole matches by turning the table round for the lower mallet;
 * the others put a resting puck in an awkward spot and run frames until it is hit or gets away.
 * Seeded random numbers make each run repeat exactly.
 */
import { expect, test } from 'vitest';
import { rng } from '../../base/seed.ts';
import type { Level } from '../../base/terms.ts';
import { lvPick } from '../../engine/levels.ts';
import { AI_LV, aiThink, newMind } from './ai.ts';
import { type Body, newRink, type Rink, step } from './physics.ts';

const FRAME = 1 / 60;
const TABLE = { l: 12, r: 378, t: 74, b: 826, mid: 450, pr: 18, mr: 30, cr: 45, gw: 156, px: 1 };

/** The table as it looks from the other end: so the computer can hold the lower mallet, too. */
function turned(rink: Rink): Rink {
  // A half turn: with l 12 and r 378, x 100 becomes 290, and both parts of the velocity change
  // sign.
  const turn = ({ x, y, vx, vy }: Body) => ({ x: rink.l + rink.r - x, y: rink.t + rink.b - y, vx: -vx, vy: -vy });
  const { p, me_, ai_, me, ai } = rink;
  // The goals swap as well, because `aiThink` speeds a mallet up with `me`, the goals of its
  // opponent.
  return { ...rink, p: turn(p), me_: turn(ai_), ai_: turn(me_), me: ai, ai: me };
}

/** Goals of the two levels in so many matches. */
function series(low: Level, high: Level, matches: number): [number, number] {
  const rnd = rng(11);
  const goals: [number, number] = [0, 0];
  for (let match = 0; match < matches; match++) {
    const rink = newRink(TABLE, rnd);
    let minds = [newMind(), newMind()];
    while (!rink.done) {
      const lower = aiThink(turned(rink), minds[0], FRAME, lvPick(AI_LV, low), rnd);
      const upper = aiThink(rink, minds[1], FRAME, lvPick(AI_LV, high), rnd);
      // Turns the lower side's target back to the real table; the spread keeps its `maxV`. Both
      // targets are computed before `step` moves anything, so neither side sees the other's new
      // move.
      const target = { ...lower, x: rink.l + rink.r - lower.x, y: rink.t + rink.b - lower.y };
      // After a goal the puck jumps to its serve, so a lagging view or an unfinished swing from
      // before must not carry over.
      if (step(rink, FRAME, target, upper, rnd).some(({ type }) => type === 'goal')) minds = [newMind(), newMind()];
    }
    goals[0] += rink.me;
    goals[1] += rink.ai;
  }
  return goals;
}

test.each([
  ['easy', 'normal'],
  ['easy', 'hard'],
] as const)('%s loses to %s, but scores', (low, high) => {
  const [weak, strong] = series(low, high, 6);
  expect(strong).toBeGreaterThan(1.5 * weak);
  expect(weak).toBeGreaterThan(0);
});

/** Upper half of a live table: the puck lies still here, and the computer's mallet stands there. */
function resting(puck: { x: number; y: number }, mallet: { x: number; y: number }) {
  const rnd = rng(5);
  const still = { vx: 0, vy: 0 };
  // `newRink` starts with a serve under way; without `wait: 0` the puck could not be hit at first.
  const rink = Object.assign(newRink(TABLE, rnd), {
    wait: 0,
    p: { ...puck, ...still },
    ai_: { ...mallet, ...still },
  });
  const mind = newMind();
  // The lower mallet is its own target and so stands still.
  const next = () => step(rink, FRAME, rink.me_, aiThink(rink, mind, FRAME, AI_LV.normal, rnd), rnd);
  return { rink, next };
}

test.each([120, 195, 270])('from before its own goal it clears the puck sideways, coming from %i', (x) => {
  const { rink, next } = resting({ x: 200, y: TABLE.t + 40 }, { x, y: TABLE.t + 130 });
  while (!next().some(({ type }) => type === 'hit'));
  expect(Math.abs(rink.p.vx)).toBeGreaterThan(2 * Math.abs(rink.p.vy));
});

test.each([
  ['in a corner', 40, TABLE.t + 24],
  ['at the end wall', 95, TABLE.t + 18],
  ['at a side wall', 31, 250],
])('it works a puck free that is stuck %s', (_, x, y) => {
  const { rink, next } = resting({ x, y }, { x: 195, y: TABLE.t + 60 });
  let seconds = 0;
  // The puck counts as free once it reaches the centre line; the cap of ten seconds ends the loop
  // if it never does.
  for (; rink.p.y < rink.mid && seconds < 10; seconds += FRAME) next();
  expect(seconds).toBeLessThan(10);
});

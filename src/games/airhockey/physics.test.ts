/*
 * Checks the match rules and the puck's motion by calling `step` on a table built by hand. `live`
 * skips the serve and places the puck, and `still` advances a frame with both mallets as their own
 * targets, so that they stay put. `step` changes the rink in place, so the tests read the results
 * from the same object and from the returned events.
 */
import { describe, expect, test } from 'vitest';
import { rng } from '../../base/seed.ts';
import { newRink, type Rink, step, TIME } from './physics.ts';

const TABLE = { l: 12, r: 378, t: 60, b: 760, mid: 410, pr: 18, mr: 30, cr: 45, gw: 156, px: 1 };
const FRAME = 1 / 60;

/** A live table with the puck here, at this speed, and both mallets out of the way. */
function live(p: Partial<Rink['p']>, state: Partial<Rink> = {}): Rink {
  const rink = Object.assign(
    newRink(TABLE, () => 0.5),
    { wait: 0 },
    state,
  );
  Object.assign(rink.p, { x: 195, y: 410, vx: 0, vy: 0 }, p);
  return rink;
}
const still = (rink: Rink, dt = FRAME) => step(rink, dt, rink.me_, rink.ai_, () => 0.5);
const speed = ({ p }: Rink) => Math.hypot(p.vx, p.vy);

describe('the match', () => {
  test('stands still while a serve waits, mallets apart', () => {
    const rink = newRink(TABLE);
    // A copy, since `step` works on the rink itself.
    const { p } = structuredClone(rink);
    step(rink, 0.5, { x: 100, y: 0 }, { x: Number.NaN, y: 900 });
    // While the serve waits, mallets move but the clock does not. The lower one stops 0.6 radii
    // below the centre line, at 410 + 18 = 428, the upper one at 392; the NaN leaves x at 195.
    expect([rink.p, rink.clock, rink.me_.x, rink.me_.y]).toEqual([p, TIME, 100, 428]);
    expect([rink.ai_.x, rink.ai_.y]).toEqual([195, 392]);
    // This step uses up the remaining 0.3 s of the wait without touching the clock; the next one
    // starts it.
    step(rink, 0.5, rink.me_, rink.ai_);
    still(rink);
    expect(rink.clock).toBeLessThan(TIME);
  });

  test.each([
    // goals so far, the side that scores, then: goals, over
    [[3, 3], true, [4, 3], false],
    [[4, 4], false, [4, 5], true],
    [[4, 0], true, [5, 0], true],
  ])('from %j, a goal of the lower side %j makes %j', ([me, ai], low, after, over) => {
    // A goal counts once the puck's centre is a radius past the end line, above 42 or below 778.
    // At 900 px/s a sub-step of 1/240 s covers 3.75 px, which takes it from 45 to 41.25.
    const rink = live({ y: low ? 45 : 775, vy: low ? -900 : 900 }, { me, ai });
    expect(still(rink)).toContainEqual({ type: 'goal', me: low });
    expect([rink.me, rink.ai, rink.done]).toEqual([...after, over]);
    if (!over) expect([rink.wait, rink.p.y < rink.mid]).toEqual([0.8, low]); // served to whom it hurt
  });

  test('is won by who leads when the time is up, else by the next goal', () => {
    // The clock has less left than one frame, so it runs out in this step, before the puck moves.
    const ahead = live({}, { me: 3, ai: 1, clock: 0.01 });
    expect([still(ahead), ahead.done]).toEqual([[], true]);

    const level = live({}, { me: 2, ai: 2, clock: 0.01 });
    expect([still(level), level.done]).toEqual([[{ type: 'golden' }], false]);
    Object.assign(level.p, { y: 45, vy: -900 });
    still(level);
    expect([level.me, level.done]).toEqual([3, true]);
  });
});

describe('the puck', () => {
  // A bounce keeps 0.9 of the speed: 400 becomes 360. The goal's mouth reaches 78 - 5.4 = 72.6 px
  // either side of 195, so it begins at 122.4, between the last two cases.
  test.each([
    [{ x: 20, vx: -400 }, { vx: 360 }],
    [{ x: 370, vx: 400 }, { vx: -360 }],
    [{ x: 100, y: 66, vy: -400 }, { vy: 360 }],
    [{ x: 122, y: 66, vy: -400 }, { vy: 360 }], // just beside the goal
    [{ x: 124, y: 66, vy: -400 }, { vy: -400 }], // just inside
  ])('at %j meets the wall or the goal', (from, to) => {
    const rink = live(from);
    // So short a step that gliding and slowing down do not blur the result.
    still(rink, 1e-6);
    expect(rink.p).toMatchObject(Object.fromEntries(Object.entries(to).map(([k, v]) => [k, expect.closeTo(v, 1)])));
  });

  test('never leaves a mallet faster than it may', () => {
    const rink = live({ y: 500, vy: 1400 });
    Object.assign(rink.me_, { x: 195, y: 560 });
    // The two meet at about 1400 + 2600 px/s, which would throw the puck back at some 6200; the
    // cap cuts that to 1500.
    expect(step(rink, FRAME, { x: 195, y: 440 }, rink.ai_)).toContainEqual(
      expect.objectContaining({ type: 'hit', me: true }),
    );
    expect(rink.p.vy).toBeLessThan(-1400);
    expect(speed(rink)).toBeLessThanOrEqual(1500);
  });

  test('slips out of a corner into which a mallet presses it', () => {
    const rink = live({ x: 40, y: 735 });
    Object.assign(rink.me_, { x: 80, y: 690 });
    let free = 0;
    for (let i = 0; i < 60 && !free; i++) {
      step(rink, FRAME, { x: 20, y: 760 }, rink.ai_);
      const { p, me_ } = rink;
      // Puck and mallet touch at 48. `yieldTo` tolerates an overlap of half a pixel, hence the
      // slightly lower bound.
      expect(Math.hypot(p.x - me_.x, p.y - me_.y)).toBeGreaterThan(47);
      if (Math.hypot(p.x - 40, p.y - 735) > 60) free = i;
    }
    expect(free).toBeGreaterThan(0);
  });

  test('stays on the table, whatever the mallets do', () => {
    const rnd = rng(3);
    const rink = newRink(TABLE, rnd);
    const anywhere = () => ({ x: rnd() * 390, y: rnd() * 800 });
    for (let i = 0; i < 20_000 && !rink.done; i++) {
      step(rink, rnd() / 20, anywhere(), anywhere(), rnd);
      const { x, y } = rink.p;
      expect(x).toBeGreaterThanOrEqual(30 - 1e-9);
      expect(x).toBeLessThanOrEqual(360 + 1e-9);
      // The longest step is 1/20 s, so a sub-step moves the puck at most 18.75 px beyond the 368
      // at which a goal counts, which gives 386.75.
      expect(Math.abs(y - 410)).toBeLessThan(390); // a little way into a goal
      expect(speed(rink)).toBeLessThanOrEqual(1501);
    }
    expect(rink.done).toBe(true);
  });
});

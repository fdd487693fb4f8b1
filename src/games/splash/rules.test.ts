/*
 * Plays the splash rules without a screen and compares the resulting numbers with the balance of
 * the game. Cases mostly set up a still match, put two opposing units where they are needed, act
 * through the same functions as the app, and let simulated time pass in fixed steps. Randomness is
 * seeded before each case, so even whole AI matches come out the same on every run. Distances and
 * waits are chosen close to a limit, so a change to a range, radius or duration is likely to show
 * here.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { rng } from '../../base/seed.ts';
import { patch } from '../../base/util.ts';
import { blocked, Z } from './field.ts';
import { type HeroId, lineUp } from './heroes.ts';
import { type AiLevelId, damage, fire, moveUnit, newGame, type SplashState, seen, special } from './rules.ts';
import { step, winnerOf } from './step.ts';

const DT = 1 / 60;
/**
 * Y grows downwards, so this points from team 0's home towards the enemy's.
 */
const UP = { ang: -Math.PI / 2 };

// A new generator for each test restarts the sequence, so no result depends on test order. `void`
// matters: Vitest would take the returned spy, a function, for a cleanup and call it.
beforeEach(() => void vi.spyOn(Math, 'random').mockImplementation(rng(1)));

/** A match in which nobody acts. `hero` (seat 0) and the enemy squirrel (seat 3) stand at the given points. */
function scene(hero: HeroId, [x, y]: readonly number[], [foeX, foeY]: readonly number[]) {
  const g = newGame(lineUp([hero]));
  // Units spawn with `cd` 0.5, which would refuse a shot at time 0.
  for (const unit of g.units) patch(unit, { ai: false, cd: 0 });
  const [me, foe] = [g.units[0], g.units[3]];
  patch(me, { x, y });
  patch(foe, { x: foeX, y: foeY });
  return { g, me, foe };
}
function run(g: SplashState, seconds: number): void {
  // Rounding keeps a quotient that lands slightly beside a whole number from adding or losing a
  // step.
  for (let i = 0; i < Math.round(seconds / DT); i++) step(g, DT);
}

// The number is the home place. Squirrel, rabbit and hedgehog prefer 0, 1 and 2, and a repeated
// hero takes a place that is left. "constructor" is inherited by every plain object, so a careless
// lookup would accept it as a hero.
test.each([
  [[], 'squirrel 0, hedgehog 2, rabbit 1'],
  [['rabbit'], 'rabbit 1, squirrel 0, hedgehog 2'],
  [['squirrel', 'constructor', 'squirrel'], 'squirrel 0, hedgehog 2, squirrel 1'],
  [['hedgehog', 'hedgehog', 'hedgehog'], 'hedgehog 2, hedgehog 0, hedgehog 1'],
])('the picks %j line up as %s', (picks, expected) => {
  const team = lineUp(picks).slice(0, 3);
  expect(team.map(({ hero, k }) => `${hero} ${k}`).join(', ')).toBe(expected);
});

describe('water', () => {
  test.each([
    ['a drop hits in the open', 'squirrel', [280, 600], [280, 400], 6],
    ['a drop falls short', 'squirrel', [280, 600], [280, 320], 0],
    ['a jet flies further', 'rabbit', [280, 600], [280, 320], 19],
    ['a fence stops a jet', 'rabbit', [130, 700], [130, 600], 0],
    ['a balloon flies over a fence', 'hedgehog', [130, 700], [130, 600], 17],
    ['a balloon bursts at the end of its range', 'hedgehog', [280, 600], [280, 295], 17],
  ] as const)('%s', (_, hero, from, to, expected) => {
    const { g, me, foe } = scene(hero, from, to);
    // The second shot comes at the same instant and is refused by the cooldown that the first one
    // set. `at` matters to the balloon alone.
    expect([fire(g, me, { ...UP, at: foe }), fire(g, me, UP)]).toEqual([true, false]);
    run(g, 1);
    expect(foe.H.hp - foe.hp).toBe(expected);
  });

  // The hedgehog's four outer balloons land 72 away with a radius of 58, so only the central one
  // reaches the foe. The rabbit's foe is 600 away, just inside the beam's 620.
  test.each([
    ['squirrel', [280, 660], 14 * 5],
    ['hedgehog', [280, 520], 16],
    ['rabbit', [280, 100], 38], // behind a fence
  ] as const)("the %s's special needs a full charge and spends it", (hero, to, expected) => {
    const { g, me, foe } = scene(hero, [280, 700], to);
    // The running cooldown shows that a special ignores it.
    patch(me, { charge: 0.99, cd: 1 });
    expect(special(g, me, UP)).toBe(false);
    me.charge = 1;
    expect(special(g, me, { ...UP, at: foe })).toBe(true);
    run(g, 1.5);
    // Spending sets the charge to 0, then the special's own damage refills it: 14 drops of 5 give
    // 70 / 95.
    expect([foe.H.hp - foe.hp, me.charge]).toEqual([expected, expect.closeTo(expected / 95)]);
  });

  test('95 points of damage fill the special, in whatever pieces', () => {
    const { g, me, foe } = scene('squirrel', [280, 700], [280, 600]);
    for (let i = 0; i < 19; i++) damage(g, foe, 5, me);
    expect(special(g, me, UP)).toBe(true);
  });

  test('a balloon counts for a thrower who has fallen since; the fallen come back at home after 3 s', () => {
    const { g, me, foe } = scene('hedgehog', [280, 700], [280, 600]);
    // A fresh hit holds off drying. Otherwise 0.55 s of flight at 14% of 140 per second would add
    // about 11, and 21 would survive the balloon's 17.
    patch(foe, { hp: 10, hurtT: 0 });
    fire(g, me, { ...UP, at: foe });
    damage(g, me, 999, foe);
    run(g, 2.9);
    expect([me.kills, me.deaths, foe.kills, me.y, fire(g, me, UP)]).toEqual([1, 1, 1, 700, false]);
    run(g, 0.2);
    expect(me).toMatchObject({ dead: 0, hp: 175, x: 390, y: 942 });
  });

  test('a unit dries only 2.5 s after its last hit and its last shot', () => {
    const { g, me } = scene('squirrel', [280, 700], [50, 50]);
    damage(g, me, 100);
    run(g, 2);
    fire(g, me, UP);
    // The hit is now 4.4 s old but the shot only 2.4 s, so nothing has dried yet. The next 1.1 s
    // leave one second of drying.
    run(g, 2.4);
    expect(me.hp).toBe(40);
    run(g, 1.1);
    expect(me.hp).toBeCloseTo(40 + 0.14 * 140, 0);
  });
});

test('a bush hides a unit until it fires, is hit, or an enemy comes close', () => {
  const { g, me, foe } = scene('squirrel', [280, 530], [40, 530]);
  const seenAfter = (act: () => unknown) => {
    // This wait outlasts both the 1 s after a shot and the 0.6 s after a hit, so each act starts
    // from a hidden foe.
    run(g, 1.1);
    act();
    return seen(g, foe, 0);
  };
  // The acts run in order on one match. The last puts the viewer 109 away from the foe, just under
  // the 110 at which a bush stops hiding.
  const acts = [() => fire(g, foe, UP), () => {}, () => damage(g, foe, 1), () => patch(me, { x: 149 })];
  expect(acts.map(seenAfter)).toEqual([true, false, true, true]);
});

// A squirrel walks 150 a second, so 0.1 s at (0.6, -0.8) is 9 across and 12 up; the fence cancels
// only the 12.
test.each([
  ['slides along a fence', [130, 679], [0.6, -0.8], [139, 679]],
  ['leaves a fence by the nearest side', [130, 645], [0, 0], [130, 623]],
  ['stays in the field', [20, 980], [-0.6, 0.8], [17, 983]],
])('a unit %s', (_, from, [dx, dy], to) => {
  const { me } = scene('squirrel', from, [0, 0]);
  moveUnit(me, dx, dy, 0.1);
  expect([me.x, me.y]).toEqual(to);
});

describe('the zone', () => {
  test('blooms only for a team that holds it alone, and faster with more units', () => {
    // A unit exactly on the rim does not count as inside, so the foe contests nothing until it
    // moves one unit inwards.
    const { g, me, foe } = scene('squirrel', [Z.x, Z.y], [Z.x + Z.r, Z.y]);
    const owners: number[] = [];
    g.fx = { owner: (owner) => owners.push(owner) };
    run(g, 17);
    expect(g.zone).toEqual([expect.closeTo(50), 0]);
    foe.x--;
    run(g, 5);
    me.y = 900;
    for (const unit of g.units.slice(3)) patch(unit, { x: Z.x, y: Z.y });
    run(g, 24.2);
    // Elements are evaluated left to right, so the steps run between the two readings. Three units
    // need about 24.3 s for the full bloom, while one took 17 s for half.
    expect([g.zone[0], step(g, DT), step(g, 0.1), g.zone[1]]).toEqual([expect.closeTo(50), false, true, 100]);
    expect([owners, winnerOf(g)]).toEqual([[0, -1, 1], 1]);
  });

  // The exact bloom decides: 50.4 beats 50.3 although the result screen would show 50% for both.
  test.each([
    [50.4, 50.3, 0],
    [50, 50, -1],
  ])('when time is up, %f against %f gives %i', (ours, theirs, winner) => {
    const { g } = scene('squirrel', [280, 900], [280, 100]);
    patch(g, { time: 0.01, zone: [ours, theirs] });
    expect([step(g, DT), winnerOf(g)]).toEqual([true, winner]);
  });
});

describe('the AI', () => {
  test.each([
    ['crosses', [130, 700, 130, 600], true],
    ['grazes the corner of', [180, 630, 200, 650], true],
    ['ends before', [130, 700, 130, 663], false],
    ['runs beside', [191, 700, 191, 600], false],
  ])('judges a line of fire that %s a fence', (_, [ax, ay, bx, by], expected) => {
    expect(blocked({ x: ax, y: ay }, { x: bx, y: by })).toBe(expected);
  });

  test('finds its way around the fences into the zone, from every spawn point', () => {
    const g = newGame(lineUp([]));
    // The flag stops fire and damage but not walking, so no knock-out disturbs the count.
    g.over = true; // nobody fires
    run(g, 15);
    expect(g.count).toEqual([3, 3]);
  });

  test('walks home when it is nearly soaked', () => {
    const { g, me } = scene('squirrel', [210, 700], [280, 50]);
    // A fresh hit keeps the unit from drying and so from changing its mind on the way.
    patch(me, { ai: true, hp: 20, hurtT: 0 });
    run(g, 0.5);
    expect(me.y).toBeGreaterThan(760);
  });

  test("the player's team-mates beat the easy level and lose to the hard one", () => {
    // The eight matches draw on one continuing random sequence, so they differ from each other but
    // repeat on each run. Draws do not count as wins.
    const winsAgainst = (level: AiLevelId) =>
      Array.from({ length: 8 }, () => {
        const g = newGame(lineUp([]), { lv: ['mate', level] });
        // `step` returns true once the match is decided, so the loop needs no body.
        while (!step(g, 1 / 30));
        return winnerOf(g);
      }).filter((winner) => winner === 0).length;
    expect(winsAgainst('easy')).toBeGreaterThan(6);
    expect(winsAgainst('hard')).toBeLessThan(4);
  });
});

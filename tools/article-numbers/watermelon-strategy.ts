// What each fruit costs, earns and covers, and how four ways of aiming fare in the game's physics.

import { type Rng, rng } from '../../src/base/seed.ts';
import { type Ball, STEP, step } from '../../src/games/watermelon/physics.ts';
import { boxIn, hangsAt, lineOf, nextKind, radius, WATERMELON, WM } from '../../src/games/watermelon/rules.ts';
import { mean, percent, shareOf, upTo } from './stats.ts';

const box = boxIn({ W: 390, top: 80, bottom: 844 });
const areaOf = (kind: number): number => Math.PI * radius(kind, box) ** 2;
/**
 * Only the part of the box between the line and the floor counts. Since y grows downwards, the
 * line's y is taken from the floor's.
 */
const room = box.w * (box.y + box.h - lineOf(box));
const KINDS = [...WM.names.keys()];

console.table(
  KINDS.map((kind) => ({
    name: WM.names[kind],
    blueberries: 2 ** kind,
    points: WM.pts[kind],
    width: percent(2 * WM.r[kind]),
    areaOfTheTwoBefore: kind ? percent(areaOf(kind) / (2 * areaOf(kind - 1))) : '',
  })),
);
const coverOf = (kinds: readonly number[]) => percent(kinds.reduce((sum, kind) => sum + areaOf(kind), 0) / room);
console.log(`Of the room below the line: a watermelon ${coverOf([WATERMELON])}, two pumpkins ${coverOf([9, 9])}`);
console.log(`One of each smaller fruit ${coverOf(KINDS.slice(0, -1))}`);

// Evenly spaced draws give the exact chances.
const dropped = upTo(1000).map((i) => nextKind(() => (i - 0.5) / 1000));
const perDrop = mean(dropped.map((kind) => 2 ** kind));
/**
 * Two of a kind merge into one of the next, so a watermelon holds 2 ** WATERMELON blueberries. The
 * quotient assumes that no fruit is left over.
 */
const drops = 2 ** WATERMELON / perDrop;
console.log(`Drops: ${KINDS.slice(0, WM.drop).map((kind) => shareOf(dropped, (each) => each === kind))}`);
console.log(`${perDrop} blueberries a drop, ${drops} drops and ${drops * WM.cooldown} s a watermelon`);

// ── played rounds ────────────────────────────────────────────────────────────────────────────────────────────────────

const ROUNDS = 100;
const SECONDS_PER_DROP = 1;

interface Fruit extends Ball {
  /** In seconds from the start of the round. */
  readonly bornAt: number;
}
/** Returns where to drop a fruit, from 0 at the left wall to 1 at the right. */
type Aim = (kind: number, fruits: readonly Fruit[], rand: Rng) => number;

/** The fruit that one dropped at `aim` would touch first. */
function firstHit(aim: number, kind: number, fruits: readonly Fruit[]): Fruit | undefined {
  const [x, r] = [hangsAt(aim, kind, box), radius(kind, box)];
  // The height of the falling fruit's centre when the rims meet, by Pythagoras: with radii that
  // add up to 50, an offset of 30 and a fruit at y 500, it is 500 - 40 = 460. The smallest y is
  // touched first.
  const touchesAt = (fruit: Fruit) => fruit.y - Math.sqrt((fruit.r + r) ** 2 - (fruit.x - x) ** 2);
  // The filter also keeps the root above real. If nothing lies below, the result is undefined.
  return fruits.filter((fruit) => Math.abs(fruit.x - x) < fruit.r + r).sort((a, b) => touchesAt(a) - touchesAt(b))[0];
}

const AIMS = upTo(41).map((i) => (i - 1) / 40);
/**
 * Tries the aims from the left in steps of 0.025 and takes the first that fits. An aim of 0 is a
 * valid find, so the players fall back with `??`.
 */
const atTwin = (kind: number, fruits: readonly Fruit[]) =>
  AIMS.find((aim) => firstHit(aim, kind, fruits)?.kind === kind);
const bySize: Aim = (kind) => 1 - kind / (WM.drop - 1);

const PLAYERS: Readonly<Record<string, Aim>> = {
  middle: () => 0.5,
  random: (_kind, _fruits, rand) => rand(),
  bySize,
  twinOrRandom: (kind, fruits, rand) => atTwin(kind, fruits) ?? rand(),
  twinOrBySize: (kind, fruits, rand) => atTwin(kind, fruits) ?? bySize(kind, fruits, rand),
};

/** One round for points. Merging and overflowing follow the game's hooks, which need a browser. */
function play(seed: number, aim: Aim) {
  // Two streams, so that the fruits of a seed do not depend on how many random numbers the aim
  // draws.
  const [supply, rand] = [rng(seed), rng(-seed)];
  let fruits: Fruit[] = [];
  let [score, top, overT] = [0, 0, 0];
  const add = (kind: number, x: number, y: number, vx: number, vy: number, bornAt: number) =>
    fruits.push({ kind, r: radius(kind, box), x, y, vx, vy, met: false, bornAt });

  for (let steps = 0; overT < WM.overT; steps++) {
    const now = steps * STEP;
    if (steps % Math.round(SECONDS_PER_DROP / STEP) === 0) {
      const kind = nextKind(supply);
      add(kind, hangsAt(aim(kind, fruits, rand), kind, box), box.y - 0.8 * radius(kind, box) - 6, 0, 0, now);
    }
    for (const [a, b] of step(fruits, box)) {
      const kind = a.kind + 1;
      fruits = fruits.filter((fruit) => fruit !== a && fruit !== b);
      // Two watermelons give a kind above WATERMELON: they earn the bonus, and no fruit takes
      // their place.
      score += kind > WATERMELON ? WM.bonus : WM.pts[kind];
      top = Math.max(top, kind);
      if (kind <= WATERMELON) add(kind, (a.x + b.x) / 2, (a.y + b.y) / 2, (a.vx + b.vx) / 2, (a.vy + b.vy) / 2, now);
    }
    // A fruit counts once its grace period is past, its upper edge is above the line and it is
    // slow up or down, so one that is just dropping in does not end the round.
    const isOver = ({ bornAt, y, r, vy }: Fruit) =>
      now - bornAt > WM.grace && y - r < lineOf(box) && Math.abs(vy) < 0.5 * box.w;
    // Time over the line drains twice as fast as it builds up: 1 s over is forgotten after 0.5 s.
    overT = Math.max(0, overT + (fruits.some(isOver) ? STEP : -2 * STEP));
  }
  return { score, top };
}

for (const [name, aim] of Object.entries(PLAYERS)) {
  const rounds = upTo(ROUNDS).map((seed) => play(seed, aim));
  // `top` can exceed WATERMELON, and a round that got that far has passed the pumpkin, so `>=`
  // counts it in both shares.
  const [pumpkin, watermelon] = [WATERMELON - 1, WATERMELON].map((kind) => shareOf(rounds, ({ top }) => top >= kind));
  console.log(`${name}: mean ${mean(rounds.map(({ score }) => score))}, pumpkin ${pumpkin}, watermelon ${watermelon}`);
}

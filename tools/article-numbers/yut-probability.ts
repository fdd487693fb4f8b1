// The odds of yut's throws, the chance of being caught, and the lengths of the routes. All are exact.

import {
  YUT_HOME,
  YUT_NAMES,
  YUT_OUT,
  type YutState,
  yutMoveIn,
  yutNew,
  yutRem,
  yutSteps,
  yutThrow,
} from '../../src/games/yut/rules.ts';
import { mean, percent, upTo } from './stats.ts';

/** The results of the 16 ways in which four sticks can fall. */
const FALLS = upTo(16).map((bits) => {
  let stick = 0;
  return yutThrow(() => ((bits >> stick++) & 1) * 0.9);
});
const chanceOf = (steps: number): number => FALLS.filter((fall) => fall === steps).length / FALLS.length;
const RESULTS = [...new Set(FALLS)].sort();
const throwsAgain = (steps: number): boolean => steps >= 4;

console.table(RESULTS.map((steps) => ({ name: YUT_NAMES[steps], steps, sixteenths: 16 * chanceOf(steps) })));
const again = FALLS.filter(throwsAgain).length / FALLS.length;
console.log(`Steps per throw ${mean(FALLS)}, per turn ${mean(FALLS) / (1 - again)}; another throw ${percent(again)}`);
console.log(`No mo in 16 throws ${percent((1 - chanceOf(5)) ** 16)}`);

/** No shortcut begins on the nine stations from here on. */
const CHASER = 11;
/** Longer series of throws are too rare to show in the first decimal. */
const MAX_THROWS = 6;

/** One piece of seat 0 on `CHASER`, and one of seat 1 `gap` stations ahead. */
function chase(gap: number, pend: number[]): YutState {
  const pieceAt = (at: number) => [{ at, tr: upTo(at) }];
  return { ...yutNew(2), pc: [pieceAt(CHASER), pieceAt(CHASER + gap)], pend, bonus: 0 };
}

function canCatch(state: YutState): boolean {
  return state.pend.some((_, i) => {
    const next = structuredClone(state);
    const move = yutMoveIn(next, i, next.pc[0][0].at);
    return move !== null && (move.got > 0 || canCatch(next));
  });
}

/** The chance of a catch in a whole turn that has begun with the throws `thrown`. */
function catchChance(gap: number, thrown: number[] = []): number {
  return RESULTS.reduce((sum, steps) => {
    const throws = [...thrown, steps];
    const goesOn = throwsAgain(steps) && throws.length < MAX_THROWS;
    return sum + chanceOf(steps) * (goesOn ? catchChance(gap, throws) : Number(canCatch(chase(gap, throws))));
  }, 0);
}
console.table([-1, ...upTo(8)].map((gap) => ({ gap, caught: percent(catchChance(gap)) })));

/** Steps from home until a piece is out, if it stops on the given stations. */
function routeLength(stops: readonly number[]): number {
  const starts = [YUT_HOME, ...stops];
  const legs = stops.map((stop, i) => yutSteps(starts[i], YUT_OUT).indexOf(stop) + 1);
  return legs.reduce((sum, steps) => sum + steps, yutRem(starts[stops.length]));
}
console.table([[], [10], [5], [5, 23]].map((stops) => ({ stops: stops.join(), steps: routeLength(stops) })));

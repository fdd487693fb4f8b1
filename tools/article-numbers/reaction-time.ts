// The grades of the reaction test, what one slow try does to a record, and the odds of tapping without looking.

import { averageOf, MIN_REACTION_MS, ROUNDS, TIERS, tier, WAIT } from '../../src/games/reaction/rules.ts';
import { percent } from './stats.ts';

console.log(`Grades: ${TIERS.map(([below, name]) => `${name} under ${below}`).join(', ')}, else ${tier(Infinity)}`);
console.log(`False start under ${MIN_REACTION_MS} ms; waits in seconds ${JSON.stringify(WAIT)}`);
console.table([60, 90, 120, 144].map((hertz) => ({ hertz, frameMs: (1000 / hertz).toFixed(1) })));

console.table(
  [
    [240, 240, 240, 240, 240],
    [240, 240, 240, 240, 190],
    [240, 240, 240, 240, 400],
    [240, 240, 240, 240, 600],
  ].map((times) => ({ times: times.join(' '), record: averageOf(times), grade: tier(averageOf(times)) })),
);

// The wait is evenly distributed, so a tap at a fixed moment has the chance of the best grade's share of the range.
const blindChance = ([from, to]: readonly [number, number]) => (TIERS[0][0] - MIN_REACTION_MS) / (1000 * (to - from));
console.log(
  `A blind tap earns the best grade: ${percent(blindChance(WAIT.next))} to ${percent(blindChance(WAIT.first))}`,
);
console.log(`A record is the mean of ${ROUNDS} tries`);

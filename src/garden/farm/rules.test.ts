/*
 * Checks the edges of the shared farm rules with plain numbers: ripening to the millisecond,
 * automatic harvests over a time window, and sales under the day's cap.
 */
import { expect, test } from 'vitest';
import { autoHarvest, isReady, leftMs, sellable } from './rules.ts';

test('a crop is ripe from the very millisecond that its time is over', () => {
  const plot = { crop: 'lettuce', planted: 1000 };
  // Lettuce needs 600,000 ms, so planting at 1,000 makes it ripe at 601,000.
  expect([isReady(plot, 600_999), leftMs(plot, 600_999)]).toEqual([false, 1]);
  expect([isReady(plot, 601_000), leftMs(plot, 700_000)]).toEqual([true, 0]);
  expect(isReady({}, 601_000)).toBe(false);
});

test.each([
  ['a whole window', 'lettuce', 0, 0, 3_600_000, 5_000_000, 6, 3_600_000],
  ['a crop that was ripe before the window', 'lettuce', 1_000_000, 2_000_000, 3_600_000, 5_000_000, 3, 3_200_000],
  ['a window that is still open', 'lettuce', 0, 0, 3_600_000, 1_300_000, 2, 1_200_000],
  ['an empty window', 'lettuce', 0, 900_000, 900_000, 5_000_000, 0, 0],
  ['an unknown crop', 'weed', 7, 0, 3_600_000, 5_000_000, 0, 7],
])('automatic harvest of %s, and nothing more when repeated', (_, crop, planted, from, until, now, n, replanted) => {
  // In the second case harvesting starts at 2,000,000, and two more cycles of 600,000 fit before
  // 3,600,000: 3 units, replanted at 3,200,000.
  expect(autoHarvest({ crop, planted }, from, until, now)).toEqual({ n, planted: replanted });
  expect(autoHarvest({ crop, planted: replanted }, from, until, now)).toEqual({ n: 0, planted: replanted });
});

// At 14 points, 40 points of room hold two units; negative room sells none.
test.each([
  [14, 3, 40, 2],
  [1, 200, 40, 40],
  [2, 3, 40, 3],
  [5, 3, -10, 0],
])('at %i points each, of %i units with %i points of room, %i sell', (price, have, room, units) => {
  expect(sellable(price, have, room)).toBe(units);
});

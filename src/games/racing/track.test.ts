/*
 * Pins down the geometry that a track is built into, and the look-up that turns a world position
 * back into a place on the road.
 */
import { expect, test } from 'vitest';
import { buildTrack, edges, nearest, props, spotAt, TRACKS, where } from './track.ts';

// `tightest` is the smallest bend radius, the inverse of the largest curvature. A pad's point is
// its share of the lap, rounded: 0.12 * 545 = 65.4 gives 65.
test.each([
  ['park', 545, [65, 316], [0, -15.84], 175],
  ['harbor', 770, [46, 385, 616], [10.08, 0, -10.08], 109],
  ['ridge', 745, [30, 268, 522], [0, 8.64, -8.64], 107],
] as const)('%s keeps its shape, as records on it must compare', (id, points, padPoints, padOffsets, tightest) => {
  const track = buildTrack(TRACKS[id]);
  expect([track.n, track.x[0], track.y[0]]).toEqual([points, 0, 0]);
  expect(track.pads.map(({ i }) => i)).toEqual(padPoints);
  expect(track.pads.map(({ d }) => d)).toEqual(padOffsets.map((d) => expect.closeTo(d)));
  expect(1 / Math.max(...track.k.map(Math.abs))).toBeCloseTo(tightest, 0);
  expect(props(track).list).toHaveLength(170);
});

const harbor = buildTrack(TRACKS.harbor);

test('a car is located by its offset to the right and its way along the lap', () => {
  const { x, y } = spotAt(harbor, 100, 10);
  const idx = nearest(harbor, x, y, 90);
  expect(where(harbor, { x, y, idx })).toEqual({ d: expect.closeTo(10), s: expect.closeTo(1000) });
});

// From point 760 of 770 the window ends at 790, which wraps to 20, so the look-up stops there,
// short of point 60.
test('the look-up moves at most 30 points, also across the start line', () => {
  expect(nearest(harbor, harbor.x[60], harbor.y[60], 760)).toBe(20);
});

// Positive curvature bends right, so the tyre that remains has the opposite sign.
test('tyres are left out only on the inside of tight bends', () => {
  const { tires } = edges(harbor);
  const sidesAt = (i: number) => tires.filter((tire) => tire.i === i).map(({ d }) => Math.sign(d));
  const thirds = [...harbor.k.keys()].filter((i) => i % 3 === 0);
  const tight = thirds.filter((i) => sidesAt(i).length < 2);
  expect(tight.length).toBeGreaterThan(0);
  expect(tight.map(sidesAt)).toEqual(tight.map((i) => [-Math.sign(harbor.k[i])]));
});

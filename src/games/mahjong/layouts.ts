// The shapes in which the tiles are stacked.

/** In half tiles: a tile covers x to x + 2 and y to y + 2. Layer z = 0 is the bottom. */
export interface Place {
  readonly x: number;
  readonly y: number;
  readonly z: number;
}
type Span = readonly [first: number, last: number];

const steps = ([first, last]: Span): number[] =>
  Array.from({ length: (last - first) / 2 + 1 }, (_, i) => first + 2 * i);

// The order of a layout's list decides which pair a hint shows.
const byColumns = (z: number, xs: Span, ys: Span): Place[] =>
  steps(xs).flatMap((x) => steps(ys).map((y) => ({ x, y, z })));
const byRows = (z: number, xs: Span, ys: Span): Place[] =>
  steps(ys).flatMap((y) => steps(xs).map((x) => ({ x, y, z })));

/** 144 tiles, upright to fit a phone. */
export const turtle = (): Place[] => [
  ...byColumns(0, [0, 0], [2, 24]),
  ...byColumns(0, [2, 2], [6, 20]),
  ...byColumns(0, [4, 4], [4, 22]),
  ...byColumns(0, [6, 8], [2, 24]),
  ...byColumns(0, [10, 10], [4, 22]),
  ...byColumns(0, [12, 12], [6, 20]),
  ...byColumns(0, [14, 14], [2, 24]),
  ...[0, 26, 28].map((y) => ({ x: 7, y, z: 0 })),
  ...byColumns(1, [2, 12], [8, 18]),
  ...byColumns(2, [4, 10], [10, 16]),
  ...byColumns(3, [6, 8], [12, 14]),
  { x: 7, y: 13, z: 4 },
];

/** 72 tiles. */
export const pyramid = (): Place[] => [
  ...byRows(0, [0, 10], [0, 12]),
  ...byRows(1, [2, 8], [2, 10]),
  ...byRows(2, [4, 6], [4, 8]),
  ...byRows(3, [4, 6], [5, 7]),
];

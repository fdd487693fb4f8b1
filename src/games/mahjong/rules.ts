// The faces of the tiles, which tiles are free, and deals that can always be cleared.

import { randi, shuffle } from '../../base/util.ts';
import type { Place } from './layouts.ts';

export interface Face {
  readonly suit: 'dot' | 'bam' | 'man' | 'wind' | 'dragon' | 'flower' | 'season';
  /** From 1 in the three numbered suits, from 0 in the others. */
  readonly n: number;
}
export type Pair<T> = readonly [T, T];

const facesOf = (suit: Face['suit'], first: number, count: number): Face[] =>
  Array.from({ length: count }, (_, i) => ({ suit, n: first + i }));

/** The faces that match only themselves. */
const KINDS: readonly Face[] = [
  ...facesOf('dot', 1, 9),
  ...facesOf('bam', 1, 9),
  ...facesOf('man', 1, 9),
  ...facesOf('wind', 0, 4),
  ...facesOf('dragon', 0, 3),
];

/** Faces with equal keys match: any flower matches any flower, and any season any season. */
export const matchKey = ({ suit, n }: Face): string => (suit === 'flower' || suit === 'season' ? suit : `${suit}${n}`);

/** One set is a pair of every kind, two flowers and two seasons. */
const TILES_PER_SET = 72;

/** The faces for a layout of one or two sets. */
export const allPairs = (tileCount: number): Pair<Face>[] =>
  pairUp(
    Array.from({ length: tileCount / TILES_PER_SET }, (_, set) => [
      ...KINDS,
      ...KINDS,
      ...facesOf('flower', 2 * set, 2),
      ...facesOf('season', 2 * set, 2),
    ]).flat(),
    (face) => face,
  );

/** Pairs each item with the next one whose face matches. The pairs come in the order in which they are completed. */
export function pairUp<T>(items: readonly T[], faceOf: (item: T) => Face): Pair<T>[] {
  const waiting = new Map<string, T>();
  const pairs: Pair<T>[] = [];
  for (const item of items) {
    const key = matchKey(faceOf(item));
    const partner = waiting.get(key);
    if (partner) {
      pairs.push([partner, item]);
      waiting.delete(key);
    } else {
      waiting.set(key, item);
    }
  }
  return pairs;
}

/** A tile is free when nothing lies on it and its left or its right side is open. */
export function isFree({ x, y, z }: Place, present: readonly Place[]): boolean {
  const inRow = present.filter((other) => Math.abs(other.y - y) < 2);
  const covered = inRow.some((other) => other.z === z + 1 && Math.abs(other.x - x) < 2);
  const hasNeighbourAt = (dx: number) => inRow.some((other) => other.z === z && other.x === x + dx);
  return !covered && !(hasNeighbourAt(-2) && hasNeighbourAt(2));
}

const MAX_ATTEMPTS = 200;

/**
 * Returns a face for each place, such that the board can be cleared: it plays a random game on blank tiles and gives the
 * two tiles of each move a pair. Null when every attempt got stuck, as it must when the last two tiles are stacked.
 */
export function assign(places: readonly Place[], pairs: readonly Pair<Face>[]): Face[] | null {
  for (let attempt = 0; attempt < MAX_ATTEMPTS; attempt++) {
    const faces = tryAssign(places, pairs);
    if (faces) return faces;
  }
  return null;
}

function tryAssign(places: readonly Place[], pairs: readonly Pair<Face>[]): Face[] | null {
  const faces: Face[] = [];
  const present = [...places];
  for (const pair of shuffle([...pairs])) {
    const free = present.filter((place) => isFree(place, present));
    if (free.length < 2) return null;
    for (const face of pair) {
      const [place] = free.splice(randi(0, free.length - 1), 1);
      faces[places.indexOf(place)] = face;
      present.splice(present.indexOf(place), 1);
    }
  }
  return faces;
}

/** The faces of a new game. Most attempts on a full layout succeed, so repeating until one does ends at once. */
export const dealFaces = (places: readonly Place[]): Face[] =>
  assign(places, allPairs(places.length)) ?? dealFaces(places);

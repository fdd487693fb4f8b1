// The rules of bridges: up to two straight bridges join neighbouring islands and never cross. Every island carries as many
// bridges as its number, and all islands form one group.

import { DIRS } from '../../base/geometry.ts';
import { groupRoots, type Link } from '../../kits/puzzle/groups.ts';

export const MAX_BRIDGES = 2;

export interface Position {
  readonly x: number;
  readonly y: number;
}
export interface Island extends Position {
  readonly n: number;
}

/** A place where bridges may be laid, from the left or upper island `a` to the island `b`. */
interface Edge {
  readonly a: number;
  readonly b: number;
  /** Horizontal. */
  readonly h: boolean;
  /** The cells between the two islands. */
  readonly path: readonly number[];
}

interface Graph {
  readonly edges: readonly Edge[];
  /** Per edge, the edges that cross it. */
  readonly cross: readonly (readonly number[])[];
  /** Per island, the edges that end at it. */
  readonly inc: readonly (readonly number[])[];
}

export interface Board extends Graph {
  readonly w: number;
  readonly h: number;
  readonly islands: readonly Island[];
}

/** The number of bridges on each edge. */
export type Counts = readonly number[];

/** Saved progress and proofs depend on the order of the edges: per island, first to the right and then downwards. */
export function edgesOf(w: number, h: number, islands: readonly Position[]): Graph {
  const islandOn = new Map(islands.map(({ x, y }, i) => [y * w + x, i]));
  const edges = islands.flatMap((from, a) =>
    [DIRS.right, DIRS.down].flatMap(([dx, dy]): Edge[] => {
      const path: number[] = [];
      for (let x = from.x + dx, y = from.y + dy; x < w && y < h; x += dx, y += dy) {
        const b = islandOn.get(y * w + x);
        if (b !== undefined) return path.length ? [{ a, b, h: dx > 0, path }] : [];
        path.push(y * w + x);
      }
      return [];
    }),
  );
  const edgesWhere = (test: (edge: Edge) => boolean) => [...edges.keys()].filter((k) => test(edges[k]));
  return {
    edges,
    cross: edges.map((edge) =>
      edgesWhere((other) => other.h !== edge.h && other.path.some((i) => edge.path.includes(i))),
    ),
    inc: islands.map((_, i) => edgesWhere(({ a, b }) => a === i || b === i)),
  };
}

/** The bridges at an island. */
export const sumOf = ({ inc }: Graph, counts: Counts, island: number): number =>
  inc[island].reduce((sum, k) => sum + counts[k], 0);

/** Whether a laid bridge crosses the edge. */
export const blocked = ({ cross }: Graph, counts: Counts, k: number): boolean => cross[k].some((j) => counts[j] > 0);

/** The island at the other end of an edge. */
export const otherEnd = ({ a, b }: Edge, island: number): number => (a === island ? b : a);

/** The edge that joins two islands, if they are neighbours. */
export const edgeBetween = ({ edges, inc }: Graph, a: number, b: number): number | undefined =>
  inc[a].find((k) => otherEnd(edges[k], a) === b);

/** Returns the lowest island of each island's group. */
export const components = ({ islands, edges }: Board, counts: Counts): number[] =>
  groupRoots(
    islands.length,
    edges.filter((_, k) => counts[k] > 0).map(({ a, b }): Link => [a, b]),
  );

export const isConnected = (board: Board, counts: Counts): boolean =>
  components(board, counts).every((root) => root === 0);

export const numbersMet = (board: Board, counts: Counts): boolean =>
  board.islands.every(({ n }, i) => sumOf(board, counts, i) === n);

import type { Level } from '../../base/terms.ts';
import type { CanvasButton } from '../../kits/buttons.ts';
import { type Place, pyramid, turtle } from './layouts.ts';
import { dealFaces, type Face, type Pair } from './rules.ts';

export interface Tile extends Place {
  kind: Face;
  /** `E.clock` when the tile was removed; null while it is on the board. */
  goneAt: number | null;
  free: boolean;
}

/** Tiles that are marked for a moment, and `E.clock` when that began. */
interface Mark {
  readonly tiles: readonly Tile[];
  readonly at: number;
}

export interface Round {
  /** In the order of the layout. */
  readonly tiles: readonly Tile[];
  /** No hint button, and blocked tiles are not shaded. */
  readonly hard: boolean;
  /** Seconds that each shuffle adds to the time. */
  readonly shufflePen: number;
  shuffles: number;
  sel: Tile | null;
  /** The pairs removed since the deal or the last shuffle, newest last. */
  hist: Pair<Tile>[];
  hint: Mark | null;
  shake: Mark | null;
  btns: readonly CanvasButton<'undo' | 'hint' | 'shuffle'>[];
}

export function newRound(level: Level): Round {
  const places = level === 'easy' ? pyramid() : turtle();
  const hard = level === 'hard';
  return {
    tiles: dealFaces(places).map((kind, i) => ({ ...places[i], kind, goneAt: null, free: false })),
    hard,
    shufflePen: hard ? 60 : 30,
    shuffles: 0,
    sel: null,
    hist: [],
    hint: null,
    shake: null,
    btns: [],
  };
}

export const isPresent = (tile: Tile): boolean => tile.goneAt === null;

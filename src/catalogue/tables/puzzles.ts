import { dayIndex } from '../../base/seed.ts';
import type { Level } from '../../base/terms.ts';
import { generate as circuit } from '../../games/circuit/make.ts';
import { generate as hashi } from '../../games/hashi/make.ts';
import { generate as lightup } from '../../games/lightup/make.ts';
import { dailyPicture, randomPuzzle as nonogram } from '../../games/nonogram/make.ts';
import { generate as sudoku } from '../../games/sudoku/make.ts';
import { dailySeed, type PuzzleKind, type PuzzleRequest } from '../../kits/puzzle/seeds.ts';

/** The generator of every logic puzzle, by kind. The page's worker uses them, and the server to verify records. */
export const MAKERS = {
  sudoku,
  nonogram,
  lightup,
  hashi,
  circuit,
} as const satisfies Record<PuzzleKind, (seed: number, level: Level) => object>;

export const make = ({ kind, seed, level }: PuzzleRequest) => ({ puzzle: MAKERS[kind](seed, level) });

interface DailyPuzzle {
  readonly kind: PuzzleKind;
  readonly level: Level;
  readonly date: string;
}

/** The solved board of a daily puzzle, as a record's proof holds it. The daily nonogram is drawn, not generated. */
export function dailySolution({ kind, level, date }: DailyPuzzle): readonly number[] {
  if (kind === 'nonogram') return dailyPicture(level, dayIndex(date)).sol;
  return MAKERS[kind](dailySeed(kind, level, date), level).solution;
}

// Pieces of Korean that the hints of several puzzles share.

/** Names a square by its row and column, both counted from 1. */
export const placeName = (column: number, row: number): string => `${row + 1}행 ${column + 1}열`;

export const cellName = (columns: number, cell: number): string =>
  `${placeName(cell % columns, Math.floor(cell / columns))} 칸`;

const REASONS_SHOWN = 2;

/** Explains a hint: spells out the last two of the earlier deductions, counts the others, and adds the conclusion. */
export function withReasons(reasons: readonly string[], conclusion: string): string {
  const skipped = reasons.length - REASONS_SHOWN;
  const opening = skipped > 0 ? [`(앞에서 확실한 것 ${skipped}가지를 먼저 정리하면)`] : [];
  // A light-up wall rules out its neighbours one deduction at a time, each with the same sentence.
  const shown = new Set(reasons.slice(-REASONS_SHOWN));
  return [...opening, ...shown, conclusion].join(' ');
}

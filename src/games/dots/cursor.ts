// Moves the keyboard cursor over the lines. Rows of horizontal and of vertical lines alternate, so the up and down arrows
// change between the two kinds.

import { squareBeside } from '../../kits/grid.ts';
import { horizontals } from './rules.ts';

/** The line to which an arrow key moves the cursor, on a board of `B` × `B` boxes. */
export function lineBeside(B: number, line: number, key: string): number {
  // A row of horizontal lines is one shorter than a row of vertical ones, so its last line fills two places.
  const shape = { columns: B + 1, rows: 2 * B + 1 };
  const lines = Array.from({ length: shape.columns * shape.rows }, (_, place) => {
    const [row, column] = [Math.floor(place / shape.columns), place % shape.columns];
    const boxRow = Math.floor(row / 2);
    return row % 2 ? horizontals(B) + boxRow * (B + 1) + column : boxRow * B + Math.min(column, B - 1);
  });
  return lines[squareBeside(shape, lines.indexOf(line), key)];
}

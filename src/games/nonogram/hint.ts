// Finds the line that decides the most, and explains it in Korean.

import { withIeyo } from '../../base/korean.ts';
import { type Board, type Clues, EMPTY, FILL, type Line, linesOf } from './rules.ts';
import { type Deduction, deduce } from './solve.ts';

/**
 * Leaves out the line's cells but keeps their number in `len`, which `explainLine` needs to see
 * whether the clue fills the line.
 */
interface LineHint extends Deduction, Omit<Line, 'cells'> {
  readonly kind: 'line';
  readonly len: number;
  readonly score: number;
}
export type NonogramHint = LineHint | { readonly kind: 'wrong'; readonly cells: readonly number[] };

/** One cell to fill is worth this many blanks. */
const FILL_WEIGHT = 10;

/** Mistakes on the player's board `g` come first. Returns null when no line decides anything. */
export function hint(w: number, h: number, clues: Clues, g: Board, sol: Board): NonogramHint | null {
  // An untouched cell equals neither `EMPTY` nor `FILL`, so only marks that contradict the
  // solution are listed, not gaps.
  const cells = [...g.keys()].filter((i) => g[i] === (sol[i] ? EMPTY : FILL));
  if (cells.length) return { kind: 'wrong', cells };

  let best: LineHint | null = null;
  for (const line of linesOf(w, h, clues)) {
    const found = deduce(line, g);
    if (!found) continue;
    const score = FILL_WEIGHT * found.fill.length + found.empty.length;
    const { t, k, clue } = line;
    // The strict comparison keeps the first of equal lines, rows before columns. Five fills score
    // 10 × 5 + 0 = 50, and three blanks only 3.
    if (score > (best?.score ?? 0)) best = { kind: 'line', t, k, clue, ...found, len: line.cells.length, score };
  }
  return best;
}

export function explain(found: NonogramHint | null): string {
  if (!found) return '';
  if (found.kind === 'line') return explainLine(found);
  const count = found.cells.length > 1 ? ` ${found.cells.length}곳` : '';
  return `빨간 테두리 칸${count}이 정답과 달라요(칠하면 안 되는 칸을 칠했거나, 칠할 칸에 X를 했어요). 그 칸을 지우고 다시 생각해 보세요.`;
}

function explainLine(found: LineHint): string {
  const { t, k, clue, total, len } = found;
  const line = t === 'r' ? `${k + 1}번째 가로줄` : `${k + 1}번째 세로줄`;
  // Must come before the `reduce` below, which has no initial value and throws on an empty clue.
  if (!clue.length) return `${line}의 단서는 0이에요. 이 줄에는 칠할 칸이 없으니 모두 비워요.`;

  const opening = `${line}의 단서는 ${withIeyo(clue.join(' · '))}.`;
  const what = conclusion(found);
  // The first run is the starting sum, so one gap is added for each later run: [2, 1] gives 2 + 1
  // + 1 = 4, an exact fit only in a line of four cells.
  if (clue.reduce((sum, run) => sum + 1 + run) === len) {
    return `${opening} 묶음 사이 빈칸 한 칸씩까지 더하면 줄 길이와 꼭 같아서, 놓는 방법이 하나로 정해져요. 그래서 ${what}.`;
  }
  if (total === 1) return `${opening} 지금 칠한 칸과 X에 맞춰 이 단서를 놓는 방법이 한 가지뿐이라서 ${what}.`;
  return `${opening} 지금 칠한 칸과 X에 맞춰 이 단서를 놓을 수 있는 방법은 ${total}가지인데, 어느 방법에서나 ${what}.`;
}

/**
 * Both lists cannot be empty here, since `hint` keeps only a line that scores above 0.
 */
function conclusion({ fill, empty }: Deduction): string {
  if (!empty.length) return `표시한 ${fill.length}칸은 칠해야 해요`;
  if (!fill.length) return `표시한 ${empty.length}칸은 비워야(X) 해요`;
  return `표시한 ${fill.length}칸은 칠해야 하고, ${empty.length}칸은 비워야(X) 해요`;
}

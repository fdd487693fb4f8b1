// Finds the next bulb that follows from the player's bulbs, and explains it in Korean.

import { tr, trAs } from '../../base/tr.ts';
import { cellName, placeName, withReasons } from '../../kits/puzzle/words.ts';
import { type Board, BULB, DOT, type Marks } from './rules.ts';
import { findStep, type LightupConflict, type LightupStep, startMarks, TRIAL_RULE } from './solve.ts';

/** `pre` holds the deductions that lead up to the hinted bulb. */
export type LightupHint =
  | { readonly kind: 'wrong'; readonly cells: readonly number[] }
  | { readonly kind: 'wrongDot'; readonly cells: readonly number[] }
  | { readonly kind: 'step'; readonly cell: number; readonly step: LightupStep; readonly pre: readonly LightupStep[] }
  | { readonly kind: 'reveal'; readonly cell: number; readonly pre: readonly LightupStep[] };

/** Mistakes come first. The deductions ignore the player's dots. Returns null when every bulb is placed. */
export function hint(puzzle: Board & { readonly solution: Marks }, cur: Marks): LightupHint | null {
  const { solution } = puzzle;
  const all = [...cur.keys()];
  // A bulb off the solution must be reported before anything is deduced, since the deductions
  // below build on the player's bulbs.
  const wrongBulbs = all.filter((i) => cur[i] === BULB && !solution[i]);
  if (wrongBulbs.length) return { kind: 'wrong', cells: wrongBulbs };
  const wrongDots = all.filter((i) => cur[i] === DOT && solution[i]);
  if (wrongDots.length) return { kind: 'wrongDot', cells: wrongDots };

  // Every bulb left at this point agrees with the solution. Dots are not copied, so a cell that
  // the player has dotted is still deduced afresh.
  const marks = startMarks(puzzle).map((mark, i) => (cur[i] === BULB ? BULB : mark));
  const pre: LightupStep[] = [];
  const nextStep = () => findStep(puzzle, marks, TRIAL_RULE);
  // Each deduction that is not a bulb is written into `marks`, so that the next search can build
  // on it. The first bulb ends the loop.
  for (let step = nextStep(); step; step = nextStep()) {
    if (step.v === BULB) return { kind: 'step', cell: step.cell, step, pre };
    marks[step.cell] = step.v;
    // Lit cells are marked too, but left out of the reasons, because the player can see the light
    // on the board.
    if (step.kind !== 'lit') pre.push(step);
  }
  // No deduction led to a bulb, so the first missing one is given away. As wrong bulbs have been
  // ruled out, finding none means that the bulbs match the solution.
  const cell = all.find((i) => solution[i] && cur[i] !== BULB);
  return cell === undefined ? null : { kind: 'reveal', cell, pre };
}

export function explain(board: Board, found: LightupHint | null): string {
  if (!found) return '';
  if (found.kind === 'wrong') {
    return `빨갛게 표시한 전구 ${found.cells.length}개는 정답 자리가 아니에요. 그 전구를 빼 보세요.`;
  }
  if (found.kind === 'wrongDot') {
    return `빨갛게 표시한 점 ${found.cells.length}개 자리에는 전구가 들어가야 해요. 점을 지워 보세요.`;
  }
  return withReasons(
    found.pre.map((step) => explainStep(board, step)),
    found.kind === 'step' ? explainStep(board, found.step) : `${floorName(board.w, found.cell)}에 전구가 들어가요.`,
  );
}

/** English has "cells" in this game, where the shared name says "tile". */
const floorName = (columns: number, cell: number): string =>
  trAs(cellName(columns, cell), `${placeName(cell % columns, Math.floor(cell / columns))}의 흰 칸`);

/**
 * Cells are numbered row by row from 0. On a board 4 wide, wall 1 is column 1 of row 0, which is
 * worded as 1행 2열.
 */
const wallName = ({ w, cells }: Board, wall: number): string =>
  `${placeName(wall % w, Math.floor(wall / w))}의 숫자 ${cells[wall]} 벽`;

function explainStep(board: Board, step: LightupStep): string {
  const cell = floorName(board.w, step.cell);
  switch (step.kind) {
    case 'lit':
      return `${cell}은 이미 빛을 받고 있어요. 여기에 전구를 두면 다른 전구와 서로 비추게 돼요.`;
    case 'full':
      return `${wallName(board, step.wall)} 옆에는 이미 전구가 숫자만큼 있어요. 그래서 나머지 옆 칸에는 전구를 둘 수 없어요.`;
    case 'need':
      return `${wallName(board, step.wall)} 옆에 전구가 더 필요한데, 둘 수 있는 옆 칸이 딱 그만큼 남았어요. 그래서 ${cell}에 전구가 들어가요.`;
    case 'only':
      // `src` is the dark cell that needs light and `cell` the place for the bulb. They are the
      // same when the cell has to light itself.
      return step.src === step.cell
        ? `${cell}에는 다른 곳에서 빛이 올 수 없어요. 그래서 이 칸에 직접 전구를 둬야 해요.`
        : `${floorName(board.w, step.src)}에 빛을 줄 수 있는 칸은 ${cell} 하나뿐이에요. 그래서 거기에 전구가 들어가요.`;
    // The two trial steps argue by contradiction: a bulb that leads to a conflict rules the cell
    // out, and a blank that does so proves a bulb.
    case 'tryBulb':
      return `${cell}에 전구를 둔다고 해 보면, 그 뒤 ${whyText(board, step.why)} 그래서 여기에는 전구를 둘 수 없어요.`;
    case 'tryNo':
      return `${cell}을 비워 둔다고 해 보면, 그 뒤 ${whyText(board, step.why)} 그래서 여기에 전구가 들어가요.`;
  }
}

/**
 * `cell` is a wall for `over` and `under`, but a white cell for `dark`. A clash names no cell.
 */
function whyText(board: Board, { kind, cell }: LightupConflict): string {
  switch (kind) {
    case 'over':
      return `${wallName(board, cell)} 옆 전구가 숫자보다 많아져요.`;
    case 'under':
      return `${wallName(board, cell)} 옆에 필요한 전구를 다 놓을 자리가 없어져요.`;
    case 'dark':
      // The cell's English name has a comma, at which the translation of the whole would take this sentence apart.
      return tr(`${floorName(board.w, cell)}에 빛이 닿을 방법이 없어져요.`);
    case 'clash':
      return '전구끼리 서로 비추게 돼요.';
  }
}

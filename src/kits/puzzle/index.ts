// The kit of the logic puzzles. A game passes a `PuzzleScreen` (start reading in screen.ts) to `definePuzzle`, which runs
// everything else in this folder.

export { fmtClock as fmtT } from '../../base/util.ts';
export { cellDistance, cheer, drawBacking, FRAME, outlineCell, waveHeight, waveProgress } from './board.ts';
export { definePuzzle } from './define.ts';
export { finish } from './finish.ts';
export { makePuzzle } from './make.ts';
export { GOLD, panel, RED } from './panel.ts';
export { hud } from './runner.ts';
export type { Explanation, PuzzleRound } from './screen.ts';
export { isAmount, isIntList, type PuzzleSession, type Saved, session } from './session.ts';
export { fitBoard, TOOL_SPACE, type ToolBoxes, toolButton, toolRowUnder } from './tools.ts';

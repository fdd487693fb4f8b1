// Which techniques the game's solver uses on 200 puzzles of each level. It always takes the simplest one that works.

import { generate, LEVELS } from '../../src/games/sudoku/make.ts';
import { solveLogic, TECH } from '../../src/games/sudoku/solve.ts';
import { mean, shareOf, upTo } from './stats.ts';

for (const level of Object.keys(LEVELS)) {
  const puzzles = upTo(200).map((seed) => generate(seed, level));
  const solves = puzzles.map(({ puzzle }) => solveLogic(puzzle, 3, true).steps);
  const placements = solves.flat().filter((step) => !('elim' in step));
  const eliminations = solves.flat().length - placements.length;
  console.log(
    `${level}: ${mean(puzzles.map(({ clues }) => clues))} clues, ${eliminations / solves.length} eliminations`,
  );
  console.table(
    Object.keys(TECH).map((kind) => ({
      kind,
      puzzles: solves.filter((steps) => steps.some((step) => step.kind === kind)).length,
      ofPlacements: shareOf(placements, (step) => step.kind === kind),
    })),
  );
}

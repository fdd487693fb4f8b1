// How long a player waits for a hard puzzle.
import { MAKERS, make } from '../../src/catalogue/tables/puzzles.ts';
import type { PuzzleKind } from '../../src/kits/puzzle/seeds.ts';
import { median, row, type Section, timed } from '../section.ts';

const SEEDS = 20;

export default {
  perGame: true,
  run(games) {
    // A game without an entry in MAKERS gets no row.
    for (const kind of games.filter((id): id is PuzzleKind => id in MAKERS)) {
      // Seeds 1 to 20 are the same in each run, so two runs of the bench time the same requests.
      const times = Array.from({ length: SEEDS }, (_, i) => timed(() => make({ kind, seed: i + 1, level: 'hard' })));
      row(`${kind}: making a hard puzzle, median`, median(times), 'ms');
      row(`${kind}: making a hard puzzle, slowest of ${SEEDS}`, Math.max(...times), 'ms');
    }
  },
} satisfies Section;

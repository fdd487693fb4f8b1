import { expect, test, vi } from 'vitest';
import { daySeed } from '../../base/seed.ts';
import { READS } from '../../catalogue/articles.ts';
import { FIRST_READS, readList } from './reading.ts';

vi.mock('../../base/seed.ts', { spy: true });

const ALL = READS.map(({ id }) => id);

test.each([
  ['wraps round', 28, [], ['apple10-order', 'spider-rules', 'watermelon-strategy', 'gomoku-renju']],
  [
    'leaves out what the first-visit guide lists',
    24,
    FIRST_READS,
    ['watermelon-strategy', 'gomoku-renju', 'minesweeper-patterns', 'sudoku-techniques'],
  ],
  ['repeats nothing of a small pool', 1, ALL.slice(2), ['gomoku-renju', 'watermelon-strategy']],
])("the day's reading list %s", (_, seed, skip, shown) => {
  vi.mocked(daySeed).mockReturnValue(seed);
  expect(String(readList(skip)).match(/[\w-]+(?=\.html)/g)).toEqual(shown);
});

import { expect, test } from 'vitest';
import { GAMES } from '../../catalogue/index.ts';
import { matches } from './search.ts';

test.each([
  ['ㅅㄷㅋ', ['sudoku']],
  ['오목', ['gomoku']],
  ['오목'.normalize('NFD'), ['gomoku']],
  ['블록 퍼즐', ['blockpuzzle']],
  ['G2048', ['g2048']],
  ['빅장', ['janggi']], // only its tagline says so
  ['스ㄷ', []],
])('%s', (query, found) => {
  expect(GAMES.filter((g) => matches(g, query)).map((g) => g.id)).toEqual(found);
});

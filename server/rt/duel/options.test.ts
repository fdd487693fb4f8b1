/*
 * Checks that options sent by a client are reduced to those that the game offers, with defaults
 * for values it does not accept.
 */
import { expect, test } from 'vitest';
import go from '../../../src/games/go/about.ts';
import gomoku from '../../../src/games/gomoku/about.ts';
import hex from '../../../src/games/hex/about.ts';
import type { MatchOptions } from '../../../src/net/wire.ts';
import { duelOptions, optionsAt } from './options.ts';

// Size 11 exists in hex but not in go, which falls back to 19. The text '7' is not the number 7,
// so hex takes 9.
test.each<[game: string, sent: MatchOptions, taken: MatchOptions]>([
  ['go', { size: 9 }, { size: 9 }],
  ['go', { size: 11 }, { size: 19 }],
  ['hex', { size: 11, extra: 'x' }, { size: 11 }],
  ['hex', { size: '7' }, { size: 9 }],
  ['gomoku', { rule: 'swap', first: 'ai' }, { rule: 'swap' }],
  ['gomoku', { rule: 'none' }, { rule: 'renju' }],
])('a duel of %s reduces %j to %j', (game, sent, taken) => {
  expect(duelOptions(game, sent)).toEqual(taken);
});

test('a ranked match takes its board size from the level, and its rule from the player', () => {
  // The level wins over the size sent: 9 becomes 19.
  expect(optionsAt(go, 'hard', { size: 9 })).toEqual({ size: 19 });
  expect(optionsAt(hex, 'easy', {})).toEqual({ size: 7 });
  expect(optionsAt(gomoku, 'hard', { rule: 'swap', first: 'ai' })).toEqual({ rule: 'swap' });
});

// @vitest-environment happy-dom
import { readFileSync } from 'node:fs';
import { expect, test, vi } from 'vitest';
import { player } from '../../account/player.ts';
import type { BoardLevel } from '../../base/terms.ts';
import type { OpenOptions } from '../../play/session/state.ts';
import { Rank } from '../../ranking/rank.ts';
import { selectRankGame } from './choice.ts';

// The real page supplies the host elements; its script and link tags are cut, so that nothing is
// loaded.
document.write(readFileSync('index.html', 'utf8').replace(/<script.*|<link.*/g, ''));
/**
 * `vi.mock` is hoisted above the imports, so the mock that its factory returns must be hoisted
 * too.
 */
const openGame = vi.hoisted(() => vi.fn());
vi.mock('../../play/gate.ts', () => ({ openGame }));

test.each<[game: string, board: BoardLevel | undefined, chosen: OpenOptions]>([
  ['chess', 'hard', { opponent: 'ai', level: 'hard' }],
  ['chess', 'online', { opponent: 'on' }],
  ['mines', 'hard', { opponent: 'ai', level: 'hard' }],
])('"도전" on a board of %s, %s, opens the sheet with %j', async (game, board, chosen) => {
  const { renderRank } = await import('./rank.ts'); // needs #screen-rank at import
  player.user = { id: 'umint01', email: '', nick: '민트', points: 0, guest: false, admin: false };
  // With `me: null` the player's bar shows the "도전" button instead of a rank.
  vi.spyOn(Rank, 'board').mockResolvedValue({ top: [], total: 0, me: null, week: 'cur', ends: 0 });
  selectRankGame(game, board);
  renderRank(false);
  // The bar is drawn only after the board's promise resolves, so the press is repeated until it
  // has an effect.
  await vi.waitFor(() => {
    document.querySelector<HTMLElement>('#rankMe [data-act="play"]')?.click();
    // For an online board `play` passes `level: undefined`, which this matcher treats like a
    // missing property.
    expect(openGame).toHaveBeenLastCalledWith(game, chosen);
  });
});

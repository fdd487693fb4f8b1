import { beforeEach, vi } from 'vitest';
import { Stats } from '../account/stats.ts';
import type { Level } from '../base/terms.ts';
import type { LoadedGame } from '../engine/game.ts';
import type { PuzzleRound } from '../kits/puzzle/index.ts';
import { fakeStage } from './stage.ts';
import { fakeStorage } from './storage.ts';

/** A phone on which every test of the file begins with a guest in front of the same daily puzzle. */
export function dailyPuzzle<Round extends PuzzleRound<unknown>>(
  game: LoadedGame & { readonly _s: Round | null },
  level: Level,
) {
  const phone = fakeStage();
  /** Opens the puzzle again, which resumes its saved progress. */
  const reopen = () => phone.start(game, { level, opts: { mode: 'daily' } });
  function round(): Round {
    if (!game._s) throw new Error('the puzzle has not arrived');
    return game._s;
  }
  beforeEach(() => {
    vi.setSystemTime('2026-10-27T12:00+09:00');
    fakeStorage();
    Stats.load('guest');
    reopen();
  });
  return { phone, round, reopen };
}

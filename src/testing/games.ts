import { byId } from '../catalogue/index.ts';
import { defineGame, type LoadedGame } from '../engine/game.ts';

/** A game of the catalogue with empty hooks, for tests of what surrounds a game. */
export function bareGame(id: string): LoadedGame {
  const g = byId(id);
  if (!g) throw new Error(id);
  return defineGame(g, { init() {}, update() {}, draw() {} });
}

import { byId } from '../catalogue/index.ts';
import { defineGame, type LoadedGame } from '../engine/game.ts';

/** For tests: a game of the catalogue whose own code plays no part. */
export function bareGame(id: string): LoadedGame {
  const g = byId(id);
  if (!g) throw new Error(id);
  return defineGame(g, { init() {}, update() {}, draw() {} });
}

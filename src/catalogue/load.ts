// Loads a game's code on demand.

import type { GameDef, LoadedGame } from '../engine/game.ts';
import { byId } from './index.ts';

type Loader = () => Promise<unknown>;
// Mahjong is switched off: it has no entry in the catalogue, and its code must stay out of the build.
const code = import.meta.glob(['../games/*/game.ts', '!../games/mahjong/*']);
const loading = new Map<string, Promise<LoadedGame>>();

export const hasCode = (g?: GameDef): g is LoadedGame => typeof g?.init === 'function';

/** Resolves with the game once its code is loaded. Concurrent calls share one request; a failed one can be retried. */
export function loadGame(id: string): Promise<LoadedGame> {
  const g = byId(id);
  const loader = code[`../games/${id}/game.ts`];
  if (!g || !loader) return Promise.reject(new Error(`없는 게임: ${id}`));
  if (hasCode(g)) return Promise.resolve(g);
  const running = loading.get(id) ?? fetchCode(g, loader);
  loading.set(id, running);
  return running;
}

async function fetchCode(g: GameDef, loader: Loader): Promise<LoadedGame> {
  try {
    await loader(); // the module adds its hooks to the catalogue's object
    if (!hasCode(g)) throw new Error(`${g.id} has no init`);
    return g;
  } catch (error) {
    loading.delete(g.id);
    throw error;
  }
}

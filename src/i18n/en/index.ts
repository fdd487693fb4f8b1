import type { EnDictionary } from '../dictionary.ts';
import core from './core.ts';
import games1 from './games1.ts';
import games2 from './games2.ts';
import garden from './garden.ts';
import play from './play.ts';
import policy from './policy.ts';
import server from './server.ts';
import shop from './shop.ts';

/** In merge order: where two hold the same key, the later one wins. */
export const DICTIONARIES: Readonly<Record<string, EnDictionary>> = {
  core,
  play,
  games1,
  games2,
  shop,
  garden,
  policy,
  server,
};

export const EN: EnDictionary = Object.assign({}, ...Object.values(DICTIONARIES));

// Reduces the `opt` that a client sends to match options that the game's sheet could have produced.

import type { Level } from '../../../src/base/terms.ts';
import { byId, defLevel, levelsOf } from '../../../src/catalogue/index.ts';
import type { GameData } from '../../../src/engine/data.ts';
import type { MatchOptions } from '../../../src/net/wire.ts';

/** The value of each option of the sheet: the one sent if the game offers it, else the default. */
export function choicesOf({ options = [] }: GameData, sent: MatchOptions): Record<string, string> {
  return Object.fromEntries(
    options.map(({ id, items, def }) => [id, items.find(([value]) => value === sent[id])?.[0] ?? def]),
  );
}

/** The options of a match at this level. What the level decides, such as a board size, is never taken from `sent`. */
export const optionsAt = (game: GameData, lv: Level, sent: MatchOptions): MatchOptions =>
  game.onlineOpt?.(lv, choicesOf(game, sent)) ?? {};

/** The options of a duel. Its request names no level, so this is the level that fits `sent`, or the default one. */
export function duelOptions(id: string, sent: MatchOptions): MatchOptions {
  const game = byId(id);
  if (!game) return {};
  const offered = levelsOf(game).map((level) => optionsAt(game, level.id, sent));
  const wanted = offered.find((opt) => Object.entries(opt).every(([key, value]) => sent[key] === value));
  return wanted ?? optionsAt(game, defLevel(game), sent);
}

import { Auth } from '../../account/auth.ts';
import { Stats } from '../../account/stats.ts';
import { fields, storage } from '../../base/store.ts';
import type { Level } from '../../base/terms.ts';
import { defLevel, isVersus, levelsOf } from '../../catalogue/index.ts';
import type { GameData } from '../../engine/data.ts';
import type { GameDef } from '../../engine/game.ts';
import { LEVELS } from '../../engine/levels.ts';
import type { MatchOptions } from '../../net/wire.ts';
import type { Opponent } from './state.ts';

// What the player chose on a game's sheet. The device remembers it, whoever plays; what a game no longer offers counts
// as not chosen.

type Chosen = Readonly<Record<string, string>>;

export const gameOpts = (g: GameDef): Chosen => {
  const stored = fields(storage.read(`qm.opt.${g.id}`, null));
  return Object.fromEntries(
    (g.options ?? []).map(({ id, def, items }) => [id, items.find(([value]) => value === stored[id])?.[0] ?? def]),
  );
};
export const setOpt = (g: GameDef, id: string, value: string): boolean =>
  storage.write(`qm.opt.${g.id}`, { ...gameOpts(g), [id]: value });

/** The level last chosen, as far as the game offers it. */
export function levelOf(g: GameDef): Level {
  const chosen = Stats.level(g.id, defLevel(g));
  return levelsOf(g).some(({ id }) => id === chosen) ? chosen : defLevel(g);
}

/** What they make of an online match, and the label that rooms show for it. */
export const optOf = (g: GameDef, lv: Level): MatchOptions => g.onlineOpt?.(lv, gameOpts(g)) ?? {};
export const optLabel = (g: GameDef, opt?: MatchOptions): string => (opt && g.onlineOptLabel?.(opt)) ?? '';

/** The server judges these, and plays the members' ranked AI matches itself. */
export const isJudged = (g: GameDef): boolean => g.online === 'turn';

/** The AI's strength where the level sets something else. */
const hasPower = (g: GameDef): boolean => isVersus(g) && Boolean(g.aiPower);
export function powOf(g: GameDef): Level {
  const stored = hasPower(g) ? storage.read<unknown>(`qm.pow.${g.id}`, null) : null;
  return LEVELS.find(({ id }) => id === stored)?.id ?? 'hard';
}
export const setPow = (g: GameDef, power: Level): boolean => storage.write(`qm.pow.${g.id}`, power);

/** A member may play the app's own AI, which counts nowhere, in place of a ranked match. */
export const canFree = (g: GameDef): boolean => isJudged(g) && !hasPower(g) && Auth.user?.guest === false;
export const freeOf = (g: GameDef): boolean => canFree(g) && storage.read<unknown>(`qm.free.${g.id}`, false) === true;
export const setFree = (g: GameDef, on: boolean): boolean => storage.write(`qm.free.${g.id}`, on);

/** The name of the chosen option that makes an AI round a friendly one. */
export function optPrac(g: GameDef): string {
  const chosen = gameOpts(g);
  return (g.options ?? []).map(({ id, prac }) => prac?.[chosen[id]]).find(Boolean) ?? '';
}

/** Whether the round that these choices start is practice. */
export const isPrac = (g: GameDef, opponent: Opponent): boolean =>
  opponent === 'ai' && (powOf(g) !== 'hard' || freeOf(g) || optPrac(g) !== '');

/** The player's best at what the round is played at, as this device knows it. */
export const bestOf = (g: GameData, level: Level): number | null =>
  !isVersus(g) && g.levels ? Stats.lvBest(g.id, level, g.levelLegacy) : Stats.game(g.id).best;

import { Auth } from '../../account/auth.ts';
import { Stats } from '../../account/stats.ts';
import { fields, storage } from '../../base/store.ts';
import type { Level } from '../../base/terms.ts';
import { tr } from '../../base/tr.ts';
import { defLevel, isVersus, levelsOf } from '../../catalogue/index.ts';
import type { GameData } from '../../engine/data.ts';
import type { GameDef } from '../../engine/game.ts';
import { LEVELS, lvLabel } from '../../engine/levels.ts';
import type { MatchOptions } from '../../net/wire.ts';
import { type Opponent, state } from './state.ts';

// The choices made on a game's sheet, stored on the device. A stored value that the game no longer offers is ignored.

type Chosen = Readonly<Record<string, string>>;

export const gameOpts = (g: GameDef): Chosen => {
  const stored = fields(storage.read(`qm.opt.${g.id}`, null));
  return Object.fromEntries(
    (g.options ?? []).map(({ id, def, items }) => [id, items.find(([value]) => value === stored[id])?.[0] ?? def]),
  );
};
export const setOpt = (g: GameDef, id: string, value: string): boolean =>
  storage.write(`qm.opt.${g.id}`, { ...gameOpts(g), [id]: value });

/** The level of a link or a ranking board, or else the one last chosen, as far as the game offers it. */
export function levelOf(g: GameDef): Level {
  const chosen = state.linkLv ?? Stats.level(g.id, defLevel(g));
  return levelsOf(g).some(({ id }) => id === chosen) ? chosen : defLevel(g);
}

/** Names a level of an AI round: the AI's strength, or what the level sets in its place, such as the board size. */
export const aiLevel = (g: GameDef, level: Level): string =>
  `${isVersus(g) && g.levelForAll ? '' : 'AI '}${tr(lvLabel(g, level))}`;

/** The options that the current choices give an online match. */
export const optOf = (g: GameDef, lv: Level): MatchOptions => g.onlineOpt?.(lv, gameOpts(g)) ?? {};
export const optLabel = (g: GameDef, opt?: MatchOptions): string => (opt && g.onlineOptLabel?.(opt)) ?? '';

/** True for games whose moves the server judges, and whose ranked AI matches it plays. */
export const isJudged = (g: GameDef): boolean => g.online === 'turn';

/** True if the AI's strength is its own choice, because the level means something else (the board size in go). */
const hasPower = (g: GameDef): boolean => isVersus(g) && Boolean(g.aiPower);
export function powOf(g: GameDef): Level {
  const stored = hasPower(g) ? storage.read<unknown>(`qm.pow.${g.id}`, null) : null;
  return LEVELS.find(({ id }) => id === stored)?.id ?? 'hard';
}
export const setPow = (g: GameDef, power: Level): boolean => storage.write(`qm.pow.${g.id}`, power);

/** Whether the player may choose an unrecorded match against the local AI in place of a ranked one. */
export const canFree = (g: GameDef): boolean => isJudged(g) && !hasPower(g) && Auth.member !== null;
export const freeOf = (g: GameDef): boolean => canFree(g) && storage.read<unknown>(`qm.free.${g.id}`, false) === true;
export const setFree = (g: GameDef, on: boolean): boolean => storage.write(`qm.free.${g.id}`, on);

/** The name of the chosen option that makes an AI round a friendly one, or '' if there is none. */
export function optPrac(g: GameDef): string {
  const chosen = gameOpts(g);
  return (g.options ?? []).map(({ id, prac }) => prac?.[chosen[id]]).find(Boolean) ?? '';
}

/** Whether the round that these choices start is practice. */
export const isPrac = (g: GameDef, opponent: Opponent): boolean =>
  opponent === 'ai' && (powOf(g) !== 'hard' || freeOf(g) || optPrac(g) !== '');

/** The player's best score on this device, per level if the game has levels. */
export const bestOf = (g: GameData, level: Level): number | null =>
  !isVersus(g) && g.levels ? Stats.lvBest(g.id, level, g.levelLegacy) : Stats.game(g.id).best;

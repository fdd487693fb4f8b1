import type { GameData } from '../engine/data.ts';
import { GAMES } from './index.ts';

/** Keyboard and mouse help by game: what to press, and what it does. */
export const KEYS = Object.fromEntries(GAMES.map(({ id, keys = [] }) => [id, keys]));
/** Keys that work in every game, listed after the game's own. */
export const COMMON_KEYS: NonNullable<GameData['keys']> = [['Esc', '일시정지 · 뒤로']];

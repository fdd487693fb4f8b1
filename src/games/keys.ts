import type { GameData } from '../engine/data.ts';

/** Keyboard and mouse help: what to press, and what it does. */
export const keysOf = ({ keys = [] }: GameData): NonNullable<GameData['keys']> => [...keys, ['Esc', '일시정지 · 뒤로']];

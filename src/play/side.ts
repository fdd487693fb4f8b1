import type { Level } from '../base/terms.ts';
import type { GameDef } from '../engine/game.ts';

/** Fills the panels beside the game frame, which wide windows show. */
export function showSide(_g: GameDef, _level: Level): void {}
export function hideSide(): void {}

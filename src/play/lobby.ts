import type { Markup } from '../base/html.ts';
import type { RoomLink } from '../base/route.ts';
import type { GameDef } from '../engine/game.ts';
import { above } from './state.ts';

/** Connects, and keeps the room list in the online box of the game's sheet. Party games have it too. */
export function lobbyOpen(_g: GameDef, _sheet: HTMLElement): void {}

/** Opens the room that an invitation names. */
export function openRoomLink(link: RoomLink): void {
  above.openGame(link.game);
}

/** What the game offers without a connection, for its sheet. Null while there is one. */
export const offlineNote = (_g: GameDef): Markup | null => null;

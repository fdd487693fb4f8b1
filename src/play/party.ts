import { html, type Markup } from '../base/html.ts';
import type { RoundResult } from '../engine/e.ts';
import type { GameDef } from '../engine/game.ts';
import { toast } from '../ui/toast.ts';
import { exit } from './round.ts';

export type PartyMode =
  | { readonly quick: true }
  | { readonly make: true; readonly max: number; readonly pw: string | null }
  | { readonly join: string; readonly pw: string | null }
  /** Out of a round into the same room. */
  | { readonly back: true };

/** The online box of a party game's sheet, and its presses. */
export const partyBox = (_g: GameDef): Markup => html``;
export function partyBoxWire(_g: GameDef, _sheet: HTMLElement): void {}

/** The room of several players, on a sheet of its own. */
export function openParty(g: GameDef, _mode: PartyMode): void {
  toast(`${g.name}: 온라인 여럿이는 아직 준비 중이에요`);
}

/** The result of a party round. */
export function showPartyResult(_result: RoundResult): void {
  exit();
}

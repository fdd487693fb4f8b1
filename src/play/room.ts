import type { GameDef } from '../engine/game.ts';
import type { MatchOptions } from '../net/wire.ts';
import { openMatching } from './matching.ts';
import { state } from './state.ts';

/** Into a room of the list: asks for the stake and the password first. `pw`: from an invitation. */
export async function joinRoom(g: GameDef, id: string, _locked: boolean, stake = 0, pw?: string): Promise<void> {
  openMatching(g, { join: id, pw: pw ?? null, stake });
}

/** A room of one's own, with the stake that is chosen on the sheet. */
export async function makeRoom(g: GameDef, _locked: boolean, opt: MatchOptions = {}): Promise<void> {
  openMatching(g, { make: true, pw: null, stake: state.stakeSel, opt });
}

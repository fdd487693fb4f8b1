import { Stats } from '../account/stats.ts';
import { emit } from '../base/events.ts';
import type { BoardLevel, Dev, Level } from '../base/terms.ts';
import type { GameData } from '../engine/data.ts';
import { isVersus } from '../games/index.ts';
import { Net } from '../net/net.ts';
import { state } from './state.ts';

/** Games whose board comes from the round's seed: the same for everybody who plays that seed. */
export const SEEDED: ReadonlySet<string> = new Set(['apple10', 'watermelon']);

/** The player's best at what the round is played at, as this device knows it. */
export const bestOf = (g: GameData, level: Level): number | null =>
  !isVersus(g) && g.levels ? Stats.lvBest(g.id, level, g.levelLegacy) : Stats.game(g.id).best;

/** Shows the ranking tab on this game. */
export const goRank = (game: string, level?: BoardLevel, dev?: Dev): void =>
  emit('qm:go', { tab: 'rank', game, level, dev });

/** The sheet no longer shows its room list. */
export function lobbyClose(): void {
  if (!state.lobbyG) return;
  state.lobbyG = null;
  Net.close();
}

let partyTimer: ReturnType<typeof setTimeout> | undefined;
/** Enters the next party round a little later, so that its announcement can be read. */
export function schedulePartyNext(enter: () => void, ms: number): void {
  clearTimeout(partyTimer);
  partyTimer = setTimeout(enter, ms);
}
export function clearPartyNext(): void {
  clearTimeout(partyTimer);
  state.partyNext = null;
}

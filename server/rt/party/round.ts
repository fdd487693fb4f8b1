// What party rounds by turns and in real time share: their interface to the room, and their seats.

import { patch } from '../../../src/base/util.ts';
import type { PartyPlayer, Person, ServerMessage } from '../../../src/net/wire.ts';
import type { Player, PlayerMessage } from '../hall/player.ts';

export interface Seat {
  readonly who: Pick<PartyPlayer, 'nick' | 'cos' | 'bot'>;
  /** Null while the AI plays the seat. */
  player: Player | null;
  /** The player dropped and may rejoin. */
  gone: boolean;
  /** The player let the time for acting run out and has not acted since. */
  afk: boolean;
}
export interface Round {
  /** Tells the seat's player, or the one who is about to take the seat again, that the round has begun. */
  start(seat: number, player?: Player | null): void;
  receive(player: Player, message: PlayerMessage): void;
  /** The AI takes over the player's seat. `gone`: the player dropped and may rejoin. */
  removePlayer(player: Player, gone: boolean): void;
  rejoin(seat: number, player: Player): void;
  abort(why: 'server' | 'error'): void;
}
export interface RoundSetup {
  readonly game: string;
  readonly code: string;
  readonly team: boolean;
  /** By seat; null for the AI. */
  readonly players: readonly (Player | null)[];
  /** By seat: its player's name and cosmetics; undefined for the AI. */
  readonly people: readonly (Person | undefined)[];
  /** By seat: the option that its player chose in the room. */
  readonly picks: readonly (string | null)[];
  newRejoinKey(seat: number): string;
  /** True while nobody is connected to the room. The round then stands still. */
  isDeserted(): boolean;
  ended(): void;
}

export function roundSeats(setup: RoundSetup) {
  const seats: readonly Seat[] = setup.players.map((player, i) => ({
    who: setup.people[i] ?? { nick: `AI ${i + 1}`, cos: {}, bot: true },
    player,
    gone: false,
    afk: false,
  }));
  const broadcast = (message: ServerMessage): void => {
    for (const { player } of seats) player?.send(message);
  };
  const players = (): PartyPlayer[] =>
    seats.map(({ who, player, gone, afk }) => ({ ...who, ai: !player && !gone, gone, afk }));
  /** Changes a seat and tells everybody. */
  function updateSeat(seat: Seat, change: Partial<Seat>): void {
    patch(seat, change);
    broadcast({ t: 'pplayers', players: players() });
  }
  return { seats, players, broadcast, updateSeat };
}

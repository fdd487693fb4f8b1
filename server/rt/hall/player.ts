import type { ClientMessage, Person, ServerMessage } from '../../../src/net/wire.ts';

/** What players say after their greeting. */
export type PlayerMessage = Exclude<ClientMessage, { t: 'hello' }>;

/** Somebody at the other end of a socket; in a ranked AI match, also the computer. */
export interface Player extends Person {
  /** Null for guests. */
  readonly account: string | null;
  /** The id of the session that opened the socket; null for guests. */
  readonly session: string | null;
  /** Where the socket comes from. */
  readonly address: string;
  /** The balance that the player was last told. */
  points?: number;
  /** The game whose waiting rooms the player looks at. */
  watching: string | null;
  activity: Activity | null;
  send(message: ServerMessage): void;
  /** Closes the socket. The player counts as dropped at once, without waiting for the closing handshake. */
  close(): void;
}

/** What a player takes part in, one at a time: a wait for an opponent, a match, a party room. */
export interface Activity {
  receive(player: Player, message: PlayerMessage): void;
  /** The player goes for good. `unaware`: he gave up waiting, and had not heard yet that his match was found. */
  leave(player: Player, cancelled?: boolean): void;
  /** Only the socket went, and the player may come back on another. */
  drop(player: Player): void;
  /** The server stops, or something broke. */
  abort(why: 'server' | 'error'): void;
}

export const personOf = ({ nick, cos }: Person): Person => ({ nick, cos });

export function enter(player: Player, activity: Activity): void {
  quit(player);
  player.watching = null;
  player.activity = activity;
}
export function quit(player: Player, cancelled?: boolean): void {
  const { activity } = player;
  player.activity = null;
  activity?.leave(player, cancelled);
}

// A connected player, and the one activity that the player is in.

import type { ClientMessage, Person, ServerMessage } from '../../../src/net/wire.ts';

/** Any client message after `hello`. */
export type PlayerMessage = Exclude<ClientMessage, { t: 'hello' }>;

/** One connected socket, or the AI of a ranked match. */
export interface Player extends Person {
  /** Null for guests. */
  readonly account: string | null;
  /** The id of the session that opened the socket; null for guests. */
  readonly session: string | null;
  /** The client's IP address. */
  readonly address: string;
  /** Names the page that opened the socket. Older clients send none. */
  readonly page?: string;
  /** The balance last sent to this socket. */
  points?: number;
  /** The game whose lobby the player has open. */
  watching: string | null;
  activity: Activity | null;
  send(message: ServerMessage): void;
  /** Returns a check that is true once everything sent so far has reached the player's browser. */
  receipt(): () => boolean;
  /** Closes the socket. The player counts as dropped at once, without waiting for the closing handshake. */
  close(): void;
}

/** What a player is in, one at a time: the queue, a waiting room, a duel or a party room. */
export interface Activity {
  /** When the player's page opens another socket, this one stays until a key replaces it or its silence is noticed. */
  readonly keepsSocket?: boolean;
  receive(player: Player, message: PlayerMessage): void;
  /** The player leaves for good. `cancelled`: by a `cancel` message, which may have crossed the match's start. */
  leave(player: Player, cancelled?: boolean): void;
  /** The socket is lost; the player may come back on another. */
  drop(player: Player): void;
  /** Ends a running match without a result: the server stops, or something threw. */
  abort(why: 'server' | 'error'): void;
}

/** Closes a socket whose player is back on another, as its loss may not have been noticed yet. */
export function closeReplaced(player: Player): void {
  player.activity = null;
  player.send({ t: 'resume-fail' }); // a copy of the tab would take the place back, and so on for ever
  player.close();
}

export const personOf = ({ nick, cos }: Person): Person => ({ nick, cos });

/** Moves the player into `activity`, leaving the current one. */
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

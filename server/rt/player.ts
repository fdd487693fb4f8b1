import type { Person, ServerMessage } from '../../src/net/wire.ts';

/** Somebody at the other end of a socket. */
export interface Player extends Person {
  /** Null for guests. */
  readonly account: string | null;
  /** The balance that the player was last told. */
  points?: number;
  send(message: ServerMessage): void;
  close(): void;
}

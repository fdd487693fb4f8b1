import type { NetMessage } from '../net/wire.ts';
import { state } from './state.ts';

/** Hears the server from the start of a match until its result is left. */
export function netRoute(msg: NetMessage): void {
  state.playOnline?.onMessage(msg);
}

/** Shows the state of the rematch question on its button. */
export function syncRematch(): void {}

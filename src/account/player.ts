import { emitter } from '../base/emitter.ts';
import { Api } from '../net/api.ts';
import type { Attendance, User } from '../net/routes.ts';

interface Player {
  user: User | null;
  daily: Attendance | null;
  /** Points that may be staked in online matches. Null: the balance counts. */
  stakeable: number | null;
  /** An account of the versions that kept them on the device waits to be moved to the server. */
  legacy: boolean;
}
/** Who is playing. Only the session writes here. */
export const player: Player = { user: null, daily: null, stakeable: null, legacy: false };

/** Told with the user after every change of account, refresh and change of nickname. */
export const changes = emitter<User | null>();

export const member = (): User | null => (player.user?.guest === false ? player.user : null);

/** Whether this login still stands. */
export const isLogin = (uid: string, tok: string | null = Api.token): boolean =>
  player.user?.id === uid && Api.token === tok;

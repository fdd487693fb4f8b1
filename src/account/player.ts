import { emitter } from '../base/emitter.ts';
import { Api } from '../net/api.ts';
import type { Attendance, User } from '../net/routes.ts';

interface Player {
  user: User | null;
  daily: Attendance | null;
  /** Points that may be staked in online matches. Null: the balance counts. */
  stakeable: number | null;
  /** Whether the device has a legacy (device-only) account, which a sign-in would move to the server. */
  legacy: boolean;
}
/** The state behind `Auth`. Only this folder writes to it. */
export const player: Player = { user: null, daily: null, stakeable: null, legacy: false };

/** Emits the user after every change of account, refresh and change of nickname. */
export const changes = emitter<User | null>();

export const member = (): User | null => (player.user?.guest === false ? player.user : null);

/** Whether this login is still the current one. */
export const isCurrentLogin = (uid: string, tok: string | null = Api.token): boolean =>
  player.user?.id === uid && Api.token === tok;

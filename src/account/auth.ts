import type { Attendance, User } from '../net/routes.ts';
import { cancel, guest, playsAsGuest, signIn, signUp } from './enter.ts';
import { connect } from './migration.ts';
import {
  changePassword,
  deleteAccount,
  hasGuestRecords,
  logoutAll,
  moveGuestRecords,
  signOut,
  updateNick,
} from './operations.ts';
import { changes, isCurrentLogin, member, player } from './player.ts';
import { refresh, restore } from './restore.ts';
import { setPoints } from './session.ts';

/** The current user and all account operations. Expected failures throw an `AuthError`. */
export const Auth = {
  /** The same object until the account changes; null when nobody is signed in, not even as a guest. */
  get user(): User | null {
    return player.user;
  },
  /** The signed-in member; null for a guest, and when nobody is signed in. */
  get member(): User | null {
    return member();
  },
  /** Today's attendance; null for a guest and until it has been fetched. */
  get daily(): Attendance | null {
    return player.daily;
  },
  set daily(state: Attendance | null) {
    player.daily = state;
  },
  /** Points that may be staked in online matches. Null: the balance counts. */
  get stakeable(): number | null {
    return player.stakeable;
  },
  /** Whether the device has a legacy (device-only) account, which a sign-in would move to the server. */
  get legacy(): boolean {
    return player.legacy;
  },
  /** Whether this member's login is still the current one. */
  is: (uid: string, tok?: string | null): boolean => member() !== null && isCurrentLogin(uid, tok),
  /** Called with the user after every change of account, refresh and change of nickname. */
  onChange: changes.on,

  connect,
  restore,
  refresh,
  setPoints,
  signUp,
  signIn,
  guest,
  playsAsGuest,
  cancel,
  signOut,
  changePassword,
  logoutAll,
  updateNick,
  deleteAccount,
  hasGuestRecords,
  moveGuestRecords,
};

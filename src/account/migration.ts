import { fields, storage } from '../base/store.ts';
import type { CosmeticsSet, GardenLayout } from '../base/terms.ts';
import { type MoveOutcome, Stats } from './stats.ts';

// What a guest or an old device account has on this device moves into an account. The move is noted down first, so that
// one which was interrupted or found no space is made up for whenever the account is here again.

/** What accounts need of the wallet. */
export interface WalletLink {
  equipOf(uid: string): CosmeticsSet;
  gardenOf(uid: string): GardenLayout;
  /** "held": the account has a wallet already, which stays. */
  migrate(from: string, to: string): MoveOutcome | 'held';
  drop(uid: string): void;
}
let link: WalletLink | undefined;
export const connect = (given: WalletLink): void => void (link = given);
export function wallet(): WalletLink {
  if (!link) throw new Error('Auth.connect() has to come first');
  return link;
}

const KEY = 'qm.movePending';

/** False when the device has no space for the note. */
export function markMove(from: string, to: string): boolean {
  const random = crypto.getRandomValues(new Uint8Array(8));
  const id = `m${Array.from(random, (byte) => byte.toString(16).padStart(2, '0')).join('')}`;
  return storage.write(KEY, { from, to, id });
}

/** Makes the move that waits for this account; null when none does. */
export function runMove(uid: string): MoveOutcome | null {
  const { from, to, id } = fields(storage.read(KEY, null));
  if (to !== uid || typeof from !== 'string' || typeof id !== 'string') return null;
  const stats = Stats.migrate(from, uid, id);
  const purse = wallet().migrate(from, uid);
  if (stats === 'fail') return 'fail';
  // Under the old id, games played as a guest until the next try would count as moved already, and be deleted.
  if (purse === 'fail' && markMove(from, uid)) return 'fail';
  storage.remove(KEY);
  return purse === 'fail' ? 'fail' : stats;
}

/** The move without a note, for a device that had no space for one. */
export function moveNow(from: string, to: string): MoveOutcome {
  const stats = Stats.migrate(from, to);
  return wallet().migrate(from, to) === 'fail' ? 'fail' : stats;
}

import { fields, storage } from '../base/store.ts';
import type { CosmeticsSet, GardenLayout } from '../base/terms.ts';
import { type MoveOutcome, Stats } from './stats.ts';

// Moves the device records of a guest or a legacy account into a member's account. A note of the move is stored first,
// so a move that is interrupted or finds storage full is retried when the account next signs in or starts.

/** The wallet operations that accounts need. They are handed in, because the wallet is on a higher floor. */
interface WalletLink {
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

/** Stores the note of a pending move. Returns false if storage is full. */
export function markMove(from: string, to: string): boolean {
  const random = crypto.getRandomValues(new Uint8Array(8));
  const id = `m${Array.from(random, (byte) => byte.toString(16).padStart(2, '0')).join('')}`;
  return storage.write(KEY, { from, to, id });
}

/** Runs the pending move into this account. Returns null if there is none. */
export function runMove(uid: string): MoveOutcome | null {
  const { from, to, id } = fields(storage.read(KEY, null));
  if (to !== uid || typeof from !== 'string' || typeof id !== 'string') return null;
  const stats = Stats.migrate(from, uid, id);
  const walletMove = wallet().migrate(from, uid);
  if (stats === 'fail') return 'fail';
  // Retry under a new move id. Under the old one, guest rounds played until then would count as moved, and be deleted.
  if (walletMove === 'fail' && markMove(from, uid)) return 'fail';
  storage.remove(KEY);
  return walletMove === 'fail' ? 'fail' : stats;
}

/** Moves at once, for when storage had no space for the note. */
export function moveNow(from: string, to: string): MoveOutcome {
  const stats = Stats.migrate(from, to);
  return wallet().migrate(from, to) === 'fail' ? 'fail' : stats;
}

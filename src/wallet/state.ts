import { emitter } from '../base/emitter.ts';
import { storage } from '../base/store.ts';
import type { CosmeticsSet } from '../base/terms.ts';
import type { Slot } from './items/item.ts';
import type { Counts } from './items/land.ts';
import { DEFAULTS, PUBLIC_SLOTS } from './items/slots.ts';
import { readRecord, type WalletRecord } from './record.ts';

// The state behind `Wallet`. Only this folder uses it.

interface WalletState {
  /** The loaded account. */
  owner: string;
  /** Replaced by `load` and by another tab's write, so read it again after every `await`. */
  record: WalletRecord;
  /** False until `load`, which the sign-in document never calls. */
  loaded: boolean;
  /** False when the last write of the record failed. */
  stored: boolean;
  /** Whether the server's inventory has been fetched since `load`. Nothing is uploaded before that. */
  synced: boolean;
  /** Rises whenever the owned items grow. An inventory requested under an older value is out of date. */
  ownedGen: number;
  /** Whether a garden save is in flight. */
  saving: boolean;
  /** The edit generation that the server refused. It is not sent again before the next sync. */
  refusedGen: number | null;
}
export const state: WalletState = {
  owner: 'guest',
  record: readRecord(null),
  loaded: false,
  stored: true,
  synced: false,
  ownedGen: 0,
  saving: false,
  refusedGen: null,
};

export const changes = emitter<WalletRecord>();
/** Emits when the record may lack what another device has bought. The shell answers with a sync. */
export const syncNeeded = emitter<void>();

/** Changes with what the screens draw of the record: the items owned and worn, and the garden. */
export const contentStamp = (): string => JSON.stringify([state.record.owned, state.record.equip, state.record.garden]);

export const keyOf = (uid: string): string => `qm.wallet.${uid}`;
export const storedRecord = (uid: string): WalletRecord => readRecord(storage.read(keyOf(uid), null));
export const recordOf = (uid: string): WalletRecord =>
  state.loaded && uid === state.owner ? state.record : storedRecord(uid);

/** Writes the record and notifies the subscribers. Returns false if the write failed. */
export function save(): boolean {
  state.stored = storage.write(keyOf(state.owner), state.record);
  changes.emit(state.record);
  return state.stored;
}

/** Whether this account is loaded, and its inventory has been fetched since. Never true for the guest. */
export const syncedWith = (uid: string): boolean => state.synced && uid === state.owner;

const FREE = new Set(Object.values(DEFAULTS));
export function countIn(owned: Counts, id: string): number {
  if (FREE.has(id)) return 1;
  return Object.hasOwn(owned, id) ? owned[id] : 0;
}

/** Replaces the owned items. */
export function setOwned(owned: Counts): void {
  if (Object.entries(owned).some(([id, n]) => n > countIn(state.record.owned, id))) state.ownedGen++;
  state.record.owned = { ...owned };
}

export function wornIn({ equip, owned }: WalletRecord, slot: Slot): string | undefined {
  const chosen = equip[slot];
  return chosen && countIn(owned, chosen) > 0 ? chosen : DEFAULTS[slot];
}

/** The public cosmetics of any account stored on this device. */
export function equipOf(uid: string): CosmeticsSet {
  const record = recordOf(uid);
  return Object.fromEntries(PUBLIC_SLOTS.map((slot) => [slot, wornIn(record, slot)])) as CosmeticsSet;
}

import { emit } from '../base/events.ts';
import { onOtherTabWrite, storage } from '../base/store.ts';
import type { GardenLayout, GardenVisibility } from '../base/terms.ts';
import { patch } from '../base/util.ts';
import type { PurchaseResult } from './buy.ts';
import type { SaveResult } from './garden-save.ts';
import { gardenState, markGarden, useMyGarden, useServerGarden } from './garden-state.ts';
import { itemById } from './items/index.ts';
import type { Slot } from './items/item.ts';
import { DEFAULTS, PUBLIC_SLOTS } from './items/slots.ts';
import type { GardenSaveError, ServerGarden, WalletRecord } from './record.ts';
import {
  changes,
  contentStamp,
  countIn,
  equipOf,
  keyOf,
  recordOf,
  save,
  setOwned,
  state,
  storedRecord,
  syncedWith,
  syncNeeded,
  wornIn,
} from './state.ts';

// What the loaded account owns, wears and has planted.

/** The shell tells the player, so the result has no message. */
function notLoaded(): PurchaseResult {
  emit('qm:notloaded');
  return { ok: false, msg: '' };
}

const isPublic = (slot: Slot) => PUBLIC_SLOTS.some((other) => other === slot);

/** The wallet of one account at a time; "guest" is an account too. */
export const Wallet = {
  on: changes.on,
  off: changes.off,
  /** Like `on`, but only for a change of the items owned or worn, or of the garden. */
  onContent(fn: () => void): () => void {
    let last = contentStamp();
    return changes.on(() => {
      const before = last;
      last = contentStamp();
      if (last !== before) fn();
    });
  },
  get owner(): string {
    return state.owner;
  },
  /** False when the last save failed. */
  get stored(): boolean {
    return state.stored;
  },
  load(uid: string): void {
    patch(state, { owner: uid, record: storedRecord(uid), loaded: true, synced: false });
    changes.emit(state.record);
  },
  save,

  count: (id: string): number => countIn(state.record.owned, id),
  owns: (id: string): boolean => Wallet.count(id) > 0,
  /** Adds a gift from the server so that it shows at once, ahead of the next sync. */
  gotItem(id: string, n = 1): void {
    setOwned({ ...state.record.owned, [id]: Wallet.count(id) + n });
    save();
  },

  equipped: (slot: Slot): string | undefined => wornIn(state.record, slot),
  equip(id: string): boolean {
    const slot = itemById(id)?.slot;
    if (!slot || !DEFAULTS[slot] || !Wallet.owns(id)) return false; // land and decorations are not worn
    state.record.equip[slot] = id;
    if (isPublic(slot)) state.record.cdirty = true;
    save();
    return true;
  },
  equipOf,

  garden: (): GardenLayout => state.record.garden,
  gardenOf: (uid: string): GardenLayout => recordOf(uid).garden,
  size: (): number => state.record.garden.n,
  placed: (id: string): number => Object.values(state.record.garden.tiles).filter((other) => other === id).length,
  spare: (id: string): number => Wallet.count(id) - Wallet.placed(id),
  /** Puts a decoration on a cell, or clears the cell. Returns false when no spare copy is left. */
  place(cell: number, id: string | null): boolean {
    if (id !== null && Wallet.spare(id) <= 0) return false;
    const { record } = state;
    if (id === null) delete record.garden.tiles[cell];
    else record.garden.tiles[cell] = id;
    markGarden();
    if (record.gerr?.code !== 'offline') record.gerr = null; // the server may accept the changed layout
    save();
    return true;
  },
  get vis(): GardenVisibility {
    return state.record.gvis;
  },
  setVis(vis: GardenVisibility): void {
    state.record.gvis = vis;
    save();
  },

  syncedWith,
  onSyncNeeded: syncNeeded.on,
  gardenState,
  /** The garden that another device saved while this one had unsaved edits. */
  get conflict(): ServerGarden | null {
    return state.record.gconf;
  },
  get gardenErr(): GardenSaveError | null {
    return state.record.gerr;
  },
  /** The server's revision of this very layout; null while there are unsaved edits or a conflict. */
  get gardenRev(): number | null {
    const { gconf, gdirty, gsrv } = state.record;
    return gconf || gdirty ? null : (gsrv?.rev ?? null);
  },
  useServerGarden,
  useMyGarden,

  // Only members talk to the server, so that code is fetched on first use. Failing to fetch it counts as offline.
  sync: (uid: string, tok: string | null): Promise<number | null> =>
    import('./sync.ts').then(
      ({ sync }) => sync(uid, tok),
      () => null,
    ),
  saveGarden: (uid: string, tok: string | null): Promise<SaveResult> =>
    import('./garden-save.ts').then(
      ({ saveGarden }) => saveGarden(uid, tok),
      () => 'offline',
    ),
  /** Buys for the account that is loaded now. On success the caller hands `bal` to `Auth.setPoints`. */
  buy(id: string, tok: string | null): Promise<PurchaseResult> {
    const login = { uid: state.owner, tok };
    return import('./buy.ts').then(({ buy }) => buy(login, id), notLoaded);
  },
  /** The purchase whose outcome is not known yet. */
  get pending(): WalletRecord['pending'] {
    return state.record.pending;
  },
  /** Asks what became of the purchase `rid`. Resolves to null if it was not made. */
  recheck(rid: string, tok: string | null): Promise<PurchaseResult | null> {
    const login = { uid: state.owner, tok };
    return import('./buy.ts').then(({ recheck }) => recheck(login, rid), notLoaded);
  },

  /** Moves a stored wallet. "held": the target already has one, which stays. On "fail" the source is untouched. */
  migrate(from: string, to: string): 'done' | 'none' | 'held' | 'fail' {
    const moving = storage.read<unknown>(keyOf(from), null);
    if (moving === null) return 'none';
    if (storage.read<unknown>(keyOf(to), null) !== null) return 'held';
    if (!storage.write(keyOf(to), moving)) return 'fail';
    storage.remove(keyOf(from));
    return 'done';
  },
  drop: (uid: string): void => storage.remove(keyOf(uid)),
};

onOtherTabWrite(
  () => keyOf(state.owner),
  () => {
    const theirs = storedRecord(state.owner);
    setOwned(theirs.owned); // the other tab may have bought something while this one syncs
    state.record = theirs;
    changes.emit(theirs);
    emit('qm:data');
  },
);

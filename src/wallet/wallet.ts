import { emitter } from '../base/emitter.ts';
import { emit } from '../base/events.ts';
import { onOtherTabWrite, storage } from '../base/store.ts';
import type { CosmeticsSet, GardenLayout } from '../base/terms.ts';
import { itemById } from './items/index.ts';
import type { Slot } from './items/item.ts';
import type { Counts } from './items/land.ts';
import { DEFAULTS, PUBLIC_SLOTS } from './items/slots.ts';
import { type GardenVisibility, readRecord, type WalletRecord } from './record.ts';

// What the loaded account owns, wears and has planted, with the operations that need no server.

const keyOf = (uid: string) => `qm.wallet.${uid}`;
const storedRecord = (uid: string) => readRecord(storage.read(keyOf(uid), null));

let owner = 'guest';
let record = readRecord(null);
/** False until `load`, which the sign-in document never calls. */
let loaded = false;
let stored = true;
const changes = emitter<WalletRecord>();

const recordOf = (uid: string) => (loaded && uid === owner ? record : storedRecord(uid));

const FREE = new Set(Object.values(DEFAULTS));
function countIn(owned: Counts, id: string): number {
  if (FREE.has(id)) return 1;
  return Object.hasOwn(owned, id) ? owned[id] : 0;
}

function wornIn({ equip, owned }: WalletRecord, slot: Slot): string | undefined {
  const chosen = equip[slot];
  return chosen && countIn(owned, chosen) > 0 ? chosen : DEFAULTS[slot];
}

function markGarden(): void {
  record.gdirty = true;
  record.ggen++;
  record.gbase ??= record.gsrv?.rev ?? 0;
}

const isPublic = (slot: Slot) => PUBLIC_SLOTS.some((other) => other === slot);

/** The wallet of one account at a time; "guest" is an account too. */
export const Wallet = {
  on: changes.on,
  off: changes.off,
  get owner(): string {
    return owner;
  },
  /** False when the last save failed. */
  get stored(): boolean {
    return stored;
  },
  load(uid: string): void {
    owner = uid;
    loaded = true;
    record = storedRecord(uid);
    changes.emit(record);
  },
  save(): boolean {
    stored = storage.write(keyOf(owner), record);
    changes.emit(record);
    return stored;
  },

  count: (id: string): number => countIn(record.owned, id),
  owns: (id: string): boolean => Wallet.count(id) > 0,
  /** Adds a gift from the server so that it shows at once, ahead of the next sync. */
  gotItem(id: string, n = 1): void {
    record.owned[id] = (record.owned[id] ?? 0) + n;
    Wallet.save();
  },

  equipped: (slot: Slot): string | undefined => wornIn(record, slot),
  equip(id: string): boolean {
    const slot = itemById(id)?.slot;
    if (!slot || !DEFAULTS[slot] || !Wallet.owns(id)) return false; // land and decorations are not worn
    record.equip[slot] = id;
    if (isPublic(slot)) record.cdirty = true;
    Wallet.save();
    return true;
  },
  /** The public cosmetics of any account stored on this device. */
  equipOf(uid: string): CosmeticsSet {
    const of = recordOf(uid);
    return Object.fromEntries(PUBLIC_SLOTS.map((slot) => [slot, wornIn(of, slot)])) as CosmeticsSet;
  },

  garden: (): GardenLayout => record.garden,
  gardenOf: (uid: string): GardenLayout => recordOf(uid).garden,
  size: (): number => record.garden.n,
  placed: (id: string): number => Object.values(record.garden.tiles).filter((other) => other === id).length,
  spare: (id: string): number => Wallet.count(id) - Wallet.placed(id),
  /** Puts a decoration on a cell, or clears the cell. Returns false when no spare copy is left. */
  place(cell: number, id: string | null): boolean {
    if (id !== null && Wallet.spare(id) <= 0) return false;
    if (id === null) delete record.garden.tiles[cell];
    else record.garden.tiles[cell] = id;
    markGarden();
    if (record.gerr?.code !== 'offline') record.gerr = null; // the server may accept the changed layout
    Wallet.save();
    return true;
  },
  get vis(): GardenVisibility {
    return record.gvis;
  },
  setVis(vis: GardenVisibility): void {
    record.gvis = vis;
    Wallet.save();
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
  () => keyOf(owner),
  () => {
    record = storedRecord(owner);
    changes.emit(record);
    emit('qm:data');
  },
);

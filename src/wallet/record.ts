import { fields } from '../base/store.ts';
import type { GardenLayout, GardenVisibility } from '../base/terms.ts';
import { PURCHASE_ID, type Slot } from './items/item.ts';
import { GARDEN_MAX, GARDEN_MIN, STARTER } from './items/land.ts';

// The wallet record of one account, and how its fields are read from storage and from the server's replies.

/** The server's copy of a garden. Revision 0 means that no save with a revision has reached it yet. */
export interface ServerGarden {
  readonly rev: number;
  readonly garden: GardenLayout | null;
}
export interface GardenSaveError {
  /** "offline": retry later. "items": the layout uses items that are not owned. "bad": any other refusal. */
  readonly code: 'offline' | 'items' | 'bad';
  readonly items?: readonly string[];
  readonly msg?: string;
}
/** One request to save the garden: its id, the edit generation and layout that it carries, and their base revision. */
export interface GardenSave {
  readonly mid: string;
  readonly gen: number;
  readonly sent: GardenLayout;
  readonly base: number;
}

/** What the device keeps for one account. */
export interface WalletRecord {
  /** Item counts, cached from the server. */
  owned: Record<string, number>;
  /** The chosen item for each slot. A choice applies only while the item is owned. */
  equip: Partial<Record<Slot, string>>;
  garden: { n: number; tiles: Record<string, string> };
  /** Whether this device has fetched the server's inventory at least once. */
  synced: boolean;
  /** A purchase whose outcome is not known yet. */
  pending: { readonly rid: string; readonly item: string; readonly at: number } | null;

  /** The garden as the server last confirmed it, and the revision that this device's edits build on. */
  gsrv: ServerGarden | null;
  gbase: number | null;
  /** The layout has changes that the server lacks; every change raises the generation. */
  gdirty: boolean;
  ggen: number;
  /** Another device saved this garden while this one had changes of its own. */
  gconf: ServerGarden | null;
  /** The save under way, or the one whose reply was lost. */
  gmid: GardenSave | null;
  gerr: GardenSaveError | null;
  gvis: GardenVisibility;

  /** Revision of the cosmetics that others see, and whether this device has changes that the server lacks. */
  crev: number | null;
  cdirty: boolean;
}

/** Returns a valid record for any stored value. A missing or damaged field gets its default; unknown ones are dropped. */
export function readRecord(value: unknown): WalletRecord {
  const stored = fields(value);
  return {
    owned: readCounts(stored.owned) ?? { ...STARTER.owned },
    equip: entriesOf(stored.equip, isText) ?? {},
    garden: readGarden(stored.garden) ?? { n: STARTER.garden.n, tiles: { ...STARTER.garden.tiles } },
    synced: Boolean(stored.synced),
    pending: readPurchase(stored.pending),
    gsrv: readServerGarden(stored.gsrv),
    gbase: isCount(stored.gbase) ? stored.gbase : null,
    gdirty: Boolean(stored.gdirty),
    ggen: isCount(stored.ggen) ? stored.ggen : 0,
    gconf: readServerGarden(stored.gconf),
    gmid: readSave(stored.gmid),
    gerr: readSaveError(stored.gerr),
    gvis: readVisibility(stored.gvis),
    crev: isCount(stored.crev) ? stored.crev : null,
    cdirty: Boolean(stored.cdirty),
  };
}

const isText = (value: unknown): value is string => typeof value === 'string';
const isCount = (value: unknown): value is number => typeof value === 'number' && Number.isInteger(value) && value >= 0;
const isObject = (value: unknown): value is object =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** The entries of a stored map whose values pass `fits`; null when it is not a map. */
function entriesOf<T>(value: unknown, fits: (entry: unknown) => entry is T): Record<string, T> | null {
  return isObject(value) ? Object.fromEntries(Object.entries(value).filter(([, entry]) => fits(entry))) : null;
}

export const readCounts = (value: unknown): Record<string, number> | null => entriesOf(value, isCount);
export const readTexts = (value: unknown): string[] => (Array.isArray(value) ? value.filter(isText) : []);
export const readVisibility = (value: unknown): GardenVisibility =>
  value === 'link' || value === 'private' ? value : 'public';

export function readGarden(value: unknown): WalletRecord['garden'] | null {
  if (!isObject(value)) return null;
  const { n: side, tiles } = fields(value);
  const n = isCount(side) && side >= GARDEN_MIN && side <= GARDEN_MAX ? side : GARDEN_MIN;
  const onBoard = Object.entries(entriesOf(tiles, isText) ?? {}).filter(
    ([cell]) => /^\d+$/.test(cell) && Number(cell) < n * n,
  );
  return { n, tiles: Object.fromEntries(onBoard) };
}

export function readServerGarden(value: unknown): ServerGarden | null {
  const { rev, garden } = fields(value);
  return isCount(rev) ? { rev, garden: readGarden(garden) } : null;
}

function readPurchase(value: unknown): WalletRecord['pending'] {
  const { rid, item, at } = fields(value);
  return isText(rid) && PURCHASE_ID.test(rid) && isText(item) && isCount(at) ? { rid, item, at } : null;
}

function readSave(value: unknown): GardenSave | null {
  const { mid, gen, sent: layout, base } = fields(value);
  const sent = readGarden(layout);
  return isText(mid) && isCount(gen) && sent && isCount(base) ? { mid, gen, sent, base } : null;
}

function readSaveError(value: unknown): GardenSaveError | null {
  const { code, items, msg } = fields(value);
  if (code !== 'offline' && code !== 'items' && code !== 'bad') return null;
  return { code, ...(Array.isArray(items) && { items: readTexts(items) }), ...(isText(msg) && { msg }) };
}

import { patch } from '../base/util.ts';
import { GARDEN_MIN, landSize, remapGarden } from './items/land.ts';
import type { ServerGarden } from './record.ts';
import { save, state, syncNeeded } from './state.ts';

// How this device's garden stands to the server's copy: change marks, the board's size, and the two ends of a conflict.

export type GardenState =
  | 'nostore' // the last write to the device failed
  | 'local' // the guest's garden, which stays on the device
  | 'conflict'
  | 'items' // the server refused the layout
  | 'saved'
  | 'waiting' // unchanged, and the server has not confirmed a garden yet
  | 'saving'
  | 'offline' // the last save did not reach the server
  | 'pending';

export function gardenState(): GardenState {
  const { gconf, gdirty, gerr, gsrv } = state.record;
  if (!state.stored) return 'nostore';
  if (state.owner === 'guest') return 'local';
  if (gconf) return 'conflict';
  if (!gdirty) return gsrv ? 'saved' : 'waiting';
  if (gerr && gerr.code !== 'offline') return 'items';
  if (state.saving) return 'saving';
  return gerr ? 'offline' : 'pending';
}

/** Marks the layout as changed and unsaved. */
export function markGarden(): void {
  const { record } = state;
  record.gdirty = true;
  record.ggen++;
  record.gbase ??= record.gsrv?.rev ?? 0;
}

/** Resizes the board to the owned land. Shrinking drops tiles, so only a fresh inventory may call this. */
export function fitBoard(): void {
  const { record } = state;
  const side = landSize(record.owned);
  if (side === record.garden.n) return;
  record.garden = remapGarden(record.garden, side);
  markGarden();
}

/** Never shrinks the board: it may stand on land that another device bought since the last sync. */
export function growBoard(): void {
  if (landSize(state.record.owned) > state.record.garden.n) fitBoard();
}

/** Replaces this device's layout with the server's. */
export function takeServerGarden(server: ServerGarden): void {
  const { record } = state;
  patch(record, {
    garden: { n: server.garden?.n ?? GARDEN_MIN, tiles: { ...server.garden?.tiles } },
    gsrv: server,
    gbase: server.rev,
    gdirty: false,
    ggen: record.ggen + 1,
    gconf: null,
    gerr: null,
  });
}

/** Ends a conflict with the other device's layout. */
export function useServerGarden(): void {
  if (!state.record.gconf) return;
  takeServerGarden(state.record.gconf);
  endConflict();
}

/** Ends a conflict with this device's layout, which the next save sends on top of the other device's revision. */
export function useMyGarden(): void {
  const { gconf } = state.record;
  if (!gconf) return;
  patch(state.record, { gsrv: gconf, gbase: gconf.rev, gconf: null, gerr: null });
  markGarden();
  endConflict();
}

/** Either device may have bought land or items that the other does not know of. */
function endConflict(): void {
  growBoard();
  save();
  syncNeeded.emit();
}

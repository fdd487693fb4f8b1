import type { GardenLayout } from '../base/terms.ts';
import { patch } from '../base/util.ts';
import { markGarden, takeServerGarden } from './garden-state.ts';
import type { GardenSave, ServerGarden } from './record.ts';
import { state } from './state.ts';

// Merges the garden of an inventory into the record. Unsaved edits are never dropped without the player's choice.

export function sameLayout(a: GardenLayout | null, b: GardenLayout | null): boolean {
  if (!a || !b || a.n !== b.n) return false;
  const cells = Object.keys(a.tiles);
  return cells.length === Object.keys(b.tiles).length && cells.every((cell) => a.tiles[cell] === b.tiles[cell]);
}

/** The highest revision of the garden that this device has seen; -1 before the first. */
export function highestRev(): number {
  const { gsrv, gconf } = state.record;
  return Math.max(gsrv?.rev ?? -1, gconf?.rev ?? -1);
}

/** Whether a newer revision has been seen already. A late reply must not move the garden or a conflict back. */
export const isOutdated = ({ rev }: ServerGarden): boolean => rev < highestRev();

/** Notes that the server holds this device's save. Edits made since that save stay unsaved. */
export function confirmSave({ gen }: GardenSave, server: ServerGarden): void {
  const { record } = state;
  patch(record, { gsrv: server, gbase: server.rev, gconf: null, gerr: null });
  if (record.ggen === gen) record.gdirty = false;
}

export function mergeGarden(server: ServerGarden): void {
  if (isOutdated(server)) return;
  if (server.rev === 0) mergeUnrevised(server);
  else if (server.rev !== state.record.gsrv?.rev) mergeNewer(server);
}

function mergeNewer(server: ServerGarden): void {
  const { record } = state;
  // Older app versions kept no revisions, so it is unknown whether their layout ever reached the server.
  const maybeUnsaved = record.gdirty || (record.synced && !record.gsrv);
  if (!maybeUnsaved || sameLayout(record.garden, server.garden)) takeServerGarden(server);
  else if (record.gmid && isOutcomeOf(record.gmid, server)) confirmSave(record.gmid, server);
  else if (record.gconf?.rev !== server.rev) record.gconf = server;
}

const isOutcomeOf = ({ base, sent }: GardenSave, server: ServerGarden): boolean =>
  server.rev === base + 1 && sameLayout(server.garden, sent);

/** The server's garden has no revision yet. Whichever layout is kept gets saved as revision 1: invites need one. */
function mergeUnrevised(server: ServerGarden): void {
  const { record } = state;
  const isNewDevice = !record.synced && !record.gdirty;
  if (isNewDevice && server.garden) takeServerGarden(server);
  else patch(record, { gsrv: server, gbase: 0 });
  if (!record.gdirty) markGarden();
}

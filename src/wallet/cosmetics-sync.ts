import type { Cosmetics, CosmeticsSet } from '../base/terms.ts';
import type { Reply, Sent } from '../net/routes.ts';
import { PUBLIC_SLOTS } from './items/slots.ts';
import { equipOf, save, state } from './state.ts';

// The revision of the public cosmetics, which keeps one device's old look from overwriting another's new one.

/** Takes the cosmetics of an inventory: at the first sync, and later when they are newer and none wait to be sent. */
export function takeCosmetics(cos: Cosmetics | undefined, rev: number): void {
  const { record } = state;
  const isNewer = record.crev === null || rev > record.crev;
  if (record.synced && (record.cdirty || !isNewer)) return;
  wear(cos);
  record.crev = rev;
}

/** Private slots, and slots that `cos` lacks, keep this device's choice. */
function wear(cos: Cosmetics | undefined): void {
  for (const slot of PUBLIC_SLOTS) {
    const id = cos?.[slot];
    if (typeof id === 'string') state.record.equip[slot] = id;
  }
}

/** Null unless this device has a change that the server lacks. */
export function cosToSend(): Sent<'POST /profile'> | null {
  const { owner, record } = state;
  return owner !== 'guest' && record.cdirty ? { cos: equipOf(owner), crev: record.crev ?? 0 } : null;
}

/** Applies the reply to an upload. "retry": send again on the new revision. "taken": the server's look was adopted. */
export function cosSaved(uid: string, sent: CosmeticsSet, reply: Reply<'POST /profile'>): 'done' | 'retry' | 'taken' {
  if (uid !== state.owner || !Number.isInteger(reply.crev)) return 'done';
  const { record } = state;
  record.crev = reply.crev;
  if (reply.cos !== 'stale') {
    const worn = equipOf(uid);
    if (PUBLIC_SLOTS.every((slot) => worn[slot] === sent[slot])) record.cdirty = false;
    save();
    return 'done';
  }
  if (!record.cdirty) wear(reply.cosNow);
  save();
  return record.cdirty ? 'retry' : 'taken';
}

import { ask, type Login } from '../account/ask.ts';
import { emit } from '../base/events.ts';
import type { Bought, Reply } from '../net/routes.ts';
import { isBuying, settlePending } from './buy.ts';
import { takeCosmetics } from './cosmetics-sync.ts';
import { highestRev, isOutdated, mergeGarden } from './garden-merge.ts';
import { fitBoard, growBoard, markGarden } from './garden-state.ts';
import { readCounts, readGarden, readVisibility, type ServerGarden } from './record.ts';
import { contentStamp, save, setOwned, state } from './state.ts';

// Brings the record up to date with the server's inventory.

const MAX_REQUESTS = 4;

/** Returns the balance; null on any failure and after a change of account. The caller retries. */
export async function sync(uid: string, tok: string | null): Promise<number | null> {
  if (uid !== state.owner || uid === 'guest') return null;
  for (let requests = 0; requests < MAX_REQUESTS; requests++) {
    const { ownedGen } = state;
    const seenRev = highestRev();
    const answer = await ask({ uid, tok }, 'GET /inventory', {});
    if (!answer.ok || uid !== state.owner) return null;
    // The list may predate a purchase or a gift that has arrived meanwhile.
    if (ownedGen !== state.ownedGen) continue;
    takeInventory(answer.reply, seenRev);
    const bought = await settleIfPending({ uid, tok });
    return uid === state.owner ? (bought?.bal ?? answer.reply.bal ?? null) : null;
  }
  return null;
}

/** `seenRev`: the garden's highest revision when the inventory was requested. */
function takeInventory(inventory: Reply<'GET /inventory'>, seenRev: number): void {
  const before = contentStamp();
  const server: ServerGarden = { rev: inventory.grev ?? 0, garden: readGarden(inventory.garden) };
  setOwned(readCounts(inventory.owned) ?? {});
  if (inventory.gvis) state.record.gvis = readVisibility(inventory.gvis);
  mergeGarden(server);
  // The server's database was put back from an older copy, so the layout is not saved after all.
  if (server.rev < seenRev && !state.record.gdirty) markGarden();
  // An inventory that is older than the garden may lack the land that the garden stands on.
  if (isOutdated(server)) growBoard();
  else fitBoard();
  takeCosmetics(inventory.cos, inventory.crev ?? 0);
  state.record.synced = true;
  state.synced = true;
  state.refusedGen = null;
  save();
  if (contentStamp() !== before) emit('qm:data');
}

/** Does not wait for a running purchase, after which the inventory's balance would be out of date. */
function settleIfPending(login: Login): Promise<Bought | null> | null {
  if (!state.record.pending) return null;
  const mustQueue = isBuying();
  const settling = settlePending(login);
  return mustQueue ? null : settling;
}

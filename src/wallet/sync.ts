import { ask, type Login } from '../account/ask.ts';
import type { Reply } from '../net/routes.ts';
import { isBuying, settlePending } from './buy.ts';
import { takeCosmetics } from './cosmetics-sync.ts';
import { isOutdated, mergeGarden } from './garden-merge.ts';
import { fitBoard, growBoard } from './garden-state.ts';
import { readCounts, readGarden, readVisibility, type ServerGarden } from './record.ts';
import { save, setOwned, state } from './state.ts';

// Brings the record up to date with the server's inventory.

const MAX_REQUESTS = 4;

/** Returns the balance; null on any failure and after a change of account. The caller retries. */
export async function sync(uid: string, tok: string | null): Promise<number | null> {
  if (uid !== state.owner || uid === 'guest') return null;
  for (let requests = 0; requests < MAX_REQUESTS; requests++) {
    const { ownedGen } = state;
    const answer = await ask({ uid, tok }, 'GET /inventory', {});
    if (!answer.ok || uid !== state.owner) return null;
    // Otherwise the list may predate a purchase or a gift that has arrived meanwhile.
    if (ownedGen === state.ownedGen) return takeInventory({ uid, tok }, answer.reply);
  }
  return null;
}

async function takeInventory({ uid, tok }: Login, inventory: Reply<'GET /inventory'>): Promise<number | null> {
  const server: ServerGarden = { rev: inventory.grev ?? 0, garden: readGarden(inventory.garden) };
  setOwned(readCounts(inventory.owned) ?? {});
  if (inventory.gvis) state.record.gvis = readVisibility(inventory.gvis);
  mergeGarden(server);
  // An inventory that is older than the garden may lack the land that the garden stands on.
  if (isOutdated(server)) growBoard();
  else fitBoard();
  takeCosmetics(inventory.cos, inventory.crev ?? 0);
  state.record.synced = true;

  if (state.record.pending && !isBuying()) await settlePending(uid, tok);
  if (uid !== state.owner) return null;
  state.synced = true;
  state.refusedGen = null;
  save();
  return inventory.bal ?? null;
}

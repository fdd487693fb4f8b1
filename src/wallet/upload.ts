import { ask, currentLogin, type Login } from '../account/ask.ts';
import { cosSaved, cosToSend } from './cosmetics-sync.ts';
import { saveGarden } from './garden-save.ts';
import { equipOf, state, syncedWith } from './state.ts';

// Uploads changed cosmetics and the edited garden in the background, so that other players see them.

const DEBOUNCE_MS = 2500;
/** The wait before edits are sent that were made during a save. */
const NEWER_EDIT_MS = 300;
const FIRST_RETRY_MS = 5000;
const MAX_RETRY_MS = 300_000;
const MAX_COSMETICS_SENDS = 3;

let syncT: ReturnType<typeof setTimeout> | undefined;
let retryT: typeof syncT;
let retryMs = FIRST_RETRY_MS;
/** The account and the body of the last cosmetics upload that succeeded. */
let lastSent = '';

/** Schedules an upload after `delay` milliseconds, in place of the one that is scheduled. */
export function syncProfile(delay = DEBOUNCE_MS): void {
  clearTimeout(syncT);
  syncT = setTimeout(upload, delay);
}

/** Uploads at once and restarts the back-off. */
export function retryProfile(): void {
  retryMs = FIRST_RETRY_MS;
  syncProfile(0);
}

async function upload(): Promise<void> {
  const login = currentLogin();
  if (!login || !syncedWith(login.uid)) return;
  const before = editStamp();
  void uploadCosmetics(login);
  const result = await saveGarden(login.uid, login.tok);

  clearTimeout(retryT);
  if (result !== 'offline' && result !== 'pending') {
    retryMs = FIRST_RETRY_MS;
    return;
  }
  // The failed save notified the wallet's subscribers, and the upload that they scheduled would undercut the back-off.
  if (result === 'offline' && editStamp() === before) clearTimeout(syncT);
  retryT = setTimeout(() => syncProfile(0), result === 'pending' ? NEWER_EDIT_MS : retryMs);
  retryMs = Math.min(retryMs * 2, MAX_RETRY_MS);
}

/** Changes with every edit of the garden or the public cosmetics. */
const editStamp = (): string => JSON.stringify([state.record.ggen, equipOf(state.owner)]);

/** A failed request is dropped: the next upload sends the change again. */
async function uploadCosmetics(login: Login): Promise<void> {
  for (let sends = 0; sends < MAX_COSMETICS_SENDS; sends++) {
    const body = cosToSend();
    const key = login.uid + JSON.stringify(body);
    if (!body || key === lastSent) return;
    const answer = await ask(login, 'POST /profile', body);
    if (!answer.ok || !answer.mine) return;
    const result = cosSaved(login.uid, body.cos, answer.reply);
    if (result === 'done') lastSent = key;
    if (result !== 'retry') return;
  }
}

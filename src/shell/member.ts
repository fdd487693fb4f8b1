import { memberLogin } from '../account/ask.ts';
import { Auth } from '../account/auth.ts';
import { $ } from '../base/dom.ts';
import { onAppEvent } from '../base/events.ts';
import { sleep } from '../base/util.ts';
import { checkRewards } from '../screens/points/mailbox.ts';
import { toast } from '../ui/toast.ts';
import { startActivity } from '../wallet/activity.ts';
import { foundBought, isBuying, settlePending } from '../wallet/buy.ts';
import { applyTheme } from '../wallet/cosmetics.ts';
import { itemById } from '../wallet/items/index.ts';
import { retryProfile, syncProfile } from '../wallet/upload.ts';
import { Wallet } from '../wallet/wallet.ts';
import { notifyIn, whenSafe } from './notify.ts';
import { redrawTab } from './tabs.ts';

// What the shell does in the background for a member: wallet sync, uploads, the usage signal and the mailbox. This file
// is fetched when the first member signs in.

const MAILBOX_DELAY_MS = 800;
const MAX_SYNC_RETRIES = 6;
/** The wait before a retry of the sync is this times the number of the retry. */
const SYNC_RETRY_STEP_MS = 5000;
/** A page that becomes visible again checks the server at most this often. */
const RETURN_CHECK_MS = 60_000;
const FOUND_TOAST_MS = 3200;
const TOAST_POLL_MS = 200;

let syncRetry: ReturnType<typeof setTimeout> | undefined;
let lastCheck = 0;

export function onMemberShown(): void {
  setTimeout(checkMailbox, MAILBOX_DELAY_MS);
  startActivity();
  void syncWallet();
}

const checkMailbox = (): void => void checkRewards(() => whenSafe(checkMailbox));

/** Every try uses the login of that moment, since a token may be rotated between two of them. */
async function syncWallet(retries = 0): Promise<void> {
  clearTimeout(syncRetry);
  const login = memberLogin();
  if (!login) return;
  const balance = await Wallet.sync(login.uid, login.tok);
  if (Auth.user?.id !== login.uid) return;
  clearTimeout(syncRetry); // an overlapping sync may have scheduled one
  if (balance === null) {
    if (retries < MAX_SYNC_RETRIES) syncRetry = setTimeout(syncWallet, SYNC_RETRY_STEP_MS * (retries + 1), retries + 1);
    return;
  }
  Auth.setPoints(balance, login.uid);
  applyTheme();
  redrawTab();
  syncProfile();
}

Wallet.on(() => {
  syncProfile();
  if (Wallet.conflict) notifyIn(300);
});

Wallet.onSyncNeeded(() => void syncWallet());

foundBought.on(async ({ item, bal }) => {
  const { owner } = Wallet;
  Auth.setPoints(bal, owner);
  redrawTab();
  // Whoever misses this buys the item again. The toast of the purchase that has led to it would replace it at once.
  while (document.hidden || isBuying() || $('#toast.show')) await sleep(TOAST_POLL_MS);
  if (owner !== Wallet.owner) return;
  toast(`앞서 누른 구매가 이미 완료돼 있었어요 · ${itemById(item)?.name ?? item}`, FOUND_TOAST_MS);
});

onAppEvent('qm:conn', ({ state }) => {
  const login = memberLogin();
  if (state !== 'online' || !login) return;
  if (!Auth.daily) checkMailbox(); // the page was opened offline
  retryProfile();
  if (!Wallet.syncedWith(login.uid)) void syncWallet();
  // Not by a sync: while only the shop fails, each inventory would count as a reconnection and start the next sync.
  else if (Wallet.pending) void settlePending(login);
});

document.addEventListener('visibilitychange', async () => {
  const login = memberLogin();
  if (document.hidden || !login || Date.now() - lastCheck < RETURN_CHECK_MS) return;
  lastCheck = Date.now();
  checkMailbox();
  const balance = await Wallet.sync(login.uid, login.tok);
  if (balance === null || !Auth.is(login.uid, login.tok)) return;
  Auth.setPoints(balance, login.uid);
  retryProfile();
});

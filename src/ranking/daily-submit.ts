import { ask, currentLogin, type Login } from '../account/ask.ts';
import { Auth } from '../account/auth.ts';
import { emitter } from '../base/emitter.ts';
import { emit, onAppEvent } from '../base/events.ts';
import type { Dev } from '../base/terms.ts';
import type { DailyInfo } from '../catalogue/daily.ts';
import { deviceId } from '../net/ids.ts';
import type { PointsGot } from '../net/routes.ts';
import { Daily, type DailyEntry, entries, keep, TIMEOUT_MS } from './daily.ts';
import { isFinal } from './submit.ts';

// Sends the entries of the daily challenge. An entry is stored first, and stays unsent until the server's final reply.
// Sending twice is safe: the server counts a device once a day.

export type DailySubmit =
  | { readonly ok: true; readonly dup?: true; readonly entry: DailyEntry; readonly pts?: PointsGot }
  | { readonly ok: false; readonly entry: DailyEntry };

/** Emits the date of an entry that the server has taken or refused after an earlier try had failed, and the outcome. */
export const sentLate = emitter<readonly [date: string, DailySubmit]>();

const GUEST: Login = { uid: 'guest', tok: null };
const RETRY_MS = 60_000;
let retryTimer: ReturnType<typeof setTimeout> | undefined;
let sending = false;
/** Set by an error of the server until the next retry, as its other replies would start one after another. */
let resting = false;

/** Stores the day's first play, then sends it. */
export async function submitDaily(
  { date, game }: DailyInfo,
  score: number,
  dur: number,
  dv: Dev = 't',
): Promise<DailySubmit> {
  const played = Daily.mine(date);
  if (played) return { ok: true, dup: true, entry: played };
  const login = currentLogin() ?? GUEST;
  const unsent = { uid: login.uid, dur: Math.max(3, Math.round(dur || 0)) };
  const entry: DailyEntry = { game, score, dv, at: Date.now(), unsent };
  keep(date, entry);
  sending = true;
  const answer = await send(login, date, entry);
  sending = false;
  retryLater(login.uid);
  return answer;
}

async function send({ uid, tok }: Login, date: string, { unsent, ...entry }: DailyEntry): Promise<DailySubmit> {
  const { game, score, dv } = entry;
  const body = { date, game, score, dur: unsent?.dur ?? 0, dev: deviceId(), dv };
  // `keepalive`: a round often ends just before the page is closed.
  const answer = await ask({ uid, tok }, 'POST /daily', body, { timeout: TIMEOUT_MS, keepalive: true });
  if (!answer.ok) {
    const isLost = isFinal(answer.error);
    resting = !isLost && answer.error.status > 0;
    if (isLost) keep(date, entry);
    return { ok: false, entry: Daily.mine(date) ?? entry };
  }
  const { me, total, pts } = answer.reply;
  const placed = { ...entry, ...me, total, dv: answer.reply.dv ?? dv, rankedAt: Date.now() };
  keep(date, placed);
  Auth.setPoints(pts?.bal, uid);
  emit('qm:outbox');
  return { ok: true, entry: placed, pts };
}

const unsentOf = (uid: string) => Object.entries(entries()).filter(([, { unsent }]) => unsent?.uid === uid);

function retryLater(uid: string): void {
  clearTimeout(retryTimer);
  const retry = () => {
    resting = false;
    void sendUnsent();
  };
  if (unsentOf(uid).length) retryTimer = setTimeout(retry, RETRY_MS);
  else resting = false;
}

/** The sign-in document has no user. A guest's entry has to be sent there, before a sign-up makes them somebody else. */
const playerId = () => (Auth.playsAsGuest() ? GUEST.uid : Auth.user?.id);

/** Sends what the current player has played. The entries of others wait until they are back. */
async function sendUnsent(): Promise<void> {
  const uid = playerId();
  if (sending || resting || !uid || !unsentOf(uid).length) return;
  sending = true;
  for (const [date, entry] of unsentOf(uid)) {
    const login = await confirmedLogin();
    if (login?.uid !== uid) break;
    const answer = await send(login, date, entry);
    if (answer.entry.unsent) break;
    sentLate.emit([date, answer]);
    if (answer.ok && !answer.pts) void Auth.refresh(); // another tab may just have been told of the points
  }
  sending = false;
  retryLater(uid);
  if (playerId() !== uid) void sendUnsent(); // the change of account came while this was sending
}

/** The current login, or null if it has expired: the server would take it for a guest's. */
const confirmedLogin = async (): Promise<Login | null> =>
  Auth.playsAsGuest() ? GUEST : (await Auth.refresh()) && currentLogin();

Auth.onChange(() => void sendUnsent());
onAppEvent('qm:conn', ({ state }) => {
  if (state === 'online') void sendUnsent();
});
void sendUnsent();

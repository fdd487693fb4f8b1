import { type Answer, ask, type Login, memberLogin } from '../account/ask.ts';
import { Auth } from '../account/auth.ts';
import { storedUserId } from '../account/stored-session.ts';
import { onAppEvent } from '../base/events.ts';
import type { BoardLevel } from '../base/terms.ts';
import { sleep } from '../base/util.ts';
import { byId, isVersus } from '../catalogue/index.ts';
import type { RoundResult } from '../engine/e.ts';
import { deviceDev, InputDev } from '../engine/inputdev.ts';
import type { ApiError } from '../net/api.ts';
import { Conn } from '../net/conn.ts';
import type { GameRecord, RecordReply } from '../net/routes.ts';
import { boardLv, forgetOwnRanks, needsTicket } from './boards.ts';
import { dropRecord, newRid, nextRecord, outLog, patchRecord, type Queued, queueRecord, readQueue } from './outbox.ts';
import { Ticket } from './ticket.ts';

// Sends records to the server. A record is queued before it is sent, and leaves the queue only on the server's final
// reply. Sending twice is safe: the server counts each record id once.

/** The server takes no more than one record in 2.5 seconds. */
const PACE_MS = 2600;
const RATE_LIMITED_MS = 2700;
const RETRY_MS = 3000;
const MAX_STEPS = 60;

/** What became of a record. Null: it stays queued for later, or the login has changed meanwhile. */
export type Submitted =
  | RecordReply
  /** There was nothing to rank. */
  | { readonly skip: true }
  | { readonly rejected: true; readonly msg: string }
  | null;
type Finished = Pick<RoundResult, 'outcome' | 'score' | 'duration' | 'rec' | 'proof'>;

/** Tabs share the login cookie, so check the stored account too: another tab may have switched it. */
const isStillSignedIn = ({ uid, tok }: Login): boolean =>
  Auth.is(uid, tok) && (tok !== null || [uid, null].includes(storedUserId()));

/** Records a finished round. */
export async function submit(gameId: string, result: Finished, level?: BoardLevel): Promise<Submitted> {
  const login = memberLogin();
  const game = byId(gameId);
  if (!login || !game) return null;
  if (!isVersus(game) && result.score === null) {
    Ticket.drop();
    return { skip: true };
  }
  // No `await` before the ticket is taken: the next round may begin at once and replace it.
  const queued = readQueue(login.uid).find(({ rid }) => rid && rid === result.rec?.rid);
  const record = await (queued
    ? withLateTicket(login.uid, queued)
    : withTicket(login.uid, recordOf(gameId, result, boardLv(gameId, level))));
  return isStillSignedIn(login) ? send(login, record) : null;
}

export const recordOf = (
  game: string,
  { outcome, score, duration, rec, proof }: Finished,
  lv: BoardLevel,
): GameRecord => ({
  game,
  lv,
  outcome: outcome ?? undefined,
  score: score ?? undefined,
  dur: Math.max(1, Math.round(duration || 0)),
  rid: rec?.rid ?? newRid(),
  at: rec?.at ?? Date.now(),
  tkv: 1,
  dev: InputDev.now(),
  pz: proof,
});

async function withTicket(uid: string, record: GameRecord): Promise<GameRecord> {
  queueRecord(uid, { ...record, tkWait: Date.now() });
  const tk = await Ticket.take(uid, record.game, record.lv);
  patchRecord(uid, record.rid, { tk, tkWait: 0 });
  return { ...record, tk };
}

/** Completes a record that its game has already queued, waiting for a ticket that is still on its way. */
async function withLateTicket(uid: string, queued: Queued): Promise<GameRecord> {
  const { rid = newRid() } = queued;
  if (queued.tkWait) await Ticket.settled(rid);
  const now = readQueue(uid).find((record) => record.rid === rid) ?? queued;
  if (now.tkWait) patchRecord(uid, rid, { tkWait: 0 });
  return { at: Date.now(), dev: InputDev.now(), ...now, rid };
}

async function send(login: Login, record: GameRecord): Promise<Submitted> {
  const { uid } = login;
  const answer = await ask(login, 'POST /record', record);
  if (answer.ok || isFinal(answer.error)) {
    settle(uid, record.rid, answer);
    if (!answer.mine) return null;
    return answer.ok ? answer.reply : { rejected: true, msg: answer.error.message };
  }
  if (answer.error.code === 'slow') setTimeout(flush, RETRY_MS);
  else backOff(answer.error);
  // Queue it again: storage may have been full before, or another tab may have overwritten the queue.
  const kept = queueRecord(uid, record);
  if (!answer.mine) return null;
  // The server will refuse this record, so the result must not promise a rank and points for later.
  if (!record.tk && needsTicket()) return { rejected: true, msg: NO_TICKET };
  return kept ? null : { rejected: true, msg: NO_SPACE };
}
const NO_TICKET = '인터넷에 연결되지 않은 채 시작한 판은 랭킹 · 포인트에 반영되지 않아요 (내 기록에는 남아요)';
const NO_SPACE = '기기 저장 공간이 부족해요 · 연결이 안 되면 기록이 남지 않을 수 있어요';

/**
 * True if the server will never accept the record. Code "http" is not final: that refusal came from something in
 * between, such as a café's login page.
 */
export const isFinal = ({ status, code }: ApiError): boolean =>
  status >= 400 && status < 500 && status !== 401 && code !== 'slow' && code !== 'http';

function settle(uid: string, rid: string, answer: Answer<'POST /record'>): void {
  backoffMs = 0;
  forgetOwnRanks(); // first, as the tab on the screen is drawn again when the record leaves the queue
  dropRecord(uid, rid);
  if (!answer.ok) return;
  Auth.setPoints(answer.reply.pts?.bal, uid);
}

// ── flushing the queue ───────────────────────────────────────────────────────────────────────────────────────────────

let flushing = false;

/** Sends what is queued, one record at a time. */
export async function flush(): Promise<void> {
  const login = memberLogin();
  if (flushing || !login) return;
  flushing = true;
  const mayContinue = await sendQueued(login).finally(() => {
    flushing = false;
  });
  const uid = memberLogin()?.uid;
  if (mayContinue && uid && readQueue(uid).length) setTimeout(flush, RETRY_MS);
}

/** Returns false if another run is pointless: the server is unreachable or rejects the login. */
async function sendQueued(login: Login): Promise<boolean> {
  const { uid } = login;
  for (let step = 0; step < MAX_STEPS && isStillSignedIn(login); step++) {
    const record = nextRecord(uid);
    if (!record) break;
    const answer = await ask(login, 'POST /record', { dev: deviceDev(), ...record });
    if (!answer.ok && !isFinal(answer.error)) {
      if (answer.error.code !== 'slow') {
        backOff(answer.error);
        return !answer.mine;
      }
      await sleep(RATE_LIMITED_MS);
      continue;
    }
    if (!answer.ok) logRefusal(uid, record, answer.error.message);
    settle(uid, record.rid, answer);
    await sleep(PACE_MS);
  }
  return true;
}

const logRefusal = (uid: string, { game, lv, at }: Queued, msg: string): void =>
  outLog(uid, ({ rejected }) => ({ rejected: [...rejected, { game, lv, at, msg: msg.slice(0, 80) }] }));

// ── when to flush ────────────────────────────────────────────────────────────────────────────────────────────────────

const MAX_BACKOFF_MS = 60_000;
/** Returning to the page starts a flush at most this often. */
const ON_RETURN_EVERY_MS = 60_000;
let returnedAt = 0;

/** The wait before the next try. It doubles with each failed send, as only records may be failing. */
let backoffMs = 0;
let failedAt = 0;
let retryTimer: ReturnType<typeof setTimeout> | undefined;

function backOff({ status }: ApiError): void {
  if (status === 401) return; // the account's next login flushes
  backoffMs = Math.min(backoffMs * 2 || RETRY_MS, MAX_BACKOFF_MS);
  failedAt = Date.now();
  scheduleRetry();
}

/** No timer runs while the server is unreachable: the `qm:conn` event sets it when the server is back. */
function scheduleRetry(): void {
  clearTimeout(retryTimer);
  if (!Conn.offline) retryTimer = setTimeout(flush, failedAt + backoffMs - Date.now());
}

Auth.onChange(() => void flush());
onAppEvent('qm:conn', scheduleRetry);
addEventListener('online', () => void flush());
document.addEventListener('visibilitychange', () => {
  if (document.hidden || Date.now() - returnedAt < ON_RETURN_EVERY_MS) return;
  returnedAt = Date.now();
  void flush();
});

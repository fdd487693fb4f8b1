import { emit } from '../base/events.ts';
import { fields, storage } from '../base/store.ts';
import { DAY } from '../base/util.ts';
import type { GameRecord } from '../net/routes.ts';

// The outbox: records that the server has not confirmed yet. Each account has its own queue, which survives a sign-out.
// Every write rereads the storage first, as another tab may have queued a record.

export const OUTBOX_MAX = 200;
const OUTBOX_DAYS = 7;

type Stamp = 'rid' | 'at' | 'dev';
/** A queued record. One queued by an older version may lack `rid`, `at` or `dev`. */
export interface Queued extends Omit<GameRecord, Stamp>, Partial<Pick<GameRecord, Stamp>> {
  /** When the record began to wait for its start ticket, in epoch ms; 0 once the wait is over. */
  readonly tkWait?: number;
}
export interface Refused extends Pick<Queued, 'game' | 'lv' | 'at'> {
  /** The server's message. */
  readonly msg: string;
}
/** The records that never reached the ranking. */
export interface OutboxLog {
  /** How many were pushed out of a full queue. */
  readonly dropped: number;
  /** How many waited longer than `OUTBOX_DAYS`. */
  readonly expired: number;
  readonly rejected: readonly Refused[];
}
const LOG_MAX = 20;
/** A record waits at most this long for its ticket. */
const TICKET_WAIT_MS = 10_000;

const outKey = (uid: string): string => `qm.outbox.${uid}`;
export const logKey = (uid: string): string => `qm.outlog.${uid}`;

const listed = (stored: unknown): unknown[] => (Array.isArray(stored) ? stored : []);

export const readQueue = (uid: string): Queued[] =>
  listed(storage.read(outKey(uid), null)).filter((record): record is Queued => Boolean(fields(record).game));

/** A random record id. The server counts each id once, however often it is sent. */
export function newRid(): string {
  const bytes = crypto.getRandomValues(new Uint8Array(12));
  return btoa(String.fromCharCode(...bytes))
    .replaceAll('+', '-')
    .replaceAll('/', '_');
}

export function readLog(uid: string): OutboxLog {
  const { dropped, expired, rejected } = fields(storage.read(logKey(uid), null));
  return { dropped: count(dropped), expired: count(expired), rejected: listed(rejected).filter(isRefused) };
}
const count = (stored: unknown): number => (typeof stored === 'number' && stored > 0 ? stored : 0);

function isRefused(stored: unknown): stored is Refused {
  const { game, msg, at = 0 } = fields(stored);
  return typeof game === 'string' && typeof msg === 'string' && typeof at === 'number';
}

export function outLog(uid: string, edit: (log: OutboxLog) => Partial<OutboxLog>): void {
  const log = readLog(uid);
  const next = { ...log, ...edit(log) };
  storage.write(logKey(uid), { ...next, rejected: next.rejected.slice(-LOG_MAX) });
}

/** Queues a record, dropping the oldest if the queue is full. Returns false if it could not be stored. */
export function queueRecord(uid: string, record: GameRecord & Pick<Queued, 'tkWait'>): boolean {
  const queue = readQueue(uid);
  if (queue.some(({ rid }) => rid === record.rid)) return true;
  const all = [...queue, record];
  if (!storage.write(outKey(uid), all.slice(-OUTBOX_MAX))) return false;
  const pushedOut = all.length - OUTBOX_MAX;
  if (pushedOut > 0) outLog(uid, ({ dropped }) => ({ dropped: dropped + pushedOut }));
  emit('qm:outbox');
  return true;
}

export function dropRecord(uid: string, rid: string): void {
  storage.write(
    outKey(uid),
    readQueue(uid).filter((record) => record.rid !== rid),
  );
  emit('qm:outbox');
}

/** Changes a queued record. Returns false if it is no longer queued or the change could not be stored. */
export function patchRecord(uid: string, rid: string, change: Partial<Queued>): boolean {
  const queue = readQueue(uid);
  const at = queue.findIndex((record) => record.rid === rid);
  if (at < 0) return false;
  return storage.write(outKey(uid), queue.with(at, { ...queue[at], ...change }));
}

type Ready = Queued & Required<Pick<Queued, 'rid' | 'at'>>;
const isFresh = ({ at = Number.NaN }: Queued): boolean => Date.now() - at < OUTBOX_DAYS * DAY;
const awaitsTicket = ({ tkWait }: Queued): boolean =>
  Boolean(tkWait) && Math.abs(Date.now() - Number(tkWait)) < TICKET_WAIT_MS;

/** Returns the next record to send, and removes expired ones from the queue. */
export function nextRecord(uid: string): Ready | undefined {
  const queue = readQueue(uid);
  const ready = queue.filter(isFresh).map((record) => ({ ...record, rid: record.rid ?? newRid() }) as Ready);
  const expired = queue.length - ready.length;
  if (expired || queue.some(({ rid }) => !rid)) {
    // A new id must be stored before it is sent, or a retry would count as another round.
    if (!storage.write(outKey(uid), ready)) return undefined;
    if (expired) outLog(uid, (log) => ({ expired: log.expired + expired }));
    emit('qm:outbox');
  }
  return ready.find((record) => !awaitsTicket(record));
}

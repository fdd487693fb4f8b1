import { emit } from '../base/events.ts';
import { fields, storage } from '../base/store.ts';
import { DAY } from '../base/util.ts';
import type { GameRecord } from '../net/routes.ts';

// Records that the server has not confirmed yet. Each account has its own queue, which outlives a sign-out. Every write
// reads the storage anew: another record may have been queued meanwhile.

export const OUTBOX_MAX = 200;
export const OUTBOX_DAYS = 7;

type Stamp = 'rid' | 'at' | 'dev';
/** A record as it waits on the device. What an older version queued may lack a stamp. */
export interface Queued extends Omit<GameRecord, Stamp>, Partial<Pick<GameRecord, Stamp>> {
  /** Since when it waits for its start ticket; 0 once that is settled. */
  readonly tkWait?: number;
}
export interface Refused extends Pick<Queued, 'game' | 'lv' | 'at'> {
  /** The server's own words. */
  readonly msg: string;
}
/** What never reached the ranking. */
export interface OutboxLog {
  /** Pushed out of a full queue. */
  readonly dropped: number;
  /** Waited for longer than the queue keeps a record. */
  readonly expired: number;
  readonly rejected: readonly Refused[];
}
const LOG_MAX = 20;
/** By then a ticket has reached its record, or never will. */
const TICKET_WAIT = 10_000;

export const outKey = (uid: string): string => `qm.outbox.${uid}`;
export const logKey = (uid: string): string => `qm.outlog.${uid}`;

const listed = (stored: unknown): unknown[] => (Array.isArray(stored) ? stored : []);

export const readQueue = (uid: string): Queued[] =>
  listed(storage.read(outKey(uid), null)).filter((record): record is Queued => Boolean(fields(record).game));

/** Names a record for good: however often it is sent, it counts once. */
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

/** False when the device could not keep it. The oldest make room in a full queue. */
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

/** False when the record is no longer queued, or the device could not keep the change. */
export function patchRecord(uid: string, rid: string, change: Partial<Queued>): boolean {
  const queue = readQueue(uid);
  const at = queue.findIndex((record) => record.rid === rid);
  if (at < 0) return false;
  return storage.write(outKey(uid), queue.with(at, { ...queue[at], ...change }));
}

type Ready = Queued & Required<Pick<Queued, 'rid' | 'at'>>;
const isFresh = ({ at = Number.NaN }: Queued): boolean => Date.now() - at < OUTBOX_DAYS * DAY;
const waits = ({ tkWait }: Queued): boolean => Boolean(tkWait) && Math.abs(Date.now() - Number(tkWait)) < TICKET_WAIT;

/** The next record to send. What has waited for too long leaves the queue. */
export function nextRecord(uid: string): Ready | undefined {
  const queue = readQueue(uid);
  const ready = queue.filter(isFresh).map((record) => ({ ...record, rid: record.rid ?? newRid() }) as Ready);
  const expired = queue.length - ready.length;
  if (expired || queue.some(({ rid }) => !rid)) {
    // A number has to be kept before it is used, or the next try would count as another round.
    if (!storage.write(outKey(uid), ready)) return undefined;
    if (expired) outLog(uid, (log) => ({ expired: log.expired + expired }));
    emit('qm:outbox');
  }
  return ready.find((record) => !waits(record));
}

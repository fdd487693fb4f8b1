import { emit } from '../base/events.ts';
import { storage } from '../base/store.ts';
import type { Level } from '../base/terms.ts';
import { board, boardLv, lastMine, memberId, mine, needsTicket, rankMeta } from './boards.ts';
import { logKey, type OutboxLog, readLog, readQueue } from './outbox.ts';
import { flush, submit } from './submit.ts';
import { Ticket } from './ticket.ts';

interface Pending extends OutboxLog {
  /** How many records are still to be sent, without those that the server will refuse. */
  readonly n: number;
}

/** The ranking client: start tickets, submitting records, the outbox and the boards. */
export const Rank = {
  flush,
  /** Requests the start ticket. Call at the start of every round that will be recorded. */
  startTicket(gameId: string, level?: Level): void {
    Ticket.start(memberId(), gameId, boardLv(gameId, level), { onNone: warn });
    void rankMeta();
  },

  pending: (uid = memberId()): Pending =>
    uid
      ? { ...readLog(uid), n: readQueue(uid).filter(({ tk }) => tk || !needsTicket()).length }
      : { n: 0, dropped: 0, expired: 0, rejected: [] },

  clearOutLog(uid = memberId()): void {
    if (uid) storage.remove(logKey(uid));
    emit('qm:outbox');
  },

  submit,
  board,
  mine,
  lastMine,
};

function warn(): void {
  if (!needsTicket()) return;
  emit('qm:toast', '인터넷에 연결되지 않아 이번 판은 랭킹 · 포인트에 반영되지 않아요 (내 기록에는 남아요)');
}

import type { Seat } from '../../../src/base/terms.ts';
import { DAY } from '../../../src/base/util.ts';
import type { Db } from '../../base/db.ts';
import { newToken } from '../../base/secrets.ts';
import { pay, stakeable } from '../../wallet/points.ts';
import { TEXT } from '../hall/texts.ts';

// The points that two players stake on a duel. They are held in the database while the match runs, so a server that was
// killed refunds them at its next start.

const MAX_PER_RIVAL = 3;

type Account = string | null;

/** Returns why one waiting player, or a pair, cannot stake this amount, in words for the first; null if they can. */
export function stakeRefusal(db: Db, stake: number, players: readonly Account[], now: number): string | null {
  if (!stake) return null;
  const [one, other] = players;
  const lacking = players.findIndex((account) => !account || stakeable(db, account) < stake);
  if (lacking >= 0) return lacking ? TEXT.theirPoints : TEXT.points(stake);
  if (!one || !other) return null;
  if (one === other) return TEXT.bad;
  const sql = 'select count(*) as n from stakes where account = ? and rival = ? and at > ?';
  const { n = 0 } = db.one<{ n: number }>(sql, one, other, now - DAY) ?? {};
  return n < MAX_PER_RIVAL ? null : TEXT.rival(MAX_PER_RIVAL);
}

/** Takes the stake from both players. Returns the id to pass to `payStakes`. */
export function takeStakes(db: Db, stake: number, players: readonly Account[], now: number): string {
  const id = newToken();
  db.transaction(() => {
    for (const [seat, account] of players.entries()) {
      const rival = players[1 - seat];
      if (!account || !rival) continue;
      pay(db, account, 'bet', -stake, now);
      db.run(
        'insert into stakes (id, seat, account, rival, points, at, open) values (?, ?, ?, ?, ?, ?, 1)',
        id,
        seat,
        account,
        rival,
        stake,
        now,
      );
    }
  });
  return id;
}

interface Stake {
  readonly id: string;
  readonly seat: Seat;
  readonly account: string;
  readonly points: number;
}
/** Pays both stakes to the winner, or refunds them without one. Call it inside a transaction. */
export function payStakes(db: Db, id: string, winner: Seat | null, now: number): void {
  for (const { seat, account, points } of db.all<Stake>('select * from stakes where id = ? and open = 1', id)) {
    if (winner === null) pay(db, account, 'bet-refund', points, now);
    else if (winner === seat) pay(db, account, 'bet-win', 2 * points, now);
  }
  db.run('update stakes set open = 0 where id = ?', id);
}

/** Refunds the stakes of matches that were running when the server was killed. */
export function refundOpenStakes(db: Db, now: number): void {
  db.transaction(() => {
    for (const { id } of db.all<Stake>('select distinct id from stakes where open = 1')) payStakes(db, id, null, now);
  });
}

/** A paid stake is needed only for the daily limit against one rival. */
export function sweepStakes(db: Db, now: number): void {
  db.run('delete from stakes where open = 0 and at <= ?', now - DAY);
}

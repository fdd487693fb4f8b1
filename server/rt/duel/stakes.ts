import type { Seat } from '../../../src/base/terms.ts';
import { DAY } from '../../../src/base/util.ts';
import type { Db } from '../../base/db.ts';
import { newToken } from '../../base/secrets.ts';
import { balance, pay } from '../../wallet/points.ts';
import { TEXT } from '../hall/texts.ts';

// Points that two players stake on their match. They lie in the database while it runs, so that a server that was killed
// gives them back when it starts again.

const MAX_PER_RIVAL = 3;

type Account = string | null;

/** Why these players, or the one who looks for another, can't stake so much. Null: they can. */
export function stakeRefusal(db: Db, stake: number, players: readonly Account[], now: number): string | null {
  if (!stake) return null;
  const [one, other] = players;
  if (players.some((account) => !account || balance(db, account) < stake)) return TEXT.points(stake);
  if (!one || !other) return null;
  if (one === other) return TEXT.bad;
  const sql = 'select count(*) as n from stakes where account = ? and rival = ? and at > ?';
  const { n = 0 } = db.one<{ n: number }>(sql, one, other, now - DAY) ?? {};
  return n < MAX_PER_RIVAL ? null : TEXT.rival(MAX_PER_RIVAL);
}

/** Takes the stake from both and answers the number under which it lies. */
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
/** The winner gets both stakes; without one, each gets his own back. Call it inside a transaction. */
export function payStakes(db: Db, id: string, winner: Seat | null, now: number): void {
  for (const { seat, account, points } of db.all<Stake>('select * from stakes where id = ? and open = 1', id)) {
    if (winner === null) pay(db, account, 'bet-refund', points, now);
    else if (winner === seat) pay(db, account, 'bet-win', 2 * points, now);
  }
  db.run('update stakes set open = 0 where id = ?', id);
}

/** Of matches that ended with the server. */
export function refundOpenStakes(db: Db, now: number): void {
  db.transaction(() => {
    for (const { id } of db.all<Stake>('select distinct id from stakes where open = 1')) payStakes(db, id, null, now);
  });
}

/** A paid stake is needed only for the daily limit against one rival. */
export function sweepStakes(db: Db, now: number): void {
  db.run('delete from stakes where open = 0 and at <= ?', now - DAY);
}

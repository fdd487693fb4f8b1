// The mailbox, in which weekly ranking rewards wait until their owner claims them.

import type { RankRewardEntry } from '../../src/net/routes.ts';
import type { Db } from '../base/db.ts';
import type { Endpoints } from '../http/endpoint.ts';
import { balance, pay } from './points.ts';

/**
 * Only stores the reward; the balance changes when the owner claims it.
 */
export function deliver(db: Db, account: string, { week, game, lv, rank, total, points }: RankRewardEntry): void {
  const sql = 'insert into rewards (account, week, game, lv, rank, total, points) values (?, ?, ?, ?, ?, ?, ?)';
  db.run(sql, account, week, game, lv, rank, total, points);
}

/** The latest week first, and in a week the largest reward. */
export const waitingRewards = (db: Db, account: string): RankRewardEntry[] =>
  db.all(
    'select week, rank, total, game, lv, points from rewards where account = ? order by week desc, points desc, rank',
    account,
  );

export const mailbox: Endpoints = {
  'GET /rewards': {
    who: 'members',
    send: {},
    run: ({ db, me }) => ({ list: waitingRewards(db, me.account) }),
  },

  'POST /rewards/claim': {
    who: 'members',
    send: {},
    // Reading, deleting and paying form one transaction: if the payment throws, the rewards are
    // still waiting, and no reward is paid twice.
    run: ({ db, me: { account }, now }) =>
      db.transaction(() => {
        // Has to run before the delete, since the sum comes from those rows. Rewards of 300 and
        // 200 become one payment of 500.
        const points = waitingRewards(db, account).reduce((sum, reward) => sum + reward.points, 0);
        db.run('delete from rewards where account = ?', account);
        // With nothing waiting, as on a second claim, the sum is 0 and the current balance is
        // returned without a payment.
        return { points, bal: points ? pay(db, account, 'rank', points, now) : balance(db, account) };
      }),
  },
};

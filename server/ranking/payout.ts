// The weekly payout: when a week has ended, the rewards of its boards go to the winners' mailboxes, exactly once.

import { dayIndex, kstDay } from '../../src/base/seed.ts';
import type { BoardLevel } from '../../src/base/terms.ts';
import { DAY } from '../../src/base/util.ts';
import { isVersus } from '../../src/catalogue/index.ts';
import type { RankMeta, RankRewardEntry } from '../../src/net/routes.ts';
import type { Db } from '../base/db.ts';
import type { Settings } from '../base/settings.ts';
import { deliver } from '../wallet/mailbox.ts';
import { ALL_TIME, type Board, findBoard, listOf, WEEK, weekEnd } from './standings.ts';

export const REWARDS: RankMeta['rewards'] = {
  top10: [100, 80, 60, 50, 40, 30, 25, 20, 15, 10],
  top3: [50, 30, 20],
  bands: [
    [20, 8],
    [50, 5],
    [100, 3],
  ],
  minPlayers: 10,
  cutRatio: 0.5,
  bonusMinPlayers: 20,
  capPoints: 500,
};
const LAST_PAID_RANK = Math.max(...REWARDS.bands.map(([last]) => last));
const CHECK_EVERY_MS = 60_000;

/** Rewards go only to boards whose results the server judged itself. */
export const isPaid = ({ game, lv }: Board): boolean => isVersus(game) && (lv === 'online' || game.online === 'turn');

/** Pays the weeks that have ended, now and from then on. Returns a function that stops it. */
export function payWeekly(db: Db, settings: Settings): () => void {
  function check(): void {
    try {
      payEndedWeeks(db, settings);
    } catch (error) {
      console.error(error); // the next check catches up
    }
  }
  check();
  const timer = setInterval(check, CHECK_EVERY_MS);
  return () => clearInterval(timer);
}

function payEndedWeeks(db: Db, { now, listedFrom }: Settings): void {
  const lastEnded = weekEnd(now()) - WEEK;
  // Of the weeks up to now only: the clock may have been weeks ahead at an earlier check.
  const paid = 'select max(week) as week from payouts where week <= ?';
  const paidUpTo = db.one<{ week: number | null }>(paid, lastEnded)?.week ?? ALL_TIME;
  if (paidUpTo >= lastEnded) return;
  db.transaction(() => {
    const sql = 'select distinct week from standings where week > ? and week <= ?';
    for (const { week } of db.all<{ week: number }>(sql, paidUpTo, lastEnded)) {
      payWeek(db, week, listedFrom);
      db.run('insert into payouts (week) values (?)', week);
    }
  });
}

/** An account's largest rewards are paid first; the one that reaches the weekly cap is cut, and the rest dropped. */
function payWeek(db: Db, week: number, listedFrom: number): void {
  const rewards = db
    .all<{ game: string; lv: BoardLevel }>('select distinct game, lv from standings where week = ?', week)
    .flatMap(({ game, lv }) => {
      const board = findBoard(game, lv, 't', listedFrom, week);
      return board && isPaid(board) ? rewardsOn(db, board) : [];
    })
    .sort((a, b) => b.points - a.points);

  const paid = new Map<string, number>();
  for (const { account, ...reward } of rewards) {
    const before = paid.get(account) ?? 0;
    const points = Math.min(reward.points, REWARDS.capPoints - before);
    if (points > 0) deliver(db, account, { ...reward, points });
    paid.set(account, before + points);
  }
}

function rewardsOn(db: Db, board: Board): (RankRewardEntry & { account: string })[] {
  const { top, total } = listOf(db, board, LAST_PAID_RANK);
  const about = { week: isoWeek(board.week), game: board.game.id, lv: board.lv, total };
  return top.map(({ uid, rank }) => ({ ...about, account: uid, rank, points: rewardFor(rank, total) }));
}

/** The points for `rank` on a board of `total` listed players. */
export function rewardFor(rank: number, total: number): number {
  const { top10, top3, bands, minPlayers, cutRatio, bonusMinPlayers } = REWARDS;
  if (total < minPlayers || rank > total * cutRatio) return 0;
  const bonus = total >= bonusMinPlayers ? (top3[rank - 1] ?? 0) : 0;
  return bonus + (top10[rank - 1] ?? bands.find(([last]) => rank <= last)?.[1] ?? 0);
}

/** The ISO name of the week that ends at `ends`, such as "2026-W05". A week belongs to the year of its Thursday. */
function isoWeek(ends: number): string {
  const thursday = kstDay(ends - 4 * DAY);
  const year = thursday.slice(0, 4);
  const week = Math.floor((dayIndex(thursday) - dayIndex(`${year}-01-01`)) / 7) + 1;
  return `${year}-W${String(week).padStart(2, '0')}`;
}

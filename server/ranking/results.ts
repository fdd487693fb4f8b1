import type { BoardLevel, Dev } from '../../src/base/terms.ts';
import { isVersus } from '../../src/catalogue/index.ts';
import type { RecordReply } from '../../src/net/routes.ts';
import type { Db } from '../base/db.ts';
import type { Settings } from '../base/settings.ts';
import { refuse } from '../http/refusal.ts';
import { countReferralRound } from '../social/referral.ts';
import { countPlay } from '../social/stats.ts';
import { payForPlay } from '../wallet/points.ts';
import { type Achieved, ALL_TIME, findBoard, gamesOn, placeOn, updateStanding, weekEnd } from './standings.ts';

type Result = Achieved & {
  readonly game: string;
  readonly lv: BoardLevel;
  /** The input class. Versus boards ignore it. */
  readonly dev?: Dev;
  /** Seconds of play, which earn points. Absent for a duel, where only the stake moves points. */
  readonly dur?: number;
};

/**
 * Enters a finished round on its boards, pays its points and awards the trophy. Used for clients' records and for the
 * server's own matches. A result counts for the week in which it arrives, so past weeks never change. Call it inside a
 * transaction.
 */
export function recordResult(db: Db, account: string, result: Result, now: number, settings: Settings): RecordReply {
  const boardOf = (week: number) =>
    findBoard(result.game, result.lv, result.dev ?? 't', settings.listedFrom, week) ?? refuse('game');
  const [week, allTime] = [boardOf(weekEnd(now)), boardOf(ALL_TIME)];

  const before = placeOn(db, week, account);
  const best = updateStanding(db, week, account, result, now);
  updateStanding(db, allTime, account, result, now);
  const after = placeOn(db, week, account);
  const { rank } = placeOn(db, allTime, account);
  countPlay(db, now);
  const reward = countReferralRound(db, account, now); // before `payForPlay`, which reports the balance
  return {
    before,
    after,
    all: { rank },
    ...(isVersus(week.game) ? { n: gamesOn(db, week, account), min: week.min } : { dev: result.dev, best }),
    ...(result.dur !== undefined && { pts: payForPlay(db, account, result.dur, now) }),
    trophy: (after.rank === 1 || rank === 1) && giveTrophy(db, account),
    ...(reward > 0 && { invite: { me: reward } }),
  };
}

/** Returns false if the account already has the trophy. */
const giveTrophy = (db: Db, account: string): boolean =>
  db.run("insert or ignore into owned (account, item, n) values (?, 'gd_trophy', 1)", account) > 0;

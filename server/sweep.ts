// Deletes what has outlived its retention period. The privacy policy (src/signin/legal.ts) states these periods.

import { DAY } from '../src/base/util.ts';
import { sweepFailures } from './account/passwords.ts';
import { sweepAdTickets } from './ads/ads.ts';
import type { Db } from './base/db.ts';
import { sweepGardenInvites } from './garden/share.ts';
import { sweepSessions } from './http/sessions.ts';
import { sweepTicketsAndReceipts } from './ranking/records.ts';
import { sweepStakes } from './rt/duel/stakes.ts';
import { sweepReferrals } from './social/referral.ts';
import { sweepStats } from './social/stats.ts';

const SWEEPS: readonly ((db: Db, now: number) => void)[] = [
  sweepAdTickets,
  sweepFailures,
  sweepGardenInvites,
  sweepReferrals,
  sweepSessions,
  sweepStakes,
  sweepStats,
  sweepTicketsAndReceipts,
];

/** Sweeps now and then once a day. Returns a function that stops it. */
export function sweepDaily(db: Db, now: () => number): () => void {
  function sweep(): void {
    try {
      db.transaction(() => {
        for (const run of SWEEPS) run(db, now());
      });
      db.checkpoint();
    } catch (error) {
      console.error(error); // the next sweep catches up
    }
  }
  sweep();
  const timer = setInterval(sweep, DAY);
  return () => clearInterval(timer);
}

import type { Seat } from '../../../src/base/terms.ts';
import type { MatchEnd } from '../../../src/net/wire.ts';
import { recordResult } from '../../ranking/results.ts';
import { balance } from '../../wallet/points.ts';
import type { Hall } from '../hall/hall.ts';
import type { Terms } from './match.ts';
import { payStakes } from './stakes.ts';

interface Played {
  readonly terms: Terms;
  /** By seat; null for guests and the AI. */
  readonly accounts: readonly (string | null)[];
  readonly stakes: string | null;
  readonly winner: Seat | null;
  readonly counted: boolean;
  readonly seconds: number;
}

/** Pays the stakes and records the results. Returns each seat's share of the `end` message. */
export function settle({ db, settings }: Hall, played: Played): Pick<MatchEnd, 'pts' | 'pending'>[] {
  const { terms, accounts, stakes, winner, counted, seconds } = played;
  const { game, stake, ai } = terms;
  const now = settings.now();

  function settleOne(account: string | null, seat: number): Pick<MatchEnd, 'pts'> {
    // An account may be deleted in the middle of its match.
    if (!account || !db.one('select 1 from accounts where id = ?', account)) return {};
    const sign = winner === null ? 0 : winner === seat ? 1 : -1;
    const outcome = (['loss', 'draw', 'win'] as const)[sign + 1];
    if (ai) {
      if (!counted) return {};
      const result = { game, lv: ai, outcome, dur: seconds };
      const { pts, trophy, ...rank } = recordResult(db, account, result, now, settings);
      return { pts: { delta: pts?.got ?? 0, bal: pts?.bal ?? balance(db, account), rank, trophy } };
    }
    // A match between two tabs of one account is not ranked.
    const isRanked = counted && accounts[0] !== accounts[1];
    const trophy = isRanked && recordResult(db, account, { game, lv: 'online', outcome }, now, settings).trophy;
    return stake || trophy ? { pts: { delta: sign * stake, bal: balance(db, account), trophy } } : {};
  }

  try {
    return db.transaction(() => {
      if (stakes) payStakes(db, stakes, winner, now);
      // The winner comes first, or the loser could lead a new board for an instant and get the trophy.
      const order = winner === 1 ? [1, 0] : [0, 1];
      const results: Pick<MatchEnd, 'pts'>[] = [];
      for (const seat of order) results[seat] = settleOne(accounts[seat], seat);
      return results;
    });
  } catch (error) {
    console.error(error); // the stakes stay open and are refunded at the next start
    return accounts.map(() => ({ pending: true }));
  }
}

import { Auth } from '../../account/auth.ts';
import type { Level } from '../../base/terms.ts';
import { E, type RoundResult } from '../../engine/e.ts';
import type { GameDef } from '../../engine/game.ts';
import { InputDev } from '../../engine/inputdev.ts';
import type { LostEnd } from '../../net/match.ts';
import type { MatchEnd } from '../../net/wire.ts';
import { Daily, type DailyEntry } from '../../ranking/daily.ts';
import { type DailySubmit, submitDaily } from '../../ranking/daily-submit.ts';
import { Rank } from '../../ranking/rank.ts';
import { addToStats, countsNowhere } from '../round/abandoned.ts';
import { state } from '../session/state.ts';
import type { RecordAnswer } from './rank-box.ts';

// Sends a round's record where it belongs: this device's statistics, the ranking, the daily challenge, or nowhere.

/** What became of a daily challenge round. */
export type DailyAnswer =
  DailySubmit | { readonly ok: true; readonly practice: true; readonly entry: DailyEntry | undefined };

export interface Recorded {
  readonly isBest: boolean;
  /** The best that this device knows, this round included. */
  readonly best: number | null;
  readonly answer: Promise<RecordAnswer>;
  readonly daily?: {
    readonly answer: Promise<DailyAnswer>;
    /** The round began as the day's first play. */
    readonly official: boolean;
    /** The round ended without input or score, so it does not use up the day's first play. */
    readonly idle: boolean;
  };
}

/** The current match if it is a ranked one against the server's AI, else null. */
export const rankedMatch = () => (E.online?.kind === 'turn' && E.online.ai ? E.online : null);
/** True if the server did not count the match, or its result is unknown. */
export const isVoid = (end?: MatchEnd | LostEnd | null): boolean =>
  Boolean(end && (end.r === 'void' || end.r === 'unknown' || end.counted === false));

/** Records a round. All of its state is read before this returns, as the next round may begin at once. */
export function record(game: GameDef, level: Level, result: RoundResult): Recorded {
  const daily = recordDaily(result);
  return { ...recordLocally(game, level, result), answer: recordRanked(game, level, result), daily };
}

const recordLocally = (game: GameDef, level: Level, result: RoundResult) =>
  isVoid(rankedMatch()?.result) || countsNowhere() ? { isBest: false, best: null } : addToStats(game, level, result);

function recordDaily({ score, duration }: RoundResult): Recorded['daily'] {
  const { dly, touched } = state;
  if (!dly) return undefined;
  const { official } = dly;
  const idle = !touched && !score;
  if (!idle) dly.official = false;
  const counts = official && !idle && score !== null;
  const answer = counts
    ? submitDaily(dly, score, duration, InputDev.now())
    : Promise.resolve({ ok: true, practice: true, entry: Daily.mine(dly.date) } as const);
  return { official, idle, answer };
}

async function recordRanked(game: GameDef, level: Level, result: RoundResult): Promise<RecordAnswer> {
  const { dly, chal, playPractice, playPower, playFree, playFriendly } = state;
  const match = rankedMatch();
  if (match) return answerFromServer(match.result);
  if (dly || chal) return { challenge: true };
  if (playPower) return { practice: 'power' };
  if (playFree) return { practice: 'free' };
  if (playFriendly) return { friendly: playFriendly };
  if (playPractice) return { practice: 'other' };
  return Rank.submit(game.id, result, level);
}

/** Converts the end of a ranked AI match, which the server has already recorded. */
function answerFromServer(end: MatchEnd | LostEnd | null): RecordAnswer {
  if (!end || end.r === 'unknown' || isVoid(end)) return { skip: true };
  if (end.pending) return { pending: true };
  if (!end.pts) return { skip: true };
  const { delta, bal, rank, trophy } = end.pts;
  Auth.setPoints(bal);
  const nowhere = { rank: null, total: 0 };
  return { before: nowhere, after: nowhere, ...rank, pts: { got: delta, bal }, trophy };
}

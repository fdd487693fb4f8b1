import { Auth } from '../../account/auth.ts';
import { Stats } from '../../account/stats.ts';
import type { Level } from '../../base/terms.ts';
import { hasLevels, isVersus, lowerOf } from '../../catalogue/index.ts';
import { E, type RoundResult } from '../../engine/e.ts';
import type { GameDef } from '../../engine/game.ts';
import { InputDev } from '../../engine/inputdev.ts';
import type { LostEnd } from '../../net/match.ts';
import type { MatchEnd } from '../../net/wire.ts';
import { Daily, type DailyEntry, type DailySubmit } from '../../ranking/daily.ts';
import { Rank } from '../../ranking/rank.ts';
import { countsNowhere } from '../round/abandoned.ts';
import { state } from '../session/state.ts';
import type { RecordAnswer } from './rank-box.ts';

// Where the record of a round goes: the statistics of this device, the ranking, the day's challenge, or nowhere.

/** What became of a round of the day's challenge. */
export type DailyAnswer =
  DailySubmit | { readonly ok: true; readonly practice: true; readonly entry: DailyEntry | undefined };

export interface Recorded {
  readonly isBest: boolean;
  /** The best that this device knows, this round included. */
  readonly best: number | null;
  readonly answer: Promise<RecordAnswer>;
  readonly daily?: {
    readonly answer: Promise<DailyAnswer>;
    /** It was the day's first play until its end. */
    readonly official: boolean;
    /** Nobody played: it does not count as the day's play. */
    readonly idle: boolean;
  };
}

/** The match against the server's AI that this round was. */
export const rankedMatch = () => (E.online?.kind === 'turn' && E.online.ai ? E.online : null);
/** The server did not count the match, or does not know of it. */
export const isVoid = (end?: MatchEnd | LostEnd | null): boolean =>
  Boolean(end && (end.r === 'void' || end.r === 'unknown' || end.counted === false));

/** Everything that has to be noted of the round is noted before this returns: the next one may begin at once. */
export function record(game: GameDef, level: Level, result: RoundResult): Recorded {
  const daily = recordDaily(result);
  return { ...recordHere(game, level, result), answer: recordRanked(game, level, result), daily };
}

function recordHere(game: GameDef, level: Level, { outcome, score, duration }: RoundResult) {
  if (isVoid(rankedMatch()?.result) || countsNowhere()) return { isBest: false, best: null };
  return Stats.record(game.id, {
    outcome,
    score,
    duration,
    lowerBetter: lowerOf(game, level),
    level: hasLevels(game) ? level : undefined,
    legacy: isVersus(game) ? undefined : game.levelLegacy,
  });
}

function recordDaily({ score, duration }: RoundResult): Recorded['daily'] {
  const { dly, touched } = state;
  if (!dly) return undefined;
  const { official } = dly;
  const idle = !touched && !score;
  if (!idle) dly.official = false;
  const counts = official && !idle && score !== null;
  const answer = counts
    ? Daily.submit(dly, score, duration, InputDev.now())
    : Promise.resolve({ ok: true, practice: true, entry: Daily.mine(dly.date) } as const);
  return { official, idle, answer };
}

async function recordRanked(game: GameDef, level: Level, result: RoundResult): Promise<RecordAnswer> {
  const { dly, chal, playPractice, playPower, playFree, playFriendly } = state;
  const match = rankedMatch();
  if (match) return judged(match.result);
  if (dly || chal) return { challenge: true };
  if (playPower) return { practice: 'power' };
  if (playFree) return { practice: 'free' };
  if (playFriendly) return { friendly: playFriendly };
  if (playPractice) return { practice: 'other' };
  return Rank.submit(game.id, result, level);
}

/** The server has recorded its own match. */
function judged(end: MatchEnd | LostEnd | null): RecordAnswer {
  if (!end || end.r === 'unknown' || isVoid(end)) return { skip: true };
  if (end.pending) return { pending: true };
  if (!end.pts) return { skip: true };
  const { delta, bal, rank, trophy } = end.pts;
  Auth.setPoints(bal);
  const nowhere = { rank: null, total: 0 };
  return { before: nowhere, after: nowhere, ...rank, pts: { got: delta, bal }, trophy };
}

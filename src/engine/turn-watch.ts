// Ends an online turn match when the server's verdict arrives, and words that verdict.

import type { Outcome } from '../base/terms.ts';
import type { TurnMatch } from '../net/match.ts';
import { end } from './end.ts';
import { turnMatch } from './runtime.ts';

const NET_WHY: Readonly<Record<Outcome, Readonly<Partial<Record<string, string>>>>> = {
  win: {
    resign: '상대가 기권했어요',
    time: '상대의 시간이 다 됐어요',
    left: '상대가 나갔어요',
    agree: '무승부 합의',
  },
  loss: { resign: '기권했어요', time: '시간이 다 돼서 졌어요', left: '연결이 끊겨 졌어요' },
  draw: { agree: '무승부에 합의했어요', moves: '수 제한으로 무승부' },
};
const WORD: Readonly<Record<Outcome, string>> = { win: '승리!', loss: '패배', draw: '무승부' };
/** Reasons that end a match without a last move, so the result need not wait. */
const QUICK = new Set(['resign', 'time', 'left', 'agree', 'server', 'error']);

/** Runs on every frame of play. */
export function turnWatch(): void {
  const match = turnMatch();
  if (!match?.result || match._ended) return;
  match._ended = true;
  const { result, localEnd } = match;
  const outcome = result.r === 'win' || result.r === 'loss' ? result.r : 'draw';
  end(outcome, {
    net: true,
    title: verdictTitle(result, outcome, localEnd?.title),
    stats: localEnd?.stats.length ? localEnd.stats : [['수', `${result.st?.moves ?? 0}수`]],
    delay: QUICK.has(result.why) ? 0.4 : (localEnd?.delay ?? 1.2),
  });
}

function verdictTitle({ r, why }: NonNullable<TurnMatch['result']>, outcome: Outcome, own?: string): string {
  if (r === 'unknown') return '연결이 끊겨 결과를 확인하지 못했어요';
  if (r === 'void') return why === 'server' ? '서버 점검으로 무효가 됐어요' : '대결이 무효가 됐어요';
  return NET_WHY[outcome][why] ?? own ?? WORD[outcome];
}

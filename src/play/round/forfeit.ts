import { Stats } from '../../account/stats.ts';
import type { RoundTally } from '../../account/tally.ts';
import { html, type Markup } from '../../base/html.ts';
import { trAs } from '../../base/tr.ts';
import { isVersus } from '../../catalogue/index.ts';
import { E } from '../../engine/e.ts';
import { untilNewDay } from '../../i18n/new-day.ts';
import type { Match } from '../../net/match.ts';
import { Rank } from '../../ranking/rank.ts';
import { sfx } from '../../ui/audio.ts';
import { dialog } from '../../ui/dialog.ts';
import { toast } from '../../ui/toast.ts';
import { isJudged } from '../session/choices.ts';
import { state } from '../session/state.ts';
import { clearLive, countsNowhere, started } from './abandoned.ts';

// Giving up a round that is not over, and what that costs.

/** Ends the paused round if it is decided. Returns whether it has ended, now or earlier in the pause (by a late AI move). */
export function settleRound(): boolean {
  if (E.state === 'paused' && !E._pausedEnd) E.game?.settle?.();
  return E._pausedEnd !== null;
}

/** Returns true, with a toast, if the paused round is decided and can no longer be forfeited. */
export function endedWhilePaused(): boolean {
  if (!settleRound()) return false;
  toast('판이 이미 끝났어요');
  return true;
}

const QUESTIONS = {
  restart: {
    title: '다시 시작할까요?',
    ok: '다시 시작',
    saved: () => '판을 비우고 처음부터 다시 풀어요. 시간과 힌트는 이어져요.',
  },
  exit: {
    title: '나갈까요?',
    ok: '나가기',
    saved: () => `푼 데까지 저장돼요. ${untilNewDay() ?? '오늘'} 안에 돌아오면 이어서 풀어요.`,
  },
} as const;

/** For use inside a sentence. On its own, 패배 is the result's heading, "Defeat". */
export const lossWord = (): Markup => html`<b>${trAs('패배', '전적의 패배')}</b>`;

/** Asks for confirmation if anything would be lost. Also false if the round ends while the dialog is open. */
export async function confirmForfeit(what: keyof typeof QUESTIONS): Promise<boolean> {
  const losesResumed = what === 'restart' && E.resumed;
  if (!started() && !losesResumed) return true;
  const round = state.playSeq;
  const { title, ok, saved } = QUESTIONS[what];
  const isSaved = E.game?.isSaved?.();
  const sure = await dialog({
    title,
    body: isSaved ? saved() : cost(),
    ok,
    cancel: '계속하기',
    danger: !isSaved || what === 'restart',
  });
  return sure && round === state.playSeq && (E.state === 'play' || E.state === 'paused');
}

function cost() {
  const versus = E.game && isVersus(E.game);
  if (versus && !E.p2 && !countsNowhere()) return html`진행 중인 판은 ${lossWord()}로 기록돼요.`;
  return html`진행 중인 ${versus ? '판은' : '점수는'} <b>기록되지 않아요.</b>`;
}

export function forfeit(): void {
  clearLive();
  const { game, online } = E;
  if (!game) return;
  const loss = { outcome: 'loss', score: null, duration: E.t } as const;
  if (online) leaveOnline(game.id, online, loss);
  else if (!started() || countsNowhere()) return;
  else if (!isVersus(game) || E.p2) Stats.record(game.id, { ...loss, outcome: null });
  else {
    Stats.record(game.id, { ...loss, level: E.level });
    if (!isJudged(game)) void Rank.submit(game.id, loss, E.level);
  }
}

/** Leaves an online match, which the server records. In a party the AI takes the seat and nothing is recorded. */
function leaveOnline(id: string, match: Match, loss: RoundTally): void {
  if (match.kind === 'party') match.leave();
  else if (E.state === 'play') {
    match.leave();
    Stats.record(id, { ...loss, level: (match.kind && match.ai) || 'online' });
  }
}

let leaving = false;

/** Asks before leaving a real-time or party match, which keeps running under the dialog. */
export async function leaveMatch(leave: () => void): Promise<void> {
  if (leaving) return;
  leaving = true;
  sfx.ui();
  const party = E.online?.kind === 'party';
  const sure = await dialog({
    title: party ? '방에서 나갈까요?' : '대결에서 나갈까요?',
    body: party
      ? html`온라인 여럿이는 멈출 수 없어요.<br>나가면 내 자리는 <b>AI가 이어서</b> 둬요. 친선 게임이라 전적 · 랭킹 · 포인트에는 기록되지 않아요.`
      : html`온라인 대결은 멈출 수 없어요.<br>지금 나가면 ${lossWord()}로 기록돼요.`,
    ok: '나가기',
    cancel: trAs('계속하기', '멈추지 않은 판 계속하기'),
    danger: true,
  });
  leaving = false;
  if (!sure || E.state !== 'play' || !E.online) return;
  forfeit();
  leave();
}

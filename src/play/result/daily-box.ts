/*
 * Chooses the one message that fits the state of a daily challenge round and hands it to the
 * shared `box`. The checks run from the special cases to the normal one: idle round, practice
 * round, submission still running, refused score, and finally the recorded entry with its rank and
 * remarks. Each early return narrows what the later branches may assume, so their order matters.
 */
import { Auth } from '../../account/auth.ts';
import { type Content, html, type Markup } from '../../base/html.ts';
import { fmtNum } from '../../base/util.ts';
import { DAILY, type DailyInfo, topPct } from '../../catalogue/daily.ts';
import { DEV_NAME } from '../../engine/inputdev.ts';
import { untilNewDay } from '../../i18n/new-day.ts';
import { Daily, type DailyEntry } from '../../ranking/daily.ts';
import { box } from './rank-box.ts';
import type { DailyAnswer } from './record.ts';

// The box under the result of a daily challenge round.

const SHARE = (label: string) => ['dshare', label] as const;

/** `answer` is null until the submission has finished. */
export function dailyBox(
  { no, date }: DailyInfo,
  answer: DailyAnswer | null,
  { official, idle }: { readonly official: boolean; readonly idle: boolean },
): Markup {
  // Until the submission answers, the entry stored for that date stands in. A practice round thus
  // still finds the score of the first round.
  const entry = answer?.entry ?? Daily.mine(date);
  if (official && idle) {
    return box({
      icon: 'info',
      title: `오늘의 한판 #${no} · 아직 오늘 기록이 없어요`,
      line: '화면을 누르지 않고 끝난 판은 기록으로 치지 않아요 · 다시 하기로 도전하세요',
    });
  }
  if (!official) {
    return box({
      icon: 'crown',
      title: `오늘의 한판 #${no} 연습 판`,
      line: `${practiceLine(entry)} · ${nextBoard(date)}`,
      button: entry && SHARE('공유'),
    });
  }
  if (!answer || !entry) {
    return box({
      icon: 'clock',
      title: `오늘의 한판 #${no} 기록하는 중…`,
      line: '오늘 모두와 같은 판이에요',
      kind: 'wait',
    });
  }
  // A failed answer whose entry is still unsent is not a refusal. It falls through to the normal
  // box, where `remarks` says that the rank will appear once connected.
  if (!answer.ok && !entry.unsent) {
    // On the same day, the device's clock may be wrong.
    const why = date === Daily.today().date ? '' : '날이 지나서 ';
    return box({
      icon: 'info',
      title: `오늘의 한판 #${no} · ${fmtNum(entry.score)}점`,
      line: `${why}순위에 오르지 못했어요 · ${nextBoard(date)}`,
      button: SHARE('결과 공유'),
    });
  }
  const streak = Daily.streak();
  // With no remarks to join, the empty string gives way to the time until the next board.
  return box({
    icon: streak > 1 ? 'flame' : 'crown',
    title: entryTitle(entry),
    line: `오늘의 한판 #${no} · ${remarks(answer, streak).join(' · ') || nextBoard(date)}`,
    button: SHARE('결과 공유'),
    kind: 'up',
  });
}

function nextBoard(date: string): string {
  // The round may have ended after the day changed, in which case the next board is already out
  // and a countdown would mislead.
  if (date !== Daily.today().date) return '새 판이 나왔어요';
  const left = untilNewDay();
  return left ? `${left} 뒤에 새 판이 나와요` : '내일 새 판이 나와요';
}

function practiceLine(entry?: DailyEntry): string {
  if (!entry) return '오늘 기록은 첫 판만';
  const { score, rank, total } = entry;
  return `오늘 기록은 첫 판 ${fmtNum(score)}점${rank ? ` · ${total}명 중 ${rank}위` : ''}`;
}

/**
 * The percentage needs at least 5 entries: with 4 only the place is shown. A missing rank leaves
 * just the score.
 */
function entryTitle({ dv, rank, total = 0, score }: DailyEntry): Content {
  if (!rank) return `오늘 기록 ${fmtNum(score)}점`;
  const top = total >= 5 && html` · <span>상위 ${topPct(rank, total)}%</span>`;
  return html`오늘 <span>${DEV_NAME[dv]}</span> <span>${total}</span>명 중 <span class="num">${rank}</span>위${top}`;
}

/**
 * The filter keeps strings only, dropping the false, 0 or undefined that unmet conditions leave. A
 * member with a streak of 3 and 5 points gained gets "3일 연속" and "참여 +5P".
 */
function remarks(answer: DailyAnswer, streak: number): string[] {
  const got = 'pts' in answer ? answer.pts?.got : 0;
  const guest = !Auth.member;
  return [
    streak > 1 && `${streak}일 연속`,
    !answer.ok && answer.entry.unsent && '연결되면 순위가 보여요',
    guest && `가입하면 매일 ${DAILY.points}P`,
    !guest && got && `참여 +${got}P`,
  ].filter((part) => typeof part === 'string');
}

import type { GameOption } from '../../engine/data.ts';

/** Seconds that a hint adds to the recorded time. */
export const HINT_SEC = 30;

const RANK_RULE = `클리어 시간이 빠른 순 (오늘의 문제를 처음 풀 때만 · 힌트 1번마다 +${HINT_SEC}초)`;
export const MODE_OPTION = {
  id: 'mode',
  title: '문제',
  def: 'daily',
  items: [
    ['daily', '오늘의 문제'],
    ['random', '새 문제 (연습)'],
  ],
  note: {
    daily: '하루 한 문제 · 모두 같은 문제예요. 처음 푼 기록만 랭킹에 오르고, 나갔다 와도 이어서 풀어요',
    random: '풀 때마다 새 문제가 나와요. 연습이라 기록은 남지 않아요',
  },
} satisfies GameOption;

/** The catalogue data that the five logic puzzles share. */
export const DAILY_PUZZLE = {
  unit: 'sec',
  lowerBetter: true,
  hideScore: true,
  customRight: true,
  hudLabel: '시간',
  levels: true,
  defaultLevel: 'easy',
  rankRule: RANK_RULE,
  options: [MODE_OPTION],
} as const;

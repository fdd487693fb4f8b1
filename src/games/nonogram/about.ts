/*
 * Lays the nonogram's own id, texts, colours and level names over the shared daily puzzle
 * settings, where a later key replaces a spread one, and `satisfies` checks the shape while
 * keeping the literal types.
 */
import type { ScoreData } from '../../engine/data.ts';
import { DAILY_PUZZLE } from '../../kits/puzzle/about.ts';

export default {
  ...DAILY_PUZZLE,
  id: 'nonogram',
  name: '네모로직',
  cat: 'puzzle',
  tagline: '숫자 단서로 칸을 칠해 숨은 그림을 완성하세요',
  howto: [
    ['grid', '줄 옆의 숫자는 그 줄에서 이어 칠한 칸 묶음의 길이예요. 묶음 사이는 한 칸 이상 비어요'],
    ['drag', '칸을 눌러 칠하고, 끌면 한 줄을 이어 칠해요. X 표시로 빈칸을 적어 둘 수 있어요'],
    ['info', '힌트는 어느 줄의 단서로 어떤 칸이 정해지는지 알려 줘요 (1번마다 +30초)'],
  ],
  keys: [['오른쪽 클릭', 'X 표시 (칠하기 모드일 때)']],
  color: '#2EC4B6',
  c2: '#167A72',
  c3: '#0E2B2A',
  levelTitle: '판 크기',
  levelNames: { easy: '5×5', normal: '10×10', hard: '15×15' },
  levelNote: '오늘의 문제는 직접 그린 그림이에요 · 판 크기마다 기록과 랭킹이 따로예요',
} satisfies ScoreData;

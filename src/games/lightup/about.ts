/*
 * Supplies the game's display data, with the shared daily-puzzle settings as a base.
 */
import type { ScoreData } from '../../engine/data.ts';
import { DAILY_PUZZLE } from '../../kits/puzzle/about.ts';

/**
 * The spread comes first so that the fields below win over shared ones of the same name.
 * `levelNames` repeats the board sizes in `LEVELS`, so both must change together.
 */
export default {
  ...DAILY_PUZZLE,
  id: 'lightup',
  name: '불빛 채우기',
  cat: 'puzzle',
  tagline: '전구를 놓아 어두운 칸을 모두 밝히세요',
  howto: [
    ['tap', '흰 칸을 누르면 전구 → 점(전구 없음 표시) → 빈칸 순서로 바뀌어요'],
    ['sparkle', '전구는 가로 · 세로로 벽에 막힐 때까지 빛을 비춰요. 모든 흰 칸이 밝아지면 완성'],
    ['grid', '전구끼리 서로 비추면 안 되고, 숫자 벽 바로 옆에는 그 수만큼 전구를 둬요'],
  ],
  keys: [
    ['Z', '되돌리기'],
    ['H', '힌트'],
  ],
  color: '#FFC94D',
  c2: '#E08A1E',
  c3: '#3A2400',
  levelTitle: '판 크기',
  levelNames: { easy: '7×7', normal: '9×9', hard: '10×10' },
  levelNote: '10×10은 전구를 놓아 보며 따지는 추론이 필요해요 · 판 크기마다 기록과 랭킹이 따로예요',
} satisfies ScoreData;

/*
 * Plain data for the sliding puzzle, passed to `defineGame` by game.ts. The score is the solving
 * time, hence `lowerBetter`, and the three levels stand for board sizes, which `SIZE` in rules.ts
 * must match.
 */
import type { ScoreData } from '../../engine/data.ts';

export default {
  id: 'slide',
  name: '숫자 밀기',
  cat: 'puzzle',
  tagline: '숫자 판을 밀어 1부터 차례대로 맞추세요',
  howto: [
    ['tap', '빈칸과 같은 줄에 있는 숫자를 탭하면 빈칸 쪽으로 밀려요 (여러 칸도 한 번에)'],
    ['grid', '1부터 차례대로 맞추고 오른쪽 아래를 비우면 완성'],
    ['clock', '판이 뜨고 3초 뒤부터 시간이 흘러요. 빠를수록 좋은 기록'],
  ],
  keys: [['방향키', '밀기']],
  color: '#F59E42',
  c2: '#D9480F',
  c3: '#5C1A00',
  bg: '#160B05',
  hudLabel: '시간',
  hideScore: true,
  customRight: true,
  levels: true,
  levelTitle: '판 크기',
  levelNames: { easy: '3×3', normal: '4×4', hard: '5×5' },
  levelNote: '3×3: 1~8 · 4×4: 1~15 · 5×5: 1~24 — 판 크기마다 최고 기록과 랭킹이 따로예요',
  lowerBetter: true,
  unit: 'sec',
} satisfies ScoreData;

// This game is switched off. To offer it, enter it in catalogue/list.ts and remove its exclusion in catalogue/load.ts.

import type { ScoreData } from '../../engine/data.ts';

export default {
  id: 'mahjong',
  name: '마작',
  cat: 'puzzle',
  tagline: '같은 그림의 패 두 개를 짝지어 모두 치우세요',
  howto: [
    ['tap', '같은 그림의 패 두 개를 차례로 탭하면 사라져요'],
    ['grid', '위에 다른 패가 없고, 왼쪽이나 오른쪽이 비어 있는 패만 고를 수 있어요'],
    ['sparkle', '꽃(梅蘭菊竹)끼리, 계절(春夏秋冬)끼리는 그림이 달라도 짝이 돼요. 패를 모두 치우면 클리어'],
  ],
  keys: [['Z', '되돌리기']],
  color: '#1FA08C',
  c2: '#0E6B6B',
  c3: '#063A38',
  bg: '#0B2A26',
  hudLabel: '시간',
  hideScore: true,
  customRight: true,
  noTint: true,
  levels: true,
  levelLegacy: 'normal',
  levelNames: { easy: '쉬움 72패', normal: '보통 144패', hard: '어려움 144패' },
  levelNote: '쉬움: 작은 피라미드 · 보통: 거북이 · 어려움: 거북이 + 힌트 없음 · 막힌 패 표시 없음 · 섞기 +60초',
  lowerBetter: true,
  unit: 'time',
  rankRule: '클리어 시간이 빠른 순 (섞기 1번마다 +30초 · 어려움은 +60초)',
} satisfies ScoreData;

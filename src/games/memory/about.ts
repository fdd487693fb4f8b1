/*
 * Static texts, colours and HUD options of the card game. Its score is a time, hence
 * `lowerBetter`, and the levels differ in their number of pairs, which `levelNames` shows in place
 * of a difficulty.
 */
import type { ScoreData } from '../../engine/data.ts';

export default {
  id: 'memory',
  name: '짝 맞추기',
  cat: 'puzzle',
  tagline: '같은 그림 카드 두 장을 찾아 뒤집으세요',
  howto: [
    ['cards', '카드를 두 장씩 뒤집어 같은 그림을 찾아요'],
    ['brain', '틀리면 다시 뒤집히니 위치를 기억해 두세요'],
    ['clock', '제한 시간 안에 모든 짝을 찾아요 (8쌍은 60초). 빠를수록 높은 순위!'],
  ],
  color: '#FF6FB5',
  c2: '#B04BFF',
  c3: '#6A1048',
  hudLabel: '남은 시간',
  hideScore: true,
  customRight: true,
  hudBar: true,
  levels: true,
  levelTitle: '카드 수',
  levelNames: { easy: '6쌍', normal: '8쌍', hard: '12쌍' },
  levelNote: '6쌍: 60초 · 8쌍: 60초 · 12쌍: 90초 — 카드 수마다 최고 기록과 랭킹이 따로예요',
  levelLegacy: 'normal',
  lowerBetter: true,
  unit: 'sec',
} satisfies ScoreData;

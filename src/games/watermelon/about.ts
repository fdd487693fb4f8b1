/*
 * Describes a fruit-merging game whose level id picks a mode: `normal` collects points, `hard`
 * races to the first watermelon.
 */
import type { ScoreData } from '../../engine/data.ts';

/**
 * The race is scored by elapsed time, so `levelLower` must stay set for `hard`, or slower runs
 * would rank higher.
 */
export default {
  id: 'watermelon',
  name: '수박 만들기',
  cat: 'puzzle',
  tagline: '같은 과일을 합쳐 더 큰 과일, 마지막엔 수박을 만드세요',
  howto: [
    ['drag', '좌우로 끌어 떨어뜨릴 자리를 정하고, 손을 떼면 과일이 떨어져요'],
    ['star', '같은 과일끼리 닿으면 한 단계 큰 과일로 합쳐져요'],
    ['avoid', '과일이 상자 위 점선을 넘은 채로 2초가 지나면 끝'],
  ],
  keys: [
    ['← → · A D', '떨어뜨릴 자리 옮기기'],
    ['Space · ↓ · Enter', '떨어뜨리기'],
  ],
  color: '#2FA84F',
  c2: '#FF5A79',
  c3: '#0E3B1C',
  levels: true,
  levelIds: ['normal', 'hard'],
  levelTitle: '방식',
  levelNames: { normal: '점수전', hard: '기록전' },
  levelNote:
    '점수전: 상자가 넘칠 때까지 점수를 쌓아요 · 기록전: 첫 수박까지 걸린 시간을 겨뤄요 (빠를수록 1위) — 방식마다 최고 기록과 랭킹이 따로예요',
  levelLegacy: 'normal',
  levelLower: { hard: true },
  levelUnit: { hard: 'sec' },
  rankRuleLv: { hard: '수박을 가장 빨리 만든 순' },
} satisfies ScoreData;

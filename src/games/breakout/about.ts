/*
 * Holds breakout's fixed data in one constant: its texts, controls, colours and level notes,
 * checked against ScoreData at compile time and handed to defineGame as its first argument.
 */
import type { ScoreData } from '../../engine/data.ts';

export default {
  id: 'breakout',
  name: '벽돌깨기',
  cat: 'action',
  tagline: '공을 튕겨서 벽돌을 모두 깨세요',
  howto: [
    ['drag', '좌우로 드래그해서 패들을 움직여요'],
    ['tap', '손을 떼면 공이 발사돼요'],
    ['heart', '목숨은 3개. 공을 놓치면 하나씩 줄어요'],
  ],
  keys: [
    ['← → · A D', '받침 옮기기'],
    ['Space · ↑', '공 쏘기'],
  ],
  color: '#FF6B6B',
  c2: '#E0397A',
  c3: '#7A1030',
  bg: '#140A14',
  customRight: true,
  levels: true,
  levelNote:
    '쉬움: 공이 느리고 패들이 넓어요 · 어려움: 공이 빠르고 패들이 좁아요 — 난이도마다 최고 기록과 랭킹이 따로예요',
  levelLegacy: 'normal',
} satisfies ScoreData;

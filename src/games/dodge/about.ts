/*
 * Holds the gap runner's texts, colours and settings as plain data. `satisfies` checks them
 * against ScoreData while keeping the exact literal types for whoever imports them.
 */
import type { ScoreData } from '../../engine/data.ts';

export default {
  id: 'dodge',
  name: '틈새 통과',
  cat: 'action',
  tagline: '내려오는 벽의 틈으로 빠져나가세요',
  howto: [
    ['drag', '좌우로 드래그해서 공을 움직여요'],
    ['avoid', '벽에 닿으면 끝! 틈새만 노리세요'],
    ['bolt', '갈수록 빨라지고 틈이 움직이기 시작해요'],
  ],
  keys: [['← → · A D', '옮기기']],
  color: '#10C9A6',
  c2: '#0E8FD1',
  c3: '#07524A',
  bg: '#06131A',
  levels: true,
  levelNote:
    '쉬움: 천천히 빨라지고 틈이 넓어요 · 어려움: 처음부터 빠르고 틈이 좁아요 — 난이도마다 최고 기록과 랭킹이 따로예요',
  levelLegacy: 'normal',
} satisfies ScoreData;

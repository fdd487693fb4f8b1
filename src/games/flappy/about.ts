/*
 * Describes the flappy game as plain data: its texts, controls, colours and level options, which
 * `satisfies` checks against `ScoreData` without widening the object's own type.
 */
import type { ScoreData } from '../../engine/data.ts';

export default {
  id: 'flappy',
  name: '파닥파닥',
  cat: 'action',
  tagline: '탭으로 날갯짓해서 기둥 사이를 통과하세요',
  howto: [
    ['tap', '화면을 탭할 때마다 새가 위로 날아올라요'],
    ['avoid', '기둥이나 땅에 부딪히면 끝'],
    ['star', '기둥을 하나 지날 때마다 1점'],
  ],
  keys: [['Space · ↑', '날갯짓']],
  color: '#FFB020',
  c2: '#FF6A3D',
  c3: '#7A3A00',
  bg: '#1A1340',
  noTint: true,
  levels: true,
  levelNote: '쉬움: 느리고 틈이 넓어요 · 어려움: 빠르고 틈이 좁아요 — 난이도마다 최고 기록과 랭킹이 따로예요',
  levelLegacy: 'normal',
} satisfies ScoreData;

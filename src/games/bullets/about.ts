/*
 * Holds the fixed data of the bullet-dodging game in one constant: its texts, controls, colours
 * and level notes, checked against ScoreData at compile time and handed to defineGame as its first
 * argument.
 */
import type { ScoreData } from '../../engine/data.ts';

export default {
  id: 'bullets',
  name: '총알 피하기',
  cat: 'action',
  tagline: '적 비행기가 쏘는 총알을 끝까지 피하세요',
  howto: [
    ['drag', '화면 아무 곳이나 드래그하면 비행기가 따라 움직여요'],
    ['avoid', '총알에 비행기 가운데 흰 점이 맞으면 끝 · 적 비행기에 부딪혀도 끝'],
    ['bolt', '총알을 아슬아슬하게 스치면 보너스 점수 · 45초마다 폭격기가 나타나요'],
  ],
  keys: [
    ['방향키 · W A S D', '움직이기'],
    ['Shift', '누르는 동안 천천히 · 정밀하게'],
  ],
  color: '#3D8BFF',
  c2: '#1BC6B4',
  c3: '#0B2A5E',
  bg: '#0B3D6E',
  levels: true,
  levelNote:
    '쉬움: 총알이 느리고 적이 천천히 나와요 · 어려움: 총알이 빠르고 처음부터 적이 많아요 — 난이도마다 최고 기록과 랭킹이 따로예요',
  levelLegacy: 'normal',
} satisfies ScoreData;

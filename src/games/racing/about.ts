/*
 * Describes the racing game as plain data: its texts, controls, colours and scoring. `satisfies`
 * checks the object against `ScoreData` and keeps its precise type. Results are times in seconds,
 * so the lower one is better.
 */
import type { ScoreData } from '../../engine/data.ts';

export default {
  id: 'racing',
  name: '질주 레이싱',
  cat: 'action',
  tagline: '드리프트로 부스트를 모아 AI 차들을 제치고 1등으로 들어오세요',
  howto: [
    ['drag', '화면 왼쪽 · 오른쪽을 누르면 그쪽으로 꺾어요 · 가속은 저절로 · 양쪽을 함께 누르면 브레이크 (PC: ← → · ↓)'],
    ['bolt', '빠를 때 한쪽을 꾹 누르고 있으면 드리프트 · 손을 떼면 부스트 (오래 미끄러질수록 세져요)'],
    ['flag', '3바퀴를 가장 빨리 · 잔디는 느리고 노란 화살표 판은 부스트'],
  ],
  keys: [
    ['← → · A D', '꺾기 (꾹 누르면 드리프트)'],
    ['↓ · S', '브레이크'],
  ],
  color: '#FF5A4E',
  c2: '#FFC93D',
  c3: '#2A2D3A',
  bg: '#2E7D3E',
  hudLabel: '시간',
  levels: true,
  levelNote:
    '쉬움: 넓은 공원 코스 · 느긋한 AI · 어려움: 좁은 산길 코스 · 빠른 AI — 난이도마다 코스와 기록 · 랭킹이 따로예요',
  levelLegacy: 'normal',
  lowerBetter: true,
  unit: 'sec',
} satisfies ScoreData;

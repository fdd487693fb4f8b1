/*
 * Holds the texts, colours and level names of 2048 as plain data checked against `ScoreData`; the
 * board sizes in `levelNames` repeat `n` of `LV` and must change with it.
 */
import type { ScoreData } from '../../engine/data.ts';

export default {
  id: 'g2048',
  name: '2048',
  cat: 'puzzle',
  tagline: '같은 숫자를 합쳐서 더 큰 숫자를 만드세요',
  howto: [
    ['swipe', '스와이프하면 모든 타일이 그 방향으로 밀려요'],
    ['grid', '같은 숫자끼리 부딪히면 하나로 합쳐져요'],
    ['avoid', '더 이상 움직일 수 없으면 끝'],
  ],
  keys: [['방향키 · W A S D', '밀기']],
  color: '#F2A93B',
  c2: '#E8663D',
  c3: '#6B3A00',
  customRight: true,
  levels: true,
  levelTitle: '판 크기',
  levelNames: { easy: '5×5', normal: '4×4', hard: '3×3' },
  levelNote: '칸이 적을수록 어려워요 — 판 크기마다 최고 기록과 랭킹이 따로예요',
  levelLegacy: 'normal',
} satisfies ScoreData;

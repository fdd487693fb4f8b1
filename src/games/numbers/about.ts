/*
 * Describes the number game as plain data: its texts, colours and levels. Lower scores win because
 * the score is a time.
 */
import type { ScoreData } from '../../engine/data.ts';

/**
 * The texts repeat the board sizes, preview seconds and penalty set in game.ts, so change them
 * together.
 */
export default {
  id: 'numbers',
  name: '숫자 터치',
  cat: 'reflex',
  tagline: '1부터 끝 숫자까지 순서대로 빠르게 터치하세요',
  howto: [
    ['tap', '1부터 끝 숫자까지 순서대로 탭해요 (5×5는 25까지)'],
    ['clock', '시작하면 몇 초 동안 숫자 위치를 외울 수 있어요 (4×4 5초 · 5×5 4초 · 6×6 3초). 그다음 시간이 흘러요'],
    ['avoid', '틀린 숫자를 누르면 1초 벌칙'],
  ],
  color: '#38BDF8',
  c2: '#6366F1',
  c3: '#0B3A66',
  hudLabel: '시간',
  hideScore: true,
  customRight: true,
  levels: true,
  levelTitle: '판 크기',
  levelNames: { easy: '4×4', normal: '5×5', hard: '6×6' },
  levelNote: '4×4: 1~16 · 5×5: 1~25 · 6×6: 1~36 — 판 크기마다 최고 기록과 랭킹이 따로예요',
  levelLegacy: 'normal',
  lowerBetter: true,
  unit: 'sec',
} satisfies ScoreData;

/*
 * Plain data for the snake game: its texts, key hints, colours and level settings, checked against
 * `ScoreData` by `satisfies` without losing their literal types.
 */
import type { ScoreData } from '../../engine/data.ts';

export default {
  id: 'snake',
  name: '스네이크',
  cat: 'action',
  tagline: '먹이를 먹고 점점 길어지는 뱀을 조종하세요',
  howto: [
    ['swipe', '스와이프한 방향으로 뱀이 방향을 틀어요'],
    ['star', '빨간 먹이 1점, 가끔 나오는 황금 먹이는 3점'],
    ['avoid', '벽이나 내 몸에 부딪히면 끝'],
  ],
  keys: [['방향키 · W A S D', '방향 바꾸기']],
  color: '#5BD35B',
  c2: '#16A38A',
  c3: '#145C28',
  bg: '#08140E',
  levels: true,
  levelNote: '쉬움: 느리게 움직여요 · 어려움: 처음부터 빠르고 더 빨라져요 — 난이도마다 최고 기록과 랭킹이 따로예요',
  levelLegacy: 'normal',
} satisfies ScoreData;

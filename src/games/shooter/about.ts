/*
 * Holds the shooter's Korean texts, colours and level settings as plain data, which `game.ts`
 * hands to `defineGame`; `satisfies` checks the shape without widening the type.
 */
import type { ScoreData } from '../../engine/data.ts';

export default {
  id: 'shooter',
  name: '스타 슈터',
  cat: 'action',
  tagline: '쏟아지는 적을 피하며 격추하세요',
  howto: [
    ['drag', '화면 아무 곳이나 드래그하면 우주선이 따라 움직여요'],
    ['bolt', '미사일은 자동 발사! 점수가 오르면 화력도 강해져요'],
    ['avoid', '적과 한 번이라도 부딪히면 게임 끝'],
  ],
  keys: [['방향키 · W A S D', '움직이기']],
  color: '#4F7BFF',
  c2: '#6A4BFF',
  c3: '#1B2A80',
  bg: '#070918',
  levels: true,
  levelNote:
    '쉬움: 적이 천천히 늘어요 · 어려움: 처음부터 적이 많고 빨리 늘어요 — 난이도마다 최고 기록과 랭킹이 따로예요',
  levelLegacy: 'normal',
} satisfies ScoreData;

/*
 * Describes the block puzzle for menus and help: name, instructions, colours and difficulty notes,
 * checked against ScoreData and handed to defineGame by the game module.
 */
import type { ScoreData } from '../../engine/data.ts';

export default {
  id: 'blockpuzzle',
  name: '블록 퍼즐',
  cat: 'puzzle',
  tagline: '조각을 판에 놓아 가로 · 세로 줄을 채워 지우세요',
  howto: [
    ['drag', '아래 조각을 끌어다 8×8 판의 빈칸에 놓아요'],
    ['grid', '가로줄이나 세로줄이 가득 차면 그 줄이 지워져요'],
    ['avoid', '세 조각 가운데 놓을 수 있는 곳이 하나도 없으면 끝'],
  ],
  color: '#4FB3FF',
  c2: '#6C5CFF',
  c3: '#13245E',
  levels: true,
  levelNote: '쉬움: 작은 조각이 많이 나와요 · 어려움: 큰 조각이 자주 나와요 — 난이도마다 최고 기록과 랭킹이 따로예요',
  levelLegacy: 'normal',
} satisfies ScoreData;

/*
 * Describes the game to the engine as plain data: Korean texts, colours, seat names and switches,
 * checked against `VersusData` without widening the literal types.
 */
import type { VersusData } from '../../engine/data.ts';

/**
 * The texts state the limits of 3 marks and 60 moves by hand.
 */
export default {
  id: 'tictactoe',
  name: '틱택토',
  cat: 'puzzle',
  mode: 'versus',
  tagline: '표시가 3개까지만 남는 틱택토. 사라지는 순서를 읽으세요',
  howto: [
    ['tap', '빈 칸을 탭해서 내 표시(X)를 놓아요. AI와 할 때는 당신이 먼저!'],
    ['rotate', '각자 3개까지만! 4번째를 두면 내 가장 오래된 표시가 사라져요'],
    [
      'grid',
      '가로·세로·대각선 3칸을 먼저 이으면 승리 · 60수 안에 아무도 못 이으면 무승부. 깜빡이는 표시가 다음에 사라질 표시예요',
    ],
  ],
  keys: [['1 ~ 9', '그 칸에 두기']],
  color: '#4C8DFF',
  c2: '#7A5CFF',
  c3: '#16307A',
  hudLabel: '나 vs AI',
  hideScore: true,
  customRight: true,
  noScore: true,
  winRule: '가로·세로·대각선 3칸을 먼저 잇기 (각자 3개까지)',
  draws: true,
  p2Label: '1P(X) vs 2P(O)',
  p2Howto: '폰 하나로 번갈아 두세요. 각자 3개까지만 남고, 먼저 두는 사람은 판마다 바뀌어요',
  seatNames: ['X', 'O'],
  online: 'turn',
} satisfies VersusData;

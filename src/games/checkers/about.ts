/*
 * Describes checkers as plain data: its Korean texts, its colours, the wording for two players on
 * one phone, and the choice of who moves first.
 */
import type { VersusData } from '../../engine/data.ts';
import { CURSOR_KEYS } from '../../kits/turn/about.ts';

/**
 * In `options`, `def` and the keys of `note` repeat the ids in `items`, so a renamed id has to
 * change in all three places.
 */
export default {
  id: 'checkers',
  name: '체커',
  cat: 'puzzle',
  mode: 'versus',
  tagline: '잡을 수 있으면 반드시 잡는 대각선 보드게임',
  howto: [
    ['tap', '내 말을 탭하고 갈 칸을 탭해요. 말은 앞쪽 대각선으로 한 칸씩'],
    ['bolt', '잡을 수 있으면 꼭 잡아야 해요. 이어서 잡을 수 있으면 계속 뛰어넘어요'],
    ['crown', '끝 줄에 닿으면 킹! 킹은 뒤로도 움직여요. 상대가 못 움직이면 승리'],
  ],
  keys: CURSOR_KEYS,
  color: '#E0474C',
  c2: '#8E1F2E',
  c3: '#3C0A12',
  bg: '#120A0C',
  hudLabel: '나(빨강) vs AI(하양)',
  hideScore: true,
  customRight: true,
  noScore: true,
  winRule: '상대 말을 모두 잡거나 못 움직이게 하기',
  draws: true,
  p2Label: '빨강 vs 하양',
  p2Howto: '폰 하나로 번갈아 두세요. 빨강이 먼저 둬요',
  seatNames: ['빨강', '하양'],
  online: 'turn',
  options: [
    {
      id: 'first',
      title: '먼저 두기',
      def: 'me',
      items: [
        ['me', '내가 먼저 (빨강)'],
        ['ai', 'AI가 먼저 (나는 하양)'],
      ],
      note: {
        me: '빨강이 먼저 둬요',
        ai: 'AI가 빨강으로 먼저 두고, 나는 하양이에요 (내 말이 아래에 오게 판을 돌려요)',
      },
      ai: true,
    },
  ],
} satisfies VersusData;

/*
 * Describes the versus game to the engine: its texts, colours, seats and the ways to play it,
 * against the AI, on one phone or online. Yellow moves first, so the `first` option also decides
 * the player's colour. The keys count columns from 1, while moves count them from 0.
 */
import type { VersusData } from '../../engine/data.ts';

export default {
  id: 'connect4',
  name: '사목',
  cat: 'puzzle',
  mode: 'versus',
  tagline: '칸에 떨어뜨려 4개를 먼저 이으세요',
  howto: [
    ['tap', '원하는 줄을 탭하면 맨 아래로 떨어져요'],
    ['grid', '가로·세로·대각선으로 4개를 먼저 이으면 승리'],
    ['brain', '노랑이 먼저 둬요. 먼저 둘지 나중에 둘지 고를 수 있어요. 상대의 3연결을 조심하세요'],
  ],
  keys: [['1 ~ 7', '그 줄에 넣기']],
  color: '#3D7BFF',
  c2: '#2946B8',
  c3: '#0F1F66',
  bg: '#070B1C',
  hudLabel: '나(노랑) vs AI',
  hideScore: true,
  customRight: true,
  noScore: true,
  winRule: '가로·세로·대각선 4개를 먼저 잇기',
  draws: true,
  p2Label: '노랑 vs 분홍',
  p2Howto: '폰 하나로 번갈아 떨어뜨려요. 노랑이 먼저예요',
  seatNames: ['노랑', '분홍'],
  online: 'turn',
  options: [
    {
      id: 'first',
      title: '먼저 두기',
      def: 'me',
      items: [
        ['me', '내가 먼저'],
        ['ai', 'AI가 먼저'],
      ],
      note: { me: '내가 노랑(먼저)이에요', ai: 'AI가 노랑(먼저) · 내가 분홍이에요' },
      ai: true,
    },
  ],
} satisfies VersusData;

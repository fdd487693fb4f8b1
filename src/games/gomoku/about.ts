import type { VersusData } from '../../engine/data.ts';
import { CURSOR_KEYS } from '../../kits/turn/about.ts';

export default {
  id: 'gomoku',
  name: '오목',
  cat: 'puzzle',
  mode: 'versus',
  tagline: '렌주룰 오목. 흑이든 백이든 다섯 알을 먼저 이으세요',
  howto: [
    ['tap', '놓을 곳을 탭하면 미리보기, 한 번 더 탭하면 착수해요'],
    ['grid', '가로·세로·대각선으로 5개를 먼저 이으면 승리 (흑은 정확히 5개)'],
    ['brain', '흑은 3-3 · 4-4 · 장목(6개 이상)을 둘 수 없어요 (× 표시) — 렌주룰. 4-3은 돼요'],
  ],
  keys: CURSOR_KEYS,
  color: '#D9A04A',
  c2: '#8C5A2B',
  c3: '#3E2410',
  bg: '#120E0A',
  hudLabel: '나 vs AI',
  hideScore: true,
  customRight: true,
  noScore: true,
  winRule: '5알을 먼저 잇기 (렌주룰: 흑은 3-3 · 4-4 · 장목 금수)',
  draws: true,
  p2Label: '흑 vs 백',
  p2Howto: '폰 하나로 번갈아 두세요. 아래쪽 사람이 먼저 둬요',
  seatNames: ['먼저', '나중'],
  online: 'turn',
  onlineOpt: (_level, { rule }) => ({ rule: rule === 'swap' ? 'swap' : 'renju' }),
  options: [
    {
      id: 'rule',
      title: '규칙',
      def: 'renju',
      items: [
        ['renju', '렌주룰'],
        ['swap', '3수 교환 · 5수 2타'],
      ],
      note: {
        renju: '흑은 3-3 · 4-4 · 장목(6목 이상)을 둘 수 없고, 정확히 5개를 이어야 이겨요. 백은 제한이 없어요',
        swap: '대회 개시 규칙: 먼저 두는 사람이 3수(흑·백·흑)를 두면 상대가 흑·백을 골라요. 백이 4수를 두고, 흑이 5수 자리 두 곳을 내면 백이 하나를 골라요. 그다음은 렌주룰',
      },
      online: true,
    },
    {
      id: 'first',
      title: '먼저 두기',
      def: 'me',
      items: [
        ['me', '내가 먼저'],
        ['ai', 'AI가 먼저'],
      ],
      note: {
        me: '렌주룰: 내가 흑(먼저) · 3수 교환: 내가 처음 3수를 둬요',
        ai: '렌주룰: 내가 백(나중) · 3수 교환: AI가 처음 3수를 둬요',
      },
      ai: true,
    },
  ],
} satisfies VersusData;

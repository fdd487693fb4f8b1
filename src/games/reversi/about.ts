/*
 * Gives the engine the fixed description of reversi: its texts, colours, keys and the choice of
 * who moves first. `game.ts` passes it to `defineGame`, and `satisfies` checks its shape without
 * widening the literal values.
 */
import type { VersusData } from '../../engine/data.ts';
import { CURSOR_KEYS } from '../../kits/turn/about.ts';

/**
 * `hudLabel` shows the player as black; against an AI, `init` in `game.ts` replaces it to suit the
 * seat.
 */
export default {
  id: 'reversi',
  name: '리버시',
  cat: 'puzzle',
  mode: 'versus',
  tagline: '상대 돌을 사이에 끼워 내 색으로 뒤집으세요',
  howto: [
    ['tap', '점으로 표시된 칸에만 둘 수 있어요'],
    ['rotate', '내 돌 사이에 낀 상대 돌은 전부 내 색으로 뒤집혀요'],
    ['trophy', '더 둘 곳이 없으면 돌이 더 많은 쪽이 승리. 모서리가 핵심!'],
  ],
  keys: CURSOR_KEYS,
  color: '#1FB57A',
  c2: '#0E7A5C',
  c3: '#063D2C',
  bg: '#07130F',
  hudLabel: '나 ⚫️ : ⚪️ AI',
  hideScore: true,
  customRight: true,
  noScore: true,
  winRule: '끝났을 때 내 돌이 더 많기',
  draws: true,
  p2Label: '흑 ⚫️ : ⚪️ 백',
  p2Howto: '폰 하나로 번갈아 두세요. 흑(⚫️)이 먼저 둬요',
  seatNames: ['흑 ⚫️', '백 ⚪️'],
  online: 'turn',
  options: [
    {
      id: 'first',
      title: '먼저 두기',
      def: 'me',
      items: [
        ['me', '내가 먼저 (흑)'],
        ['ai', 'AI가 먼저 (나는 백)'],
      ],
      note: { me: '흑(⚫️)이 먼저 둬요', ai: 'AI가 흑(⚫️)으로 먼저 두고, 나는 백(⚪️)이에요' },
      ai: true,
    },
  ],
} satisfies VersusData;

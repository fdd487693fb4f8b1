/*
 * Describes chess to the engine as plain data: texts, colours, seat names and the choice of who
 * starts.
 */
import type { VersusData } from '../../engine/data.ts';
import { CURSOR_KEYS } from '../../kits/turn/about.ts';

/**
 * `satisfies` checks the fields against `VersusData` yet keeps their literal types. In an option,
 * `def` and the keys of `note` have to match the first entries of `items`, here `me` and `ai`.
 */
export default {
  id: 'chess',
  name: '체스',
  cat: 'puzzle',
  mode: 'versus',
  tagline: '정식 규칙 그대로! AI와 두는 체스 한 판',
  howto: [
    ['tap', '기물을 탭하면 갈 수 있는 칸이 보여요. 그 칸을 탭하면 이동해요'],
    ['brain', '캐슬링 · 앙파상 · 승진(퀸·룩·비숍·나이트 선택)까지 정식 규칙 그대로'],
    ['trophy', '상대 킹을 체크메이트하면 승리. 스테일메이트·3회 반복·50수·기물 부족은 무승부'],
  ],
  keys: CURSOR_KEYS,
  color: '#B8864E',
  c2: '#6B4526',
  c3: '#2E1C0E',
  bg: '#14100C',
  hudLabel: '나(백) vs AI(흑)',
  hideScore: true,
  customRight: true,
  noScore: true,
  winRule: '상대 킹을 체크메이트하기',
  draws: true,
  p2Label: '백 vs 흑',
  p2Howto: '폰 하나로 번갈아 두세요. 백이 먼저 둬요',
  seatNames: ['백', '흑'],
  online: 'turn',
  options: [
    {
      id: 'first',
      title: '내 색',
      def: 'me',
      items: [
        ['me', '백 (먼저)'],
        ['ai', '흑 (나중)'],
      ],
      note: { me: '백이 먼저 둬요', ai: 'AI가 백으로 먼저 두고, 나는 흑이에요 (내 기물이 아래에 오게 판을 돌려요)' },
      ai: true,
    },
  ],
} satisfies VersusData;

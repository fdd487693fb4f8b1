/*
 * Describes go as plain data: texts, colours, seats, levels and the choice of stone. A level means
 * a board size here, and `GO_SIZE` gives the lines for each.
 */
import type { VersusData } from '../../engine/data.ts';
import { CURSOR_KEYS } from '../../kits/turn/about.ts';

/** Lines of the board at each level. */
export const GO_SIZE = { easy: 9, normal: 13, hard: 19 } as const;

/**
 * The texts state the komi of 6.5 in several places, so a change to `KOMI` has to be repeated in
 * them.
 */
export default {
  id: 'go',
  name: '바둑',
  cat: 'puzzle',
  mode: 'versus',
  tagline: '집을 많이 지으면 이기는 바둑. 19줄 정식 판부터 9줄 빠른 판까지',
  howto: [
    [
      'tap',
      '둘 곳을 탭하면 미리보기(누른 채 끌면 위치 조정), 같은 곳을 한 번 더 탭하면 착수해요. 흑이 먼저 두고, AI와 할 때는 흑 · 백을 고를 수 있어요',
    ],
    ['grid', '상대 돌을 둘러싸 숨 쉴 곳을 모두 막으면 따내요. 자충수와 바로 되따내는 패는 둘 수 없어요'],
    ['trophy', '둘 다 연속으로 통과하면 끝. 집 + 따낸 돌이 많은 쪽이 승리 (백은 덤 6.5집)'],
  ],
  keys: CURSOR_KEYS,
  color: '#C9A15B',
  c2: '#7A5A2C',
  c3: '#33230C',
  bg: '#15100A',
  hudLabel: '나(흑) vs AI(백)',
  hideScore: true,
  customRight: true,
  noScore: true,
  winRule: '집 + 따낸 돌이 더 많기 (한국식 계가, 덤 6.5)',
  p2Label: '흑 vs 백',
  p2Howto: '폰 하나로 번갈아 두세요. 흑이 먼저 둬요',
  seatNames: ['흑', '백'],
  online: 'turn',
  // Turns the chosen level into the board size for online play: `hard` gives a size of 19.
  onlineOpt: (level) => ({ size: GO_SIZE[level] }),
  levelTitle: '판 크기',
  levelNames: { easy: '9줄', normal: '13줄', hard: '19줄' },
  levelNote:
    '19줄이 정식 바둑판이에요. 판 크기마다 전적과 랭킹이 따로 기록돼요 (온라인도 고른 판 크기로 상대를 찾아요)',
  defaultLevel: 'hard',
  levelForAll: true,
  aiPower: true,
  options: [
    {
      id: 'first',
      title: '내 돌',
      def: 'me',
      items: [
        ['me', '흑 (먼저)'],
        ['ai', '백 (나중 · 덤 6.5)'],
      ],
      note: { me: '흑이 먼저 둬요', ai: 'AI가 흑으로 먼저 두고, 나는 백이에요 (백은 덤 6.5집을 받아요)' },
      ai: true,
    },
  ],
} satisfies VersusData;

/*
 * Describes hex to the engine as data: texts, colours, keys and the options offered before a game.
 * The level stands for the board size, through one table of sizes that other modules can import
 * too.
 */
import type { VersusData } from '../../engine/data.ts';
import { CURSOR_KEYS } from '../../kits/turn/about.ts';

/** Cells along a side of the board at each level. */
export const SIZES = { easy: 7, normal: 9, hard: 11 } as const;

/**
 * The level names repeat the numbers of SIZES as text, so a changed size has to be changed there
 * as well.
 */
export default {
  id: 'hex',
  name: '헥스',
  cat: 'puzzle',
  mode: 'versus',
  tagline: '육각형 칸에 돌을 놓아 내 두 변을 먼저 이으세요',
  howto: [
    ['tap', '칸을 탭하면 미리보기, 한 번 더 탭하면 놓아요'],
    ['grid', '빨강은 위 · 아래 변을, 파랑은 왼쪽 · 오른쪽 변을 먼저 이으면 승리. 비김이 없어요'],
    ['brain', "빨강이 먼저 둬요. 첫 수 뒤 파랑은 그 돌을 가져오는 '자리 바꾸기'를 할 수 있어요"],
  ],
  keys: CURSOR_KEYS,
  color: '#FF6B6B',
  c2: '#5B6CFF',
  c3: '#1A1840',
  bg: '#0B0B1F',
  hudLabel: '나 vs AI',
  hideScore: true,
  customRight: true,
  noScore: true,
  winRule: '내 색의 두 변을 돌로 먼저 잇기',
  p2Label: '빨강 vs 파랑',
  p2Howto: '폰 하나로 번갈아 둬요. 빨강이 먼저예요',
  seatNames: ['빨강', '파랑'],
  online: 'turn',
  // Turns the level into the board size for an online game: normal gives { size: 9 }.
  onlineOpt: (level) => ({ size: SIZES[level] }),
  levelTitle: '판 크기',
  levelNames: { easy: '7×7', normal: '9×9', hard: '11×11' },
  levelNote: '판이 클수록 AI도 더 많이 생각해요 · 판 크기마다 기록과 랭킹이 따로예요',
  levelForAll: true,
  options: [
    {
      id: 'first',
      title: '내 색',
      def: 'me',
      items: [
        ['me', '빨강 (먼저)'],
        ['ai', '파랑 (나중)'],
      ],
      note: {
        me: '빨강으로 먼저 둬요 · 위 · 아래 변을 이어요',
        ai: 'AI가 빨강으로 먼저 두고, 나는 파랑이에요 · 첫 수 뒤 자리 바꾸기를 할 수 있어요',
      },
      ai: true,
    },
  ],
} satisfies VersusData;

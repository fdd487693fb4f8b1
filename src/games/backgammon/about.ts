/*
 * Describes backgammon to the engine as plain data, with its texts, colours and settings for a
 * versus game, which game.ts passes to `defineGame` together with the hooks.
 */
import type { VersusData } from '../../engine/data.ts';
import { CURSOR_KEYS } from '../../kits/turn/about.ts';

/**
 * `satisfies` checks the fields yet keeps their literal types. `seatNames` goes by seat: 0 is
 * white, 1 black.
 */
export default {
  id: 'backgammon',
  name: '백개먼',
  cat: 'puzzle',
  mode: 'versus',
  tagline: '주사위와 전략! 15개의 말을 먼저 모두 빼내세요',
  howto: [
    ['tap', '주사위를 굴리고, 말을 탭한 뒤 갈 칸을 탭해요. 두 눈은 따로 써요 (같은 눈이면 4번)'],
    ['bolt', '상대 말이 1개뿐인 칸으로 가면 잡아요. 잡힌 말은 가운데(바)에서 다시 들어와야 해요'],
    ['trophy', '15개를 모두 오른쪽 내 홈에 모은 뒤 먼저 다 빼내면 승리'],
  ],
  keys: CURSOR_KEYS,
  color: '#C77D3A',
  c2: '#7A3E14',
  c3: '#3A1A06',
  bg: '#1A1008',
  hudLabel: '나(하양) vs AI(검정)',
  hideScore: true,
  customRight: true,
  noScore: true,
  winRule: '15개 말을 먼저 모두 빼내기',
  p2Label: '하양 vs 검정',
  p2Howto: '폰 하나로 번갈아 주사위를 굴려요. 하양은 오른쪽 아래, 검정은 오른쪽 위로 모아요',
  seatNames: ['하양', '검정'],
  online: 'turn',
} satisfies VersusData;

/*
 * Holds janggi's texts, colours, seat names and its one option as plain data. `satisfies` checks
 * it against `VersusData` while keeping the narrower types of the values.
 */
import type { VersusData } from '../../engine/data.ts';
import { CURSOR_KEYS } from '../../kits/turn/about.ts';

/**
 * The option's keys name who plays 초 and so moves first: 'me' is the player, 'ai' leaves the
 * player 한 and the 1.5 points. That number is repeated in several texts, which must change
 * together.
 */
export default {
  id: 'janggi',
  name: '장기',
  cat: 'puzzle',
  mode: 'versus',
  tagline: '공식 대회 규칙 그대로! 상차림부터 빅장까지 장기 한 판',
  howto: [
    [
      'tap',
      '기물을 탭하면 갈 수 있는 곳이 보여요. 그곳을 탭하면 움직여요. 처음에는 한이 먼저 상차림(마 · 상 자리)을 하고 초가 나중에 차려요',
    ],
    [
      'brain',
      '초가 먼저 둬요. 포는 기물 하나를 넘어 다니고 포끼리는 넘거나 잡지 못해요. 궁성 안에서는 대각선으로도 다녀요',
    ],
    [
      'trophy',
      '외통이면 승리. 빅장 · 서로 한수쉼 · 200수가 되면 남은 기물 점수(차 13 · 포 7 · 마 5 · 상 3 · 사 3 · 졸 2 · 한 덤 1.5)로 승패',
    ],
  ],
  keys: CURSOR_KEYS,
  color: '#C77B30',
  c2: '#7A3E12',
  c3: '#2E1606',
  bg: '#1A1006',
  hudLabel: '나(초) vs AI(한)',
  hideScore: true,
  customRight: true,
  noScore: true,
  winRule: '상대 궁을 외통으로 잡기 (빅장 · 수 제한은 기물 점수로)',
  p2Label: '초 vs 한',
  p2Howto: '폰 하나로 번갈아 두세요. 한이 먼저 상차림을 하고, 초가 먼저 둬요',
  seatNames: ['초', '한'],
  online: 'turn',
  options: [
    {
      id: 'first',
      title: '내 진영',
      def: 'me',
      items: [
        ['me', '초 (먼저 둠)'],
        ['ai', '한 (덤 1.5)'],
      ],
      note: {
        me: '초가 먼저 둬요. 상차림은 한(AI)이 먼저 해요',
        ai: '한은 나중에 두는 대신 덤 1.5점을 받아요. 상차림은 내가 먼저 해요',
      },
      ai: true,
    },
  ],
} satisfies VersusData;

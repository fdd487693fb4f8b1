/*
 * Describes a water-gun team game as one plain object of texts, colours, flags, party sizes and
 * hero choices; it holds no logic, and `satisfies` checks it against `VersusData` without widening
 * its type to it.
 */
import type { VersusData } from '../../engine/data.ts';

/**
 * Some ids must agree: `party.pick` repeats the id of the option, while that option's `def` and
 * the keys of `note` repeat ids from `items`.
 */
export default {
  id: 'splash',
  name: '물총 꽃밭전',
  cat: 'action',
  mode: 'versus',
  tagline: '물총을 쏘며 가운데 꽃밭을 차지하는 3:3 팀전',
  howto: [
    [
      'drag',
      '왼쪽을 끌면 움직여요. 오른쪽을 탭하면 가까운 적에게 쏘고, 끌면 그쪽으로 계속 쏴요 (PC: WASD · 마우스 클릭 · 스페이스)',
    ],
    ['flag', '가운데 꽃밭에 우리 팀만 있으면 꽃이 피어요. 먼저 100%를 채우거나 2분 30초 뒤 더 많이 피운 팀이 승리'],
    ['bolt', '물을 맞히면 소나기가 충전돼요. 덤불에 숨으면 가까이 오기 전엔 안 보여요'],
  ],
  keys: [
    ['방향키 · W A S D', '움직이기'],
    ['Space', '소나기'],
  ],
  color: '#35C8FF',
  c2: '#3DDC97',
  c3: '#0B3A4A',
  bg: '#123A2B',
  hudLabel: '남은 시간',
  hideScore: true,
  customRight: true,
  noScore: true,
  winRule: '꽃밭을 먼저 100% 피우기 (2분 30초 뒤에는 더 많이 피운 팀)',
  draws: true,
  noP2: true,
  party: { min: 2, max: 6, team: true, teamOnly: true, size: 3, rt: true, pick: 'hero', sizes: [2, 4, 6], def: 6 },
  team: true,
  options: [
    {
      id: 'hero',
      title: '내 캐릭터',
      def: 'squirrel',
      items: [
        ['squirrel', '도토리'],
        ['hedgehog', '송송'],
        ['rabbit', '포롱'],
      ],
      note: {
        squirrel: '다람쥐 도토리: 물방울을 빠르게 연사해요 · 소나기: 물방울 연발',
        hedgehog: '고슴도치 송송: 울타리 너머로 터지는 물풍선 · 튼튼해요 · 소나기: 물풍선 비',
        rabbit: '토끼 포롱: 멀리까지 쏘는 분무기 · 빠르지만 약해요 · 소나기: 꿰뚫는 물줄기',
      },
    },
  ],
} satisfies VersusData;

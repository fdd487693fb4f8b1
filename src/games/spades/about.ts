/*
 * Describes spades for the engine by spreading the shared trick-game data first, so that a key
 * written here as well replaces the shared value.
 */
import type { VersusData } from '../../engine/data.ts';
import { TRICK_GAME } from '../../kits/cards/trick/about.ts';

export default {
  ...TRICK_GAME,
  id: 'spades',
  name: '스페이드',
  tagline: '맞은편 친구와 한 팀! 부른 만큼 정확히 가져오세요',
  howto: [
    ['user', '나와 맞은편(북쪽)이 한 팀. 판마다 몇 판을 가져올지 불러요 (0 = 닐)'],
    ['cards', '낸 무늬를 따라 내요. 없으면 스페이드(으뜸패)로 이길 수 있어요'],
    ['trophy', '부른 만큼 가져오면 ×10점, 못 가져오면 감점. 먼저 500점이면 승리'],
  ],
  color: '#3D5AFE',
  c2: '#1A237E',
  c3: '#0A0F3D',
  hudLabel: '우리 팀 : 상대 팀',
  winRule: '우리 팀이 먼저 500점 만들기',
  team: true,
} satisfies VersusData;

/*
 * Describes the paddle game as plain data, with texts and keys for one player, two players on one
 * device and online play. `satisfies` checks the fields while keeping their exact types.
 */
import type { VersusData } from '../../engine/data.ts';

export default {
  id: 'pong',
  name: '핑퐁',
  cat: 'action',
  mode: 'versus',
  tagline: 'AI와 1:1 탁구 대결! 5점 먼저 내면 승리',
  howto: [
    ['drag', '좌우로 드래그해서 아래쪽 패들을 움직여요'],
    ['target', '패들 끝으로 받으면 공이 비스듬히 날아가요'],
    ['trophy', '먼저 5점을 내는 쪽이 승리'],
  ],
  keys: [
    ['← → · A D', '내 채 옮기기'],
    ['A D', '둘이 하기: 아래 채'],
    ['← →', '둘이 하기: 위 채'],
  ],
  color: '#2EC4B6',
  c2: '#3A7BD5',
  c3: '#0B4A55',
  bg: '#061417',
  hudLabel: '나 : AI',
  hideScore: true,
  customRight: true,
  noScore: true,
  winRule: 'AI보다 먼저 5점 내기',
  p2Label: '1P(아래) : 2P(위)',
  p2Howto: '폰을 가운데 눕혀 두고 아래쪽은 1P, 위쪽은 2P가 동시에 잡아요',
  online: true,
} satisfies VersusData;

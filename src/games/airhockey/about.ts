/*
 * Plain data that `game.ts` hands to `defineGame`: Korean texts, colours and switches. The texts
 * spell out five goals and three minutes, so they must change together with `WIN` and `TIME` in
 * `physics.ts`.
 */
import type { VersusData } from '../../engine/data.ts';

export default {
  id: 'airhockey',
  name: '에어하키',
  cat: 'action',
  mode: 'versus',
  tagline: '말렛으로 퍽을 쳐서 AI 골문에 넣으세요',
  howto: [
    ['drag', '손가락을 따라 아래쪽 말렛이 움직여요'],
    ['bolt', '빠르게 휘두를수록 퍽이 강하게 날아가요'],
    ['trophy', '먼저 5골을 넣거나, 3분이 끝났을 때 앞서면 승리 (동점이면 다음 골이 결승골)'],
  ],
  keys: [
    ['마우스 끌기', '말렛 움직이기'],
    ['방향키 · W A S D', '말렛 움직이기'],
  ],
  color: '#00B8D9',
  c2: '#6A5CFF',
  c3: '#003E52',
  bg: '#050E1A',
  hudLabel: '나 : AI',
  hideScore: true,
  customRight: true,
  noScore: true,
  winRule: '먼저 5골 · 또는 3분 뒤 더 많은 골',
  p2Label: '1P(아래) : 2P(위)',
  p2Howto: '폰을 가운데 눕혀 두고 아래쪽은 1P, 위쪽은 2P가 동시에 잡아요',
  online: true,
} satisfies VersusData;

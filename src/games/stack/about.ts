/*
 * Static description of the stacking game, with its Korean texts, controls and colours, which
 * `game.ts` hands to `defineGame`; `satisfies` checks the shape but keeps the inferred type.
 */
import type { ScoreData } from '../../engine/data.ts';

export default {
  id: 'stack',
  name: '스택',
  cat: 'action',
  tagline: '움직이는 블록을 정확히 멈춰 높이 쌓으세요',
  howto: [
    ['tap', '화면을 탭하면 움직이던 블록이 그 자리에 멈춰요'],
    ['avoid', '아래 블록 밖으로 삐져나온 부분은 잘려 나가요'],
    ['star', '딱 맞추면 PERFECT! 3연속이면 블록이 다시 커져요'],
  ],
  keys: [['Space · Enter', '쌓기']],
  color: '#FF7A59',
  c2: '#FF3D7F',
  c3: '#6B1030',
  bg: '#0B0A18',
  hudLabel: '층',
  noTint: true,
  levels: true,
  levelNote:
    '쉬움: 블록이 느리고 퍼펙트가 넉넉해요 · 어려움: 빠르고 퍼펙트가 엄격해요 — 난이도마다 최고 기록과 랭킹이 따로예요',
  levelLegacy: 'normal',
} satisfies ScoreData;

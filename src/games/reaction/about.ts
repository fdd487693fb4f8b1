/*
 * Describes the reaction game to the engine: its texts, keys and colours, and a score in
 * milliseconds where lower is better.
 */
import type { ScoreData } from '../../engine/data.ts';

export default {
  id: 'reaction',
  name: '반응속도',
  cat: 'reflex',
  tagline: '화면이 초록색으로 바뀌는 순간 탭하세요',
  howto: [
    ['clock', '빨간 화면에서는 기다려요'],
    ['tap', '초록색으로 바뀌면 최대한 빨리 탭!'],
    ['avoid', '미리 누르면 그 라운드는 다시 해요. 총 5라운드'],
  ],
  keys: [['Space · Enter', '누르기']],
  color: '#22C55E',
  c2: '#0EA5A0',
  c3: '#0B5A2B',
  hudLabel: '라운드',
  hideScore: true,
  customRight: true,
  noTint: true,
  lowerBetter: true,
  unit: 'ms',
} satisfies ScoreData;

/*
 * Gives the engine the fixed description of the rhythm game, from its texts and colours to its
 * note on levels.
 */
import type { ScoreData } from '../../engine/data.ts';

/**
 * The four keys follow the order of `KEYS` in `game.ts`, from the left lane to the right.
 */
export default {
  id: 'rhythm',
  name: '비트 탭',
  cat: 'reflex',
  tagline: '비트에 맞춰 떨어지는 노트를 탭하세요',
  howto: [
    ['music', '노트가 판정선에 닿는 순간 그 줄을 탭해요'],
    ['tap', '여러 손가락으로 동시에 탭할 수 있어요'],
    ['heart', '놓치면 체력이 줄어요. 60초 곡을 끝까지 버텨 보세요'],
  ],
  keys: [['D F J K', '네 줄 치기']],
  color: '#FF4FA3',
  c2: '#8A4BFF',
  c3: '#6A0F45',
  bg: '#0E0718',
  customRight: true,
  hudBar: true,
  levels: true,
  levelNote:
    '쉬움: 노트가 적고 천천히 떨어져요 · 어려움: 노트가 많고(동시 노트 포함) 빨리 떨어져요 — 난이도마다 최고 기록과 랭킹이 따로예요',
  levelLegacy: 'normal',
} satisfies ScoreData;

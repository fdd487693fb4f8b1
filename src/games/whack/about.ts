/*
 * Describes the game to the engine: its texts, colours and options.
 */
import type { ScoreData } from '../../engine/data.ts';

/**
 * The seconds and points in these texts repeat `TIME`, `CATCHES` and `PENALTY` in game.ts; change
 * them together.
 */
export default {
  id: 'whack',
  name: '두더지 잡기',
  cat: 'reflex',
  tagline: '30초 동안 튀어나오는 두더지를 잡으세요',
  howto: [
    ['tap', '두더지가 올라오면 재빨리 탭! 10점'],
    ['star', '황금 두더지는 30점'],
    ['bomb', '폭탄을 누르면 시간이 3초 줄어요'],
  ],
  color: '#FF9F2E',
  c2: '#E8563A',
  c3: '#6E3300',
  bg: '#140D08',
  customRight: true,
  hudBar: true,
  levels: true,
  levelNote:
    '쉬움: 오래 머물고 폭탄이 적어요 · 어려움: 짧게 머물고 폭탄 · 동시 출현이 많아요 — 난이도마다 최고 기록과 랭킹이 따로예요',
  levelLegacy: 'normal',
} satisfies ScoreData;

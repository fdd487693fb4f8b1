/*
 * Describes the bridge puzzle hashi as data: its texts, category, colours and level sizes. The
 * shared daily-puzzle fields are spread first, so an entry here replaces one of the same name.
 */
import type { ScoreData } from '../../engine/data.ts';
import { DAILY_PUZZLE } from '../../kits/puzzle/about.ts';

export default {
  ...DAILY_PUZZLE,
  id: 'hashi',
  name: '다리 잇기',
  cat: 'puzzle',
  tagline: '섬의 숫자만큼 다리를 놓아 모든 섬을 하나로 이으세요',
  howto: [
    ['tap', '섬을 누른 뒤 이을 섬을 누르면 다리가 놓여요(0 → 1 → 2개). 섬에서 그 방향으로 끌어도 돼요'],
    ['grid', '다리는 가로 · 세로로만, 서로 엇갈리지 않게, 두 섬 사이에는 두 개까지 놓아요'],
    ['flag', '섬마다 숫자만큼 다리를 놓고 모든 섬이 하나로 이어지면 완성 (다리를 누르면 하나 빠져요)'],
  ],
  color: '#F4A340',
  c2: '#B5651D',
  c3: '#2E1C0B',
  levelNote: '쉬움 7×7 섬 9개 · 보통 9×9 섬 15개(고립 막기 필요) · 어려움 10×12 섬 24개(놓아 보며 따지기 필요)',
} satisfies ScoreData;

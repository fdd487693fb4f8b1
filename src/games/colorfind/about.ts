/*
 * Holds the texts, colours and display settings that `game.ts` passes to `defineGame`; the 3 and
 * 60 seconds in `howto` must match `PENALTY` and `TIME` there.
 */
import type { ScoreData } from '../../engine/data.ts';

export default {
  id: 'colorfind',
  name: '다른 색 찾기',
  cat: 'reflex',
  tagline: '딱 하나 색이 다른 칸을 찾아 탭하세요',
  howto: [
    ['eye', '비슷한 색 사이에서 딱 하나 다른 칸을 찾아요'],
    ['grid', '맞힐 때마다 칸은 많아지고 색 차이는 줄어들어요'],
    ['avoid', '틀리면 3초가 줄어요. 60초 안에 최대한 많이!'],
  ],
  color: '#E85DFF',
  c2: '#6C5CFF',
  c3: '#4A1066',
  hudLabel: '라운드',
  customRight: true,
  hudBar: true,
  levels: true,
  levelNote: '쉬움: 칸이 천천히 늘고 색 차이가 커요 · 어려움: 칸이 더 많아지고 색 차이가 더 작아져요',
  levelLegacy: 'normal',
  unit: 'round',
} satisfies ScoreData;

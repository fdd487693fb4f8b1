/*
 * Plain data for the sequence-memory game: the texts, key hints, colours and level settings that
 * game.ts passes to `defineGame`, with `satisfies` checking them against `ScoreData`.
 */
import type { ScoreData } from '../../engine/data.ts';

export default {
  id: 'simon',
  name: '컬러 메모리',
  cat: 'puzzle',
  tagline: '빛나는 순서를 기억하고 그대로 따라 누르세요',
  howto: [
    ['eye', '색이 빛나는 순서를 잘 봐 두세요'],
    ['tap', '같은 순서대로 버튼을 눌러요'],
    ['brain', '라운드마다 하나씩 길어져요. 몇 라운드까지 갈 수 있을까요?'],
  ],
  keys: [['1 ~ 6', '그 번호의 버튼']],
  color: '#9B6CFF',
  c2: '#5B4BFF',
  c3: '#3A1F80',
  hudLabel: '라운드',
  levels: true,
  levelNote: '쉬움: 4색 · 천천히 · 보통: 4색 · 어려움: 6색 · 빠르게 — 난이도마다 최고 기록과 랭킹이 따로예요',
  levelLegacy: 'normal',
  unit: 'round',
} satisfies ScoreData;

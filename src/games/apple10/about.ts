import type { ScoreData } from '../../engine/data.ts';

/**
 * Describes the game to the engine: its texts, colours and levels, where a level is a time limit,
 * from three minutes down to one and a half.
 */
export default {
  id: 'apple10',
  name: '사과 게임',
  cat: 'puzzle',
  tagline: '합이 10이 되게 사과를 묶어 지우세요',
  howto: [
    ['drag', '사과 위를 네모로 끌어 묶어요'],
    ['bolt', '묶은 숫자를 더해 정확히 10이면 사과가 없어져요'],
    ['clock', '제한 시간 안에 최대한 많이 지우세요. 사과 하나가 1점이에요'],
  ],
  color: '#FF5A5F',
  c2: '#E8364F',
  c3: '#6B0F1A',
  customRight: true,
  hudBar: true,
  levels: true,
  levelTitle: '제한 시간',
  levelNames: { easy: '3분', normal: '2분', hard: '1분 30초' },
  levelNote: '제한 시간마다 최고 기록과 랭킹이 따로예요',
  levelLegacy: 'normal',
} satisfies ScoreData;

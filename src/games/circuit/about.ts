/*
 * Describes the circuit game to the player in Korean, with its rules, keys, colours and level
 * names, on top of the settings shared by daily puzzles.
 */
import type { ScoreData } from '../../engine/data.ts';
import { DAILY_PUZZLE } from '../../kits/puzzle/about.ts';

/**
 * The spread comes first, so that a key written below it wins.
 */
export default {
  ...DAILY_PUZZLE,
  id: 'circuit',
  name: '회로 연결',
  cat: 'puzzle',
  tagline: '칸을 돌려 모든 칸에 전기가 흐르게 이으세요',
  howto: [
    ['rotate', '칸을 누르면 시계 방향으로 90도씩 돌아가요. 길게 누르면 잠가서 실수로 돌리지 않게 해요'],
    ['bolt', '가운데 전원과 이어진 칸에 불이 들어와요. 모든 칸에 불이 들어오면 완성'],
    ['grid', '선이 판 밖으로 나가거나 고리(동그랗게 도는 길)가 생기면 안 돼요'],
  ],
  keys: [
    ['Z', '되돌리기'],
    ['H', '힌트'],
  ],
  color: '#35C8FF',
  c2: '#1F6FB2',
  c3: '#0B1F33',
  levelTitle: '판 크기',
  levelNames: { easy: '5×5', normal: '7×7', hard: '9×9' },
  levelNote: '최소 회전 수(정답까지 꼭 필요한 회전)도 함께 보여 줘요 · 판 크기마다 기록과 랭킹이 따로예요',
} satisfies ScoreData;

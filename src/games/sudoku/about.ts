/*
 * Static description of the sudoku game: the shared `DAILY_PUZZLE` fields with its own texts, keys
 * and colours added.
 */
import type { ScoreData } from '../../engine/data.ts';
import { DAILY_PUZZLE } from '../../kits/puzzle/about.ts';

/**
 * The spread comes first, so a field given below replaces the shared one of the same name.
 */
export default {
  ...DAILY_PUZZLE,
  id: 'sudoku',
  name: '스도쿠',
  cat: 'puzzle',
  tagline: '가로 · 세로 · 3×3 칸마다 1부터 9까지 한 번씩',
  howto: [
    ['grid', '빈칸을 누르고 아래 숫자를 눌러 채워요. 가로줄 · 세로줄 · 3×3 칸마다 1~9가 한 번씩 들어가야 해요'],
    ['edit', '메모를 켜면 들어갈 수 있는 숫자를 칸에 작게 적어 둘 수 있어요'],
    ['info', '힌트는 답 대신 그 칸에 그 숫자만 들어가는 이유를 알려 줘요 (1번마다 +30초)'],
  ],
  keys: [
    ['1 ~ 9', '숫자 넣기'],
    ['방향키', '칸 옮기기'],
    ['Backspace · 0', '지우기'],
    ['N · M', '메모'],
    ['H', '힌트'],
    ['Z', '되돌리기'],
  ],
  color: '#4F8CFF',
  c2: '#2747A8',
  c3: '#121B3D',
  levelNote:
    '쉬움: 들어갈 곳이 하나뿐인 칸만 찾으면 돼요 · 보통: 줄 겹침 · 짝 같은 기술이 필요해요 · 어려움: 숨은 짝 · X-윙까지',
} satisfies ScoreData;

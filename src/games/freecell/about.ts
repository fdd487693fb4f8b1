/*
 * Describes FreeCell for the player: its name, help, keys, colours and the two levels, which
 * differ in their number of free cells.
 */
import type { ScoreData } from '../../engine/data.ts';
import { TIMED_SOLITAIRE } from '../../kits/cards/solitaire/about.ts';

/**
 * The shared settings come first, so that a field given below replaces theirs.
 */
export default {
  ...TIMED_SOLITAIRE,
  id: 'freecell',
  name: '프리셀',
  tagline: '빈칸을 잘 써서 모든 카드를 무늬별로 올리세요',
  howto: [
    ['drag', '카드를 끌어서 색이 다르고 숫자가 1 큰 카드 위에 놓아요. 탭하면 알맞은 자리로 가요'],
    ['grid', '왼쪽 위 빈칸(4개나 3개)에는 아무 카드나 한 장씩 잠시 둘 수 있어요'],
    ['trophy', '무늬별로 A부터 K까지 오른쪽 위에 모두 올리면 클리어. 빠를수록 높은 순위!'],
  ],
  keys: [
    ['Z · Backspace', '되돌리기'],
    ['H', '힌트'],
  ],
  color: '#2F80ED',
  c2: '#1B4FB8',
  c3: '#0A2466',
  levelIds: ['easy', 'hard'],
  levelTitle: '빈칸',
  levelNames: { easy: '빈칸 4개', hard: '빈칸 3개' },
  levelNote: '빈칸 4개: 기본 규칙이에요 · 빈칸 3개: 한 번에 옮길 수 있는 장수도 줄어요',
} satisfies ScoreData;

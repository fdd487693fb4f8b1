import type { ScoreData } from '../../engine/data.ts';
import { TIMED_SOLITAIRE } from '../../kits/cards/solitaire/about.ts';

export default {
  ...TIMED_SOLITAIRE,
  id: 'klondike',
  name: '카드놀이',
  tagline: '누구나 아는 그 카드놀이! 모든 카드를 무늬별로 A부터 K까지 올리세요',
  howto: [
    ['drag', '카드를 끌어서 색이 다르고 숫자가 1 큰 카드 위에 놓아요. 탭하면 알맞은 자리로 가요'],
    ['cards', '왼쪽 위 더미를 누르면 카드를 넘겨요. 빈 줄에는 K만 놓을 수 있어요'],
    ['trophy', '무늬별로 A부터 K까지 위 4칸에 모두 올리면 클리어. 빠를수록 높은 순위!'],
  ],
  keys: [
    ['Space', '카드 넘기기'],
    ['Z · Backspace', '되돌리기'],
    ['H', '힌트'],
  ],
  color: '#E0457B',
  c2: '#9C2A6E',
  c3: '#4A0F33',
  levelIds: ['easy', 'hard'],
  levelTitle: '넘기기',
  levelNames: { easy: '1장 넘기기', hard: '3장 넘기기' },
  levelNote: '1장: 더미를 한 장씩 넘겨요 · 3장: 세 장씩 넘기고 맨 위 한 장만 쓸 수 있어요',
} satisfies ScoreData;

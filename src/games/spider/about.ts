/*
 * Supplies the texts, keys and colours that present Spider, laid over the shared solitaire
 * defaults.
 */
import type { ScoreData } from '../../engine/data.ts';
import { SOLITAIRE } from '../../kits/cards/solitaire/about.ts';

/**
 * The spread comes first, so fields given here win. The numbers in `rankRule` repeat `START_SCORE`
 * and `SUIT_BONUS` by hand and must change with them.
 */
export default {
  ...SOLITAIRE,
  id: 'spider',
  name: '스파이더 카드놀이',
  tagline: '같은 무늬로 K부터 A까지 모아 모든 카드를 치우세요',
  howto: [
    ['drag', '카드를 끌어서 숫자가 1 큰 카드 위에 놓아요. 탭하면 알맞은 자리로 자동으로 가요'],
    ['cards', '같은 무늬로 이어진 카드는 한꺼번에 옮길 수 있어요. K~A 한 무늬를 모으면 치워져요'],
    ['grid', '오른쪽 아래 카드 더미를 누르면 10장을 새로 나눠요 (빈 줄이 없어야 해요)'],
  ],
  keys: [
    ['Space', '카드 나누기'],
    ['Z · Backspace', '되돌리기'],
    ['H', '힌트'],
  ],
  color: '#1FA463',
  c2: '#0E7A57',
  c3: '#064030',
  hudLabel: '점수',
  levelTitle: '무늬 수',
  levelNames: { easy: '1벌', normal: '2벌', hard: '4벌' },
  levelNote: '1벌: 스페이드만 · 2벌: 스페이드·하트 · 4벌: 네 무늬 모두 (어려움)',
  rankRule: '클리어했을 때 점수가 높은 순 (500점에서 이동마다 -1, 한 묶음마다 +100)',
} satisfies ScoreData;

/*
 * Holds the player guide for a ten-column Spider solitaire as a static bilingual object, exported
 * as the module's default. The sections build on one rule, that cards stack regardless of suit but
 * travel together only within one suit; the steps apply it, and the mistakes and tips explain what
 * goes wrong when it is forgotten. Text pairs keep Korean before English, and swapping the two
 * would put the wrong language in front of readers without any type error, since both are plain
 * strings. Nothing is computed or changed after loading.
 */
import type { Guide } from '../kit/text.ts';

/**
 * The numbers depend on each other, so edit them as a set. Eight runs of 13 cards make 104, and
 * five deals of one card to ten columns use 50, which leaves 54 on the table at the start. Undo
 * costs a point on top of the move it reverts, hence two points for a move taken back. The
 * ten-card limit in the empty-column answer comes from the ten columns: nine cards could not fill
 * them, so refusing to deal would leave the player stuck. Unlike the prose pairs, otherNames is a
 * flat list of Korean names, so its index does not select a language.
 */
export default {
  titleName: ['스파이더 카드놀이', 'Spider Solitaire'],
  otherNames: ['스파이더 솔리테어', '거미 카드게임'],
  about: [
    [
      '카드 104장을 열 줄에서 정리하는 혼자 하는 카드게임이에요. 한 무늬로 K부터 A까지 13장을 이으면 그 묶음이 치워지고, 여덟 묶음을 다 치우면 이겨요.',
      'A solitaire with 104 cards in ten columns. Build a run from king down to ace in one suit and it leaves the table. Clear all eight runs to win.',
    ],
    [
      '**놓을 때는 무늬가 달라도 되지만, 함께 옮기려면 같은 무늬여야 해요.** 당장 편한 수가 나중에 줄을 묶어 버리기 때문에, 무늬가 늘수록 훨씬 어려워져요.',
      '**Any suit may be placed on any other, but only cards of one suit move together.** A move that is handy now can lock a column later, which is why each added suit makes the game so much harder.',
    ],
  ],
  steps: [
    [
      '카드를 숫자가 1 큰 카드 위로 끌어요. 누르기만 하면 같은 무늬를 먼저 찾아서 가요.',
      'Drag a card onto one that is one rank higher. A tap does it for you, and prefers the same suit.',
    ],
    [
      '같은 무늬로 이어진 카드는 한꺼번에 옮겨요. 빈 줄에는 아무 카드나 놓을 수 있어요.',
      'A run in one suit moves as a unit. An empty column takes any card or run.',
    ],
    [
      '더 옮길 것이 없으면 오른쪽 아래 더미를 눌러 줄마다 한 장씩 받아요. 모두 다섯 번 받을 수 있어요.',
      'When you are out of useful moves, tap the stock at the bottom right to deal one card onto every column. There are five such deals.',
    ],
    [
      'K부터 A까지 한 무늬로 이어지면 저절로 치워지고 100점을 받아요.',
      'A complete suit from king to ace is removed by itself and scores 100 points.',
    ],
  ],
  facts: [
    [
      '기록은 시간이 아니라 점수예요. 다 치우면 **1,300점에서 움직인 횟수를 뺀 값**이 되니 천천히 생각해도 돼요.',
      'You are ranked by score, not time. A win is worth **1,300 minus the number of moves**, so think as long as you like.',
    ],
    [
      '카드 나누기와 되돌리기도 1점씩 들어요. 한 수를 두었다가 되돌리면 2점이에요. 힌트는 공짜예요.',
      'Dealing and undoing also cost a point each, so a move that you take back costs two. Hints are free.',
    ],
    [
      '1벌, 2벌, 4벌은 무늬의 수이고, 카드는 늘 104장이에요.',
      'Whether you play with one, two or four suits, there are always 104 cards.',
    ],
    [
      '판은 매번 무작위로 섞어서 반드시 풀린다는 보장은 없어요.',
      'Every deal is shuffled at random, with no guarantee that it can be won.',
    ],
  ],
  mistakes: [
    {
      q: ['더미를 눌러도 카드가 안 나와요.', 'The stock will not deal.'],
      a: [
        '빈 줄이 있으면 나눌 수 없어요. 아무 카드나 한 장 옮겨 채우세요. 판에 남은 카드가 열 장보다 적어서 다 채울 수 없을 때만 그대로 나눌 수 있어요.',
        'You cannot deal while a column is empty, so move any card into it. The one exception: with fewer than ten cards on the table, too few to fill the columns, the stock deals anyway.',
      ],
    },
    {
      q: ['K부터 A까지 이었는데 안 치워져요.', 'I built king to ace and it is still there.'],
      a: [
        '중간에 다른 무늬가 끼어 있어요. 13장이 모두 같은 무늬여야 해요.',
        'There is another suit somewhere in the run. All thirteen cards must match.',
      ],
    },
  ],
  tips: [
    [
      '옮길 수가 여럿이면 **높은 숫자부터** 옮기세요. 7을 8 위에 먼저 놓고 6을 얹어야 해요. 무늬가 다른 6을 먼저 얹으면 7이 묶여요.',
      'With several moves available, **start with the highest cards**. Put the 7 on the 8, then the 6 on the 7. An off-suit 6 played first pins the 7 down.',
    ],
    [
      '뒤집힌 카드가 적은 줄을 집중해서 비우세요. 빈 줄이 있어야 섞인 무늬를 풀어 다시 맞출 수 있어요.',
      'Work on the column with the fewest face-down cards until it is empty. You need that space to sort out mixed suits.',
    ],
    [
      '다른 무늬를 얹어야 한다면 이미 섞인 줄이나 K가 깔린 줄에 몰아 두고, 깨끗한 줄은 지키세요.',
      'When you must mix suits, do it on columns that are already mixed or built on a king, and keep the clean ones clean.',
    ],
    [
      '카드를 받기 전에 같은 무늬끼리 이을 수 있는 것은 모두 이어 두세요. 새 카드가 열 줄을 전부 덮어요.',
      'Join everything you can by suit before you deal. The new cards cover all ten columns.',
    ],
  ],
} satisfies Guide;

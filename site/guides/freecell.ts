/*
 * Holds the FreeCell guide as one constant object, with no functions and no state that changes
 * after loading. Each piece of text is a two-item array with Korean first and English second, and
 * position alone tells the languages apart, so the order must stay the same throughout. The two
 * worked cases also carry a figure made by piles. Those calls sit inside the object literal, so
 * they run once while the module loads, and an error in one would surface at import. The type
 * import disappears on compilation and serves only the satisfies check at the end.
 */
import { piles } from '../kit/cards.ts';
import type { Guide } from '../kit/text.ts';

/**
 * The move limit in the steps and the first case is free cells plus one, doubled for each empty
 * column. One cell and one empty column give (1 + 1) × 2 = 4, enough for 9♠ 8♥ 7♣ 6♦. If that
 * column is the destination, the doubling is lost and 2 remain; with no space left the result is
 * 1. The last card in a pile string is the exposed one, so in the second case 8♦ has to leave
 * before 7♠. Exclamation marks follow cards the text discusses, so edit figure, prose and sums
 * together.
 */
export default {
  titleName: ['프리셀 카드게임', 'FreeCell Solitaire'],
  about: [
    [
      '52장이 **처음부터 모두 앞면으로** 여덟 줄에 깔리는 혼자 하는 카드게임이에요. 숨은 카드도 넘길 더미도 없어서, 운보다는 수읽기로 푸는 퍼즐에 가까워요.',
      'A solitaire in which all 52 cards are dealt **face up from the start**, in eight columns. With nothing hidden and no stock, it is less a game of luck than a puzzle.',
    ],
    [
      '왼쪽 위의 빈칸에는 아무 카드나 한 장씩 맡겨 둘 수 있어요. 넣기는 쉽고 꺼내기는 어려운 이 칸을 얼마나 비워 두느냐가 실력이에요.',
      'Each free cell at the top left holds any one card. They are easy to fill and hard to empty, and the skill lies in keeping them free.',
    ],
  ],
  steps: [
    [
      '줄 끝의 카드를 색이 다르고 숫자가 1 큰 카드 위로 옮겨요. 끌어도 되고 누르기만 해도 돼요.',
      'Move the card at the end of a column onto one of the other color that is one rank higher. Drag it, or just tap it.',
    ],
    [
      '길을 막는 카드는 빈칸에 잠시 두어요. 빈 줄에는 K가 아니어도 아무 카드나 놓을 수 있어요.',
      'Park a card that is in the way in a free cell. An empty column takes any card, not just a king.',
    ],
    [
      '이어진 카드는 빈칸 수보다 한 장 많이까지 한 번에 옮겨요. 빈 줄이 하나 있을 때마다 그 수가 두 배가 돼요.',
      'You can move a run of one card more than you have free cells. Each empty column doubles that number.',
    ],
    [
      '오른쪽 위 네 칸에 무늬별로 A부터 K까지 모두 올리면 끝나요.',
      'Build the four foundations at the top right by suit, from ace to king.',
    ],
  ],
  facts: [
    [
      '화면 위의 #숫자는 1부터 32,000까지의 게임 번호예요. 번호가 같으면 배치도 같고, 번호는 판마다 무작위로 뽑혀요.',
      'The # at the top is the deal number, from 1 to 32,000. The same number always gives the same layout, and each game draws one at random.',
    ],
    [
      '빈칸 4개에서는 풀 수 없다고 알려진 11982번이 나오지 않아요. 빈칸 3개에서는 **프로그램으로 끝까지 풀어 본 1,292판**만 나와요.',
      'With four cells you never get deal 11982, which is known to be unsolvable. With three, you get one of **1,292 deals that a solver has played to the end**.',
    ],
    [
      '더는 받침으로 쓸 일이 없는 카드는 저절로 올라가요. 올라간 카드는 되돌리기로만 내릴 수 있어요.',
      'Cards that nothing else needs to lie on go up by themselves. Only Undo brings a card back from a foundation.',
    ],
    [
      '되돌리기와 힌트에는 벌점이 없어요. 힌트는 지금 둘 만한 수 하나를 보여 줄 뿐, 풀리는 길을 보장하지는 않아요.',
      'Undo and hints carry no penalty. A hint shows one plausible move, not a guaranteed way to win.',
    ],
  ],
  cases: [
    {
      title: ['같은 네 장, 갈 수 있는 곳과 없는 곳', 'The same four cards: one move works, one does not'],
      text: [
        '빈칸이 하나, 빈 줄이 하나 남았어요. 9♠부터 네 장은 (1 + 1) × 2 = 4장이라 10♥ 위로 한 번에 가요. 하지만 빈 줄로는 못 가요. 목적지인 빈 줄은 거쳐 가는 자리로 쓸 수 없어서 두 장까지만 돼요.',
        'One free cell and one empty column are left. The four cards from the 9♠ can go onto the 10♥, because (1 + 1) × 2 = 4. They cannot go into the empty column: as the destination it is no longer a stopover, and the limit drops to two.',
      ],
      figure: piles('A♦ 9♠! 8♥ 7♣ 6♦', 'K♣ 3♠ 10♥!', '_?'),
    },
    {
      title: ['A를 꺼내고도 빈칸을 남기기', 'Digging out an ace for free'],
      text: [
        'A♣ 위에 8♦와 7♠가 거꾸로 얹혀 있어요. 8♦를 9♣ 위로, 이어서 7♠를 그 8♦ 위로 옮기면 빈칸을 하나도 쓰지 않고 A가 나와요. 빈칸에 넣기 전에 줄에서 받아 줄 카드부터 찾으세요.',
        'The 8♦ and the 7♠ cover the A♣ in the wrong order. Move the 8♦ onto the 9♣, then the 7♠ onto the 8♦, and the ace is out without using a cell. Always look for a place in the columns before you park a card.',
      ],
      figure: piles('Q♥ A♣! 7♠ 8♦', '4♥ J♠ 9♣', '5♠ 2♦ K♥'),
    },
  ],
  mistakes: [
    {
      q: ['순서가 맞는데 묶음이 안 옮겨져요.', 'The run fits, but it will not move.'],
      a: [
        '묶음 옮기기는 빈칸을 거쳐 한 장씩 옮기는 것을 줄여 준 것뿐이에요. 빈칸이 다 차고 빈 줄도 없으면 한 장씩만 옮길 수 있어요.',
        'Moving a run is only shorthand for moving its cards one by one through the free cells. With every cell full and no empty column, you can move just one card.',
      ],
    },
    {
      q: ['카드를 눌렀더니 빈칸으로 가 버려요.', 'I tapped a card and it went into a free cell.'],
      a: [
        '누른 카드는 올릴 칸, 이어지는 줄, 빈칸, 빈 줄 순서로 자리를 찾아요. 빈 줄에 놓고 싶으면 끌어서 옮기세요.',
        'A tap tries the foundations, then a column that fits, then a free cell, and an empty column last. Drag the card if you want it somewhere else.',
      ],
    },
  ],
  tips: [
    [
      '첫 수를 두기 전에 **A와 2가 어디 묻혀 있는지** 찾고, 가장 적은 빈칸으로 꺼낼 수 있는 것부터 시작하세요.',
      'Before your first move, **find the aces and 2s**, and start with those that cost the fewest cells to reach.',
    ],
    [
      '빈칸에 넣을 때는 그 카드가 어디로 나올지 정해 두세요. K는 빈 줄이 나거나 그 무늬의 Q가 올라가야 나올 수 있어요.',
      'Know how a card will leave a cell before you put it there. A king comes out only to an empty column, or after the queen of its suit has gone up.',
    ],
    [
      '빈 줄 하나가 빈칸 하나보다 값져요. 짧은 줄부터 비우고, 다시 채울 때는 높은 카드로 시작하세요.',
      'An empty column is worth more than a free cell. Clear a short one early, and when you refill it, start with a high card.',
    ],
  ],
} satisfies Guide;

/*
 * Exports a bilingual description of the solitaire game as a single object literal: what it is,
 * how to play, exact rules, common troubles and strategy. Nothing is computed, and the type import
 * serves only the check at the end of the literal. The sections build on each other, since the
 * mistakes and tips assume the stock, foundations and face-down cards introduced earlier. Drawing
 * one and drawing three both come up in the advice, so a change to either mode touches the
 * mistakes and the tips separately.
 */
import type { Guide } from '../kit/text.ts';

/**
 * The card counts come from the deal: columns of 1 to 7 cards give 28, all but the top card of
 * each lie face down, so 0 + 1 + ... + 6 = 21, and 52 − 28 leaves 24 for the stock. The draw-three
 * answer rests on an unshuffled stock: the tops are cards 3, 6, 9, but once card 3 is played the
 * next pass shows 4, 7, 10. The red 5 warning works because a black 4 can rest only on a red 5,
 * and there are just two. Unlike titleName, otherNames is a plain list of Korean names, not a
 * Korean and English pair.
 */
export default {
  titleName: ['카드놀이 솔리테어', 'Klondike Solitaire'],
  otherNames: ['솔리테어', '클론다이크'],
  about: [
    [
      '카드 52장을 무늬별로 A부터 K까지 차례로 올리는, 가장 널리 알려진 혼자 하는 카드게임이에요. 28장은 일곱 줄에 깔리고 24장은 더미에 남아요.',
      'This is Klondike, the best-known solitaire: build all 52 cards up by suit from ace to king. Twenty-eight are dealt into seven columns, and 24 stay in the stock.',
    ],
    [
      '일곱 줄의 카드 중 **21장은 뒤집혀 있어요.** 이 카드를 모두 여는 것이 사실상의 목표이고, 줄을 쌓는 것은 그러기 위한 수단이에요.',
      '**Twenty-one of the cards in the columns lie face down.** Turning them all up is the real task, and building runs is just the way to get at them.',
    ],
  ],
  steps: [
    [
      '카드를 색이 다르고 숫자가 1 큰 카드 위로 끌어요. 그렇게 이어진 카드는 한꺼번에 옮겨요. 누르기만 하면 알맞은 자리로 가요.',
      'Drag a card onto one of the other color that is one rank higher. A run built that way moves as one. A tap sends a card to a place that fits.',
    ],
    [
      '뒤집힌 카드는 위가 비면 저절로 열려요. 줄이 통째로 비면 K만 놓을 수 있어요.',
      'A face-down card turns up once it is uncovered. Only a king may go into an empty column.',
    ],
    [
      '옮길 것이 없으면 왼쪽 위 더미를 눌러 카드를 넘겨요. 다 넘긴 뒤 또 누르면 처음부터 다시 돌아요.',
      'When you are out of moves, tap the stock at the top left. When it runs out, tap again to go through it once more.',
    ],
    [
      'A부터 위쪽 네 칸에 무늬별로 올려서 52장을 다 올리면 끝나요.',
      'Build the four foundations at the top by suit, starting with the aces, until all 52 cards are there.',
    ],
  ],
  facts: [
    [
      '더미는 몇 바퀴든 돌 수 있어요. 되돌리기와 힌트에도 벌점이 없고, 기록은 걸린 시간뿐이에요.',
      'You can go through the stock as often as you like. Undo and hints carry no penalty: only your time is ranked.',
    ],
    [
      '판은 매번 무작위로 섞어서 **풀 수 없는 판도 나와요.** 더미를 한 바퀴 돌아도 아무것도 못 옮기면 되돌리거나 새로 시작하세요.',
      'Every deal is shuffled at random, so **some cannot be won**. If a full pass through the stock changes nothing, undo or start again.',
    ],
    [
      '더미와 넘긴 카드를 다 쓰고 뒤집힌 카드도 없어지면 나머지는 자동으로 올라가요.',
      'Once the stock and waste are used up and every card is face up, the game finishes by itself.',
    ],
    ['위에 올린 카드도 다시 줄로 내릴 수 있어요.', 'A card on a foundation can be brought back down to a column.'],
  ],
  mistakes: [
    {
      q: ['올릴 수 있는 대로 올렸더니 막혔어요.', 'I sent up every card I could, and got stuck.'],
      a: [
        '빨간 5를 둘 다 올리면 검은 4를 받아 줄 카드가 없어요. A와 2는 바로 올리고, 그 위로는 다른 색과 높이를 맞춰 가며 올리세요. 누르면 위로 먼저 가니, 줄에 놓으려면 끌어야 해요.',
        'With both red 5s gone, a black 4 has nowhere to go. Send up aces and 2s at once, and keep the two colors level after that. A tap prefers the foundation, so drag a card that you want in a column.',
      ],
    },
    {
      q: ['3장 넘기기에서 늘 같은 카드만 나와요.', 'Drawing three, I see the same cards every time.'],
      a: [
        '더미는 다시 섞이지 않아서, 한 장도 쓰지 않으면 순서가 그대로예요. 한 장을 쓰면 다음 바퀴에는 그 뒤의 카드가 하나씩 밀려 새 카드가 맨 위에 와요.',
        'The stock is never reshuffled, so nothing changes until you play a card from it. Take one, and on the next pass everything after it shifts, bringing new cards to the top.',
      ],
    },
  ],
  tips: [
    [
      '같은 카드를 줄에서도 더미에서도 가져올 수 있다면 **뒤집힌 카드를 여는 쪽**을 고르세요. 그런 줄이 둘이면 뒤집힌 카드가 많은 줄이 먼저예요.',
      'Given the choice, make **the move that turns up a card** before one from the stock. Between two such moves, take the column with more cards face down.',
    ],
    [
      '옮겨 올 K가 없으면 줄을 서둘러 비우지 마세요. 카드를 받아 줄 자리만 하나 줄어요.',
      'Do not hurry to empty a column unless a king is waiting. You only lose a place to build on.',
    ],
    [
      '빈 줄에 놓을 K가 둘이면, 뒤집힌 카드를 막고 있는 Q와 색이 다른 K를 고르세요.',
      'With two kings for one empty column, choose the one that takes a queen who is blocking face-down cards.',
    ],
    [
      '1장 넘기기에서는 더미의 카드를 언제든 다시 꺼낼 수 있어요. 뒤집힌 카드를 여는 데 도움이 될 때 내려놓으세요.',
      'Drawing one, every card in the stock stays within reach. Bring a card down when it helps you turn something up.',
    ],
  ],
} satisfies Guide;

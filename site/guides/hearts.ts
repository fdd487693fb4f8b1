/*
 * Teaches Hearts through bilingual text and three card situations. The figures come from hands,
 * called while the object is being built, and each argument is a list of rows. A row pairs a label
 * with a string of cards: the label has Korean and English forms, while the cards are written once
 * because ranks and suit symbols are the same in both. The second and third cases use two rows,
 * setting the cards on the table beside the reader's own. Those on the table are listed in playing
 * order, so the first one shows which suit was led.
 */
import { hands } from '../kit/cards.ts';
import type { Guide } from '../kit/text.ts';

/**
 * Thirteen hearts at one point plus the queen's 13 make the 26 quoted for shooting the moon. The
 * passing example is a full hand of 3 + 4 + 2 + 4 = 13 cards, and its exclamation marks fall on
 * exactly the three to pass. In the second case three cards are down, so the reader plays last: 9♦
 * loses to 10♦, while K♦ would win the trick and the point for 8♥. In the third, Q♠ is already
 * beaten by K♠, so whatever the fourth player does, the 13 points go elsewhere. Keep these counts
 * when changing a hand, or the advice stops following from the figure.
 */
export default {
  titleName: ['하트 카드게임', 'Hearts Card Game'],
  about: [
    [
      '네 명이 13장씩 들고 한 장씩 내는 카드게임이에요. 네 장이 모인 한 묶음(트릭)은 가장 높은 카드를 낸 사람이 가져가는데, 그 안의 **하트는 1점, 스페이드 Q는 13점의 벌점**이에요.',
      'Four players hold thirteen cards each and play one apiece to every trick. The highest card takes the trick, and with it the penalties: **one point for each heart and 13 for the queen of spades**.',
    ],
    [
      '그래서 이기지 않으려고 애쓰는 게임이에요. 다만 벌점 26점을 혼자 다 모으면(문 슛) 나는 0점이고 나머지 셋이 26점씩 받아요.',
      'So you spend most of the game trying not to win. The exception is shooting the moon: take all 26 points yourself, and you score nothing while everyone else gets 26.',
    ],
  ],
  steps: [
    [
      '카드 3장을 골라 넘겨요. 왼쪽, 오른쪽, 맞은편 순서로 돌고, 네 번째에는 넘기지 않아요.',
      'Choose three cards to pass: to the left, then to the right, then across. Every fourth hand has no pass.',
    ],
    [
      '클로버 2를 가진 사람이 그 카드로 시작해요. 처음 나온 무늬가 손에 있으면 꼭 그 무늬를 내고, 없으면 다른 무늬를 버려요.',
      'The 2 of clubs opens. Follow the suit that was led if you can, and otherwise discard from another.',
    ],
    [
      '처음 나온 무늬에서 가장 높은 카드(A가 최고)가 트릭을 가져가고 다음 카드를 먼저 내요.',
      'The highest card of the suit led takes the trick and leads the next. Aces are high.',
    ],
    [
      '13트릭이 끝나면 벌점을 더하고 새로 나눠요. 누군가 100점에 닿았을 때 점수가 가장 낮으면 이겨요.',
      'After thirteen tricks, penalties are added up and the cards are dealt again. When someone reaches 100, the lowest score wins.',
    ],
  ],
  levels: [
    '쉬움은 절반 가까이 아무 카드나 내고, 보통은 가끔만 그래요. 어려움은 아무렇게나 내는 일이 없고 낮은 스페이드를 먼저 내서 Q를 끌어내요.',
    'Easy plays nearly half its cards at random, and Normal only a few. Hard never does, and leads low spades to flush out the queen.',
  ],
  facts: [
    [
      '첫 트릭에는 하트와 스페이드 Q를 버릴 수 없어요. 손에 벌점 카드밖에 없을 때만 예외예요.',
      'You cannot discard a heart or the queen of spades on the first trick, unless you hold nothing else.',
    ],
    [
      '하트는 누군가 한 장 낸 뒤에야 먼저 낼 수 있어요(하트만 남았으면 예외). 스페이드 Q가 나와도 하트는 깨지지 않아요.',
      'Hearts cannot be led until one has been played, unless you have only hearts. The queen of spades does not break them.',
    ],
    [
      'AI는 자기 손과 이미 나온 카드만 봐요. 벌점을 피하기만 하고 **내 문 슛을 일부러 막지는 않아요.**',
      'The AI sees only its own hand and the cards played. It just avoids points, and **makes no attempt to stop you shooting the moon**.',
    ],
    [
      '단독 1위만 승리예요. 공동 1위는 무승부, 2위부터는 패배로 기록돼요.',
      'Only first place outright is a win. A shared first is recorded as a draw, and anything lower as a loss.',
    ],
  ],
  cases: [
    {
      title: ['무엇을 넘길까', 'What to pass'],
      text: [
        '스페이드가 두 장뿐이라 스페이드가 두 번만 돌면 Q를 내야 해요. Q와 높은 하트 둘을 넘기세요. 스페이드 4는 Q를 받아 올 일이 없는 안전한 카드라서 남겨요.',
        'With only two spades, the second round of the suit forces your queen out. Pass her along with the two top hearts. Keep the 4 of spades, which is in no danger of winning the queen.',
      ],
      figure: hands([['내 손', 'Your hand'], '6♣ 9♣ J♣ 2♦ 5♦ 8♦ J♦ 4♠ Q♠! 3♥ 7♥ K♥! A♥!']),
    },
    {
      title: ['질 수 있는 가장 높은 카드', 'The highest card that still loses'],
      text: [
        '내가 마지막 차례이고 트릭에 하트가 들어 있어요. K를 내면 벌점을 받아요. 2와 9는 둘 다 10에 지니 9를 내고, 2는 더 위험한 순간을 위해 아껴요.',
        'You play last, and there is a heart in the trick. The king would take it. Both the 2 and the 9 lose to the 10, so play the 9 and keep the 2 for a tighter spot.',
      ],
      figure: hands([['나온 카드', 'On the table'], '5♦ 10♦ 8♥'], [['내 다이아몬드', 'Your diamonds'], '2♦ 9♦! K♦']),
    },
    {
      title: ['스페이드 Q를 내도 되는 순간', 'When the queen is safe to play'],
      text: [
        '앞사람이 스페이드 K를 냈어요. Q는 K에 지니까 지금 내면 13점이 다른 사람에게 가요. 습관처럼 3을 내면 이 기회를 놓쳐요.',
        'The player before you has put up the king of spades. The queen loses to it, so play her now and the 13 points go to someone else. Ducking with the 3 out of habit wastes the chance.',
      ],
      figure: hands([['나온 카드', 'On the table'], '6♠ K♠'], [['내 스페이드', 'Your spades'], '3♠ J♠ Q♠!']),
    },
  ],
  mistakes: [
    {
      q: [
        '낮은 카드부터 냈는데 막판에 벌점을 몰아 받아요.',
        'I play my low cards first and get all the points at the end.',
      ],
      a: [
        '높은 카드만 남으면 트릭을 가져오고, 다시 먼저 내고, 또 가져와요. 높은 카드는 모두가 무늬를 따라 내는 초반에 털어 내세요.',
        'With only high cards left, you win a trick, lead, and win again. Get rid of them early, while everyone can still follow suit.',
      ],
    },
    {
      q: ['스페이드를 다 넘겼는데 Q를 받았어요.', 'I passed all my spades and ended up with the queen.'],
      a: [
        '넘겨받은 카드에 Q가 있으면 대신 낼 스페이드가 없어요. J 이하의 스페이드는 넘기지 마세요.',
        'If the queen is passed to you, you have nothing to hide her behind. Keep every spade from the jack down.',
      ],
    },
  ],
  tips: [
    [
      '클로버나 다이아몬드 **한 무늬를 비우세요.** 그 무늬가 나올 때마다 Q나 높은 하트를 버릴 수 있어요.',
      '**Empty your hand of clubs or diamonds.** Every time that suit is led, you can throw away the queen or a high heart.',
    ],
    [
      '첫 트릭에는 벌점이 거의 나오지 않으니 가장 높은 클로버를 내세요.',
      'The first trick is almost always free of points, so play your highest club.',
    ],
    [
      '스페이드 Q, K, A가 모두 없다면 스페이드를 계속 먼저 내서 Q를 가진 사람을 몰아붙이세요.',
      'If you hold no spade above the jack, keep leading spades to squeeze whoever has the queen.',
    ],
  ],
} satisfies Guide;

/*
 * Supplies the Korean and English how-to-play text for a four-handed Spades game with two
 * partnerships, as one constant object. Building that object is all that happens on load: there
 * are no functions and no changing state, and the default export hands the whole guide to whatever
 * imports it. Prose is stored as two-item arrays, Korean at index 0 and English at index 1, so
 * position alone tells the languages apart. The scoring rules stated among the steps and facts are
 * the inputs to the worked cases, so a changed value has to be carried through those sections in
 * both languages.
 */
import type { Guide } from '../kit/text.ts';

/**
 * `satisfies` checks the object against Guide while keeping its own inferred type. Mind the
 * nesting: levels is a single language pair, while about, steps, facts and tips are lists of
 * pairs, so a second levels paragraph would not fit by position. The cases can be recomputed from
 * the rules. Bids of 4 and 3 make a contract of 7; nine tricks give 70 + 2 = 72, and eight old
 * bags plus two reach ten, so 72 − 100 = −28. With a failed nil, the partner's 3 tricks miss 4,
 * giving −40 − 100 + 1 = −139. Double asterisks mark emphasis and must stay paired in both
 * languages.
 */
export default {
  titleName: ['스페이드 카드게임', 'Spades Card Game'],
  about: [
    [
      '마주 앉은 두 사람이 한 팀이 되는 4인 카드게임이에요. 한 장씩 낸 네 장(트릭)을 가장 센 카드가 가져가고, **스페이드는 다른 모든 무늬를 이기는 으뜸패**예요.',
      'A card game for four, in which the players opposite each other are partners. The strongest card takes each trick, and **spades are trumps that beat every other suit**.',
    ],
    [
      '카드를 받으면 13트릭 중 몇 번을 가져올지 먼저 불러요. 모자라면 크게 잃고 넘쳐도 벌점이 쌓여서, 좋은 패보다 내 패를 정확히 읽는 눈이 중요해요.',
      'Before play you bid how many of the thirteen tricks you will take. Falling short is costly and going over adds up to a penalty, so judging your hand matters more than being dealt a good one.',
    ],
  ],
  steps: [
    [
      '차례가 오면 가져올 트릭 수를 골라요. 나와 짝이 부른 수의 합이 우리 팀의 목표예요. 0은 하나도 가져오지 않겠다는 닐이에요.',
      "On your turn, bid a number of tricks. Your bid and your partner's add up to the team's contract. A bid of 0 is nil, a promise to take none.",
    ],
    [
      '처음 나온 무늬가 있으면 꼭 따라 내요. 없으면 스페이드로 이기거나 다른 무늬를 버려요.',
      'Follow the suit that was led if you can. If not, trump with a spade or discard.',
    ],
    [
      '가장 높은 스페이드가, 스페이드가 없으면 처음 무늬의 가장 높은 카드가 트릭을 가져가요. A가 가장 높아요.',
      'The highest spade takes the trick, or without spades the highest card of the suit led. Aces are high.',
    ],
    [
      '목표를 채우면 목표 × 10점을 얻고, 못 채우면 그만큼 잃어요. 넘친 트릭은 1점짜리 가방이 돼요.',
      'Make the contract and you score ten points per trick bid. Miss it and you lose as many. Each extra trick is a bag, worth one point.',
    ],
  ],
  levels: [
    '쉬움은 부르는 수가 들쭉날쭉하고 세 번에 한 번쯤 아무 카드나 내요. 보통부터 닐도 부르고, 어려움은 아무렇게나 내는 일이 없어요. 내 짝도 같은 난이도로 해요.',
    'Easy bids erratically and plays about one card in three at random. Normal and Hard also bid nil, and Hard never plays at random. Your partner plays at the same level.',
  ],
  facts: [
    [
      '가방은 다음 판으로 이어지고, **10개가 모일 때마다 100점**을 잃어요.',
      'Bags carry over from hand to hand, and **every ten cost 100 points**.',
    ],
    [
      '닐은 성공하면 +100점, 실패하면 −100점이에요. 닐을 부른 사람이 가져온 트릭은 짝의 목표에 보태지지 않고 가방이 돼요.',
      "Nil scores 100 if it succeeds and costs 100 if it fails. Tricks that a nil bidder takes become bags and do not help the partner's contract.",
    ],
    [
      '스페이드는 누군가 한 장 낸 뒤에야 먼저 낼 수 있어요. 손에 스페이드만 남았으면 예외예요.',
      'Spades cannot be led until one has been played, unless you hold nothing else.',
    ],
    [
      '한 팀이 500점에 닿거나 −200점까지 떨어지면 점수가 높은 팀이 이겨요. 동점이면 한 판 더 해요.',
      'The game ends when a team reaches 500 or sinks to −200, and the higher score wins. A tie means another hand.',
    ],
  ],
  cases: [
    {
      title: ['목표를 채우고도 잃는 판', 'Making the contract and losing points'],
      text: [
        '내가 4, 짝이 3을 불렀고 둘이 9트릭을 가져왔어요. 70점에 가방 2점을 더해 72점이에요. 그런데 가방이 이미 8개였다면 10개가 차서 100점이 깎이고, 이 판은 −28점이 돼요. 일곱 번째 트릭 뒤로는 져 주었어야 해요.',
        'You bid 4, your partner 3, and together you take nine tricks: 70 points plus 2 for the bags. But if you already had eight bags, that makes ten and costs 100, so the hand scores −28. After the seventh trick it was time to start losing.',
      ],
    },
    {
      title: ['짝에게 보탬이 안 되는 닐의 트릭', 'A failed nil cannot help your partner'],
      text: [
        '내가 닐, 짝이 4를 불렀는데 내가 1트릭, 짝이 3트릭을 가져왔어요. 합치면 4지만 내 트릭은 세지 않아요. 목표 실패 −40점, 닐 실패 −100점, 가방 +1점으로 −139점이에요.',
        'You bid nil and your partner 4. You take one trick and your partner three. That is four in all, but yours does not count: −40 for the contract, −100 for the nil and +1 for the bag make −139.',
      ],
    },
  ],
  mistakes: [
    {
      q: ['A와 K를 다 세어 불렀는데 모자랐어요.', 'I counted my aces and kings and still fell short.'],
      a: [
        '내가 여섯 장쯤 가진 무늬는 다른 누군가에게 한두 장뿐이에요. 그 무늬의 K나 Q는 스페이드에 잘리기 쉬우니 빼고 세세요.',
        'If you hold six of a suit, someone else may have only one or two. Its king or queen is likely to be trumped, so leave them out of your count.',
      ],
    },
    {
      q: ['닐을 불렀는데 짝이 도와주지 않아요.', 'I bid nil and my partner did not cover me.'],
      a: [
        'AI 짝은 자기 목표만 채울 뿐, 내 카드를 일부러 덮어 주지 않아요. 스페이드가 낮은 것 세 장 이하이고 무늬마다 낮은 카드가 있어서 혼자서도 질 수 있을 때만 부르세요.',
        'The AI partner plays for its own bid and does not overtake your cards on purpose. Bid nil only when you can lose unaided: at most three low spades, and low cards in every suit.',
      ],
    },
  ],
  tips: [
    [
      'A는 1트릭, 낮은 카드가 받쳐 주는 K는 반 트릭 남짓, **넷째 장부터의 스페이드**는 한 장에 1트릭 가까이로 세어 보세요.',
      'Count an ace as one trick, a guarded king as a good half, and **each spade beyond your third** as nearly one.',
    ],
    [
      '짝이 이기고 있는 트릭에는 낮은 카드를 내세요. 누가 가져와도 팀의 트릭은 하나예요.',
      'Play low when your partner is winning the trick. It counts once for the team, whoever takes it.',
    ],
    [
      '네 사람이 부른 수의 합이 12 이상이면 남는 트릭이 거의 없어요. 가방을 조금 받더라도 더 가져와 상대의 목표를 깨 보세요.',
      'When the four bids total 12 or more, there are hardly any spare tricks. A bag or two is a small price for making your opponents miss.',
    ],
    [
      'AI는 목표를 채우고 나면 더 이기려 하지 않아요. 합이 낮은 판에서는 높은 카드를 일찍 버려야 가방을 떠안지 않아요.',
      'Once its contract is made, the AI stops trying to win tricks. When the bids are low, shed high cards early or the bags will be yours.',
    ],
  ],
} satisfies Guide;

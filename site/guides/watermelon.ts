/*
 * Provides the Korean and English instructions for a fruit-merging puzzle as one constant object,
 * with nothing executed beyond creating it. The order of the eleven fruits given at the start
 * underlies the rest: the steps merge up that ladder, the facts say which part of it is dealt out
 * and how merges score, and the cases reason about neighbors on it. Renaming or reordering a fruit
 * therefore affects several sections in both languages. Importers receive the guide through the
 * default export, with Korean first in each text pair.
 */
import type { Guide } from '../kit/text.ts';

/**
 * Here levels describes two modes with different endings rather than difficulty settings, and the
 * time limit tips apply to score attack alone. The five fruits handed out are the ladder's first
 * five, blueberry to lemon, so anything from kiwi upward has to come from merging. In the corner
 * case two tangerines make a lemon; if it forms against the lemon already there, the pair makes a
 * kiwi, the next step up, while a hit on the other shoulder leaves two separate lemons. Overflow
 * needs fruit above the line for two seconds, and the exemptions for new or fast-bouncing fruit
 * explain why crossing it briefly does not end a round.
 */
export default {
  otherNames: ['과일 합치기'],
  about: [
    [
      '상자에 과일을 떨어뜨려 같은 것끼리 합치는 퍼즐이에요. 블루베리에서 방울토마토, 자두, 귤, 레몬, 키위, 망고, 석류, 코코넛, 호박을 거쳐 수박까지 열한 단계예요.',
      'Drop fruit into a box and merge matching pairs. There are eleven sizes: blueberry, cherry tomato, plum, tangerine, lemon, kiwi, mango, pomegranate, coconut, pumpkin and watermelon.',
    ],
    [
      '과일은 둥글어서 구르고 서로 밀어내요. 어디에 떨어뜨리느냐만큼 **떨어진 뒤 어디로 굴러갈지**를 읽어야 상자를 오래 쓸 수 있어요.',
      'The fruit is round, so it rolls and shoves. To keep the box from filling up you must judge not just where a fruit lands but **where it rolls next**.',
    ],
  ],
  steps: [
    [
      '화면을 좌우로 끌어 자리를 정해요. 과일이 떨어질 길이 선으로 보여요.',
      'Drag sideways to aim. A line shows where the fruit will fall.',
    ],
    [
      '손을 떼면 떨어져요. 다음 과일은 오른쪽 위에 미리 나와요.',
      'Let go to drop it. The next fruit is shown at the top right.',
    ],
    [
      '같은 과일 둘이 닿으면 그 사이에 한 단계 큰 과일이 생겨요.',
      'When two of a kind touch, the next size appears between them.',
    ],
    [
      '과일이 점선 위에 걸친 채 2초가 지나면 상자가 넘친 거예요.',
      'If fruit rests above the dotted line for two seconds, the box has overflowed.',
    ],
  ],
  levels: [
    '점수전은 수박을 만든 뒤에도 넘칠 때까지 계속해요. 기록전은 첫 수박이 생기는 순간 끝나고, 그 전에 넘치면 기록이 남지 않아요.',
    'Score attack goes on past the watermelon until the box overflows. Time attack ends with your first watermelon, and leaves no record if the box overflows before that.',
  ],
  facts: [
    [
      '손에 들어오는 과일은 레몬까지 다섯 가지이고, 작은 것일수록 자주 나와요. 0.5초에 하나씩 떨어뜨릴 수 있어요.',
      'You are only ever handed the five smallest fruits, the smaller ones more often. You can drop one every half second.',
    ],
    [
      '점수는 합칠 때만 나와요. 방울토마토 1점부터 수박 55점까지이고, 연쇄가 이어져도 배수는 붙지 않아요.',
      'Only merges score, from 1 point for a cherry tomato to 55 for a watermelon. Chains carry no multiplier.',
    ],
    [
      '수박 두 개가 만나면 **둘 다 사라지고 100점**을 받아요.',
      'Two watermelons that meet **both vanish for 100 points**.',
    ],
    [
      '점수전은 사과 게임과 하루씩 번갈아 오늘의 한판에 나와요. 그날은 모두 같은 순서로 과일을 받아요.',
      'Score attack is the daily game every other day, in turn with Apple 10. Everyone then gets the same fruit in the same order.',
    ],
  ],
  cases: [
    {
      title: ['어느 쪽 어깨에 맞힐까', 'Which shoulder to hit'],
      text: [
        '바닥 왼쪽 구석에 레몬이, 그 오른쪽에 귤이 붙어 있고 손에 귤이 있어요. 귤의 왼쪽 어깨에 맞히면 새 레몬이 구석의 레몬에 닿아 곧바로 키위가 돼요. 오른쪽 어깨에 맞히면 새 레몬이 오른쪽에 생겨서 레몬 두 개로 남아요.',
        'A lemon sits on the floor in the left corner, a tangerine touches it on the right, and you hold a tangerine. Hit the left shoulder, and the new lemon meets the old one and becomes a kiwi at once. Hit the right shoulder, and it forms too far over, leaving you with two lemons.',
      ],
    },
    {
      title: ['바닥에 낀 자두', 'A plum trapped on the floor'],
      text: [
        '코코넛 두 개 사이의 바닥에 자두가 끼어 둘이 닿지 못해요. 자두를 하나 더 떨어뜨려도 코코넛 사이의 틈이 자두보다 좁아서 위에 얹히기만 해요. 큰 과일 둘이 떨어져 있을 때는 그 사이로 작은 과일을 보내지 않는 것이 먼저예요.',
        'A plum on the floor between two coconuts keeps them from touching. Another plum will not help: the gap between the coconuts is too narrow, so it just sits on top. The cure is prevention. While two big fruits lie apart, never send a small one between them.',
      ],
    },
  ],
  mistakes: [
    {
      q: ['작은 과일은 아무 틈에나 넣어도 되지 않나요?', 'Can I just tuck small fruit into any gap?'],
      a: [
        '큰 과일 밑으로 굴러 들어간 블루베리는 짝을 만나기 어렵고, 큰 과일끼리 닿는 것까지 막아요. 작은 과일은 작은 과일 쪽에 모으세요.',
        'A blueberry that rolls under big fruit rarely finds a partner, and it keeps the big ones apart. Keep small fruit with small fruit.',
      ],
    },
    {
      q: ['점선을 넘었는데 안 끝날 때도 있어요.', 'Sometimes fruit crosses the line and the round goes on.'],
      a: [
        '떨어뜨리거나 합쳐진 지 1초가 안 된 과일과 빠르게 튀는 중인 과일은 세지 않아요. 2초가 되기 전에 합쳐서 낮추면 살아나요.',
        'Fruit does not count in its first second, or while it is bouncing fast. Merge it down before the two seconds are up and you are safe.',
      ],
    },
  ],
  tips: [
    [
      '가장 큰 과일을 **한쪽 구석**에 두고 반대쪽으로 갈수록 작아지게 놓으세요.',
      'Keep your biggest fruit **in one corner**, with sizes stepping down toward the other side.',
    ],
    [
      '짝이 위에 드러나 있으면 먼저 합치고, 없으면 한 단계 큰 과일 옆에 두세요.',
      'If a match is exposed, merge it. If not, put the fruit beside one that is a single size larger.',
    ],
    [
      '점수전에는 시간 제한이 없어요. 과일이 다 구르고 멈춘 뒤에 다음 것을 떨어뜨리세요.',
      'Score attack has no clock. Let everything stop rolling before you drop the next fruit.',
    ],
  ],
} satisfies Guide;

/*
 * Holds the Korean and English text for the pair-matching card game, from the first turned card to
 * ways of remembering positions. Time ties the sections together: the record is the elapsed time,
 * a mismatch costs a fixed wait, and the tips aim to cut those waits. The default export is plain
 * data with no functions, and its type import disappears when the code is built.
 */
import type { Guide } from '../kit/text.ts';

/**
 * The layout figures follow from four cards to a row: 6 pairs are 12 cards in three rows, 8 pairs
 * are 16 in four, and 12 pairs are 24 in six. Taps are ignored for the 0.75 seconds a mismatch
 * shows, so ten mismatches cost 7.5 seconds of waiting alone, while a match costs none. Turning an
 * unknown card first matters because the second choice can then use what was remembered; starting
 * with a known card whose partner is unknown leaves the second to luck. The levels entry is a
 * single pair covering all sizes, not a list of pairs like the steps.
 */
export default {
  otherNames: ['카드 뒤집기', '같은 그림 찾기'],
  about: [
    [
      '엎어 놓은 카드를 두 장씩 뒤집어 같은 그림의 짝을 찾는 기억력 게임이에요. 미리 보여 주는 시간은 없고, 뒤집어 본 것만이 단서예요.',
      'Turn over two cards at a time to find the matching pairs. There is no preview: all you know is what you have turned up.',
    ],
    [
      '기록은 모든 짝을 찾는 데 걸린 시간이에요. 틀릴 때마다 카드가 덮이기를 기다려야 하니 **한 번 본 카드를 잊지 않는 것**이 가장 빠른 길이에요.',
      'Your record is the time it takes to find every pair. Each mismatch makes you wait for the cards to turn back, so the fastest way is **never to forget a card you have seen**.',
    ],
  ],
  steps: [
    ['아무 카드나 한 장 뒤집으면 시간이 흐르기 시작해요.', 'The clock starts when you turn your first card.'],
    ['한 장을 더 뒤집어 그림이 같으면 두 장이 그대로 남아요.', 'Turn a second one. If they match, both stay face up.'],
    [
      '다르면 잠깐 보였다가 다시 덮여요. 그림과 자리를 기억해 둬요.',
      'If not, they show for a moment and turn back. Remember what was where.',
    ],
    [
      '제한 시간 안에 짝을 모두 찾으면 걸린 시간이 기록이 돼요.',
      'Find all the pairs within the limit, and your time becomes the record.',
    ],
  ],
  levels: [
    '카드는 늘 가로 네 장씩이고 6쌍은 세 줄, 8쌍은 네 줄, 12쌍은 여섯 줄이에요. 제한 시간은 12쌍만 90초이고 나머지는 60초예요.',
    'The cards always lie four across, in three rows for 6 pairs, four for 8 and six for 12. The limit is 90 seconds for 12 pairs and 60 for the others.',
  ],
  facts: [
    [
      '틀린 두 장은 0.75초 동안 보여요. 짝을 맞혔을 때는 기다리지 않고 바로 다음 카드를 뒤집을 수 있어요.',
      'A mismatch stays up for 0.75 seconds. After a match you can turn the next card right away.',
    ],
    [
      '그림은 색뿐 아니라 모양도 모두 달라서, 색을 구별하기 어려워도 할 수 있어요.',
      'Every symbol has its own shape as well as its own color, so you do not need to tell colors apart.',
    ],
    [
      '시도 횟수와 정확도는 결과에만 나오고 순위에는 들어가지 않아요. 시간을 넘기면 기록이 남지 않아요.',
      'Tries and accuracy are shown in the result but do not affect your rank. If time runs out there is no record.',
    ],
  ],
  mistakes: [
    {
      q: ['빨리 눌렀는데 카드가 안 뒤집혀요.', 'I tap quickly and the card does not turn.'],
      a: [
        '틀린 두 장이 보이는 동안에는 탭이 무시돼요. 그 시간은 두 장을 외우고 다음 카드로 손을 옮기는 데 쓰세요.',
        'Taps are ignored while a mismatch is showing. Use that moment to memorize both cards and move your finger to the next.',
      ],
    },
    {
      q: ['아는 카드부터 뒤집으면 안 되나요?', 'Why not start with a card I already know?'],
      a: [
        '짝의 자리를 모른다면 손해예요. 새 카드를 먼저 뒤집어야, 그것이 본 그림일 때 두 번째 장으로 바로 맞힐 수 있어요.',
        'Unless you know where its partner is, that wastes the turn. Turn a new card first: if you have seen its symbol, the second card is a sure match.',
      ],
    },
  ],
  tips: [
    [
      '왼쪽 위부터 **책 읽는 순서로** 뒤집으세요. 어디까지 봤는지 따로 기억할 필요가 없어요.',
      'Turn the cards **in reading order** from the top left. Then you never have to remember which ones you have seen.',
    ],
    [
      '‘별, 달, 하트, 번개’처럼 한 줄씩 이름을 붙여 속으로 되뇌세요.',
      'Name the symbols and repeat them a row at a time: star, moon, heart, bolt.',
    ],
    [
      '두 번째로 뒤집은 카드가 전에 본 그림이면 다음 차례에 바로 그 짝부터 없애세요. 외울 것이 줄어요.',
      'If your second card shows a symbol you have seen, take that pair next. It leaves less to keep in mind.',
    ],
  ],
} satisfies Guide;

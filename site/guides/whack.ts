/*
 * Holds the rules, examples and advice for a 30-second mole-tapping round as plain data, with no
 * logic of its own. Every text is a pair, Korean first and English second, and `inLang` picks by
 * that position. Both halves are plain strings, so a swapped pair still compiles and would show
 * the wrong language. `satisfies Guide` checks the shape at build time, and the type-only import
 * leaves nothing to load at run time.
 */
import type { Guide } from '../kit/text.ts';

/**
 * The numbers are typed by hand and repeated in prose, so a change to the game's tuning has to be
 * carried through both languages and every section. The round length of 30 seconds stands in
 * `about`, and the bomb's cost of 3 seconds in `steps`; `mistakes` combines them as 3 / 30, a
 * tenth of the round. With a 60-second round that answer would have to say a twentieth. `levels`
 * is given here, so it takes the place of the game's `levelNote`.
 */
export default {
  about: [
    [
      '아홉 개의 구멍에서 튀어나오는 두더지를 30초 동안 잡는 게임이에요. 시간이 갈수록 더 자주 나오고 더 빨리 숨어요.',
      'Bop the moles that pop out of nine holes for 30 seconds. As time runs down they come more often and hide sooner.',
    ],
    [
      '가끔 두더지 대신 폭탄이 올라와요. 움직이는 것마다 누르면 시간을 잃으니, **빨리 누르는 것만큼 참는 것**도 중요해요.',
      'Now and then a bomb comes up instead. Hit everything that moves and you lose time, so **holding back matters as much as speed**.',
    ],
  ],
  steps: [
    [
      '두더지가 머리를 내밀면 그 구멍을 탭해요. 한 마리에 10점이에요.',
      'Tap a hole when a mole shows its head. Each one is worth 10 points.',
    ],
    ['황금 두더지는 30점이지만 더 빨리 숨어요.', 'A golden mole is worth 30, but hides sooner.'],
    [
      '폭탄은 그냥 두면 알아서 내려가요. 누르면 남은 시간이 3초 줄어요.',
      'Leave a bomb alone and it sinks by itself. Hit it and you lose three seconds.',
    ],
    [
      '시간이 다 되면 점수와 잡은 수, 놓친 수가 나와요.',
      'When time is up you see your score and how many moles you caught and missed.',
    ],
  ],
  levels: [
    '폭탄이 나올 확률은 쉬움 7%, 보통 13%, 어려움 17%예요. 머무는 시간은 보통에 비해 쉬움이 35% 길고 어려움이 25% 짧아요.',
    'The chance of a bomb is 7% on Easy, 13% on Normal and 17% on Hard. Moles stay up 35% longer on Easy and 25% shorter on Hard.',
  ],
  facts: [
    ['**처음 4초 동안은 폭탄이 나오지 않아요.**', '**There are no bombs in the first four seconds.**'],
    [
      '빈 구멍을 누르거나 두더지를 놓쳐도 점수는 깎이지 않아요. 결과의 정확도는 잡은 수와 놓친 수로만 계산해요.',
      'Tapping an empty hole or missing a mole costs no points. The accuracy in your result counts only moles caught and missed.',
    ],
    [
      '황금 두더지는 어느 난이도에서나 8% 확률로 나오고, 머무는 시간이 30% 짧아요.',
      'Golden moles have an 8% chance on every level and stay up for 30% less time.',
    ],
    [
      '한 번에 쓰이는 구멍은 전반에 둘, 후반에 셋까지예요. 어려움은 하나씩 더 많아요.',
      'Up to two holes are in use at once in the first half, and three in the second. Hard adds one more.',
    ],
  ],
  mistakes: [
    {
      q: ['분명히 보이는 두더지를 눌렀는데 안 잡혀요.', 'I tapped a mole I could see, and it did not count.'],
      a: [
        '내려가기 시작한 두더지는 아직 보여도 잡을 수 없어요. 늦었으면 버리고 새로 올라오는 쪽으로 가세요.',
        'Once a mole has started to sink it cannot be hit, even while still visible. Let it go and move on to the one coming up.',
      ],
    },
    {
      q: ['폭탄 한 번쯤은 괜찮지 않나요?', 'Does one bomb really matter?'],
      a: [
        '3초는 한 판의 10분의 1이에요. 그 시간에 나왔을 두더지 여러 마리를 잃으니, 헷갈리면 한 마리를 놓치는 쪽이 나아요.',
        'Three seconds is a tenth of the round, and several moles would have come up in that time. When in doubt, missing one is cheaper.',
      ],
    },
  ],
  tips: [
    [
      '눈은 가운데 구멍에 두고 판 전체를 넓게 보세요. 구멍을 하나씩 훑는 것보다 움직임이 먼저 보여요.',
      'Rest your eyes on the middle hole and take in the whole field. You notice movement sooner than by scanning hole by hole.',
    ],
    [
      '둘이 함께 나오면 황금 두더지부터, 그다음은 먼저 나온 쪽부터 잡으세요.',
      'With two up at once, take the golden one first, and otherwise the one that came up earlier.',
    ],
    [
      '두 엄지로 왼쪽과 오른쪽을 나눠 맡고, 친 뒤에는 손을 바깥으로 빼서 아래 구멍을 가리지 않게 하세요.',
      'Split the field between your thumbs, and pull them back after each hit so that they do not cover the bottom holes.',
    ],
  ],
} satisfies Guide;

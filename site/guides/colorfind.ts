/*
 * Provides the text for the odd-color game as pairs of Korean and English strings in a single
 * exported object. It explains one timed loop: find the tile, move to the next grid, or lose time
 * and stay on the same one. The later sections work out what that loop means for guessing and for
 * searching the grid. There are no figures, so the module imports a type alone and does no work at
 * load beyond creating the object.
 */
import type { Guide } from '../kit/text.ts';

/**
 * Both otherNames are Korean aliases, not a translation pair. Two separate limits appear in the
 * text and are easy to mix up. The grid reaches the sizes named in levels at rounds 10, 7 and 8,
 * but the lightness difference goes on shrinking until rounds 35, 24 and 16, so the game still
 * gets harder after the tiles stop getting smaller. The advice on guessing rests on 8×8 being 64
 * tiles: with three seconds lost per miss, twenty misses use up the whole 60 seconds.
 */
export default {
  otherNames: ['색감 테스트', '틀린 색 찾기'],
  about: [
    [
      '똑같아 보이는 색 칸 가운데 하나만 다른 칸을 찾는 게임이에요. 2×2에서 시작해 맞힐수록 칸이 잘게 나뉘고 차이가 희미해져요.',
      'Find the one tile whose color is not quite like the rest. You start on a 2×2 grid, and with each find the tiles get smaller and the difference fainter.',
    ],
    [
      '판마다 색은 바뀌지만 다른 칸은 언제나 **밝기만** 달라요. 더 붉거나 더 푸른 칸이 아니라, 조금 밝거나 조금 어두운 칸을 찾으면 돼요.',
      'The color changes with every grid, but the odd tile only ever differs **in lightness**. You are looking for one that is a little lighter or darker, never redder or bluer.',
    ],
  ],
  steps: [
    ['색이 다른 칸 하나를 찾아 탭해요.', 'Find the tile that differs and tap it.'],
    ['맞히면 곧바로 다음 라운드의 판이 나와요.', 'Get it right and the next grid appears at once.'],
    [
      '틀리면 3초가 줄고 같은 판에서 다시 찾아요.',
      'Get it wrong and you lose three seconds and stay on the same grid.',
    ],
    [
      '60초가 끝날 때까지 통과한 라운드 수가 기록이에요.',
      'Your record is the number of rounds you clear in 60 seconds.',
    ],
  ],
  levels: [
    '판은 쉬움이 10라운드에 7×7, 보통이 7라운드에 8×8, 어려움이 8라운드에 9×9까지 커져요. 가장 희미할 때의 밝기 차이는 어려움이 쉬움의 절반쯤이에요.',
    'The grid grows to 7×7 by round 10 on Easy, 8×8 by round 7 on Normal and 9×9 by round 8 on Hard. At its faintest, the difference on Hard is about half that on Easy.',
  ],
  facts: [
    [
      '맞혀도 시간은 늘어나지 않고, 어려운 판을 건너뛸 수도 없어요.',
      'A right answer adds no time, and there is no way to skip a hard grid.',
    ],
    [
      '밝기 차이는 쉬움 35, 보통 24, 어려움 16라운드에서 가장 작아지고 그 뒤로는 그대로예요.',
      'The difference is smallest from round 35 on Easy, 24 on Normal and 16 on Hard, and stays that way.',
    ],
    [
      '시간이 끝나면 못 찾은 칸이 어디였는지 보여 줘요.',
      'When time runs out, the tile you were looking for is revealed.',
    ],
    [
      '재미로 하는 게임이에요. 화면에 따라 결과가 달라지니 시력이나 색각 검사로 쓸 수는 없어요.',
      'This is a game, not an eye test. Results depend on your screen and say nothing reliable about your color vision.',
    ],
  ],
  mistakes: [
    {
      q: ['정말 다른 칸이 있는 건가요? 전부 똑같아 보여요.', 'Is there really an odd tile? They all look the same.'],
      a: [
        '언제나 딱 하나 있어요. 화면이 어둡거나 빛이 반사되면 작은 차이가 묻히니, 밝기를 올리고 화면을 정면에서 보세요.',
        'There is always exactly one. A dim screen or glare hides small differences, so turn up the brightness and look straight on.',
      ],
    },
    {
      q: ['안 보일 때는 찍는 게 빠르지 않나요?', 'Is it quicker to guess when I am stuck?'],
      a: [
        '8×8에서 찍어 맞힐 확률은 64분의 1이고 틀릴 때마다 3초예요. 후보가 두어 칸으로 좁혀졌을 때만 눌러 보세요.',
        'On an 8×8 grid a guess is right one time in 64, and each miss costs three seconds. Guess only when you are down to a couple of tiles.',
      ],
    },
  ],
  tips: [
    [
      '칸을 하나씩 보지 말고 화면을 조금 멀리 두고 전체를 보세요. 다른 칸이 얼룩처럼 떠올라요.',
      'Hold the screen a little farther away and look at the whole grid. The odd tile shows up like a smudge.',
    ],
    [
      '바로 안 보이면 판을 넷으로 나눠 차례로 보세요. 가장자리와 네 귀퉁이를 빠뜨리기 쉬워요.',
      'If it does not jump out, check the grid a quarter at a time. Edges and corners are the easiest to overlook.',
    ],
    [
      '밝은 칸만 찾고 있지 않은지 생각해 보세요. 정답은 더 밝을 때와 더 어두울 때가 반반쯤이에요.',
      'Make sure you are not hunting only for a lighter tile. The answer is darker about half the time.',
    ],
  ],
} satisfies Guide;

/*
 * Gives players the rules and strategy of a disc-flipping board game in Korean and English. The
 * object is constant data that other modules import as the default export; nothing is computed
 * here. Its argument runs through the sections: the introduction says that discs which can't be
 * flipped back decide the game, and the answers and tips then show how corners, edges and move
 * counts lead there. Reordering the lists would break that progression, since the steps describe a
 * turn in the order it happens and the tips move from opening to endgame.
 */
import type { Guide } from '../kit/text.ts';

/**
 * `levels` packs two separate limits for the AI into one pair. Search depth is one move on Easy,
 * four on Normal and up to eight on Hard; the switch to full calculation comes at 6 empty squares
 * on Normal and 10 on Hard. On the 64-square board that means 58 and 54 discs have been placed.
 * The English says half-moves because one player's turn counts as one. The fact that the AI
 * ignores disc counts is limited to the time before the endgame, and dropping that limit would
 * contradict the full calculation. English strings with apostrophes use double quotes to avoid
 * escapes.
 */
export default {
  about: [
    [
      '8×8 판에서 상대 돌을 내 돌 사이에 끼워 내 색으로 뒤집는 게임이에요. 둘 다 둘 곳이 없어졌을 때 돌이 많은 쪽이 이겨요.',
      "Trap your opponent's discs between two of yours on an 8×8 board, and they flip to your color. When neither side can move, the one with more discs wins.",
    ],
    [
      '돌은 끝날 때까지 몇 번이고 다시 뒤집혀서 중간 점수는 믿을 게 못 돼요. **다시는 뒤집히지 않는 돌**을 모으는 쪽이 이기고, 그 출발점이 네 모서리예요.',
      'Discs flip back and forth until the very end, so the score along the way means little. The game is won with **discs that can never be flipped again**, and those grow from the four corners.',
    ],
  ],
  steps: [
    [
      '가운데에 흑과 백이 두 개씩 놓인 채로 흑부터 둬요.',
      'The game starts with two discs of each color in the center. Black moves first.',
    ],
    [
      '점이 찍힌 칸을 눌러요. 상대 돌을 하나 이상 뒤집을 수 있는 칸에만 점이 찍혀요.',
      'Tap a dotted square. Only squares where you would flip at least one disc have a dot.',
    ],
    [
      '새 돌과 내 다른 돌 사이에 빈틈없이 낀 상대 돌이 가로, 세로, 대각선 모든 방향에서 뒤집혀요.',
      'Every unbroken line of enemy discs between the new disc and another of yours flips, in all eight directions.',
    ],
    [
      '둘 곳이 없으면 차례가 저절로 넘어가요. 둘 곳이 있으면 싫어도 두어야 해요.',
      'If you have no move, your turn is skipped. If you have one, you must play, like it or not.',
    ],
  ],
  levels: [
    '쉬움은 지금 둘 한 수만 보고 가끔 아무 데나 둬요. 보통은 네 수, 어려움은 최대 여덟 수 앞을 봐요. 빈 칸이 보통은 6개, 어려움은 10개 남으면 끝까지 계산해요.',
    'Easy considers only the move at hand and sometimes plays at random. Normal looks four half-moves ahead and Hard up to eight. They calculate to the end from 6 and 10 empty squares.',
  ],
  facts: [
    [
      '미리보기 없이 한 번 누르면 바로 놓이고, 무를 수 없어요.',
      'One tap plays the disc, with no preview and no taking it back.',
    ],
    [
      '판이 다 차지 않아도 둘 다 둘 곳이 없으면 끝나요. 빈 칸은 누구의 것도 아니고, 돌 수가 같으면 무승부예요.',
      'The game can end before the board is full. Empty squares count for nobody, and equal numbers of discs are a draw.',
    ],
    [
      'AI는 중반까지 돌 개수를 세지 않아요. 어느 칸을 가졌는지와 둘 곳이 몇 군데인지를 봐요.',
      'Until the endgame the AI does not count discs at all. It looks at which squares each side holds and how many moves each has.',
    ],
    ['온라인 대결은 한 수에 40초예요.', 'Online you have 40 seconds per move.'],
  ],
  mistakes: [
    {
      q: ['내내 앞서다가 마지막에 뒤집혔어요.', 'I led all game and lost at the end.'],
      a: [
        '내 돌이 판의 바깥쪽을 덮으면 내가 뒤집을 돌은 없어지고 상대가 둘 곳은 늘어나요. 결국 모서리 옆밖에 둘 곳이 남지 않아 모서리를 내주게 돼요.',
        'When your discs cover the outside of the position, you have little left to flip and your opponent has plenty. In the end your only moves are the ones that give away corners.',
      ],
    },
    {
      q: ['내 돌 사이에 상대 돌이 있는데 안 뒤집혀요.', 'A disc lies between two of mine and did not flip.'],
      a: [
        '방금 놓은 돌로 끼운 줄만 뒤집혀요. 뒤집힌 돌이 또 다른 돌을 뒤집지는 않고, 상대가 스스로 내 돌 사이에 둔 돌도 그대로예요.',
        'Only lines that start at the disc just played are flipped. Flips do not set off more flips, and a disc played between two of yours stays as it is.',
      ],
    },
  ],
  tips: [
    [
      '빈 모서리의 **대각선 바로 안쪽 칸**에는 두지 마세요. 상대가 그 돌을 넘어 모서리를 가져가요.',
      "Stay off **the square diagonally next to an empty corner**. Your disc there is your opponent's bridge to the corner.",
    ],
    [
      '초반에는 빈 칸과 닿지 않은 안쪽 돌을 뒤집으세요. 상대에게 새로 둘 곳을 만들어 주지 않아요.',
      'Early on, flip inner discs that touch no empty square. They give your opponent no new moves.',
    ],
    [
      '모서리를 얻었으면 거기서부터 변을 따라 이어 가세요. 모서리와 이어진 변의 돌도 뒤집히지 않아요.',
      'Once you have a corner, build along the edges from it. Edge discs joined to your corner can never be flipped either.',
    ],
    [
      '끝내기에서는 빈 칸이 홀수 개 남은 구역에 먼저 두세요. 그 구역의 마지막 수를 내가 두기 쉬워요.',
      'In the endgame, move first into pockets with an odd number of empty squares, so that the last move there is likely to be yours.',
    ],
  ],
} satisfies Guide;

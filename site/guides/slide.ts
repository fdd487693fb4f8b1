/*
 * Teaches the sliding-tile puzzle in Korean and English, from the controls to a method that solves
 * a board row by row. The export is a plain literal whose sections share that method: the
 * introduction names it, the answers work through its two awkward cases, and the tips refine how
 * to move the space. Unlike the paired text, `otherNames` is a flat list of separate Korean names,
 * so its two entries are not translations of each other.
 */
import type { Guide } from '../kit/text.ts';

/**
 * A board of side n has n × n − 1 tiles, which gives 8, 15 and 24; the Korean `levels` string also
 * names the board sizes, while the English gives only the counts. The row-end example is a fixed
 * sequence: with 3 in the top right corner, 4 below it and the space in the third column, 3 moves
 * left first, which opens the corner for 4 to move up. For the last two rows on 4×4, placing 9,
 * 13, 10 and 14 leaves 11, 12 and 15 to rotate.
 */
export default {
  otherNames: ['15 퍼즐', '슬라이딩 퍼즐'],
  about: [
    [
      '빈칸 하나를 이용해 숫자 타일을 밀어서 1부터 차례대로 맞추는 퍼즐이에요. 4×4 판은 15 퍼즐이라는 이름으로 잘 알려져 있어요.',
      'Use the one empty space to slide numbered tiles back into order. The 4×4 board is the classic fifteen puzzle.',
    ],
    [
      '되는대로 밀면 맞춘 곳이 자꾸 흐트러지지만, **위에서부터 한 줄씩 끝내는 순서**를 익히면 어떤 판이든 풀려요. 그다음부터는 속도 싸움이에요.',
      'Slide at random and you keep undoing your own work. Learn to **finish one row at a time from the top** and any board can be solved. From then on it is about speed.',
    ],
  ],
  steps: [
    ['준비 시간 3초 동안 1과 2가 어디 있는지 찾아요.', 'Use the three-second countdown to find 1 and 2.'],
    [
      '빈칸과 같은 가로줄이나 세로줄의 타일을 탭하면, 그 사이의 타일이 모두 한 칸씩 밀려요.',
      'Tap any tile in the same row or column as the space, and all the tiles between them slide by one.',
    ],
    ['제자리에 온 타일은 밝은 주황색으로 바뀌어요.', 'A tile in its right place turns bright orange.'],
    [
      '왼쪽 위부터 차례대로 놓이고 오른쪽 아래가 비면 완성이에요.',
      'You are done when the numbers run in order from the top left and the space is at the bottom right.',
    ],
  ],
  levels: [
    '맞출 타일이 3×3은 8개, 4×4는 15개, 5×5는 24개예요. 푸는 방법은 같으니 3×3에서 줄 끝을 맞추는 법부터 익히세요.',
    'There are 8, 15 or 24 tiles. The method is the same for all, so learn how to finish a row on 3×3 first.',
  ],
  facts: [
    [
      '완성된 판을 실제로 밀어서 섞기 때문에 **풀 수 없는 판은 나오지 않아요**.',
      'Boards are shuffled by really sliding the tiles of a solved one, so **every board can be solved**.',
    ],
    [
      '기록은 시간만 봐요. 움직인 수는 참고용이고, 여러 칸을 한 번에 밀어도 한 수예요.',
      'Only time counts for the record. Moves are shown for interest, and sliding several tiles at once is one move.',
    ],
    [
      'PC에서는 방향키로도 밀 수 있어요. 빈칸이 아니라 타일이 화살표 쪽으로 움직여요.',
      'On a PC the arrow keys work too. It is the tile, not the space, that moves the way the arrow points.',
    ],
  ],
  mistakes: [
    {
      q: ['1, 2, 3을 맞췄는데 4가 안 들어가요.', 'I have placed 1, 2 and 3, but cannot get the 4 in.'],
      a: [
        '줄의 마지막 두 개는 함께 넣어요. 3을 오른쪽 위 구석에, 4를 그 바로 아래에 두고 3의 자리를 비우세요. 3을 왼쪽으로, 4를 위로 밀면 끝이에요.',
        'The last two tiles of a row go in together. Put the 3 in the top right corner with the 4 right below it, and bring the space to where the 3 belongs. Then slide the 3 left and the 4 up.',
      ],
    },
    {
      q: ['마지막 줄만 순서가 뒤섞여요.', 'Only the last row is left, and it is out of order.'],
      a: [
        '마지막 두 줄은 가로가 아니라 왼쪽부터 세로로 맞춰요. 4×4라면 9와 13, 다음에 10과 14를 넣고, 남은 세 개는 빙빙 돌리면 맞아요.',
        'Solve the last two rows by columns, from the left. On 4×4, place 9 and 13, then 10 and 14, and rotate the remaining three into place.',
      ],
    },
  ],
  tips: [
    [
      '옮길 타일의 **앞쪽으로 빈칸을 돌려 보낸다**고 생각하세요. 타일은 빈칸 쪽으로만 갈 수 있어요.',
      'Think of **steering the space around to the front** of the tile you want to move. A tile can only ever step into it.',
    ],
    ['두세 칸을 밀 때는 가장 먼 타일을 한 번만 누르세요.', 'To slide two or three tiles, tap just the farthest one.'],
    [
      '끝낸 줄은 다시 건드리지 마세요. 지금 타일을 옮기는 동안 눈으로는 다음 숫자를 찾아 두세요.',
      'Never disturb a finished row, and look for the next number while you are still moving this one.',
    ],
  ],
} satisfies Guide;

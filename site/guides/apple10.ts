/*
 * Builds the help text for a number puzzle in which boxes adding up to 10 are cleared, and draws
 * two small boards to go with the worked examples. Most of it is constant Korean and English
 * pairs, but the board figures come from calls to grid. Those calls run while the object literal
 * is evaluated, so they happen once, when the module is first loaded, and an exception there would
 * make the import fail. This is also why grid is an ordinary import while Guide is type-only. Each
 * example's prose refers to the marked cells of its own figure, so the two must be edited
 * together.
 */
import { grid } from '../kit/grid.ts';
import type { Guide } from '../kit/text.ts';

/**
 * In the figures a dot is an empty cell and an exclamation mark tags a cell the prose calls
 * marked. First board: 3+1+6 clears three apples and leaves no other ten. Taking 1+9 in the second
 * column first, then 6+4, empties the top row between 3 and 7, so 3+0+0+0+7 makes a third pair:
 * 2+2+2 = 6 points. Second board: the box from 2 to 8 spans three columns and two rows, and its
 * other four cells are empty, so it sums to 10. Changing one digit or dot can break these claims.
 * The total of 160 apples is likewise 10 × 16.
 */
export default {
  titleName: ['사과 게임', 'Apple 10'],
  about: [
    [
      '1부터 9까지 적힌 사과 160개가 가로 10칸, 세로 16칸으로 놓여 있어요. 합이 정확히 10이 되게 네모로 묶어 지우는 계산 퍼즐이에요.',
      '160 apples numbered 1 to 9 fill a board 10 wide and 16 high. Clear them by drawing boxes whose numbers add up to exactly 10.',
    ],
    [
      '지운 자리는 새 사과로 채워지지 않고 빈칸으로 남아요. **빈칸은 0으로 치기 때문에** 판이 비어 갈수록 멀리 떨어진 사과끼리도 묶을 수 있어요.',
      'Cleared cells are never refilled. **An empty cell counts as zero**, so as the board opens up you can pair apples that lie far apart.',
    ],
  ],
  steps: [
    [
      '한 칸을 누른 채 끌어 네모를 만들어요. 네모 안의 합이 바로 위에 보여요.',
      'Press a cell and drag to draw a box. Its sum is shown just above it.',
    ],
    ['합이 10이 되어 네모가 초록색으로 바뀌면 손을 떼요.', 'Let go when the sum is 10 and the box turns green.'],
    [
      '지운 사과 하나가 1점이에요. 적힌 숫자는 점수와 상관없어요.',
      'Each apple you clear is one point, whatever its number.',
    ],
    [
      '시간이 다 되거나 더 이상 10을 만들 수 없으면 끝나요.',
      'The round ends when time is up or no more tens can be made.',
    ],
  ],
  levels: [
    '판의 크기와 숫자가 나오는 방식은 같고 시간만 달라요. 3분은 지우는 순서를 따져 보기에, 1분 30초는 찾는 속도를 겨루기에 좋아요.',
    'Only the time differs. Three minutes lets you think about the order of your moves, while 90 seconds is a race to spot tens.',
  ],
  facts: [
    [
      '합이 10이 아닐 때 손을 떼도 벌점은 없어요. 남은 시간에 대한 보너스도 없어요.',
      'Releasing a box that is not 10 costs nothing. There is no bonus for time left, either.',
    ],
    [
      '아직 기록이 없으면 연습으로 시작해요. 한 번 묶어 보거나 20초가 지나야 시간이 흘러요.',
      'Until you have a record, each round opens with a short practice. The clock starts after your first ten or after 20 seconds.',
    ],
    [
      '숫자는 무작위라서 160개를 다 지울 수 있다는 보장은 없어요.',
      'The numbers are random, so there is no promise that all 160 apples can be cleared.',
    ],
    [
      '2분 판은 수박 만들기와 하루씩 번갈아 **오늘의 한판**에 나와요. 그날은 모두 같은 판을 받고 첫 판만 기록이 돼요.',
      'The two-minute round is **the daily game** every other day, in turn with Watermelon Merge. Everyone gets the same board, and only the first try counts.',
    ],
  ],
  cases: [
    {
      title: ['3점을 참으면 6점', 'Pass up 3 points, get 6'],
      text: [
        '윗줄의 3, 1, 6을 묶으면 3점이지만 그걸로 끝이에요. 대신 표시한 1과 9를 지우고 이어서 6과 4를 지우면, 양 끝의 3과 7 사이가 비어 한 번 더 묶을 수 있어요. 모두 6점이에요.',
        'Boxing the 3, 1 and 6 in the top row scores 3 points and leaves no other move. Take the marked 1 and 9 instead, then the 6 and 4. Now nothing stands between the 3 and the 7, and you finish with 6 points.',
      ],
      figure: grid(
        'cells',
        `3 1! 6 4 7
         8 9! 5 8 6`,
      ),
    },
    {
      title: ['대각선도 네모예요', 'A diagonal pair is a box too'],
      text: [
        '표시한 2와 8은 가로로도 세로로도 이웃이 아니에요. 하지만 둘을 귀퉁이로 하는 네모의 나머지 칸이 모두 비어 있어서, 2에서 8까지 비스듬히 끌면 지워져요.',
        'The marked 2 and 8 share neither a row nor a column. But every other cell of the box between them is empty, so dragging diagonally from one to the other clears both.',
      ],
      figure: grid(
        'cells',
        `9 2! . .  5
         7 .  . 8! 9`,
      ),
    },
  ],
  mistakes: [
    {
      q: ['시간이 남았는데 끝났어요.', 'The round ended with time on the clock.'],
      a: [
        '판 어디에도 합이 10인 네모가 없으면 바로 끝나요. 반대로, 끝나지 않았다면 아직 어딘가에 답이 있다는 뜻이에요.',
        'It ends as soon as no box on the board adds up to 10. So as long as it goes on, there is a ten somewhere.',
      ],
    },
    {
      q: ['많이 묶을수록 좋은 것 아닌가요?', "Isn't it better to box many apples at once?"],
      a: [
        '여러 개를 묶어도 보너스는 없어요. 1, 2, 3을 한꺼번에 써 버리면 짝을 잃은 9, 8, 7이 끝까지 남아요.',
        'Big groups earn no bonus. Spend your 1s, 2s and 3s together, and the 9s, 8s and 7s are left without partners.',
      ],
    },
  ],
  tips: [
    [
      '**두 개짜리 짝부터** 지우세요. 9는 1하고만 묶이니 둘이 붙어 있으면 놓치지 마세요.',
      '**Clear pairs first.** A 9 goes only with a 1, so never pass up the two side by side.',
    ],
    [
      '방금 지운 자리의 위아래와 양옆을 다시 보세요. 새 짝은 빈칸 건너편에 생겨요.',
      'After each clear, look across the gap you made, both ways. That is where new pairs appear.',
    ],
    [
      '손으로 끄는 동안 눈은 다음 짝을 찾으세요. 합이 맞는지는 네모의 색이 알려 줘요.',
      'Look for the next pair while you drag. The color of the box tells you whether the sum is right.',
    ],
  ],
} satisfies Guide;

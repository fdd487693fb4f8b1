/*
 * Builds the bilingual Sudoku guide, including two board diagrams, and exports it as one object.
 * Unlike the type-only Guide import, grid is a real function that runs while the module loads, so
 * an error it raised would stop the guide from loading. Its results are stored as the figures of
 * the worked cases, where one diagram serves both languages beside the paired text. The
 * explanation and its diagram refer to each other through the label A, so moving a cell in one
 * means checking the other.
 */
import { grid } from '../kit/grid.ts';
import type { Guide } from '../kit/text.ts';

/**
 * Each diagram shows three rows of nine cells, with a dot for a blank and extra spaces lining up
 * the columns. In the first, the 5s in rows one and two push the right box's 5 into row three,
 * where 2 and 8 leave only A. In the second, the left box holds 1, 2, 3, 4, 6 and 9, so its 7 is
 * in one of the cells written with an exclamation mark, the framed ones in the text. That rules
 * out row one on the right, and with row three full, A is 7. Easy's minimum of 36 given digits
 * means at most 45 blanks.
 */
export default {
  titleName: ['스도쿠', 'Sudoku'],
  otherNames: ['수도쿠'],
  about: [
    [
      '9×9 판의 빈칸을 채워 가로줄, 세로줄, 3×3 칸마다 1부터 9까지가 한 번씩 들어가게 하는 논리 퍼즐이에요. 숫자를 쓰지만 계산은 하지 않아요.',
      'Fill the 9×9 grid so that every row, column and 3×3 box holds the digits 1 to 9 once each. It uses numbers, but no arithmetic.',
    ],
    [
      '모라솔의 문제는 모두 **답이 하나뿐이고 찍지 않고 풀려요**. 난이도는 빈칸의 수만이 아니라 푸는 데 필요한 기술로 나눠요.',
      'Every puzzle on Morasol has **one solution and needs no guessing**. The levels are set by the techniques a puzzle requires, not just by its number of blanks.',
    ],
  ],
  steps: [
    [
      '빈칸을 눌러 고르고 아래 숫자를 눌러 넣어요. 같은 숫자를 한 번 더 누르면 지워져요.',
      'Select an empty cell and tap a digit below. Tap the same digit again to remove it.',
    ],
    [
      '확실하지 않은 칸에는 메모를 켜고 후보를 작게 적어 둬요.',
      'Where you are unsure, turn on notes and pencil in the candidates.',
    ],
    [
      '같은 줄이나 같은 3×3 칸에서 숫자가 겹치면 빨갛게 보여요.',
      'Digits that repeat in a row, column or box turn red.',
    ],
    ['겹치는 곳 없이 81칸을 다 채우면 완성이에요.', 'Fill all 81 cells without a repeat to finish.'],
  ],
  levels: [
    '쉬움은 숫자가 36개 이상 주어지고 후보를 지우는 기술 없이 풀려요. 보통은 줄 겹침이나 짝이, 어려움은 숨은 짝, 세 칸 묶음, X-윙 가운데 하나 이상이 필요해요.',
    'Easy gives at least 36 digits and needs only singles. Normal needs locked candidates or a naked pair. Hard needs at least one hidden pair, naked triple or X-wing.',
  ],
  facts: [
    [
      '[오늘의 문제](/guide/help.html#daily)는 난이도마다 하루 하나예요. 그날 안에는 나갔다 와도 숫자와 메모, 시간이 그대로 이어져요.',
      'There is one [daily puzzle](/guide/help.html#daily) for each level. If you leave, your digits, notes and time are waiting when you return that day.',
    ],
    ['틀린 횟수에는 제한도 벌칙도 없어요.', 'There is no limit on mistakes and no penalty for them.'],
    [
      '숫자를 넣으면 같은 줄과 같은 3×3 칸의 메모에서 그 숫자가 저절로 지워져요.',
      'Entering a digit removes it from the notes in the same row, column and box.',
    ],
    [
      '힌트는 다음에 확실한 칸과 그 이유를 알려 주고, 숫자는 직접 넣어요. 틀린 숫자가 있으면 그것부터 짚어 줘요.',
      'A hint shows the next certain cell and the reason, and leaves the digit for you to enter. If you have a wrong digit, it points that out first.',
    ],
  ],
  cases: [
    {
      title: ['5가 들어갈 곳은 하나', 'Only one place for the 5'],
      text: [
        '판의 위쪽 세 줄이에요. 첫째 줄과 둘째 줄에 이미 5가 있으니 오른쪽 3×3 칸의 5는 셋째 줄에 들어가야 해요. 그 줄에서 비어 있는 곳은 A뿐이에요.',
        'These are the top three rows of a grid. The first two already have a 5, so the 5 of the right-hand box must go in the third row. There, only A is free.',
      ],
      figure: grid(
        'sudoku',
        `5! . 3 . .  1 .? .?  .?
         .  . . . 5! . .? .?  .?
         .  9 . . .  . 2  .:A 8`,
      ),
    },
    {
      title: ['자리는 몰라도 줄은 알아요', 'You know the row, if not the cell'],
      text: [
        '왼쪽 3×3 칸의 7은 테두리를 친 세 칸 가운데 하나예요. 어느 칸이든 첫째 줄이니 그 줄의 다른 곳에는 7이 올 수 없어요. 그러면 오른쪽 3×3 칸의 7은 A예요. 이것이 줄 겹침이에요.',
        'The 7 of the left box is in one of the three framed cells. Whichever it is, it uses up the first row, so the 7 of the right-hand box must be A. This technique is called locked candidates.',
      ],
      figure: grid(
        'sudoku',
        `.! .! .! . . . .? .?  .?
         1  2  3  . . . 5  .:A 8
         4  6  9  . . . 1  2   3`,
      ),
    },
  ],
  mistakes: [
    {
      q: ['빨간 숫자가 없었는데 나중에 막혔어요.', 'Nothing was red, yet I got stuck later.'],
      a: [
        '빨간색은 지금 겹친다는 뜻일 뿐 정답과 비교한 것이 아니에요. 들어갈 수 있는 숫자가 아니라 들어갈 수밖에 없는 숫자만 넣으세요.',
        'Red only marks repeats; it does not compare with the solution. Enter a digit when it must go there, not merely when it can.',
      ],
    },
    {
      q: ['숫자가 자꾸 작게 들어가요.', 'My digits keep coming out small.'],
      a: [
        '메모가 켜져 있어요. 메모는 후보가 하나만 남아도 답으로 치지 않으니, 메모를 끄고 다시 넣으세요.',
        'Notes are on. Even a single note does not count as an answer, so turn notes off and enter the digit again.',
      ],
    },
  ],
  tips: [
    [
      '숫자 버튼에는 그 숫자가 몇 개 남았는지 적혀 있어요. **적게 남은 숫자부터** 찾으면 빨라요.',
      "Each digit's button shows how many are still missing. **Start with those that have the fewest left.**",
    ],
    [
      '채워진 칸을 누르면 같은 숫자가 모두 밝아져요. 그 줄들이 지나가지 않는 빈칸을 찾으세요.',
      'Tap a filled cell to light up every copy of its digit, then look for the blanks that their rows and columns miss.',
    ],
    [
      '처음부터 후보를 다 적지 말고, 한 3×3 칸에서 자리가 둘로 좁혀진 숫자만 메모하세요.',
      'Do not pencil in everything at the start. Note a digit only when it is down to two places in a box.',
    ],
  ],
} satisfies Guide;

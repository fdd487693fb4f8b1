/*
 * Explains the mine-finding game in two languages and adds two small board figures to the worked
 * cases. Unlike the type import beside it, the grid import is needed at run time: both figures are
 * built by calls made while the object is being created, so they are evaluated when the module
 * loads. The cases form a sequence on one board, first showing a correct deduction and then what a
 * misplaced flag does to it. The rule that only the number of flags is checked links the steps,
 * the second case and the first mistake.
 */
import { grid } from '../kit/grid.ts';
import type { Guide } from '../kit/text.ts';

/**
 * Each figure must agree with its text. In the first, the 1 marked with ! is the framed one, and F
 * is its only covered neighbor; the 1s beside A and B also touch F, so A and B are safe. In the
 * second, F sits one row too high and * is the real mine. The mark moves up a row because that 1
 * touches both F and *: one flag satisfies it, so the tap opens *. The lower 1 touches no flag
 * there and would not open anything. The densities are 10/81, about one in eight, and 99/480,
 * about one in five.
 */
export default {
  about: [
    [
      '덮인 칸 아래 숨은 지뢰를 숫자만 보고 가려내는 추리 퍼즐이에요. 열린 칸의 숫자는 **대각선까지 여덟 칸** 안에 있는 지뢰의 수예요.',
      'Work out where the mines are hidden from the numbers alone. Each number counts the mines in **the eight cells around it, diagonals included**.',
    ],
    [
      '지뢰가 아닌 칸을 모두 열면 성공이고 걸린 시간이 기록이 돼요. 지뢰를 하나라도 열면 기록 없이 끝나요.',
      'Open every safe cell and your time becomes the record. Open a single mine and the round ends without one.',
    ],
  ],
  steps: [
    ['아무 칸이나 탭해서 시작해요. 이때부터 시간이 흘러요.', 'Tap any cell to begin. The clock starts with that tap.'],
    [
      '숫자 둘레에 덮인 칸이 그 숫자만큼만 남았다면 모두 지뢰예요. 길게 눌러 깃발을 꽂아요.',
      'If a number has just that many covered cells around it, all of them are mines. Press and hold to flag them.',
    ],
    [
      '깃발을 숫자만큼 꽂은 뒤 그 숫자를 탭하면 둘레의 나머지 칸이 한 번에 열려요.',
      'Once a number has all its flags, tap it to open the rest of its neighbors at once.',
    ],
    [
      '새로 나온 숫자로 같은 일을 되풀이해 안전한 칸을 모두 열어요.',
      'Repeat with the new numbers until every safe cell is open.',
    ],
  ],
  levels: [
    '초급은 9×9에 지뢰 10개, 중급은 16×16에 40개, 고급은 16×30에 99개예요. 판만 커지는 것이 아니라 지뢰도 8칸에 하나꼴에서 5칸에 하나꼴로 빽빽해져요.',
    'Beginner is 9×9 with 10 mines, Intermediate 16×16 with 40 and Expert 16×30 with 99. The mines also get denser, from about one cell in eight to one in five.',
  ],
  facts: [
    [
      '첫 칸과 그 둘레에는 지뢰가 없어서 언제나 여러 칸이 열리며 시작해요.',
      'The first cell and its neighbors never hold a mine, so you always start with an open area.',
    ],
    [
      '그 밖의 지뢰는 무작위예요. **추리만으로는 정할 수 없어 찍어야 하는 판**도 나와요.',
      'Otherwise the mines are random, and **some boards cannot be finished without a guess**.',
    ],
    [
      '깃발은 꽂지 않아도 돼요. 화면 위의 지뢰 수는 전체에서 깃발 수를 뺀 것일 뿐, 깃발이 맞는지는 알려 주지 않아요.',
      'Flags are optional. The counter at the top just subtracts your flags from the total; it does not say whether they are right.',
    ],
    [
      '칸이 작으면 확대 버튼이나 두 손가락으로 키우고, 끌어서 판을 옮길 수 있어요.',
      'If the cells are too small, zoom with the button or two fingers, and drag to move around.',
    ],
  ],
  cases: [
    {
      title: ['튀어나온 귀퉁이의 1', 'The 1 on a corner'],
      text: [
        '테두리를 친 1에 닿은 덮인 칸은 하나뿐이니 그 칸이 지뢰예요. 깃발을 꽂고 나면 옆의 1들도 그 지뢰로 채워져서 A와 B는 안전해요.',
        'The framed 1 touches only one covered cell, so that cell is a mine. The same mine satisfies the 1s next to it, which makes A and B safe.',
      ],
      figure: grid(
        'mines',
        `#   #:A 1  .
         #:B F   1  .
         1   1   1! .
         .   .   .  .`,
      ),
    },
    {
      title: ['틀린 깃발은 터져요', 'A wrong flag sets off a mine'],
      text: [
        '같은 판에서 깃발을 한 칸 위에 잘못 꽂았어요. 테두리를 친 1을 탭하면 깃발 수가 맞으니 나머지 칸이 열리고, 진짜 지뢰가 터져요. 한 번에 열기는 깃발의 개수만 확인해요.',
        'On the same board, the flag has gone one cell too high. Tap the framed 1 and, since it has one flag, its other neighbor opens and the real mine goes off. Only the number of flags is checked, not whether they are right.',
      ],
      figure: grid(
        'mines',
        `# F 1  .
         # * 1! .
         1 1 1  .
         . . .  .`,
      ),
    },
  ],
  mistakes: [
    {
      q: ['숫자를 눌러도 둘레가 안 열려요.', 'Tapping a number does not open its neighbors.'],
      a: [
        '둘레의 깃발 수가 그 숫자와 정확히 같아야 해요. 모자라거나 많으면 칸이 흔들리기만 해요.',
        'It must have exactly that many flags around it. With too few or too many, the cell just shakes.',
      ],
    },
    {
      q: ['깃발을 다 꽂았는데 안 끝나요.', 'I have flagged every mine, but the game goes on.'],
      a: [
        '끝나는 조건은 깃발이 아니라 안전한 칸을 모두 여는 것이에요. 깃발 없는 덮인 칸을 마저 여세요.',
        'You win by opening all the safe cells, not by flagging. Open the covered cells that have no flag.',
      ],
    },
  ],
  tips: [
    [
      '첫 칸은 가운데를 누르세요. 구석보다 평균적으로 훨씬 넓게 열려요.',
      'Start in the middle. On average it opens far more cells than a corner does.',
    ],
    [
      '깃발 모드에서도 숫자를 탭하면 둘레가 열려요. 첫 칸을 연 뒤 깃발 모드로 두면 길게 누르는 시간을 아낄 수 있어요.',
      'Tapping a number opens its neighbors in flag mode too. Switch to it after the first cell and you save all the long presses.',
    ],
    [
      '덮인 칸을 따라 일렬로 놓인 1-2-1은 두 1의 앞이 지뢰, 1-2-2-1은 두 2의 앞이 지뢰예요.',
      'Along a straight edge of covered cells, 1-2-1 has its mines in front of the 1s, and 1-2-2-1 in front of the 2s.',
    ],
  ],
} satisfies Guide;

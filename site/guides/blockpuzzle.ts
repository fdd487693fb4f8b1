/*
 * Provides the help text for a block-fitting puzzle on an 8×8 board, together with one drawn
 * position that shows a double clear. The prose is a set of constant Korean and English pairs, and
 * the drawing is produced by calling grid while the object is being built, so it is ready as soon
 * as the module has loaded. Scoring rules given among the facts are applied again in the worked
 * example, and the advice builds on the piece sizes named in the answers. A change to one of those
 * numbers therefore has to be followed through the other sections, in both languages.
 */
import { grid } from '../kit/grid.ts';
import type { Guide } from '../kit/text.ts';

/**
 * In the figure, # is a filled cell, a dot is empty and @ is the piece being placed. Before the
 * move, the sixth row lacks its fourth and fifth cells, and the fifth column lacks its sixth and
 * seventh. The crossing cell serves both lines, so 2+2−1 = 3 cells finish them. The clear empties
 * 8+8−1 = 15 cells and scores 3 for the piece plus 30 for two lines, 33 in all. The line scores
 * 10, 30, 60 and 100 grow by 20, 30 and 40, so one double beats two singles by 10 before any
 * streak bonus.
 */
export default {
  about: [
    [
      '8×8 판에 조각을 끼워 넣어 가로줄이나 세로줄을 채워 지우는 퍼즐이에요. 조각이 떨어지지도 않고 시간 제한도 없어서 한 수씩 천천히 생각할 수 있어요.',
      'Fit pieces onto an 8×8 board and clear rows and columns by filling them. Nothing falls and there is no clock, so you can think about every move.',
    ],
    [
      '조각은 세 개씩 나오고 **돌릴 수 없어요**. 세 개를 다 놓아야 다음 세 개가 나오니, 마음에 안 드는 조각도 언젠가는 놓아야 해요.',
      'Pieces come in threes and **cannot be rotated**. The next three arrive only when all are placed, so even the awkward one has to go somewhere.',
    ],
  ],
  steps: [
    [
      '아래의 세 조각 가운데 하나를 끌어 올려요. 놓일 자리와 지워질 줄이 미리 보여요.',
      'Drag one of the three pieces onto the board. A preview shows where it will land and which lines it will clear.',
    ],
    [
      '빈칸에 맞춰 손을 떼면 조각의 칸 수만큼 점수를 받아요.',
      'Let go over empty cells, and you score one point for each cell of the piece.',
    ],
    [
      '가득 찬 가로줄과 세로줄은 바로 지워져요. 남은 블록은 내려오지 않고 제자리에 있어요.',
      'Full rows and columns vanish at once. The other blocks stay where they are.',
    ],
    ['남은 조각을 어디에도 놓을 수 없으면 끝나요.', 'The round ends when none of the remaining pieces fits anywhere.'],
  ],
  levels: [
    '다섯 칸 이상인 큰 조각이 나올 확률이 쉬움은 8%, 보통은 23%, 어려움은 38%예요. 판 크기와 점수 계산은 같아요.',
    'The chance of a big piece, five cells or more, is 8% on Easy, 23% on Normal and 38% on Hard. The board and the scoring are the same.',
  ],
  facts: [
    [
      '한 번에 지운 줄이 많을수록 점수가 커요. 1줄은 10점, 2줄은 30점, 3줄은 60점, 4줄은 100점이에요.',
      'Lines cleared together are worth more: 10 points for one, 30 for two, 60 for three and 100 for four.',
    ],
    [
      '놓을 때마다 연달아 줄을 지우면 두 번째에 10점, 세 번째에 20점 하는 식으로 보너스가 커져요. 줄을 못 지운 조각이 하나라도 끼면 끊겨요.',
      'Clear lines with consecutive pieces and the second earns 10 extra points, the third 20, and so on. One piece that clears nothing ends the streak.',
    ],
    [
      '조각은 판의 상태와 상관없이 뽑혀요. 놓을 수 있는 조각이 나온다는 보장은 없어요.',
      'Pieces are drawn without regard to the board. Nothing guarantees that they will fit.',
    ],
    [
      '판마다 한 번 이어서 할 수 있고, 그때는 한 칸짜리 조각 세 개를 받아요.',
      'You can continue once per round, with three single-cell pieces.',
    ],
  ],
  cases: [
    {
      title: ['조각 하나로 가로와 세로를 함께', 'A row and a column with one piece'],
      text: [
        '빨간 세 칸짜리 조각을 이 자리에 놓으면 가로줄과 세로줄이 동시에 차요. 조각 3점에 두 줄 30점을 더해 33점이고, 15칸이 한꺼번에 비어요. 거의 찬 두 줄이 만나는 곳은 둘을 함께 채울 조각을 기다려 볼 만해요.',
        'Placed here, the red three-cell piece completes a row and a column at once. That is 3 points for the piece and 30 for the lines, and 15 cells come free. Where two nearly full lines cross, it pays to wait for the piece that finishes both.',
      ],
      figure: grid(
        'cells',
        `. . . . # # . .
         . . . . # # . .
         . . . . # . . .
         . . . # # . . .
         # . . . # . . #
         # # # @ @ # # #
         # # . . @ . # #
         # . . # # . . #`,
      ),
    },
  ],
  mistakes: [
    {
      q: ['빈칸이 많은데 끝났어요.', 'The round ended with plenty of empty cells.'],
      a: [
        '빈칸의 수보다 모양이 중요해요. 가장 큰 조각은 3×3 네모와 다섯 칸 막대라서, 빈칸이 잘게 흩어져 있으면 들어갈 곳이 없어요.',
        'The shape of the space matters more than the amount. The largest pieces are a 3×3 square and a bar of five, and scattered holes take neither.',
      ],
    },
    {
      q: ['조각 하나가 흐려졌어요. 이제 진 건가요?', 'One of my pieces has gone dull. Have I lost?'],
      a: [
        '지금은 놓을 곳이 없다는 표시예요. 다른 조각으로 줄을 지워 자리를 만들면 다시 놓을 수 있어요.',
        'It only means that the piece has no place right now. Clear a line with another piece to make room for it.',
      ],
    },
  ],
  tips: [
    [
      '첫 조각을 집기 전에 **세 조각의 자리를 모두** 정하세요. 가장 큰 조각의 자리부터 찾으면 쉬워요.',
      'Find a place for **all three pieces** before you pick one up, beginning with the largest.',
    ],
    [
      '가장자리부터 붙여 쌓고 3×3 빈자리 하나는 늘 남겨 두세요.',
      'Build in from the edges, and always keep one 3×3 area free.',
    ],
    [
      '한 칸짜리 구멍을 만들지 마세요. 거기에 맞는 조각은 한 종류뿐이라 두 줄이 오래 묶여요.',
      'Avoid leaving one-cell holes. Only one kind of piece fits them, and each holds up both a row and a column.',
    ],
  ],
} satisfies Guide;

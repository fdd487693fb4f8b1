/*
 * Provides the bilingual guide to the picture-logic puzzle as one exported constant, moving from
 * how clues are read to worked lines and then to common misunderstandings. The cases carry the
 * method: each settles cells in a single line of ten, which backs the statement that no guessing
 * is needed. The mistakes then cover what a line cannot show on its own, such as runs of the right
 * length in the wrong place. Everything is literal text checked against the imported type, with
 * nothing calculated at run time.
 */
import type { Guide } from '../kit/text.ts';

/**
 * The cases share one calculation: slack is the line length minus the runs and their gaps, and
 * each run has its length minus the slack in certain cells. A 7 in ten leaves 3, so four cells, 4
 * to 7, are sure. For 4 3 the need is 4 + 1 + 3 = 8 and the slack 2, giving cells 3 and 4, then
 * cell 8. A run no longer than the slack gives none. With zero slack the line is settled, as with
 * 3 1 in five cells. In the edge case cells 1 and 4 stay open, because either could end the run.
 */
export default {
  titleName: ['네모로직', 'Nonogram'],
  otherNames: ['노노그램', '그림 로직'],
  about: [
    [
      '가로줄과 세로줄에 붙은 숫자를 단서로 칸을 칠해 숨은 그림을 찾는 퍼즐이에요. 단서가 3 1이면 그 줄에는 세 칸짜리 묶음이 먼저 오고, 한 칸 이상 띄운 뒤 한 칸짜리가 와요.',
      'Fill in cells from the clues beside each row and column to reveal a hidden picture. A clue of 3 1 means a run of three filled cells, then at least one blank, then a single filled cell.',
    ],
    [
      '모라솔의 문제는 **한 번에 한 줄씩만 따져도 끝까지 풀려요**. 그림을 짐작하거나 찍어 볼 필요가 없어요.',
      'Every puzzle on Morasol **can be solved one line at a time**. You never need to guess, or to imagine what the picture might be.',
    ],
  ],
  steps: [
    [
      '숫자가 큰 줄부터 보고, 확실한 칸을 누르거나 끌어서 칠해요.',
      'Start with the lines that have big numbers, and tap or drag to fill the cells you are sure of.',
    ],
    ['비어야 하는 칸은 X 표시로 바꿔서 적어 둬요.', 'Switch to X to mark cells that must stay blank.'],
    [
      '칠한 칸과 X를 단서 삼아 그 칸을 지나는 다른 방향의 줄을 풀어요.',
      'Use each new mark as a lead for the line that crosses it.',
    ],
    [
      '모든 줄이 단서와 맞으면 완성이에요. X는 다 채우지 않아도 돼요.',
      'You finish when every line matches its clue. The X marks need not be complete.',
    ],
  ],
  levels: [
    '푸는 방법은 같고 판만 커져요. 5×5는 규칙을 익히기에 좋고, 15×15는 한 줄에 묶음이 여러 개라 X 표시가 큰 도움이 돼요.',
    'The reasoning is the same on every size. 5×5 is good for learning the rules, while on 15×15 lines hold several runs and X marks become a real help.',
  ],
  facts: [
    [
      '[오늘의 문제](/guide/help.html#daily)는 이름이 있는 그림이고, 다 풀면 무엇이었는지 알려 줘요. 연습용 새 문제는 무작위 무늬예요.',
      'The [daily puzzle](/guide/help.html#daily) is a real picture, whose name you learn when you finish. Practice puzzles are random patterns.',
    ],
    [
      '잘못 칠해도 벌칙이 없고, 틀렸다고 바로 알려 주지도 않아요. 힌트를 누르면 틀린 칸부터 보여 줘요.',
      'A wrong cell costs nothing and is not pointed out. Ask for a hint and it shows your mistakes first.',
    ],
    [
      '끌어서 칠할 때는 처음 움직인 방향의 한 줄만 칠해지고 X는 건너뛰어요. 되돌리기는 한 획씩 돼요.',
      'A drag stays in the row or column in which it began and skips X marks. Undo takes back a whole stroke.',
    ],
  ],
  cases: [
    {
      title: ['열 칸에 7', 'A 7 in ten cells'],
      text: [
        '왼쪽 끝에 붙이면 1~7번째 칸, 오른쪽 끝에 붙이면 4~10번째 칸이에요. 어느 쪽이든 겹치는 4~7번째 네 칸은 바로 칠할 수 있어요.',
        'Pushed to the left, the run covers cells 1 to 7; pushed to the right, cells 4 to 10. Cells 4 to 7 are covered either way, so you can fill them now.',
      ],
    },
    {
      title: ['열 칸에 4 3', '4 3 in ten cells'],
      text: [
        '사이의 빈칸까지 여덟 칸이 필요하니 여유는 두 칸이에요. 묶음마다 길이에서 여유를 뺀 만큼이 확실해요. 4에서는 3, 4번째 칸이고 3에서는 8번째 칸이에요.',
        'With the gap between them the runs need eight cells, which leaves two to spare. Each run has that many fewer certain cells than its length: cells 3 and 4 for the 4, and cell 8 for the 3.',
      ],
    },
    {
      title: ['벽 가까이 칠해진 칸', 'A filled cell near the edge'],
      text: [
        '단서가 3 하나인 열 칸 줄에서 2번째 칸이 칠해져 있어요. 묶음은 1~3번째이거나 2~4번째이니 3번째 칸은 칠하고, 5번째부터 끝까지는 모두 X예요.',
        'A line of ten has the single clue 3, and cell 2 is filled. The run is either cells 1 to 3 or 2 to 4, so fill cell 3 and put an X on everything from cell 5 on.',
      ],
    },
  ],
  mistakes: [
    {
      q: ['단서의 색이 바뀌었으면 그 줄은 맞은 건가요?', 'A clue has changed color. Is that line right?'],
      a: [
        '묶음의 길이와 순서가 단서와 같다는 뜻일 뿐이에요. 자리가 한 칸 밀려 있어도 색은 바뀌니, 가로지르는 줄로 확인하세요.',
        'It only means that the runs have the right lengths and order. They may still be in the wrong place, so check against the crossing lines.',
      ],
    },
    {
      q: ['X를 한 칸이 칠해지지 않아요.', 'I cannot fill a cell that has an X.'],
      a: [
        '실수로 덮어쓰지 않게 막아 둔 거예요. X 표시로 바꾸고 그 칸을 눌러 X를 지운 뒤에 칠하세요.',
        'That protects your marks from a stray drag. Switch to X, tap the cell to clear it, and then fill it.',
      ],
    },
  ],
  tips: [
    [
      '숫자의 합에 사이 빈칸 수를 더해 보세요. 줄 길이와 같으면 그 줄은 통째로 정해져요.',
      'Add up a clue, plus one for each gap. If that equals the length of the line, the whole line is decided.',
    ],
    [
      '묶음이 완성되면 **양옆에 바로 X**를 하세요. 묶음이 들어갈 수 없을 만큼 좁은 틈도 X예요.',
      'As soon as a run is complete, **put an X at both ends**. A space too small for any run gets X marks too.',
    ],
    [
      '테두리 줄에 칠한 칸은 가로지르는 줄의 첫 묶음이나 끝 묶음을 바로 정해 줘요.',
      'A filled cell on the border fixes the first or last run of the line that crosses it.',
    ],
  ],
} satisfies Guide;

/*
 * Presents a tic-tac-toe variant in which each side keeps three marks, pairing Korean and English
 * prose with two board diagrams. The diagrams are made by calling grid as the module loads, and
 * the finished object is the default export. The two cases are consecutive positions: the second
 * diagram is the first one after X's recommended move, so they have to be edited together. The
 * order of events in the rules, removing the oldest mark before checking for a line, is what the
 * cases, mistakes and tips all depend on.
 */
import { grid } from '../kit/grid.ts';
import type { Guide } from '../kit/text.ts';

/**
 * In the diagrams the number after a colon is the age order, 1 being oldest, and a tilde goes with
 * that oldest mark. Playing bottom middle removes X's 1 at the top left, so the old 2 becomes 1,
 * the old 3 becomes 2, and the new mark is 3. O must then move, which clears the center without
 * letting O refill it. X takes the center, loses the right-hand mark, and completes the middle
 * column. Likewise, a blocking mark placed as 3 drops to 2, then 1, and vanishes on the third
 * later move. Move 13 counts both players, so it is X's seventh.
 */
export default {
  otherNames: ['삼목', 'OX 게임'],
  about: [
    [
      '3×3 칸에 X와 O를 번갈아 놓아 한 줄을 먼저 만드는 게임이에요. 종이에 하던 틱택토는 둘 다 요령을 알면 늘 비기지만, 모라솔의 틱택토는 **표시가 각자 3개까지만** 남아요. 네 번째를 놓으면 가장 오래된 표시가 사라져서 판이 다 차는 일이 없어요.',
      'Two players take turns placing X and O on a 3×3 grid, and the first to make a line wins. On paper the game is always a draw once both know the trick. Here **each side keeps only three marks**: placing a fourth removes your oldest, so the board never fills up.',
    ],
    [
      '그래서 지금 놓인 모양보다 **다음에 무엇이 사라지는지**가 중요해요. 막혀 있던 줄이 한 수 뒤에 열리고, 다 된 것 같던 줄이 내 손으로 무너지기도 해요.',
      'That makes **what vanishes next** more important than what is on the board now. A blocked line opens a move later, and a line that looked finished falls apart as you complete it.',
    ],
  ],
  steps: [
    [
      '빈 칸을 눌러 내 표시를 놓아요. AI와 할 때는 내가 X이고 먼저 둬요.',
      'Tap an empty cell to place your mark. Against the AI you are X and move first.',
    ],
    [
      '표시가 3개가 되면 가장 오래된 것이 깜빡여요. 다음 표시를 놓는 순간 그 표시가 사라져요.',
      'Once you have three marks, the oldest blinks. It vanishes the moment you place the next one.',
    ],
    [
      '가로, 세로, 대각선 어느 쪽이든 내 표시 3개를 먼저 이으면 이겨요.',
      'Be the first to line up three marks across, down or diagonally.',
    ],
    [
      '둘이 합쳐 60수를 둘 때까지 줄이 안 나오면 무승부예요.',
      'If nobody has a line after 60 moves in all, it is a draw.',
    ],
  ],
  levels: [
    '쉬움은 두 수 앞만 보고 가끔 아무 데나 둬요. 보통은 다섯 수 앞을 보고, 어려움은 실수하지 않아요.',
    'Easy looks two half-moves ahead and sometimes plays at random. Normal looks five ahead. Hard makes no mistakes.',
  ],
  facts: [
    [
      '어려움 AI는 나올 수 있는 모든 판을 미리 풀어 두고 둬요. 그래도 **먼저 두는 쪽에 이기는 길이 있어서**, 한 번도 틀리지 않으면 13수째에 이길 수 있어요.',
      'The hard AI has solved every possible position. Even so, **the first player has a forced win**: play perfectly and you win on move 13.',
    ],
    [
      '깜빡이는 표시가 있는 칸에는 둘 수 없어요. 그 표시가 사라진 뒤에야 빈 칸이 돼요.',
      'You cannot play on a blinking mark. Its cell is free only after the mark has gone.',
    ],
    [
      '온라인 대결에서는 한 수를 30초 안에 둬야 하고, 시간을 넘기면 져요.',
      'Online you have 30 seconds for each move, and running out of time loses the game.',
    ],
    [
      '폰 하나로 둘이 할 때는 먼저 두는 사람이 판마다 바뀌어요.',
      'When two people share one device, they take turns going first.',
    ],
  ],
  cases: [
    {
      title: ['다 된 것 같은 줄', 'A line that only looks finished'],
      text: [
        'X 차례이고, 숫자는 놓은 순서예요. 오른쪽 위에 두면 윗줄이 될 것 같지만 그 순간 1번 X가 사라져요. 줄은 남아 있을 2번과 3번으로만 만들 수 있어요.',
        'X is to move, and the numbers show the order of play. The top right seems to finish the top row, but X number 1 vanishes at that very moment. Only marks 2 and 3 can be part of your next line.',
      ],
      figure: grid(
        'marks',
        `x~:1 x:3  .?
         o:3  o~:1 x:2
         .    .    o:2`,
      ),
    },
    {
      title: ['곧 열릴 칸을 노리기', 'Aim at the cell that is about to open'],
      text: [
        '같은 판에서 정답은 아래 가운데예요. 세로줄을 막고 있는 가운데 O는 상대가 어디에 두든 사라지고, 상대는 그 칸에 다시 둘 수도 없어요. 다음 차례에 가운데에 두면 이겨요.',
        'In the same position the answer is the bottom middle. The O that blocks the column vanishes wherever your opponent plays, and they cannot play on that cell themselves. Take the center next turn and you win.',
      ],
      figure: grid(
        'marks',
        `.   x:2  .
         o:3 o~:1 x~:1
         .   x!:3 o:2`,
      ),
    },
  ],
  mistakes: [
    {
      q: ['세 개를 이었는데 왜 안 끝나나요?', 'I made three in a row. Why did the game go on?'],
      a: [
        '그중 하나가 깜빡이던 표시였을 거예요. 오래된 표시가 먼저 사라지고, 그다음에 줄을 확인해요.',
        'One of them was the blinking mark. The oldest mark is removed first, and only then is the line checked.',
      ],
    },
    {
      q: ['분명히 막아 둔 줄로 졌어요.', 'I lost on a line that I had already blocked.'],
      a: [
        '막은 표시도 내가 세 번 더 두면 사라져요. 그때까지 상대의 두 표시가 그 줄에 남아 있는지 세어 보세요.',
        'A blocking mark vanishes too, three of your moves later. Check whether your opponent will have two marks on that line by then.',
      ],
    },
  ],
  tips: [
    [
      '첫 수는 가운데나 모서리가 아니라 **변의 가운데 칸**에 두세요. 끝까지 정확히 두었을 때 이기는 첫 수는 그 네 칸뿐이에요.',
      'Open on **the middle of a side**, not in the center or a corner. Those four cells are the only first moves that win against perfect play.',
    ],
    [
      '깜빡이는 표시는 없는 셈 치고 보세요. 상대의 깜빡이는 표시가 낀 줄은 막지 않아도 돼요.',
      "Read the board as if the blinking marks were gone. A line that needs your opponent's blinking mark does not have to be blocked.",
    ],
    [
      '상대의 가장 오래된 표시를 사이에 두고 내 표시 둘을 한 줄에 놓으면 막을 방법이 없어요. 두기 전에 상대가 바로 이기는 칸이 없는지만 확인하세요.',
      "Two fresh marks in line with your opponent's blinking one cannot be stopped. Just make sure that they have no winning move first.",
    ],
  ],
} satisfies Guide;

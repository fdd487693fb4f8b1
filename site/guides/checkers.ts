/*
 * Holds the help text for the checkers game as one plain object in two languages, checked against
 * Guide at compile time. Prose comes in pairs, Korean first and English second, and position alone
 * tells the two apart. The object leads from the idea of the game through play, difficulty and
 * rules to worked examples, common questions and advice. Two grid calls run once, when the module
 * loads, and turn typed boards into the figures of the examples. The captions name squares by
 * labels typed into those boards, so a board and both of its captions have to change together.
 */
import { grid } from '../kit/grid.ts';
import type { Guide } from '../kit/text.ts';

/**
 * otherNames is no language pair: both entries are Korean. Depths in levels add both sides' moves,
 * so six means three turns each, while the draw rule's 40 counts per side. Pieces in both boards
 * stand where row plus column is odd, the dark squares. In the first, Red goes from row 6, column
 * 3 to A at row 5, column 4. White 1 jumps it and lands on row 6, column 3; Red 3 jumps to A, then
 * B. The unlabeled x in row 6 keeps White 2 from capturing instead, and the corner x keeps White 1
 * from jumping on.
 */
export default {
  otherNames: ['체커스', '드래프츠'],
  about: [
    [
      '8×8 판의 어두운 칸에서 말 12개씩으로 겨루는 게임이에요. 대각선으로 맞닿은 상대 말을 뛰어넘어 잡고, 상대가 움직일 말이 없어지면 이겨요.',
      'Twelve pieces a side move on the dark squares of an 8×8 board. You capture by jumping diagonally over an enemy piece, and win when your opponent has no move left.',
    ],
    [
      '핵심은 **잡을 수 있으면 반드시 잡아야 한다**는 규칙이에요. 말 하나를 일부러 내주어 상대를 원하는 칸으로 끌어낼 수 있어요.',
      'The heart of the game is that **capturing is compulsory**. By offering a piece, you can drag your opponent to exactly the square you want.',
    ],
  ],
  steps: [
    [
      '빨강이 먼저 둬요. 내 말을 누르고 대각선 앞의 빈 칸을 눌러요.',
      'Red moves first. Tap a piece, then an empty square diagonally ahead.',
    ],
    [
      '대각선 앞에 상대 말이 있고 그 너머가 비어 있으면 뛰어넘어 잡아요.',
      'If an enemy piece is diagonally ahead and the square behind it is empty, jump over it to capture.',
    ],
    [
      '내려선 자리에서 또 잡을 수 있으면 끝까지 이어서 잡아요. 이때는 **마지막에 도착할 칸**만 누르면 돼요.',
      'If you can jump again from where you land, you must go on. Tap only **the square where the last jump ends**.',
    ],
    [
      '맨 끝 줄에 닿은 말은 킹이 되어 뒤로도 움직이고 잡아요.',
      'A piece that reaches the far row becomes a king, which also moves and captures backward.',
    ],
  ],
  levels: [
    '쉬움은 두 수, 보통은 여섯 수 앞을 봐요(양쪽 수를 합쳐서). 어려움은 1.2초 안에서 최대 열네 수 앞까지 봐요.',
    'Easy looks two half-moves ahead and Normal six. Hard looks up to fourteen ahead, within 1.2 seconds.',
  ],
  facts: [
    [
      '미국식 규칙이에요. 보통 말은 뒤로 잡지 못하고, 킹도 한 번에 한 칸씩만 가요.',
      'These are the American rules: ordinary pieces never capture backward, and kings move only one square at a time.',
    ],
    [
      '잡는 길이 여럿이면 아무 쪽이나 골라도 돼요. 가장 많이 잡는 길을 고를 의무는 없어요.',
      'When there are several captures, you may choose any. You do not have to take the longest.',
    ],
    [
      '같은 국면이 세 번 나오거나, 잡기 없이 킹만 양쪽이 40수씩 움직이면 무승부예요.',
      'It is a draw when a position occurs three times, or after 40 moves each in which only kings move and nothing is captured.',
    ],
    ['온라인 대결은 한 수에 40초예요.', 'Online you have 40 seconds per move.'],
  ],
  cases: [
    {
      title: ['하나 주고 둘 잡기', 'Give one, take two'],
      text: [
        '빨강 차례예요. 표시한 말을 A로 밀면 하양 1은 그 말을 뛰어넘어 표시한 칸으로 올 수밖에 없어요. 그러면 빨강 3이 하양 1과 2를 잇달아 넘어 B에 내려서요.',
        'Red to move. Push the marked piece to A, and White 1 has to jump it, landing on the marked square. Red 3 then jumps both 1 and 2 and ends on B.',
      ],
      figure: grid(
        'checkers',
        `. .   .   .   .   o . .
         . .   .   .   .   . o .
         . .:B .   .   .   . . .
         . .   o:2 .   o:1 . . .
         . .   .   .:A .   . . .
         . .   x!  .   x   . . .
         . x:3 .   .   .   . . .
         x .   .   .   .   . . .`,
      ),
    },
    {
      title: ['킹이 되는 순간 차례는 끝', 'Crowning ends the move'],
      text: [
        '빨강이 하양 1을 넘어 A에서 킹이 돼요. 하양 2도 이어서 넘을 수 있을 것 같지만, 킹이 된 말은 거기서 멈춰요. 하양은 그사이 2를 피할 수 있어요.',
        'Red jumps White 1 and is crowned on A. White 2 looks like the next jump, but a new king stops where it is crowned, and White has time to move away.',
      ],
      figure: grid(
        'checkers',
        `. .  .   .:A .   . . .
         . .  o:1 .   o:2 . . .
         . x! .   .   .   . . .
         . .  .   .   .   . . .
         . .  .   .   .   . . .
         . .  .   .   .   . x .
         . .  .   .   .   . . .
         . .  .   .   .   . . .`,
      ),
    },
  ],
  mistakes: [
    {
      q: ['앞이 비었는데 말이 안 움직여요.', 'The way is clear, but my piece will not move.'],
      a: [
        '판 어딘가에 잡을 수 있는 말이 있어요. 그럴 때는 잡는 수만 둘 수 있어요.',
        'You have a capture somewhere on the board, and then captures are the only legal moves.',
      ],
    },
    {
      q: ['말이 남아 있는데 졌어요.', 'I lost with pieces still on the board.'],
      a: [
        '남은 말이 모두 막혀 둘 수가 없으면 져요. 체커에는 차례 넘기기가 없어요.',
        'If all your pieces are blocked, you lose. There is no passing in checkers.',
      ],
    },
  ],
  tips: [
    [
      '말은 **대각선 뒤를 내 말로 받치면서** 나아가세요. 내려설 칸이 없으면 상대가 뛰어넘지 못해요.',
      'Advance with **a piece of your own diagonally behind**. Without a square to land on, nobody can jump you.',
    ],
    [
      '맨 뒷줄의 말은 되도록 늦게 움직이세요. 그 칸이 비어야 상대가 킹이 돼요.',
      'Leave your back row in place as long as you can. Your opponent needs one of those squares to get a king.',
    ],
    [
      '가장자리 말은 잡히지 않지만 갈 길도 하나뿐이에요. 가운데를 차지해야 상대가 먼저 둘 곳이 떨어져요.',
      'A piece on the side cannot be jumped, but it has only one way to go. Hold the center, and your opponent runs out of safe moves first.',
    ],
    [
      '하나라도 앞서면 1:1로 계속 바꾸세요. 12 대 11보다 3 대 2가 훨씬 이기기 쉬워요.',
      'Once you are a piece up, keep trading one for one. Three against two is far easier to win than twelve against eleven.',
    ],
  ],
} satisfies Guide;

/*
 * Defines the guide to the four-in-a-row dropping game: paired Korean and English prose, and two
 * positions drawn through grid when the module loads. Gravity is the thread that ties the sections
 * together. The introduction says that a disc makes a step for the next one, and the examples,
 * questions and tips apply this to winning cells that can or cannot be reached yet. The figures
 * use the board kind 'holes', with x for Yellow and o for Pink. The captions depend on the labels
 * and marks inside the boards.
 */
import { grid } from '../kit/grid.ts';
import type { Guide } from '../kit/text.ts';

/**
 * Both boards have six rows of seven cells, no disc floats, and x and o are equal in number, as
 * they must be when Yellow, who starts, is to move. In the first, x on columns 3 and 4 plus A on 5
 * leaves columns 2 and 6 open on the bottom row, so both are playable at once. In the second, Pink
 * holds columns 2 to 4 one row up, and the empty crosses below A keep columns 1 and 5 out of
 * reach. The center tip holds because four cells across seven columns span 1–4 at one extreme and
 * 4–7 at the other.
 */
export default {
  about: [
    [
      '세로 7줄, 높이 6칸의 틀에 번갈아 말을 떨어뜨려 네 개를 먼저 잇는 게임이에요. 오목과 닮았지만 **말은 아래부터 쌓여서** 원하는 칸에 바로 둘 수 없어요.',
      'Take turns dropping discs into a frame seven columns wide and six high, and be first to line up four. **Discs stack from the bottom**, so you cannot simply play where you like.',
    ],
    [
      '내가 놓은 말은 상대가 그 위 칸에 둘 발판이 돼요. 그래서 어디에 둘지만큼 어느 줄을 건드리지 않을지가 중요해요.',
      'Every disc you drop is a step up for your opponent. Knowing which columns to leave alone matters as much as where to play.',
    ],
  ],
  steps: [
    [
      '넣을 줄을 누른 채 좌우로 맞추고 손을 떼면 말이 떨어져요. 노랑이 먼저예요.',
      'Press a column, slide sideways if you need to, and let go to drop the disc. Yellow goes first.',
    ],
    [
      '말은 그 줄의 가장 낮은 빈 칸에 멈춰요. 여섯 개가 찬 줄에는 넣을 수 없어요.',
      'The disc lands on the lowest free cell. A column with six discs is full.',
    ],
    [
      '가로, 세로, 대각선으로 네 개를 이으면 이기고, 42칸이 다 찰 때까지 없으면 무승부예요.',
      'Four in a row across, down or diagonally wins. If all 42 cells fill without one, it is a draw.',
    ],
  ],
  levels: [
    '쉬움은 열 번에 세 번쯤 아무 줄에나 넣어요. 보통은 대개 일곱 수 앞을 보지만 가끔 얕게 보고, 어려움은 0.6초 동안 읽을 수 있는 데까지 읽어요.',
    'Easy picks a random column about three times in ten. Normal usually looks seven half-moves ahead, with the odd lapse. Hard reads as far as it can in 0.6 seconds.',
  ],
  facts: [
    [
      'AI와 할 때 먼저 둘지 나중에 둘지 고를 수 있어요. 먼저 두는 쪽이 늘 노랑이고, 나중은 분홍이에요.',
      'Against the AI you choose who starts. The first player is always yellow and the second pink.',
    ],
    [
      '어려움 AI도 초반에는 끝까지 읽지 못해요. 빈 칸이 줄수록 정확해지니 **승부는 초반에** 걸어야 해요.',
      'Even the hard AI cannot see to the end from the opening. It grows more exact as the frame fills, so **build your advantage early**.',
    ],
    ['온라인 대결은 한 수에 30초예요.', 'Online you have 30 seconds per move.'],
  ],
  cases: [
    {
      title: ['바닥 줄의 열린 셋', 'An open three on the bottom row'],
      text: [
        '노랑 차례예요. A에 넣으면 셋이 이어지고 양쪽 B가 모두 비어 있어요. 분홍은 하나밖에 못 막아요. 분홍은 위에 쌓는 대신, 노랑이 바닥에 둘을 나란히 놓았을 때 바로 옆을 막았어야 해요.',
        'Yellow to move. A makes three with both cells B open, and Pink can block only one. Instead of stacking on top, Pink had to play alongside as soon as Yellow had two on the bottom row.',
      ],
      figure: grid(
        'holes',
        `. .   . . .    .   .
         . .   . . .    .   .
         . .   . . .    .   .
         . .   . . .    .   .
         . .   o o .    .   .
         . .:B x x .!:A .:B .`,
      ),
    },
    {
      title: ['넣으면 지는 줄', 'Columns that lose'],
      text: [
        '노랑 차례예요. 분홍은 A 두 곳 중 하나만 차지하면 넷이 되지만, 아래가 비어 있어서 아직 둘 수 없어요. 노랑이 × 자리에 넣는 순간 발판이 생겨요. 이 두 줄은 분홍이 먼저 넣을 때까지 두었다가 그 위를 막으세요.',
        'Yellow to move. Either A would give Pink four, but there is nothing under them yet. A yellow disc on a cross supplies the step. Leave both columns until Pink plays there, then block on top.',
      ],
      figure: grid(
        'holes',
        `.   . . . .   . .
         .   . . . .   . .
         .   . . . .   . .
         .   . . x .   . .
         .:A o o o .:A . .
         .?  x o x .?  . x`,
      ),
    },
  ],
  mistakes: [
    {
      q: ['막았는데 바로 그 위에서 졌어요.', 'I blocked, and lost on the cell right above.'],
      a: [
        '상대가 이기는 칸 두 개를 위아래로 겹쳐 둔 거예요. 그때는 이미 늦어요. 같은 줄을 향하는 가로 셋과 대각선 셋이 함께 생기기 전에 끊으세요.',
        'Your opponent had two winning cells, one above the other, and by then it is too late. Break it up before a row and a diagonal both point at the same column.',
      ],
    },
    {
      q: ['셋을 자꾸 만드는데 다 막혀요.', 'I keep making threes, and they all get blocked.'],
      a: [
        '넷째 칸에 당장 둘 수 있는 셋은 한 수로 막혀요. 넷째 칸이 아직 공중에 떠 있는 셋을 만들어야 상대가 그 줄을 못 쓰게 돼요.',
        'A three whose fourth cell can be played now is stopped in one move. One whose fourth cell is still in midair takes a whole column away from your opponent.',
      ],
    },
  ],
  tips: [
    [
      '**가운데 줄부터** 차지하세요. 가로나 대각선으로 잇는 넷은 모두 가운데 줄을 지나가요.',
      'Take **the center column** first. Every horizontal or diagonal four passes through it.',
    ],
    [
      '넣기 전에 그 바로 위 칸을 보세요. 상대가 이기는 칸이어도, 내가 이기려고 남겨 둔 칸이어도 넣으면 안 돼요.',
      'Look at the cell above before you drop. Stay away if it wins for your opponent, and also if it is the one you are saving for yourself.',
    ],
    [
      '판이 끝까지 차면 대개 먼저 둔 쪽이 아래에서 1, 3, 5층을, 나중 쪽이 2, 4, 6층을 갖게 돼요. 노랑은 3층과 5층에, 분홍은 2층과 4층에 이기는 칸을 만들어 두세요.',
      'As the frame fills up, the first player tends to get rows 1, 3 and 5 from the bottom, and the second player the even rows. Set up winning cells on rows 3 and 5 as Yellow, and on 2 and 4 as Pink.',
    ],
  ],
} satisfies Guide;

/*
 * Supplies the Go guide: bilingual prose plus three positions drawn from text. The figures are
 * built by grid in its 'stones' form as the module is evaluated, so the exported object already
 * contains their results. In these positions x stands for Black and o for White, as the captions
 * show, and a dot is an empty point. A letter after a colon labels a point that the text refers
 * to, and an exclamation mark picks out the key point or stone. Labels and prose depend on each
 * other in both languages, so renaming one means editing the board and both captions.
 */
import { grid } from '../kit/grid.ts';
import type { Guide } from '../kit/text.ts';

/**
 * Each position rests on counting liberties. In the double atari, the two white stones share A and
 * have one more liberty each, B or C, so Black at A leaves each with one. In the corner, White at
 * A separates two single points; Black entering either has no liberty and captures nothing,
 * because the other still keeps White alive. In the ko, Black at A is surrounded by White, and the
 * move is legal only because it takes the marked stone. Komi of 6.5 added to whole-number counts
 * rules out a tie: 40 against 34 becomes 40 against 40.5, a White win.
 */
export default {
  about: [
    [
      '흑과 백이 번갈아 줄이 만나는 점에 돌을 놓고, **자기 돌로 둘러싼 빈 점(집)**을 더 많이 만드는 쪽이 이기는 게임이에요. 한번 놓은 돌은 움직이지 않고, 완전히 둘러싸이면 판에서 들어내요.',
      'Black and White take turns placing stones on the crossings of a grid. The winner is the side that **surrounds more empty points, called territory**. Stones never move, but they are captured when they are completely surrounded.',
    ],
    [
      '규칙은 몇 줄이면 끝나지만 판이 넓어서 처음에는 막막해요. 9줄 판은 돌이 금방 맞붙어서 따내기와 집 짓기를 배우기에 좋아요.',
      'The rules fit in a few lines, but a full board can be bewildering. On the 9×9 board the stones meet at once, which makes it the best place to learn.',
    ],
  ],
  steps: [
    [
      '둘 곳을 누르면 돌이 미리 보여요. 누른 채 끌어서 자리를 맞추고, 같은 곳을 한 번 더 누르면 놓여요.',
      'Tap a point to preview a stone, and drag to adjust it. Tap the same point again to play.',
    ],
    [
      '돌의 상하좌우에 붙은 빈 점이 활로예요. 상대 돌의 활로를 모두 막으면 따내요.',
      'The empty points directly beside a stone or a connected group are its liberties. Fill the last one to capture it.',
    ],
    [
      '놓자마자 활로가 없는 자리에는 둘 수 없어요. 그 수로 상대 돌을 따낼 때만 돼요.',
      'You cannot play where your stone would have no liberty, unless the move captures something.',
    ],
    [
      '더 둘 곳이 없으면 통과를 눌러요. 둘이 잇달아 통과하면 집과 따낸 돌을 세고, 백에게 덤 6.5집을 더해요.',
      'Pass when nothing useful is left. After two passes in a row, territory and captures are counted, and White adds 6.5 points of komi.',
    ],
  ],
  facts: [
    [
      'AI 세기는 판 크기와 따로 골라요. **어려움만 전적과 랭킹에 들어가고**, 쉬움과 보통은 인터넷 없이도 되는 연습 대결이에요.',
      'AI strength is chosen separately from the board size. **Only Hard counts for records and rankings**; Easy and Normal are practice and work offline.',
    ],
    [
      'AI는 지금 판에서 끝까지 두어 보기를 최대 6,000번 되풀이해 수를 골라요. 판이 넓을수록 한 자리를 살펴보는 횟수가 줄어서 9줄에서 가장 야무져요.',
      'The AI picks a move by playing the position out up to 6,000 times. A larger board spreads those trials more thinly, so it is at its sharpest on 9×9.',
    ],
    [
      '죽은 돌은 계가할 때 자동으로 추정해요. 폰 하나로 둘이 둘 때만 돌을 눌러 판정을 고칠 수 있어요.',
      'Dead stones are estimated automatically at the count. Only two players sharing a device can correct the estimate, by tapping a group.',
    ],
    [
      '온라인 대결은 한 수에 60초예요. 덤에 반집이 있어서 계가로 비기는 일은 없어요.',
      'Online you have 60 seconds per move. The half point of komi means that a count is never tied.',
    ],
  ],
  cases: [
    {
      title: ['한 수로 두 곳을 단수 치기', 'Double atari'],
      text: [
        '활로가 하나만 남은 상태가 단수예요. 흑이 A에 두면 백 두 점이 한꺼번에 단수가 돼요. 백이 B로 달아나면 C로, C로 달아나면 B로 따내요.',
        'A stone with one liberty left is in atari. Black A puts both white stones in atari at once. If White runs at B, Black captures at C, and the other way around.',
      ],
      figure: grid(
        'stones',
        `. .   . .    . . .
         . .   . .:B  . . .
         . .   x o    x . .
         . .:C o .!:A . . .
         . .   x .    . . .
         . .   . .    . o .
         . .   . .    . . .`,
      ),
    },
    {
      title: ['두 집이 나는 급소', 'The point that makes two eyes'],
      text: [
        '왼쪽 위 귀에 갇힌 백의 안쪽은 세 칸이에요. 백이 A에 두면 양옆이 따로 떨어진 두 집이 되어 흑이 어느 쪽에도 들어갈 수 없어요. 흑이 먼저 A에 두면 백은 두 집을 못 내고 죽어요.',
        'White is shut into the top left corner with three points inside. White A splits them into two eyes, and Black may play in neither. If Black takes A first, the group cannot make two eyes and dies.',
      ],
      figure: grid(
        'stones',
        `. .!:A . o x . .
         o o    o o x . .
         x x    x x x . .
         . .    . . . o .
         . .    . o . . .`,
      ),
    },
    {
      title: ['바로 되따낼 수 없는 패', 'Ko: no instant recapture'],
      text: [
        '흑이 A에 두면 표시한 백 한 점을 따내요. 백이 곧바로 되따내면 같은 모양이 끝없이 되풀이되니, 백은 다른 곳에 한 번 둔 뒤에야 따낼 수 있어요. 그사이 흑은 그 자리를 이어 버릴 수 있어요.',
        'Black A captures the marked stone. Taking straight back would repeat the position forever, so White must first play somewhere else. That gives Black the chance to fill the point.',
      ],
      figure: grid(
        'stones',
        `. . .  .   . .
         . . x  o   . .
         . x o! .:A o .
         . . x  o   . .
         . . .  .   . .`,
      ),
    },
  ],
  mistakes: [
    {
      q: ['내 집인 줄 알았는데 세어 주지 않아요.', 'My territory was not counted.'],
      a: [
        '경계에 틈이 하나라도 있어서 살아 있는 상대 돌과 닿으면 그 빈 곳 전체가 누구의 집도 아니에요. 통과하기 전에 판 끝까지 막혔는지 보세요.',
        'If one gap lets an area touch a living enemy stone, the whole area belongs to nobody. Before you pass, check that your walls reach the edge.',
      ],
    },
    {
      q: ['통과했는데 AI가 계속 둬요.', 'I passed, but the AI plays on.'],
      a: [
        'AI는 판이 다 정리되고 세어서 자기가 이길 때만 바로 따라 통과해요. 지고 있거나 빈 곳이 많으면 더 둬요. 위협이 되는 수에만 받고, 아니면 다시 통과하세요.',
        'The AI passes straight back only if the board is settled and it would win the count. Otherwise it plays on. Answer the real threats, and otherwise pass again.',
      ],
    },
  ],
  tips: [
    [
      '**귀, 변, 중앙** 순서로 두세요. 판의 끝이 벽 노릇을 해서 귀에서는 적은 돌로 집이 나요.',
      'Play **corners first, then sides, then the center**. The edges serve as free walls, so a corner takes the fewest stones.',
    ],
    [
      '초반에는 끝에서 셋째 줄과 넷째 줄에 두세요. 첫째 줄의 돌은 집도 못 짓고 잡히기도 쉬워요.',
      'Open on the third and fourth lines from the edge. A stone on the first line surrounds nothing and is easily caught.',
    ],
    [
      '대각선으로 놓인 두 돌은 아직 이어진 게 아니에요. 상대가 사이의 한 점을 차지하면 남은 한 점을 이을지 살펴보세요.',
      'Diagonal stones are not yet connected. When your opponent takes one of the two points between them, think about taking the other.',
    ],
    [
      '내 집 안에서 분명히 죽은 돌은 그냥 두어도 계가 때 따낸 돌로 쳐 줘요. 다만 자동 추정은 틀릴 수 있으니 **애매하면 통과하기 전에 따내세요**. 한 수에 한 집이 줄지만, 그 돌이 살았다고 판정되면 그 집을 통째로 잃어요.',
      'Stones that are clearly dead inside your territory count as captures anyway. But the estimate can be wrong, so **when in doubt, capture before you pass**. Each stone you add costs a point, while an enemy stone judged alive costs the whole area.',
    ],
  ],
} satisfies Guide;

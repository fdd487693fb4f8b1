/*
 * Describes the 2048 game as static bilingual data: rules, target tiles, two example boards,
 * common misunderstandings and advice. Prose is stored as Korean and English pairs, while a board
 * is written once and shared by both languages because it holds only numbers and marks. Each board
 * passes through grid in its 'tiles' form during module loading, and the result becomes the figure
 * of its case. The template literals keep their line breaks and the indentation of later rows, so
 * the text given to grid has one board row per line, with padding that lines up the columns.
 */
import { grid } from '../kit/grid.ts';
import type { Guide } from '../kit/text.ts';

/**
 * Both boards can be checked by hand. In the first, swiping down joins the two 32s, so the bottom
 * row reads 256 128 64 64. Three left swipes then give 256 128 128, 256 256 and 512, and these
 * four merges score 64 + 128 + 256 + 512 = 960. A tile merges once per move, which is why each
 * doubling needs its own swipe. In the second board no neighbors are equal, so only the empty top
 * row allows movement. Swiping up empties the bottom row, and one of its four cells lies under the
 * 256. Changing a number can break either argument.
 */
export default {
  about: [
    [
      '판을 상하좌우로 밀어 같은 숫자를 합치는 퍼즐이에요. 2와 2가 4가 되고 4와 4가 8이 되는 식으로 키워서 2048 타일을 노려요.',
      'Slide the whole board up, down, left or right to merge equal numbers. Two 2s make a 4, two 4s make an 8, and so on toward the 2048 tile.',
    ],
    [
      '밀 때마다 새 타일이 하나 생겨서 판은 계속 좁아져요. 눈앞의 짝을 합치는 것보다 **큰 숫자가 흩어지지 않게 하는 것**이 오래가는 길이에요.',
      'Every move adds a new tile, so space is always running out. **Keeping your big tiles together** gets you further than grabbing every merge.',
    ],
  ],
  steps: [
    ['화면을 쓸면 모든 타일이 그쪽 끝까지 밀려요.', 'Swipe, and every tile slides as far as it can in that direction.'],
    [
      '같은 숫자 둘이 부딪히면 합쳐지고, 새로 생긴 숫자만큼 점수를 받아요.',
      'Two equal tiles that collide merge, and you score the value of the new tile.',
    ],
    ['밀고 나면 빈칸 하나에 2나 4가 생겨요.', 'After each move a 2 or a 4 appears on an empty cell.'],
    ['판이 가득 차고 합칠 이웃도 없으면 끝나요.', 'The round ends when the board is full and no neighbors match.'],
  ],
  levels: [
    '목표 타일은 5×5가 4096, 4×4가 2048, 3×3이 256이에요. 목표를 만들어도 판은 끝나지 않고 계속 점수를 쌓을 수 있어요.',
    'The target tile is 4096 on 5×5, 2048 on 4×4 and 256 on 3×3. Reaching it does not end the round, so you can keep scoring.',
  ],
  facts: [
    [
      '새 타일은 열에 아홉이 2, 하나가 4예요. 자리는 빈칸 가운데 무작위예요.',
      'Nine new tiles in ten are 2s and the rest are 4s. They appear on a random empty cell.',
    ],
    [
      '아무 타일도 움직이지 않는 방향으로 밀면 차례가 지나가지 않고 새 타일도 생기지 않아요.',
      'A swipe that moves nothing is not a turn and adds no tile.',
    ],
    [
      '되돌리기와 이어하기가 없어요. 대신 시간 제한도 없어요.',
      'There is no undo and no continue, but no time limit either.',
    ],
  ],
  cases: [
    {
      title: ['네 번 밀어 512', 'Four swipes to 512'],
      text: [
        '아랫줄이 큰 순서로 꽉 차 있고 그 끝에 32가 하나 더 왔어요. 아래로 한 번 밀어 64를 만들고 왼쪽으로 세 번 밀면 128, 256, 512가 차례로 생겨요. 가장 큰 타일은 끝까지 구석을 떠나지 않아요.',
        'The bottom row is full and in order, and a second 32 has arrived above its end. Swipe down to make 64, then left three times for 128, 256 and 512. The biggest tile never leaves its corner.',
      ],
      figure: grid(
        'tiles',
        `.   .   .  .
         2   .   .  .
         4   8   16 32!
         256 128 64 32!`,
      ),
    },
    {
      title: ['위로 밀 수밖에 없는 모양', 'When up is the only move'],
      text: [
        '세 줄이 꽉 찼고 합칠 짝이 없어서 왼쪽, 오른쪽, 아래가 모두 막혔어요. 위로 밀면 256 밑에 새 타일이 끼어들 수 있어요. 채워진 줄에 빈칸이 하나만 남았을 때는 밀기 전에 이 모양이 되지 않을지 살펴보세요.',
        'Three rows are full with nothing to merge, so left, right and down are all blocked. Swiping up may let a new tile in under the 256. Whenever a move would leave just one gap in your rows, check that the new tile cannot seal them like this.',
      ],
      figure: grid(
        'tiles',
        `.    .   .  .
         2    4   8  2
         8    16  32 4
         256! 128 64 16`,
      ),
    },
  ],
  mistakes: [
    {
      q: ['2, 2, 4를 밀었는데 8이 안 돼요.', 'I swiped 2, 2, 4 and did not get an 8.'],
      a: [
        '방금 합쳐진 타일은 같은 차례에 또 합쳐지지 않아요. 4, 4가 된 뒤 한 번 더 밀어야 해요.',
        'A tile that has just merged cannot merge again in the same move. You get 4, 4 and need one more swipe.',
      ],
    },
    {
      q: ['같은 숫자가 셋일 때 엉뚱한 둘이 합쳐져요.', 'With three equal tiles, the wrong two merge.'],
      a: [
        '미는 쪽 벽에 가까운 둘이 먼저 합쳐져요. 2, 2, 2를 왼쪽으로 밀면 4, 2이고 오른쪽으로 밀면 2, 4예요.',
        'The two nearest the wall you swipe toward merge first. Swiping 2, 2, 2 left gives 4, 2, and swiping right gives 2, 4.',
      ],
    },
  ],
  tips: [
    [
      '구석 하나를 정해 가장 큰 타일을 두세요. 왼쪽 아래라면 **아래와 왼쪽**을 주로 쓰고 위는 쓰지 않아요.',
      'Choose one corner for your biggest tile. If it is the bottom left, play mostly **down and left**, and avoid up.',
    ],
    [
      '오른쪽으로는 아랫줄이 꽉 차서 움직이지 않을 때만 미세요.',
      'Swipe right only when the bottom row is full and cannot shift.',
    ],
    [
      '빈칸이 서너 개로 줄면 손을 멈추고, 새 타일이 가장 나쁜 자리에 생겨도 괜찮은 방향을 고르세요.',
      'Down to three or four empty cells, slow down and pick the move that survives the worst possible new tile.',
    ],
  ],
} satisfies Guide;

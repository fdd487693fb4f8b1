/*
 * Provides the Hex guide as bilingual data with two linked board figures. Both go through grid in
 * its 'hex' form when the module loads, with x for Red, o for Blue and a dot for an empty cell.
 * The rows are written as a square block, but the board is a rhombus: a cell touches its left and
 * right neighbors, the cells directly above and below, and those at upper right and lower left.
 * Reading the text as an ordinary square grid would make the bridge pairs look wrong. The second
 * figure continues the first, so their stones have to agree.
 */
import { grid } from '../kit/grid.ts';
import type { Guide } from '../kit/text.ts';

/**
 * In the first figure, Red at row 2, column 5 and row 4, column 4 share the two B cells at row 3,
 * columns 4 and 5. The C pair does the same for the next gap, while A and D tie the end stones to
 * the top and bottom. Three red stones against two blue make it Blue's turn, as the text says. The
 * second figure adds Blue's stone 1 on one B cell, and its label A marks the other. Letters
 * therefore belong to their own figure: A is a top-edge pair in one and the connecting cell in the
 * next.
 */
export default {
  about: [
    [
      '육각형 칸으로 된 마름모 판에 번갈아 돌을 놓아, 마주 보는 내 색의 두 변을 먼저 잇는 게임이에요. 길은 구불구불해도 되고, 돌은 움직이지도 잡히지도 않아요.',
      'Take turns placing stones on a rhombus of hexagons, and be first to link the two opposite sides of your color. The path can wind any way you like. Stones never move and are never captured.',
    ],
    [
      '판이 다 차면 반드시 한쪽만 이어져 있어서 **비기는 일이 없어요.** 상대를 완전히 막았다면 내 길은 이미 이어진 거예요.',
      'On a full board exactly one side is connected, so **a draw is impossible**. If you have blocked your opponent completely, your own path is already connected.',
    ],
  ],
  steps: [
    [
      '빨강은 위와 아래를, 파랑은 왼쪽과 오른쪽을 이어요. 빨강이 먼저 둬요.',
      'Red links top and bottom, Blue left and right. Red moves first.',
    ],
    [
      '빈 칸을 누르면 돌이 미리 보이고, 한 번 더 누르면 놓여요.',
      'Tap an empty cell to preview a stone, and tap it again to play.',
    ],
    [
      '첫 수 바로 뒤에 한해, 파랑은 돌을 놓는 대신 자리 바꾸기로 그 돌을 가져올 수 있어요.',
      'Right after the first stone, and only then, Blue may swap: take that stone over instead of placing one.',
    ],
    [
      '변을 맞댄 칸끼리 이어져요. 내 돌이 한 변에서 맞은편 변까지 끊기지 않고 닿으면 이겨요.',
      'Cells that share an edge are connected. You win with an unbroken chain from one of your sides to the other.',
    ],
  ],
  facts: [
    [
      '자리 바꾸기를 해도 내 색은 그대로예요. 빨간 돌이 사라지고 **대각선으로 대칭인 칸**에 파란 돌이 놓인 뒤, 빨강이 다시 둬요.',
      'A swap does not change your color. The red stone is lifted, a blue one appears on **its mirror image across the diagonal**, and Red moves again.',
    ],
    [
      '7×7의 AI는 자리 바꾸기를 하지 않고 좋은 수 다섯 개 중 하나를 골라 둬요. 9×9와 11×11의 AI는 가운데 근처의 첫 수를 가져가고, 다리에 끼어들면 바로 이어요.',
      'On 7×7 the AI never swaps, and plays any of its five best moves. On 9×9 and 11×11 it swaps a first stone near the center and defends its bridges.',
    ],
    [
      '네 귀퉁이 칸은 양쪽 변에 모두 닿아 있어서 어느 색이든 쓸 수 있어요.',
      'Each corner cell touches a side of both colors, so either player can use it.',
    ],
    [
      '온라인 대결은 한 수에 40초이고, 같은 판 크기를 고른 사람끼리 만나요.',
      'Online you have 40 seconds per move, and are matched with someone who chose the same board size.',
    ],
  ],
  cases: [
    {
      title: ['돌 세 개로 이미 이긴 판', 'Won with three stones'],
      text: [
        '빨간 돌은 서로 떨어져 있지만 사이마다 같은 글자의 빈 칸이 두 개씩 있어요. 이 모양이 다리예요. 파랑이 한 칸에 두면 빨강은 같은 글자의 다른 칸에 두면 되니, 파랑 차례여도 위아래를 끊을 수 없어요.',
        'The red stones do not touch, but each gap has two empty cells with the same letter. That shape is a bridge. Whichever cell Blue takes, Red takes its twin, so even with the move Blue cannot cut top from bottom.',
      ],
      figure: grid(
        'hex',
        `. .   .   .   .:A .:A .
         . .   .   .   x   .   .
         . .   .   .:B .:B .   o
         . o   .   x   .   .   .
         . .   .:C .:C .   .   .
         . .   x   .   .   .   .
         . .:D .:D .   .   .   .`,
      ),
    },
    {
      title: ['다리에 끼어들면 바로 잇기', 'Answer an intrusion at once'],
      text: [
        '같은 판에서 파랑이 1로 끼어들었어요. 빨강은 A로 이어야 해요. 다른 곳에 두면 파랑이 A까지 차지해서 위쪽으로 가는 다리가 끊겨요.',
        'In the same game Blue steps in at 1. Red has to connect at A. Otherwise Blue takes A too, and the bridge to the top is cut.',
      ],
      figure: grid(
        'hex',
        `. . . .   .    . .
         . . . .   x    . .
         . . . o:1 .!:A . o
         . o . x   .    . .
         . . . .   .    . .
         . . x .   .    . .
         . . . .   .    . .`,
      ),
    },
  ],
  mistakes: [
    {
      q: ['바로 앞을 막는데도 계속 뚫려요.', 'I block right in front, and they keep getting past.'],
      a: [
        '돌 하나에서 앞으로 가는 칸은 둘이라서, 붙여 막으면 옆으로 돌아가요. 두세 칸 떨어진 곳에서 미리 막으세요.',
        'A stone has two cells ahead of it, so a block that touches it is simply walked around. Block from two or three cells away.',
      ],
    },
    {
      q: ['첫 수를 한가운데에 뒀더니 빼앗겼어요.', 'I opened in the center and the stone was taken from me.'],
      a: [
        '자리 바꾸기는 너무 좋은 첫 수를 막으려는 규칙이에요. 빼앗겨도 아깝지 않고 남겨 주어도 쓸 만한, 가운데와 변 사이쯤에 두세요.',
        'The swap exists to punish a first move that is too good. Open between the center and the rim, on a cell you could live with either way.',
      ],
    },
  ],
  tips: [
    [
      '돌을 붙여 놓지 말고 **다리로 두 줄씩** 나아가세요. 다리의 빈 칸은 상대가 끼어들기 전에는 메울 필요가 없어요.',
      'Advance **two rows at a time with bridges**. There is no need to fill one until your opponent steps into it.',
    ],
    [
      '내 변에서 둘째 줄에 놓인 돌은 변 쪽 두 칸이 비어 있으면 이미 변에 닿은 셈이에요.',
      'A stone on the second row from your side is as good as connected, as long as both cells between are empty.',
    ],
    [
      '길은 가장 약한 고리만큼만 튼튼해요. 잘 풀리는 쪽을 더 늘리지 말고 끊길 것 같은 곳에 두세요.',
      'A path is only as strong as its weakest link. Play where you could be cut, not where things are already going well.',
    ],
  ],
} satisfies Guide;

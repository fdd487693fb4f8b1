/*
 * Describes the wire-rotation puzzle in paired Korean and English text, with no worked positions,
 * so it needs just the Guide type and no figure builder. The sections build on one idea, that the
 * finished circuit is a tree reaching each tile: the introduction states it, and the questions and
 * tips draw their deductions from it. A change to the puzzle's rules would therefore touch several
 * sections at once. Bold markers and a link are written inside the strings, and both languages
 * have to carry them.
 */
import type { Guide } from '../kit/text.ts';

/**
 * titleName is a Korean and English pair like the prose. The tips follow from the tree rule. A 5×5
 * board has 25 tiles joined by exactly 24 connections, so two lamps facing each other, or a
 * straight between two lamps, would form a closed island without power. At a wall, a wire pointing
 * outward would be a loose end, which is why a T turns its blank side there. A tap is 90 degrees,
 * so going one step back takes three more taps and adds three to the count, while undo takes one
 * off.
 */
export default {
  titleName: ['회로 연결 퍼즐', 'Circuit Connect'],
  about: [
    [
      '제멋대로 돌아가 있는 전선 조각을 바로잡아, 가운데 전원에서 모든 칸으로 전기를 보내는 퍼즐이에요. 조각은 옮길 수 없고 제자리에서 돌리기만 해요.',
      'Turn the scrambled pieces of wire until power from the center reaches every tile. Pieces never move; they only rotate in place.',
    ],
    [
      '완성된 회로는 나뭇가지처럼 뻗어서 **고리도 없고 허공에서 끊긴 선도 없어요**. 조각은 전구가 달린 끝 조각, 일자, ㄱ자, T자 네 가지예요.',
      'The finished circuit branches like a tree, with **no loops and no loose ends**. There are four kinds of piece: a lamp at the end of a wire, a straight, a corner and a T.',
    ],
  ],
  steps: [
    ['칸을 누르면 시계 방향으로 90도 돌아가요.', 'Tap a tile to rotate it a quarter turn clockwise.'],
    ['전원까지 선이 이어진 칸에는 바로 불이 들어와요.', 'A tile lights up as soon as it is wired to the power source.'],
    [
      '방향이 확실한 칸은 길게 눌러 잠가요. 다시 길게 누르면 풀려요.',
      'Press and hold a tile you are sure of to lock it. Hold again to unlock.',
    ],
    ['모든 칸에 불이 들어오면 완성이에요.', 'Light every tile to finish.'],
  ],
  levels: [
    '5×5는 이웃에 맞추고 고리만 피하면 풀려요. 7×7은 따로 떨어지는 무리가 생기는지도 봐야 하고, 9×9는 한 방향을 가정해 모순을 찾는 대목이 있어요.',
    'On 5×5 it is enough to match neighbors and avoid loops. On 7×7 you must also keep groups from being sealed off, and 9×9 has places where you assume a direction and look for a contradiction.',
  ],
  facts: [
    [
      '답은 하나뿐이고, 처음부터 맞는 방향으로 놓인 칸도 섞여 있어요.',
      'There is only one solution, and some tiles already face the right way at the start.',
    ],
    [
      '화면 위에 지금까지 돌린 횟수와 최소 횟수가 나와요. 순위는 시간으로만 매기니 더 돌려도 벌칙은 없어요.',
      'The top of the screen shows your turns against the fewest possible. Rankings go by time alone, so extra turns carry no penalty.',
    ],
    [
      '힌트는 방향이 틀린 칸 하나와 몇 번 돌리면 되는지를 알려 줘요. 그 칸이 잠겨 있었다면 풀어 줘요.',
      'A hint picks one tile that faces the wrong way and says how many times to turn it. If you had locked it, it is unlocked.',
    ],
    [
      '[오늘의 문제](/guide/help.html#daily)는 판 크기마다 하나씩이고, 나갔다 와도 잠근 칸까지 그대로예요.',
      'Each size has its own [daily puzzle](/guide/help.html#daily), which is saved as you go, locks included.',
    ],
  ],
  mistakes: [
    {
      q: ['불이 들어온 칸은 맞은 것 아닌가요?', "If a tile is lit, isn't it correct?"],
      a: [
        '선 하나만 전원 쪽에 닿아도 불은 들어와요. ㄱ자와 T자는 나머지 선이 엉뚱한 곳을 향하고 있을 수 있으니, 불만 보고 잠그지 마세요.',
        'One wire touching the live side is enough to light it. The other ends of a corner or a T may still point the wrong way, so never lock a tile just because it is lit.',
      ],
    },
    {
      q: ['한 번 더 돌려 버렸어요. 반대로는 못 돌리나요?', 'I turned a tile one time too many. Can I turn it back?'],
      a: [
        '되돌리기를 누르면 마지막 회전이 취소되고 회전 수도 하나 줄어요. 세 번 더 누르는 것보다 빨라요.',
        'Undo reverses your last turn and takes it off the count. That is quicker than three more taps.',
      ],
    },
  ],
  tips: [
    [
      '전원이 아니라 **가장자리부터** 푸세요. 가장자리의 일자는 벽과 나란하고, T자는 평평한 쪽이 벽을 보고, 구석의 ㄱ자는 안쪽을 향해요.',
      '**Start at the edges**, not at the source. There a straight runs along the wall, a T has its flat side to it, and a corner piece in a corner faces inward.',
    ],
    [
      '끝 조각끼리는 서로 이을 수 없어요. 일자의 양쪽이 모두 끝 조각이라면 그 일자는 다른 방향이에요.',
      'Two lamps never connect to each other. If a straight has lamps on two opposite sides, it runs the other way.',
    ],
    [
      '잠근 칸에서 선이 나오지 않는 쪽은 새 벽이라고 생각하세요. 가장자리의 요령을 안쪽에서도 그대로 쓸 수 있어요.',
      'Treat any side of a locked tile without a wire as a new wall. The edge rules then work in the middle of the board too.',
    ],
  ],
} satisfies Guide;

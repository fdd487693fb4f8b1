/*
 * Contains the help text for a falling-block puzzle played with four-cell pieces in a jar 10 wide
 * and 20 deep. It is a single constant object of Korean and English pairs, with no calls and
 * nothing kept between uses. The introduction sets up the choice between safe single rows and a
 * risky clear of four, and the scoring facts, the drop rules and the tips then supply the numbers
 * behind that choice. Its type-only import leaves no trace at run time.
 */
import type { Guide } from '../kit/text.ts';

/**
 * Two claims here follow from other numbers and must move with them. Four rows at once score 800
 * against 4 × 100 = 400 for singles, so the bonus is double at a fixed level; on level 3 that is
 * 2400 against 1200. The limit of 12 blocks between long bars comes from the shuffled sets of
 * seven: a bar drawn first in one set and last in the next has 6+6 others in between. Ten rows per
 * level also means that going from level 1 to the top speed at level 16 takes 150 rows.
 */
export default {
  about: [
    [
      '네 칸짜리 젤리 블록 일곱 가지를 옮기고 돌려서 가로 10칸, 세로 20칸의 통에 쌓는 퍼즐이에요. 가로줄을 빈틈없이 채우면 그 줄이 터지고 위의 블록이 내려와요.',
      'Move and rotate seven kinds of four-cell jelly blocks as they fall into a jar 10 wide and 20 deep. A row with no gaps pops, and everything above it moves down.',
    ],
    [
      '한 줄씩 지우면 안전하고, 높이 쌓았다가 **네 줄을 한 번에** 지우면 같은 줄 수로 두 배의 점수를 받아요. 빨라지는 속도 앞에서 둘 사이를 고르는 게임이에요.',
      'Clearing single rows is safe, but stacking up to clear **four at once** pays twice as much for the same rows. As the speed rises, you keep choosing between the two.',
    ],
  ],
  steps: [
    [
      '좌우로 끌거나 아래 버튼을 눌러 블록을 옮겨요. 떨어질 자리가 바닥에 미리 보여요.',
      'Drag sideways or use the buttons to move the block. A guide shows where it will land.',
    ],
    ['탭하면 시계 방향으로 돌아요.', 'Tap to rotate it clockwise.'],
    [
      '아래로 천천히 끌면 한 칸씩, 휙 쓸면 단번에 내려가요.',
      'Drag down slowly to lower it row by row, or flick down to drop it at once.',
    ],
    ['새 블록이 나올 자리가 막히면 끝나요.', 'The round ends when a new block has no room to enter.'],
  ],
  levels: [
    '한 칸 떨어지는 데 레벨 1은 0.8초, 레벨 5는 약 0.4초, 레벨 10은 약 0.17초가 걸려요. 10줄마다 레벨이 오르고, 속도는 레벨 16에서 가장 빨라져요.',
    'A block falls one row in 0.8 seconds on level 1, about 0.4 on level 5 and about 0.17 on level 10. The level rises every ten rows, and the speed tops out at level 16.',
  ],
  facts: [
    [
      '1줄은 100점, 2줄은 300점, 3줄은 500점, 4줄은 800점이고 여기에 **지금 레벨을 곱해요**. 직접 내리면 한 칸에 1점, 단번에 내리면 2점이 붙어요.',
      'One to four rows score 100, 300, 500 and 800, **times the current level**. A soft drop adds 1 point per row and a hard drop 2.',
    ],
    [
      '블록은 일곱 가지가 한 번씩 든 묶음을 섞어서 나와요. 긴 막대는 늦어도 다른 블록 12개 뒤에 다시 와요.',
      'Blocks come in shuffled sets of all seven kinds, so there are never more than 12 others between two long bars.',
    ],
    [
      '다음 블록은 세 개까지 보여요. 블록을 맡겨 두는 기능은 없어요.',
      'You can see the next three blocks. There is no way to hold one for later.',
    ],
    [
      '판마다 한 번, 통의 위쪽 절반을 비우고 이어서 할 수 있어요.',
      'You can continue once per round, with the upper half of the jar emptied.',
    ],
  ],
  mistakes: [
    {
      q: ['조금만 내리려고 했는데 바닥까지 떨어져요.', 'I meant to lower the block a little and it slammed down.'],
      a: [
        '짧고 빠르게 아래로 쓸면 바로 내리기가 되고, 그 블록은 곧바로 굳어요. 조금만 내릴 때는 천천히 끌거나 버튼을 쓰세요.',
        'A quick downward swipe is a hard drop, which locks the block at once. To lower it a little, drag slowly or use the button.',
      ],
    },
    {
      q: ['줄을 지웠는데 블록이 구멍으로 안 떨어져요.', 'I cleared a row, but the blocks did not fall into the holes.'],
      a: [
        '위의 줄은 모양 그대로 지운 줄 수만큼만 내려와요. 덮인 구멍은 그 위의 줄을 지워야 다시 열려요.',
        'The rows above move down as they are, by just the number cleared. A covered hole opens only when you clear the rows on top of it.',
      ],
    },
  ],
  tips: [
    [
      '한쪽 끝 한 줄만 비우고 나머지 아홉 칸을 평평하게 쌓으세요. 깊은 골이 둘이면 긴 막대가 모자라요.',
      'Leave one outer column empty and keep the other nine flat. With two deep wells you will run short of long bars.',
    ],
    [
      '바닥에 닿은 블록은 0.5초 뒤에 굳고, 옮기거나 돌리면 그 시간이 15번까지 새로 시작돼요. 이 틈에 처마 밑으로 밀어 넣을 수 있어요.',
      'A landed block locks after half a second, and moving or rotating it restarts that time up to 15 times. Use this to slide it under an overhang.',
    ],
    [
      '절반 넘게 쌓였다면 네 줄 욕심을 버리고 한두 줄씩 지워 높이부터 낮추세요.',
      'Once the jar is more than half full, forget about fours and clear what you can to bring the stack down.',
    ],
  ],
} satisfies Guide;

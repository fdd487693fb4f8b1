/*
 * Explains a one-tap tower stacking game to Korean and English readers as a single static object
 * with no logic of its own. One mechanic runs through the sections: what is cut from a block sets
 * the width of the next one, and a run of perfect drops is the way to win width back. The
 * difficulty figures, the streak rule and the answers about shrinking blocks all rest on it, so
 * they should be changed together. The default export carries the complete guide, with the
 * languages told apart by their place in each pair.
 */
import type { Guide } from '../kit/text.ts';

/**
 * The three levels use different tolerances, so one tap can have different results: a block 6
 * pixels off is perfect on Easy, where 7 is allowed, but gets cut on Normal at 5 and on Hard at 4.
 * Widening starts with the third perfect drop in a row. After two perfect drops and a cut the run
 * is back at zero, so three more are needed before the block grows, and it stops at its starting
 * width. The edge-watching tip holds because a new block is as wide as the floor it must cover.
 * Short steps sit on one line but are still Korean and English pairs.
 */
export default {
  titleName: ['스택 블록 쌓기 게임', 'Stack'],
  about: [
    [
      '좌우로 오가는 블록을 탭 한 번으로 멈춰 탑을 쌓는 타이밍 게임이에요. 아래층에서 벗어난 만큼 잘려 나가고, 다음 블록은 **잘리고 남은 너비**로 나와요.',
      'A one-tap timing game: stop a sliding block on top of your tower. Whatever overhangs is sliced off, and the next block is only **as wide as what is left**.',
    ],
    [
      '작은 실수가 쌓여 탑이 가늘어지지만 되돌릴 길도 있어요. 딱 맞게 놓는 퍼펙트를 이어 가면 블록이 다시 넓어져요.',
      'Small errors add up to a thin tower, but there is a way back. A run of perfect drops makes the block grow again.',
    ],
  ],
  steps: [
    ['블록이 탑 위를 좌우로 오가는 것을 지켜봐요.', 'Watch the block slide back and forth above the tower.'],
    [
      '아래층과 겹치는 순간 화면 아무 곳이나 탭해요. 한 층이 1점이에요.',
      'Tap anywhere as it lines up with the floor below. Each floor is one point.',
    ],
    [
      '거의 정확히 맞추면 퍼펙트가 되어 잘리지 않고 제자리에 붙어요.',
      'Get close enough and the drop is perfect: the block snaps into place and nothing is cut.',
    ],
    ['아래층에 조금도 걸치지 못하면 끝나요.', 'Miss the floor below completely and the round is over.'],
  ],
  levels: [
    '퍼펙트로 쳐 주는 오차는 쉬움 7, 보통 5, 어려움 4픽셀이에요. 블록은 층마다 빨라지다가 쉬움은 50층, 보통은 42층, 어려움은 36층에서 최고 속도가 돼요.',
    'A drop is perfect within 7 pixels on Easy, 5 on Normal and 4 on Hard. The block speeds up with every floor until floor 50 on Easy, 42 on Normal and 36 on Hard.',
  ],
  facts: [
    [
      '퍼펙트는 **세 번째 연속부터 매번** 블록을 조금씩 넓혀 줘요. 처음 너비보다 커지지는 않고, 추가 점수도 없어요.',
      '**From the third in a row, every perfect drop** widens the block a little, up to its starting width. Perfect drops earn no extra points.',
    ],
    [
      '시간 제한이 없어요. 누르지 않으면 블록은 같은 속도로 계속 오가요.',
      'There is no time limit. Until you tap, the block keeps sliding at the same speed.',
    ],
    [
      '판마다 한 번, 놓친 층부터 이어서 쌓을 수 있어요. 블록 너비는 그대로예요.',
      'Once per round you can continue from the floor you missed. The block keeps its width.',
    ],
  ],
  mistakes: [
    {
      q: ['늘 조금씩 늦게 멈춰요.', 'I always stop the block slightly late.'],
      a: [
        '블록은 손을 뗄 때가 아니라 화면에 닿을 때 멈춰요. 겹친 것을 보고 누르면 이미 늦으니, 다가오는 속도를 보고 겹칠 순간에 맞춰 누르세요.',
        'The block stops when your finger lands, not when it lifts. If you wait to see it line up you are already late, so watch it approach and time your tap to meet it.',
      ],
    },
    {
      q: ['퍼펙트를 여러 번 했는데 블록이 안 커져요.', 'I have had several perfect drops but the block does not grow.'],
      a: [
        '중간에 한 번이라도 잘리면 연속 횟수가 0으로 돌아가요. 아직 처음 너비 그대로일 때도 더 커지지 않아요.',
        'A single cut resets the run to zero. A block that still has its starting width cannot grow either.',
      ],
    },
  ],
  tips: [
    [
      '블록 전체가 아니라 **아래층의 한쪽 모서리**만 보세요. 두 블록은 너비가 같아서 한쪽이 맞으면 반대쪽도 맞아요.',
      'Watch **one edge of the floor below**, not the whole block. Both are the same width, so if one edge lines up, so does the other.',
    ],
    [
      '새 블록은 왼쪽과 오른쪽에서 번갈아 나와요. 자신 없는 방향이면 한 번 보내고 돌아올 때 누르세요.',
      'New blocks come from the left and the right in turn. If one direction suits you better, let the block pass and catch it on the way back.',
    ],
    [
      '잘린 조각이 늘 블록이 가던 쪽에서 떨어지면 늦게, 오던 쪽에서 떨어지면 일찍 누르고 있는 거예요.',
      'If the offcuts keep falling on the far side, you are tapping late. If they fall on the side the block came from, you are early.',
    ],
  ],
} satisfies Guide;

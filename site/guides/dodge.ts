/*
 * Carries the guide to the wall-dodging game, written as Korean and English pairs in one object
 * that is checked against Guide. The text follows a round from the first drag to the crash, then
 * explains how difficulty grows and how to read the walls ahead. Timings and ratios are part of
 * the sentences, so they do not follow a change in the game's settings by themselves. No position
 * needs drawing, which is why there is no figure import.
 */
import type { Guide } from '../kit/text.ts';

/**
 * The gap has a smallest width but the speed has no ceiling, and that is why the text can promise
 * that each run ends. At 2.6 ball diameters, a centered ball still has 0.8 of a diameter free on
 * either side, which is the margin behind the advice to aim for the middle. With the 1.35 ratio, a
 * finger moving 100 units carries the ball 135, so crossing the full width takes about three
 * quarters of it. Continuing clears the walls but keeps the speed, so it does not make the game
 * easier again.
 */
export default {
  about: [
    [
      '위에서 내려오는 벽마다 틈이 하나씩 있어요. 공을 좌우로 옮겨 그 틈으로 빠져나가면 되는, 손가락 하나로 하는 피하기 게임이에요.',
      'Every wall that comes down the screen has one gap. Slide the ball left and right to slip through it, all with one finger.',
    ],
    [
      '벽은 점점 빨라지고 촘촘해지고, 틈은 좁아지다가 나중에는 좌우로 흔들려요. **속도에는 상한이 없어서** 언젠가는 부딪혀요. 그때까지 몇 개를 지나느냐가 기록이에요.',
      'The walls get faster and closer together, and the gaps narrow and then begin to sway. **The speed has no limit**, so you will crash in the end. Your record is the number of walls you pass first.',
    ],
  ],
  steps: [
    [
      '화면 아무 곳이나 누른 채 좌우로 끌어요. 공은 위아래로는 움직이지 않아요.',
      'Press anywhere and drag sideways. The ball never moves up or down.',
    ],
    ['다가오는 벽의 틈 아래에 공을 맞춰요.', 'Line the ball up below the gap in the next wall.'],
    ['벽 하나를 완전히 지나면 1점이에요.', 'Each wall you fully clear is one point.'],
    ['공이 벽에 조금이라도 닿으면 끝나요.', 'The slightest touch of a wall ends the round.'],
  ],
  levels: [
    '흔들리는 틈은 쉬움에서 33초쯤, 보통에서 20초, 어려움에서 4초쯤 지난 뒤부터 섞여 나와요. 어려움은 보통의 15초째 속도로 출발해요.',
    'Swaying gaps can appear after about 33 seconds on Easy, 20 on Normal and about 4 on Hard. Hard starts at the speed that Normal reaches after 15 seconds.',
  ],
  facts: [
    [
      '공은 손가락보다 1.35배 멀리 움직여요. 엄지를 화면 끝까지 뻗지 않아도 돼요.',
      'The ball travels 1.35 times as far as your finger, so your thumb need not reach across the whole screen.',
    ],
    [
      '틈은 가장 좁아져도 공 지름의 2.6배예요. 흔들리는 틈은 점점 늘어 열에 여섯이 돼요.',
      'Even the narrowest gap is 2.6 times as wide as the ball. Swaying gaps become more common until they make up about six in ten.',
    ],
    [
      '판마다 한 번 이어서 할 수 있어요. 앞에 있던 벽은 사라지지만 속도는 그대로예요.',
      'You can continue once per round. The walls ahead are removed, but the speed stays where it was.',
    ],
  ],
  mistakes: [
    {
      q: ['틈에 들어갔는데 부딪혔대요.', 'I was inside the gap and still crashed.'],
      a: [
        '벽에는 두께가 있어서 틈 안에서 옆으로 움직이면 옆면에 닿아요. 점수가 오르는 것을 신호로 다음 틈으로 출발하세요.',
        'Walls have thickness, and moving sideways inside a gap runs you into its edge. Take the point you score as the signal to leave for the next gap.',
      ],
    },
    {
      q: ['손가락을 틈 아래에 댔는데 공이 안 와요.', 'I put my finger under the gap but the ball stayed put.'],
      a: [
        '공은 누른 자리로 오는 것이 아니라 끈 만큼 움직여요. 손가락을 떼지 말고 계속 끌어 주세요.',
        'The ball moves as you drag; it does not jump to where you press. Keep your finger down and slide.',
      ],
    },
  ],
  tips: [
    [
      '공이 아니라 **한두 개 앞의 벽**을 보세요. 다음 틈은 거의 늘 다른 자리에 나오니 가만히 있어서는 지나갈 수 없어요.',
      'Look at **the next wall or two**, not at the ball. The next gap is nearly always somewhere else, so sitting still will not work.',
    ],
    [
      '틈이 넓을 때는 다음 틈과 가까운 쪽으로 지나가면 옮길 거리가 줄어요. 좁아진 뒤에는 한가운데만 노리세요.',
      'While gaps are wide, pass on the side nearer the next one to shorten your move. Once they are narrow, aim only for the middle.',
    ],
    [
      '흔들리는 틈은 양 끝에서 느려지고 가운데에서 가장 빨라요. 지금 자리보다 움직이는 쪽으로 조금 앞서 기다리세요.',
      'A swaying gap is slowest at the ends of its swing and fastest in the middle. Wait a little ahead of it, on the side it is moving toward.',
    ],
  ],
} satisfies Guide;

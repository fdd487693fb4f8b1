/*
 * Tells players how a vertical shooter works, from dragging the ship to the way difficulty and
 * firepower grow. It is a single object of Korean and English pairs with a `titleName` pair on
 * top, and importing it has no effect beyond creating that object. Two scales run through the text
 * and should not be mixed up: enemies change with elapsed time, whereas missiles improve with
 * score. The level descriptions and the warning about tougher purple ships follow the first scale,
 * and the missile thresholds follow the second.
 */
import type { Guide } from '../kit/text.ts';

/**
 * The second missile comes at 350 points and the third at 900, which equals 35 and 90 pink ships
 * at 10 points each. Purple ships start at four hits, and on Normal they gain one hit per 10
 * seconds after the third minute, so 3 minutes 30 seconds adds three hits while the reward stays
 * at 40. That fixed reward is the reason given for dodging them late in a round. The half second
 * quoted for four hits holds for a single missile stream, so it depends on both the firing rate
 * and the starting hit count. Continuing is limited to once per round.
 */
export default {
  titleName: ['스타 슈터 슈팅 게임', 'Star Shooter'],
  about: [
    [
      '위에서 쏟아지는 적 우주선을 격추하는 세로 슈팅 게임이에요. 미사일은 저절로 나가고 적은 총을 쏘지 않아요. 위험한 것은 **적과 부딪히는 것** 하나뿐이에요.',
      'A vertical shooter in which enemy ships pour down from above. Your missiles fire by themselves and the enemies never shoot back. The only danger is **a collision**.',
    ],
    [
      '적은 시간이 갈수록 많아지고 빨라지지만, 내 화력은 점수가 올라야 세져요. 느긋한 초반에 얼마나 잡아 두느냐가 후반을 정해요.',
      'Enemies grow faster and more numerous with time, but your firepower grows only with your score. What you shoot down in the calm opening decides how the rest goes.',
    ],
  ],
  steps: [
    [
      '화면 아무 곳이나 끌어 우주선을 움직여요. 위아래로도 움직일 수 있어요.',
      'Drag anywhere on the screen to move your ship, up and down as well as sideways.',
    ],
    [
      '적의 바로 아래로 가면 미사일이 맞아요. 분홍색 적은 10점, 좌우로 흔들리는 노란색 적은 20점이에요.',
      'Get underneath an enemy and your missiles do the rest. Pink ships are worth 10 points and the weaving yellow ones 20.',
    ],
    [
      '커다란 보라색 적은 처음에는 네 발을 맞혀야 터지고 40점이에요. 남은 체력은 머리 위 눈금에 보여요.',
      'The big purple ships take four hits at first and are worth 40. The pips above them show how many hits are left.',
    ],
    ['적과 부딪히면 그때까지의 점수가 기록이 돼요.', 'When you hit an enemy, your score so far becomes the result.'],
  ],
  levels: [
    '보통에서는 10초 뒤부터 노란색 적, 25초 뒤부터 보라색 적이 섞여요. 쉬움은 같은 변화가 더 천천히 오고, 어려움은 세 종류가 처음부터 나와요.',
    'On Normal, yellow ships join after 10 seconds and purple ones after 25. Easy goes through the same changes more slowly, and Hard has all three from the start.',
  ],
  facts: [
    [
      '미사일은 **350점에서 두 줄, 900점에서 세 줄**이 돼요. 세 줄일 때 양옆 미사일은 비스듬히 퍼져요.',
      'You fire **two missiles from 350 points and three from 900**. With three, the outer pair fans out.',
    ],
    [
      '보통에서는 **3분이 지나면 보라색 적이 10초마다 한 발씩 더 단단해져요**. 쉬움은 5분, 어려움은 2분쯤부터예요. 점수는 그대로 40점이니, 눈금이 많은 적은 피하세요.',
      'On Normal, **after three minutes purple ships take one more hit for every further 10 seconds**. This starts after five minutes on Easy and about two on Hard. They are still worth 40, so dodge those with many pips.',
    ],
    [
      '화면 아래로 지나간 적은 벌점이 없어요. 오래 버틴 것만으로 받는 점수도 없어요.',
      'An enemy that gets past you costs nothing, and merely surviving earns nothing.',
    ],
    [
      '판마다 한 번 이어서 할 수 있어요. 화면의 적이 모두 사라지고 2초 동안 부딪혀도 괜찮아요.',
      'You can continue once per round. The screen is cleared of enemies and you are safe for two seconds.',
    ],
  ],
  mistakes: [
    {
      q: ['손가락에 가려서 우주선이 안 보여요.', 'My finger hides the ship.'],
      a: [
        '우주선을 직접 누를 필요가 없어요. 손가락이 움직인 방향으로 따라가니 우주선에서 떨어진 빈 곳을 잡고 끄세요.',
        'You do not have to touch the ship. It follows the motion of your finger, so drag on an empty spot away from it.',
      ],
    },
    {
      q: ['보라색 적을 쏘다가 그대로 부딪혀요.', 'I get rammed by a purple ship while shooting it.'],
      a: [
        '미사일이 한 줄일 때는 네 발을 맞히는 데 0.5초쯤 걸려요. 이미 가까이 왔다면 40점은 버리고 옆으로 비키세요.',
        'With a single missile, four hits take about half a second. If it is already close, give up the 40 points and step aside.',
      ],
    },
  ],
  tips: [
    [
      '평소에는 화면 맨 아래에 머무세요. 적을 보고 피할 시간도, 미사일을 맞힐 시간도 가장 길어요.',
      'Stay at the bottom of the screen. That gives you the most time both to dodge and to land hits.',
    ],
    [
      '노란색 적은 쫓아가지 말고 흔들리는 폭의 가운데에서 기다리세요. 스스로 미사일 줄기를 가로질러요.',
      'Do not chase a yellow ship. Wait in the middle of its swing and it will cross your stream of fire.',
    ],
    [
      '미사일은 앞으로만 나가요. 내 높이까지 내려온 적은 잡을 수 없으니, 그쪽으로 움직이기 전에 지나가게 두세요.',
      'Missiles only go forward. An enemy level with you can no longer be shot, so let it pass before you move that way.',
    ],
  ],
} satisfies Guide;

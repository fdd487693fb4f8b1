/*
 * Explains a three-lap top-down race against three AI cars, centred on when to steer and when to
 * release. The exported object is static text in Korean and English pairs, grouped by the question
 * a reader would have: what it is, how to play, how levels differ, exact figures, common trouble,
 * advice. The drift gauge links most of these groups, since the steps introduce it, the facts give
 * its timings, and the answers explain how it is lost. Those passages have to agree whenever one
 * of them is edited.
 */
import type { Guide } from '../kit/text.ts';

/**
 * Three press times form one ordered scale spread over two sections: about 0.3 seconds starts a
 * drift, 0.5 of sliding turns the gauge yellow, and 1.1 turns it red. Letting go before the first
 * boost stage gives nothing, and overlapping presses count as braking and empty the gauge. The
 * speed figures are relative to normal top speed: taking that as 100, a boost gives 130, grass 50
 * and a curb 92. The four-minute limit ends a race without a record, so it belongs with the
 * statement that the record is a finishing time and not a place.
 */
export default {
  about: [
    [
      '위에서 내려다보는 코스를 AI 차 세 대와 함께 3바퀴 도는 레이싱 게임이에요. 가속은 저절로 되니 **언제 꺾고 언제 손을 뗄지**만 정하면 돼요.',
      'A top-down race over three laps against three AI cars. The car accelerates by itself, so all you decide is **when to steer and when to let go**.',
    ],
    [
      '급한 코너에서 한쪽을 꾹 누르면 차가 미끄러지며 게이지가 차고, 손을 떼는 순간 부스트가 터져요. 기록으로 남는 것은 등수가 아니라 완주 시간이에요.',
      'Hold one side through a sharp corner and the car slides, filling a gauge that turns into a boost the moment you let go. Your record is your finishing time, not your place.',
    ],
  ],
  steps: [
    [
      '신호등이 초록색이 되면 네 대 가운데 마지막 자리에서 출발해요.',
      'When the lights turn green, you start from the last of the four grid slots.',
    ],
    [
      '화면 왼쪽 절반을 누르면 왼쪽으로, 오른쪽 절반을 누르면 오른쪽으로 꺾어요. 양쪽을 함께 누르면 브레이크예요.',
      'Press the left half of the screen to steer left and the right half to steer right. Press both to brake.',
    ],
    [
      '속도가 붙었을 때 한쪽을 계속 누르면 드리프트가 시작돼요. 아래 게이지가 흰 눈금을 넘은 뒤 손을 떼면 부스트예요.',
      'Keep one side pressed at speed to start a drift. Let go once the gauge has passed its white mark, and you get a boost.',
    ],
    [
      '3바퀴를 돌아 결승선을 지나면 완주 시간과 가장 빠른 바퀴가 나와요.',
      'Cross the line after three laps to see your time and your fastest lap.',
    ],
  ],
  levels: [
    '쉬움은 길이 넓은 공원 순환로, 보통은 항구 서킷, 어려움은 길이 가장 좁은 산등성이 코스예요. 내 차의 성능은 같고, AI 차만 난이도를 따라 빨라져요.',
    'Easy is the wide Park Loop, Normal the Harbor Circuit and Hard the narrow Ridge Course. Your car is the same on all three, but the AI cars get faster.',
  ],
  facts: [
    [
      '부스트는 두 단계예요. 0.5초쯤 미끄러지면 게이지가 노래지고, 1.1초쯤이면 빨개지면서 더 길고 센 부스트가 나가요.',
      'Boosts come in two strengths. The gauge turns yellow after about 0.5 seconds of sliding, and red after about 1.1 seconds for a longer, harder kick.',
    ],
    [
      '부스트 중에는 최고 속도가 30% 올라가고, **잔디에서는 절반**으로 떨어져요. 길 가장자리 연석에서는 8%만 줄어요.',
      'A boost raises your top speed by 30%, and **grass halves it**. The curbs at the edge of the road cost only 8%.',
    ],
    [
      '노란 화살표 판은 공원 순환로에 2개, 다른 두 코스에 3개 있고 자리가 바뀌지 않아요.',
      'The Park Loop has two yellow arrow pads and the other tracks have three. They are always in the same places.',
    ],
    [
      '4분 안에 완주하지 못하면 기록 없이 끝나요.',
      'If you have not finished after four minutes, the race ends without a record.',
    ],
  ],
  mistakes: [
    {
      q: ['드리프트를 했는데 부스트가 안 나가요.', 'I drifted but got no boost.'],
      a: [
        '게이지가 흰 눈금에 닿기 전에 손을 뗐거나 브레이크가 걸린 거예요. 반대쪽을 누르기 전에 먼저 손을 떼세요. 두 손가락이 잠깐만 겹쳐도 브레이크가 되어 모은 게이지가 사라져요.',
        'You let go before the white mark, or you braked. Lift one thumb before you press with the other: even a brief overlap counts as braking and empties the gauge.',
      ],
    },
    {
      q: ['완만한 커브에서 자꾸 안쪽 잔디로 들어가요.', 'I keep running onto the inside grass in gentle bends.'],
      a: [
        '0.3초쯤만 눌러도 드리프트가 시작되어 차가 더 급하게 돌아요. 완만한 커브는 짧게 톡톡 끊어 누르세요.',
        'A press of about 0.3 seconds already starts a drift, which turns the car more sharply. Take gentle bends with short taps.',
      ],
    },
  ],
  tips: [
    [
      '부스트는 **차 머리가 향한 쪽**으로 나가요. 머리가 다음 직선을 가리킬 때 손을 떼세요.',
      'A boost fires **where the nose is pointing**. Let go when the car faces down the next straight.',
    ],
    [
      '꺾는 동안에는 속도가 조금씩 깎여요. 직선에서는 손을 떼고 있는 것이 가장 빨라요.',
      'Steering scrubs off a little speed. On a straight, hands off is fastest.',
    ],
    [
      '게이지를 채우려다 잔디에 빠지면 손해예요. 먼저 길을 벗어나지 않고 완주한 다음, 가장 급한 코너부터 드리프트를 넣어 보세요.',
      'A boost is not worth a trip across the grass. Learn to finish without leaving the road, then add drifts, starting with the tightest corner.',
    ],
  ],
} satisfies Guide;

/*
 * Contains the guide to the tap-to-fly game, with Korean and English side by side in each pair.
 * One fact, that a flap has a fixed height from the point of the tap, is stated first, and the
 * later answers and tips rest on it: tap low in the gap, break a long fall early, keep a steady
 * beat. If flaps ever varied in height, those passages would have to change together. The object
 * is plain data with no figures.
 */
import type { Guide } from '../kit/text.ts';

/**
 * Two limits are given and should stay distinct. The gaps stop narrowing at 43, 32 or 29 points
 * depending on the level, while the speed goes on rising to 60, so the claim that nothing gets
 * harder holds only from the later one. The stress on an immediate restart after continuing
 * matters because the first step says that the bird waits for a tap, and here it does not. One tap
 * every 0.6 seconds is a rate of 100 a minute, the baseline for both climbing and sinking.
 */
export default {
  about: [
    [
      '가만두면 떨어지는 새를 탭으로 띄워 기둥 사이로 날려 보내는 게임이에요. 조작은 탭 하나지만 첫 10점까지가 만만치 않아요.',
      'Keep a falling bird in the air with taps and steer it between the pillars. There is only one control, yet the first ten points are harder than they look.',
    ],
    [
      '비결은 **날갯짓의 높이가 늘 같다**는 데 있어요. 세게 누르든 오래 누르든, 얼마나 빨리 떨어지던 중이든 누른 자리에서 똑같은 만큼 떠올라요.',
      'The secret is that **every flap is the same height**. However hard or long you press, and however fast you were falling, the bird rises the same distance from where you tapped.',
    ],
  ],
  steps: [
    [
      '새는 첫 탭을 할 때까지 제자리에서 기다려요. 준비되면 화면을 탭해요.',
      'The bird hovers until your first tap. Start when you are ready.',
    ],
    ['탭하면 떠오르고 그대로 두면 점점 빨리 떨어져요.', 'Tap to rise. Left alone, the bird falls faster and faster.'],
    ['위아래 기둥 사이를 지날 때마다 1점이에요.', 'Each pair of pillars you pass is one point.'],
    ['기둥이나 땅에 닿으면 끝나요.', 'Touch a pillar or the ground and the round ends.'],
  ],
  levels: [
    '점수가 오를수록 틈이 좁아지다가 쉬움은 43점, 보통은 32점, 어려움은 29점에서 멈춰요. 새가 뜨고 떨어지는 느낌은 세 난이도가 같아요.',
    'The gaps narrow as you score, until 43 points on Easy, 32 on Normal and 29 on Hard. The bird rises and falls the same way on all three.',
  ],
  facts: [
    [
      '속도는 60점까지만 올라요. 그 뒤로는 더 어려워지지 않아서 집중력 싸움이 돼요.',
      'The speed rises only until 60 points. After that nothing gets harder, and it is a test of concentration.',
    ],
    [
      '화면 맨 위에 닿아도 끝나지 않지만, 기둥 위로 넘어갈 수는 없어요.',
      'Touching the top of the screen is harmless, but you cannot fly over a pillar.',
    ],
    [
      '판마다 한 번 이어서 할 수 있어요. 기둥이 치워지고 새는 화면 가운데에서 **곧바로** 다시 날아요.',
      'You can continue once per round. The pillars are cleared and the bird flies on **at once** from mid-screen.',
    ],
  ],
  mistakes: [
    {
      q: ['자꾸 위쪽 기둥에 머리를 부딪혀요.', 'I keep hitting the upper pillar.'],
      a: [
        '틈 한가운데나 그 위에서 누르고 있는 거예요. 새는 누른 자리에서 위로만 가니, 틈의 아래쪽까지 내려온 뒤에 누르세요.',
        'You are tapping at or above the middle of the gap. A flap only goes up from where you tap, so let the bird sink to the lower part first.',
      ],
    },
    {
      q: ['낮은 틈으로 내려가다가 아래 기둥에 떨어져요.', 'I crash into the lower pillar when diving to a low gap.'],
      a: [
        '오래 떨어질수록 빨라져서 누를 순간이 짧아져요. 앞 기둥을 벗어나자마자 내려가기 시작하고, 틈에 닿기 전에 한 번 눌러 속도를 끊으세요.',
        'The longer you fall, the faster you go and the less time you have to tap. Start down as soon as you clear the last pillar, and flap once before the gap to break the fall.',
      ],
    },
  ],
  tips: [
    [
      '**0.6초에 한 번쯤** 누르면 같은 높이를 유지해요. 이 박자를 기준으로 오를 때는 빠르게, 내려갈 때는 한 박 쉬세요.',
      '**About one tap every 0.6 seconds** holds your height. Tap faster than that to climb, and skip a beat to descend.',
    ],
    [
      '아래 기둥의 윗면을 바닥이라고 생각하고, 그 바로 위에서 통통 튀듯 지나가세요.',
      'Think of the top of the lower pillar as a floor, and bounce along just above it.',
    ],
    [
      '다음 틈이 높으면 지금 틈을 올라가면서, 낮으면 내려가면서 빠져나오세요.',
      'Leave a gap on the way up if the next one is higher, and on the way down if it is lower.',
    ],
  ],
} satisfies Guide;

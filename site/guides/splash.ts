/*
 * Describes a three-against-three water gun game to players, in Korean and English, through one
 * default-exported constant. The text moves from the goal, holding the central flower bed, to the
 * controls, then to exact figures, and finally to advice that follows from those figures. Many
 * values are quoted as numbers typed into the sentences and are not read from any game settings
 * here, so a balance change does not reach the guide by itself. Both halves of a language pair
 * repeat the same figures and need the same edit.
 */
import type { Guide } from '../kit/text.ts';

/**
 * Some figures are phrased differently in the two languages but must agree: Porong's range is
 * "1.4배 넘게" in Korean and "over 40% farther" in English. Extra players speed up the bloom less
 * than proportionally, 34 seconds alone against about 28 for two and 24 for three, so these times
 * can't be derived by dividing 34. The match limit of 150 seconds is enough for a lone player's
 * full bloom, but time spent contested adds nothing to either side. That is why the tip about
 * standing on the rim works. Character names and the three-way comparisons of health, speed and
 * hits to charge recur across sections, so keep their order consistent.
 */
export default {
  about: [
    [
      '숲속 동물 셋이 한 팀이 되어 물총을 쏘는 3:3 실시간 게임이에요. 한 판은 길어야 2분 30초이고, 흠뻑 젖어도 3초 뒤에 출발점에서 다시 나와요.',
      'Two teams of three woodland animals fight it out with water guns in real time. A match lasts two and a half minutes at most, and if you get soaked you are back at your start three seconds later.',
    ],
    [
      '승부는 많이 맞힌 쪽이 아니라 **가운데 꽃밭을 오래 차지한 쪽**이 가져가요. 물총은 상대를 꽃밭에서 몰아내는 도구일 뿐이에요.',
      'The match goes not to the better shots but to **the team that holds the flower bed** in the middle. Your water gun is just a way to drive the others out.',
    ],
  ],
  steps: [
    [
      '캐릭터를 골라요. 도토리는 빠른 연사, 송송은 울타리를 넘는 물풍선, 포롱은 멀리 가는 물줄기를 써요.',
      'Pick a character. Dotori fires rapidly, Songsong lobs balloons over fences, and Porong has a long-range jet.',
    ],
    [
      '화면 왼쪽을 끌어서 걸어요. 오른쪽을 누르면 가까운 적을 알아서 겨누고, 끌면 끈 방향으로 쏴요. PC에서는 W A S D로 걷고 마우스로 쏴요.',
      'Drag on the left half of the screen to walk. Press the right half to fire at the nearest enemy, or drag there to aim yourself. On a PC, walk with W A S D and fire with the mouse.',
    ],
    [
      '꽃밭에 우리 팀만 서 있는 동안 꽃이 피어요. 상대가 한 명이라도 들어오면 양쪽 다 멈춰요.',
      'Your flowers bloom while only your team stands in the bed. As soon as one enemy steps in, both teams stop scoring.',
    ],
    [
      '물을 맞혀서 소나기 버튼이 다 차면 눌러서 필살기를 써요. PC에서는 스페이스예요.',
      'Hits charge the Downpour button. When it is full, press it for your special attack, or press Space on a PC.',
    ],
  ],
  levels: [
    '난이도가 오를수록 상대 AI가 더 정확하고 빠르게 쏘고 소나기도 일찍 써요. 우리 팀 AI의 실력은 늘 같아요.',
    'At higher levels the opposing AI aims better, reacts sooner and is quicker to use its Downpour. Your AI teammates are equally good at every level.',
  ],
  facts: [
    [
      '꽃밭을 100% 피우는 데 혼자서는 34초, 둘이면 약 28초, 셋이면 약 24초가 걸려요. 한번 핀 꽃은 꽃밭을 빼앗겨도 줄지 않아요.',
      'A full bloom takes 34 seconds alone, about 28 with two of you and about 24 with three. What has bloomed stays, even when you lose the bed.',
    ],
    [
      '체력은 송송 175, 도토리 140, 포롱 120이에요. 걸음은 반대로 포롱이 가장 빠르고 송송이 가장 느려요.',
      'Songsong has 175 health, Dotori 140 and Porong 120. Speed runs the other way: Porong is the fastest and Songsong the slowest.',
    ],
    [
      '소나기는 도토리가 16번, 송송이 6번, 포롱이 5번 맞히면 다 차요. 흠뻑 젖어 쉬는 동안에도 모아 둔 양은 그대로예요.',
      'A Downpour takes 16 hits to charge for Dotori, 6 for Songsong and 5 for Porong. You keep your charge when you are knocked out.',
    ],
    [
      '온라인 방의 빈자리는 AI가 채워서 늘 3:3으로 해요. 20초 동안 조작이 없으면 돌아올 때까지 AI가 대신 움직여요.',
      'Online, the AI fills the empty seats, so it is always three against three. After 20 seconds without input it also plays for you until you are back.',
    ],
  ],
  mistakes: [
    {
      q: ['훨씬 많이 맞혔는데 졌어요.', 'We landed far more hits and still lost.'],
      a: [
        '쓰러뜨린 횟수는 승패와 상관이 없어요. 도망가는 적을 쫓아간 사이 꽃밭에 남은 한 명이 꽃을 피웠을 거예요.',
        'Knockouts do not count toward the result. While you chased someone across the field, one enemy probably stayed in the bed and scored.',
      ],
    },
    {
      q: ['계속 쏘는데 하나도 안 맞아요.', 'I keep firing and nothing lands.'],
      a: [
        '자동 조준은 적이 지금 있는 자리를 겨누고, 사이에 울타리가 있어도 그대로 쏴요. 옆으로 달리는 적은 오른쪽을 끌어서 가는 길 앞쪽에 쏘세요.',
        'Auto-aim points at where the enemy is now, even with a fence in between. Against someone running sideways, drag to aim ahead of them.',
      ],
    },
    {
      q: ['덤불에 숨었는데 들켰어요.', 'They found me in a bush.'],
      a: [
        '쏘고 나서 1초 동안, 맞은 직후, 그리고 적이 바로 옆에 왔을 때는 보여요. 덤불은 물을 막아 주지도 않아요.',
        'You show for a second after you fire, just after you are hit, and whenever an enemy comes close. A bush does not stop water either.',
      ],
    },
  ],
  tips: [
    [
      '밀리고 있을 때는 **꽃밭 가장자리에 발만 걸쳐도** 상대의 꽃이 멈춰요. 팀원이 돌아올 때까지 그렇게 버티세요.',
      'When you are outnumbered, **just standing inside the rim** of the bed stops their bloom. Hold on there until your teammates return.',
    ],
    [
      '2.5초 동안 쏘지도 맞지도 않으면 체력이 차올라요. 울타리 뒤로 피했다면 손을 떼고 기다리세요.',
      'Health returns once you have neither fired nor been hit for 2.5 seconds. When you duck behind a fence, take your thumb off the trigger.',
    ],
    [
      '송송의 물풍선은 떨어진 곳 둘레의 적을 모두 적셔요. 적이 꽃밭에 모였을 때 소나기를 쓰세요.',
      "Songsong's balloons soak everyone near where they land. Save the Downpour for when the enemy bunches up in the bed.",
    ],
    [
      '포롱은 다른 둘보다 1.4배 넘게 멀리 쏴요. 팀원이 꽃밭을 밟고 있다면 밖에서 거리를 두고 쏘고, 울타리 뒤의 적은 소나기로 꿰뚫으세요.',
      'Porong shoots over 40% farther than the other two. While a teammate holds the bed, fire from outside it, and use the Downpour to pierce a fence.',
    ],
  ],
} satisfies Guide;

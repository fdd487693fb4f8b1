/*
 * Describes a two-paddle ball game to players in Korean and English, covering control, scoring,
 * the computer opponent and keyboard play for two. The module evaluates to a single constant
 * object and has no state or side effects. The sections lean on each other: the rule that the
 * contact point alone sets the angle, given at the start, is what the later answers and tips build
 * on. A change to that rule would therefore touch several sections, in both languages.
 */
import type { Guide } from '../kit/text.ts';

/**
 * `satisfies Guide` checks the literal at compile time while the export keeps its own inferred
 * type. That check covers shape and not meaning, so figures that belong together must be kept in
 * step by hand. The opponent's delay falls from 0.3 to 0.2 to 0.12 seconds as the level rises.
 * Ball speed climbs to 2.2 times the serving speed at 22 hits, then stays there until a point
 * resets it. The 3% paddle gain can matter at most four times in a match, because the player's
 * fifth point ends it. One English string uses double quotes since it contains an apostrophe.
 */
export default {
  about: [
    [
      '위아래 두 패들이 공 하나를 주고받는 탁구 게임이에요. 공이 상대 패들 뒤로 빠지면 1점이고, 듀스 없이 5점을 먼저 내면 끝나요.',
      'Two paddles, one at the top and one at the bottom, knock a ball back and forth. Get it past the other paddle for a point. Five points win, with no deuce.',
    ],
    [
      '공이 돌아가는 각도는 **패들의 어디에 맞았는지**만으로 정해져요. 가운데로 받으면 똑바로, 끝으로 받으면 그쪽으로 크게 꺾여요.',
      'The angle of a return depends only on **where the ball meets the paddle**. The middle sends it straight, and either end sends it sharply to that side.',
    ],
  ],
  steps: [
    [
      '화면 아무 데나 누르고 좌우로 끌어요. 패들은 손가락보다 조금 더 많이 움직여요.',
      'Press anywhere and drag left or right. The paddle moves a little farther than your finger does.',
    ],
    [
      '공은 가운데에서 저절로 출발해요. 첫 공은 나에게, 그다음부터는 점수를 잃은 쪽으로 가요.',
      'The ball is served automatically from the center: first to you, then to whoever lost the last point.',
    ],
    [
      '옆 벽에 튕기는 것까지 보고 공이 올 자리에 패들을 갖다 대요.',
      'Allow for bounces off the side walls, and put the paddle where the ball will arrive.',
    ],
    [
      '받아칠 때마다 공이 빨라지고, 점수가 나면 처음 속도로 돌아가요.',
      'The ball speeds up with every hit, and starts slow again after each point.',
    ],
  ],
  levels: [
    '쉬움은 공이 출발하고 0.3초 뒤에, 보통은 0.2초, 어려움은 0.12초 뒤에 움직여요. 난이도가 높을수록 패들이 빠르고 떨어질 자리도 덜 틀려요.',
    'Easy starts moving 0.3 seconds after your return, Normal after 0.2 and Hard after 0.12. Higher levels also have a faster paddle and misjudge the ball less.',
  ],
  facts: [
    [
      '랠리가 22번 이어지면 공은 처음의 2.2배 속도가 되고, 그보다 더 빨라지지는 않아요.',
      'After 22 hits the ball travels at 2.2 times its serving speed, and it gets no faster.',
    ],
    [
      '패들 맨 끝으로 받으면 공이 정면에서 약 54도 꺾여 나가요. 패들을 움직이면서 쳐도 회전은 걸리지 않아요.',
      'The very end of the paddle sends the ball off about 54 degrees from straight. Moving the paddle as you hit adds no spin.',
    ],
    ['AI의 패들은 내가 1점을 낼 때마다 3%씩 빨라져요.', "The AI's paddle gets 3% faster for each point you score."],
    [
      'PC 한 대로 둘이 할 때는 아래쪽이 A와 D, 위쪽이 ← → 키를 써요.',
      'With two players at one keyboard, the bottom paddle uses A and D, and the top one the arrow keys.',
    ],
  ],
  mistakes: [
    {
      q: ['다 받아 내는데 점수가 안 나요.', 'I return everything and never score.'],
      a: [
        '패들 가운데로만 받으면 공이 똑바로 가서 AI가 거의 놓치지 않아요. AI는 공이 빠르고 비스듬할수록 떨어질 자리를 크게 틀려요.',
        'Returns from the middle of the paddle go straight, and the AI hardly ever misses those. The faster and more slanted the ball, the more it misjudges.',
      ],
    },
    {
      q: ['벽에 튕긴 공을 자꾸 놓쳐요.', 'I keep missing balls that come off the wall.'],
      a: [
        '공을 따라 벽까지 갔다가 돌아오면 늦어요. 공은 벽에 들어간 각도 그대로 나오니, 튕기기 전에 도착할 자리로 먼저 가세요.',
        'If you follow the ball to the wall, you are late coming back. It leaves the wall at the angle it came in, so head for the landing spot before it bounces.',
      ],
    },
  ],
  tips: [
    [
      '공이 느린 랠리 초반에 끝으로 받는 감을 잡고, 빨라진 뒤에는 **가운데와 끝의 중간쯤**으로 받으세요. 각도는 나오면서 헛칠 위험이 적어요.',
      'Try the ends of the paddle while the ball is slow. Once it is fast, hit **halfway between the middle and the end**: you still get an angle, with room for error.',
    ],
    [
      'AI는 공을 넘긴 뒤 가운데로 돌아가서 기다려요. 공이 좌우 구석에 떨어지게 보내야 가장 많이 뛰어요.',
      'The AI returns to the middle after every shot, so a ball that arrives in a corner makes it run the farthest.',
    ],
    [
      '나도 받아친 뒤에는 가운데로 돌아오세요. 손가락은 공을 가리지 않는 패들 아래쪽에 두는 게 좋아요.',
      'Go back to the middle after your own shots too, and keep your finger below the paddle, where it cannot hide the ball.',
    ],
  ],
} satisfies Guide;

/*
 * Supplies the help text for the air hockey game as one constant object, with no functions and no
 * shared state. The text is held in pairs, Korean first and English second, so only the position
 * in a pair tells the languages apart. Two strings have the same type in either order, which means
 * a swapped pair would still compile. The sections run from what the game is, through how to play,
 * to exact behaviour and advice, and a consumer reads them from the default export. The Guide
 * import is type-only, so it disappears at compile time and loading the module just builds the
 * literal.
 */
import type { Guide } from '../kit/text.ts';

/**
 * Nesting differs between the sections: levels is a single Korean and English pair, while about,
 * steps, facts and tips are lists of such pairs, and a mistakes entry holds one pair for the
 * question and one for the answer. The figures are plain prose, so a change to a game rule has to
 * be carried into both languages by hand. Some depend on each other: with five goals to win and
 * 2–3% more AI speed per goal, the AI is roughly 8–12% faster when you play for the fifth, which
 * is why the text calls the last goal the hardest.
 */
export default {
  about: [
    [
      '미끄러운 테이블 위에서 둥근 채(말렛)로 퍽을 쳐 상대 골문에 넣는 게임이에요. 말렛은 내 쪽 절반에서만 움직이고, 공격과 수비를 그 하나로 다 해요.',
      'Strike a puck across a slick table and into the other goal. Your mallet stays in your own half, and it has to do both the attacking and the defending.',
    ],
    [
      '퍽이 날아가는 방향은 **말렛의 어느 쪽에 닿았는지**가, 빠르기는 휘두른 속도가 정해요. 세게 치는 것보다 퍽 뒤에 자리를 잡는 것이 먼저예요.',
      '**Where the puck meets the mallet** decides its direction, and your swing decides its speed. Getting behind the puck matters more than hitting it hard.',
    ],
  ],
  steps: [
    [
      '화면을 누른 채 끌면 아래쪽 말렛이 따라와요. 손가락에 가리지 않도록 말렛은 손끝보다 조금 앞에 있어요.',
      'Hold and drag to move the bottom mallet. It rides a little ahead of your fingertip so that you can see it.',
    ],
    [
      '퍽 뒤로 돌아간 다음, 보내고 싶은 방향으로 밀어 치세요.',
      'Move around behind the puck, then swing through it in the direction you want it to go.',
    ],
    [
      '골이 나면 골을 먹은 쪽 진영에 퍽이 새로 놓여요.',
      'After a goal, the puck is placed in the half of the player who conceded.',
    ],
    [
      '5골을 먼저 넣거나 3분이 지났을 때 앞서 있으면 이겨요. 동점이면 다음 골로 끝나는 골든골이에요.',
      'Score five goals first, or lead when the three minutes are up. If the score is tied, the next goal wins.',
    ],
  ],
  levels: [
    '쉬움은 퍽을 0.3초쯤 늦게 보고 겨냥도 거칠어요. 보통과 어려움은 더 빨리 움직이고 벽에 튕길 길을 더 잘 읽으며, 가끔 벽을 맞혀서 쏴요.',
    'Easy sees the puck about 0.3 seconds late and aims loosely. Normal and Hard move faster, read rebounds better and sometimes shoot off a wall.',
  ],
  facts: [
    [
      'AI는 내가 골을 넣을 때마다 2~3%씩 빨라져요. 마지막 한 골이 가장 어려워요.',
      'The AI gets 2–3% faster with every goal you score, so the last one is the hardest.',
    ],
    [
      '퍽은 1초마다 속도가 절반 가까이 줄어요. 벽을 여러 번 맞힌 슛은 골문 앞에서 힘이 빠져요.',
      'The puck loses nearly half its speed every second. A shot that zigzags between the walls arrives with little left.',
    ],
    [
      '폰 하나로 둘이 할 때는 손가락을 처음 댄 쪽 절반의 말렛을 잡아요. 손가락이 가운데 선을 넘어도 상대 말렛을 건드리지 않아요.',
      'With two players on one device, a finger takes the mallet of the half where it first touched down, and keeps it even if it strays over the center line.',
    ],
    [
      '온라인 대결에서 연결이 끊기거나 45초 동안 조작이 없으면 져요. 시계 옆의 ms 숫자는 서버까지 다녀오는 시간이에요.',
      'Online you lose if your connection drops, or after 45 seconds without input. The figure in ms beside the clock is your round trip to the server.',
    ],
  ],
  mistakes: [
    {
      q: ['자꾸 자책골을 넣어요.', 'I keep scoring own goals.'],
      a: [
        '퍽이 말렛보다 뒤에 있을 때 곧장 돌아오면 퍽을 내 골문으로 치게 돼요. 옆으로 크게 돌아서 골문 앞부터 막으세요.',
        'If the puck is behind your mallet and you rush straight back, you knock it in yourself. Go around it, and cover the goal first.',
      ],
    },
    {
      q: ['슛을 하고 나면 바로 골을 먹어요.', 'I concede right after my own shots.'],
      a: [
        '정면으로 센 슛은 상대 말렛에 맞고 그대로 돌아와요. 치고 난 말렛을 가운데 선에 두지 말고 곧바로 골문 앞으로 데려오세요.',
        'A hard, straight shot comes straight back off the other mallet. Do not leave yours at the center line: bring it back to your goal as part of the swing.',
      ],
    },
  ],
  tips: [
    [
      '수비할 때는 **골문 한가운데에서 말렛 하나만큼 앞**에 서서 좌우로 조금씩만 움직이세요.',
      "Defend from **one mallet's width in front of the middle of your goal**, with small moves to either side.",
    ],
    [
      '빠른 퍽은 바로 받아치지 말고 말렛을 살짝 뒤로 빼며 받으세요. 느려진 퍽은 원하는 곳으로 칠 수 있어요.',
      'Cushion a fast puck by drawing the mallet back as it arrives. A slow puck is one you can aim.',
    ],
    [
      'AI는 퍽을 조금 늦게 따라와요. 퍽을 한쪽으로 몰고 가서 AI를 끌어낸 뒤, 가까운 옆 벽을 맞히거나 반대쪽 구석으로 빠르게 치세요.',
      'The AI follows the puck with a delay. Take the puck to one side to draw it over, then shoot quickly for the far corner or off the near wall.',
    ],
    [
      'AI는 내 말렛이 비워 둔 쪽 구석을 즐겨 노려요. 한쪽에 치우쳐 서 있지 마세요.',
      'The AI likes to aim at the corner that your mallet leaves open, so do not wait off center.',
    ],
  ],
} satisfies Guide;

/*
 * Describes a paddle-and-ball brick game to the player, as constant Korean and English text pairs
 * with no code to run. One rule carries much of the advice: the point of contact on the paddle
 * alone sets the outgoing direction. The introduction states it, the steps apply it, and an answer
 * and a tip draw consequences from it, so if that rule changed, these passages would all need
 * rewriting. The Guide type is imported for checking only, and the default export is the whole
 * interface of the module.
 */
import type { Guide } from '../kit/text.ts';

/**
 * otherNames is a list of alternative names, not a language pair, so a single Korean string is
 * complete here. Several numbers are relative or linked. Paddle widths are given against Normal,
 * so Easy is 1.2 and Hard 0.85 of that width. A tough brick pays 20 for two hits, the same 10 per
 * hit as an ordinary one. Three lives and one continue with a single life allow four lost balls in
 * a round at most. Double asterisks enclose the key phrase in both languages, so an edit should
 * keep the opening and closing marks in each string.
 */
export default {
  otherNames: ['블록깨기'],
  about: [
    [
      '패들로 공을 받아 올려 위쪽 벽돌을 모두 깨는 게임이에요. 아이템 없이 공 하나와 목숨 세 개로 겨루고, 스테이지는 끝없이 이어져요.',
      'Bounce a ball off your paddle to break every brick above. There are no power-ups: just one ball, three lives and an endless run of stages.',
    ],
    [
      '공이 튀는 방향은 날아온 각도와 상관없이 **패들의 어디에 맞았는지**로만 정해져요. 이것만 알면 받아 내기만 하던 공을 겨눠서 보낼 수 있어요.',
      'Where the ball goes depends only on **which part of the paddle it hits**, not on the angle it came in at. Once you know that, you can aim instead of just surviving.',
    ],
  ],
  steps: [
    [
      '화면을 좌우로 끌어 패들을 옮기고, 손을 떼어 공을 쏴요.',
      'Drag sideways to move the paddle, and lift your finger to launch the ball.',
    ],
    [
      '내려오는 공을 패들로 받아요. 가운데에 맞으면 곧게, 끝에 맞을수록 그쪽으로 비스듬히 날아가요.',
      'Return the ball with the paddle. The middle sends it straight up; the nearer an end it lands, the more it angles that way.',
    ],
    [
      '보통 벽돌은 10점, 두 번 맞혀야 깨지는 벽돌은 20점이에요.',
      'An ordinary brick is worth 10 points, and one that takes two hits is worth 20.',
    ],
    [
      '벽돌을 다 깨면 다음 스테이지로 가고, 공을 세 번 놓치면 끝나요.',
      'Clear all the bricks to reach the next stage. Lose the ball three times and the round ends.',
    ],
  ],
  levels: [
    '패들은 보통에 비해 쉬움이 20% 넓고 어려움이 15% 좁아요. 공의 처음 속도와 최고 속도도 다르고, 벽돌 배치는 같아요.',
    "The paddle is 20% wider on Easy and 15% narrower on Hard. The ball's starting and top speeds differ too, while the bricks are the same.",
  ],
  facts: [
    [
      '1스테이지는 5줄이고 4스테이지의 8줄까지 늘어요. 2스테이지부터 맨 위에 단단한 줄이, 3스테이지부터 중간에 빈자리가 생겨요.',
      'Stage 1 has five rows, growing to eight by stage 4. Tough rows appear at the top from stage 2, and holes in the wall from stage 3.',
    ],
    [
      '공은 스테이지가 오를 때뿐 아니라 **시간이 흐르는 만큼** 빨라져요. 공을 쏘지 않고 있는 동안에도 시간은 가요.',
      'The ball speeds up not only with each stage but also **as time passes**, even while it rests on the paddle.',
    ],
    [
      '공이 6초 넘게 벽돌을 못 맞히면 벽에서 튀는 각도가 조금 바뀌고, 15초가 넘으면 벽돌 쪽으로 꺾여요.',
      'After six seconds without touching a brick, the ball bounces off walls at a slightly changed angle. After 15, it is steered toward a brick.',
    ],
    [
      '스테이지를 깨도 목숨은 늘지 않아요. 다 잃으면 판마다 한 번, 목숨 하나로 이어서 할 수 있어요.',
      'Clearing a stage gives no lives back. When they are gone you can continue once, with a single life.',
    ],
  ],
  mistakes: [
    {
      q: ['패들을 밀면서 쳐도 공이 그쪽으로 안 가요.', 'Sweeping the paddle into the ball does not send it that way.'],
      a: [
        '패들의 움직임은 공에 전해지지 않아요. 오른쪽으로 보내려면 패들의 오른쪽 부분으로 받으세요.',
        "The paddle's motion is not passed on to the ball. To send it right, catch it on the right part of the paddle.",
      ],
    },
    {
      q: ['준비가 안 됐는데 공이 나가요.', 'The ball launches before I am ready.'],
      a: [
        '손을 떼는 것이 발사예요. 공을 놓쳤거나 스테이지를 깬 뒤에는 손가락을 댄 채 자리를 잡으세요. 쉬고 싶으면 일시정지를 쓰세요.',
        'Lifting your finger is the launch. After a lost ball or a cleared stage, keep it down while you get into position, and use pause if you want a rest.',
      ],
    },
  ],
  tips: [
    [
      '한쪽 끝 세로줄을 먼저 뚫어 공을 벽돌 위로 올려 보내세요. 천장과 벽돌 사이에서 튀며 단단한 줄을 알아서 깨 줘요.',
      'Tunnel through one outer column and send the ball above the wall. It rattles against the ceiling and breaks the tough rows for you.',
    ],
    [
      '패들 끝으로 받으면 60도까지 눕지만 놓치기도 쉬워요. 공이 빨라진 뒤에는 가운데에서 조금만 벗어나게 받으세요.',
      'The very end of the paddle gives angles of up to 60 degrees, but is easy to miss with. Once the ball is fast, catch it just off center.',
    ],
    [
      '공을 따라다니지 말고, 옆벽에 튄 뒤 떨어질 자리에 먼저 가 있으세요.',
      'Do not shadow the ball. Work out where it will land after the side wall, and be there first.',
    ],
  ],
} satisfies Guide;

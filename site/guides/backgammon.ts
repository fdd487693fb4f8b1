/*
 * Holds the backgammon help text as a constant object of Korean and English pairs, covering the
 * rules, the way this version of the game behaves, two worked positions and playing advice. It has
 * no logic of its own: dice odds and point numbers were worked out beforehand and appear as prose.
 * Terms introduced early, such as the bar, the home board and a point held by two checkers, are
 * relied on by the later answers and tips, so the sections read best in the order given. The only
 * import is a type, used to check the object's shape during compilation and absent at run time.
 */
import type { Guide } from '../kit/text.ts';

/**
 * otherNames is not a language pair like the entries below it: both of its strings are Korean
 * alternative names. The two cases carry only a title and text, with no figure, so the numbers
 * must be clear from the words. For the opening 3 and 1, points are counted from the bearing-off
 * end: 8−3 = 5 and 6−1 = 5, so two checkers meet on point 5, leaving two on point 8 and four on
 * point 6. No checker stands alone, which is the reason the move is praised.
 */
export default {
  otherNames: ['백가몬', '서양 쌍륙'],
  about: [
    [
      '주사위 두 개를 굴려 말 15개를 24칸의 길을 따라 내 홈으로 옮기고, 먼저 모두 빼내는 쪽이 이기는 경주예요. 두 사람의 말이 서로 반대 방향으로 달려서 길에서 계속 마주쳐요.',
      "A race with two dice: bring your fifteen checkers around 24 points into your home board, then be first to bear them all off. The two sides run in opposite directions, so they keep getting in each other's way.",
    ],
    [
      '**혼자 있는 말은 잡히고, 둘 이상 모인 칸은 상대가 설 수 없는 벽**이 돼요. 눈은 운이지만 그 눈으로 어디에 벽을 세울지는 실력이에요.',
      '**A lone checker can be hit, while two or more make a point where your opponent cannot land.** The roll is luck. What you build with it is skill.',
    ],
  ],
  steps: [
    [
      '처음에 주사위를 하나씩 굴려 높은 쪽이 그 두 눈으로 먼저 움직여요. 그다음부터는 차례마다 두 개를 굴려요.',
      'Each side rolls one die, and the higher starts with those two numbers. After that you roll both dice on your turn.',
    ],
    [
      '말을 누르고 갈 칸을 눌러요. 두 눈은 한 말에 차례로 써도, 두 말에 나눠 써도 돼요. 같은 눈이 나오면 네 번 움직여요.',
      'Tap a checker, then its destination. Play the two dice one after the other, with one checker or two. A double is played four times.',
    ],
    [
      '상대 말이 하나뿐인 칸에 서면 그 말을 잡아 판 가운데의 ‘바’에 올려요. 바에 있는 말은 상대 홈으로 다시 들어와야 다른 말을 움직일 수 있어요.',
      "Landing on a lone enemy checker sends it to the bar. A checker on the bar must re-enter in the opponent's home board before any other may move.",
    ],
    [
      '15개가 모두 마지막 여섯 칸(홈)에 들어오면 눈에 맞춰 빼내요. 가장 먼 말보다 큰 눈이 나오면 그 말을 빼요.',
      'With all fifteen on your last six points, bear them off by the dice. A number higher than you need takes off your rearmost checker.',
    ],
  ],
  levels: [
    '쉬움은 세 번에 한 번쯤 아무렇게나 움직여요. 보통은 가끔만 실수하고, 어려움은 혼자 남는 말의 위험과 이어진 벽을 가장 꼼꼼히 따져요.',
    'Easy plays about one turn in three at random. Normal slips only now and then. Hard takes the most care over exposed checkers and rows of points.',
  ],
  facts: [
    [
      '주사위는 어느 난이도에서나 양쪽에 똑같이 무작위예요. AI는 다음 눈을 미리 알지 못해요.',
      'The dice are equally random for both sides at every level, and the AI does not know the next roll.',
    ],
    [
      '더블링 큐브 없이 한 판으로 끝나요. 개먼과 백개먼은 결과에 표시되지만 전적에는 똑같이 1승이에요.',
      'A match is a single game with no doubling cube. A gammon or backgammon is shown in the result, but counts as one win like any other.',
    ],
    [
      '되돌리기는 그 차례의 처음으로 돌아가요. **마지막 눈까지 쓰면 차례가 바로 넘어가서** 되돌릴 수 없어요.',
      'Undo goes back to the start of your turn. **Playing the last die ends the turn at once**, and then it is too late.',
    ],
    ['온라인 대결은 한 차례에 60초예요.', 'Online you have 60 seconds per turn.'],
  ],
  cases: [
    {
      title: ['첫 눈이 3과 1이라면', 'An opening 3 and 1'],
      text: [
        '빼내는 쪽에서부터 칸을 세면 처음에 6번 칸에 말 다섯, 8번 칸에 말 셋이 있어요. 8번에서 3칸, 6번에서 1칸을 가면 둘이 5번 칸에서 만나요. 혼자 남는 말 없이 홈에 벽이 하나 늘어나는, 가장 좋은 출발로 꼽히는 수예요.',
        'Counting from where you bear off, you start with five checkers on point 6 and three on point 8. Play the 3 from point 8 and the 1 from point 6, and they meet on point 5. You gain a home point and leave nothing exposed, which is widely held to be the best start there is.',
      ],
    },
    {
      title: ['말 하나를 혼자 두어야 한다면', 'When you must leave a checker alone'],
      text: [
        '사이에 벽이 없을 때, 상대 말에서 6칸 떨어진 말은 주사위 36가지 중 17가지에 잡혀요. 바로 1칸 앞이면 11가지, 7칸이나 8칸이면 6가지, 11칸이면 2가지예요. 7칸 이상 떨어뜨리고, 그럴 수 없다면 차라리 바짝 붙이세요.',
        'With nothing in between, a checker six points from an enemy is hit by 17 of the 36 rolls. One point away it is hit by 11, seven or eight away by 6, and eleven away by 2. Stay at least seven away, or failing that, get as close as you can.',
      ],
    },
  ],
  mistakes: [
    {
      q: ['갈 수 있어 보이는 칸이 표시되지 않아요.', 'A move that looks legal is not offered.'],
      a: [
        '두 눈을 다 쓸 방법이 있으면 그렇게 써야 하고, 하나만 쓸 수 있으면 큰 눈을 써야 해요. 두 눈을 합친 칸은 한 눈씩 두 번 움직여서 가요.',
        'You must play both dice if there is any way to, and the larger if only one can be played. To move the total of both, play one die and then the other.',
      ],
    },
    {
      q: ['빼내던 중에 갑자기 못 빼게 됐어요.', "I was bearing off, and now I can't."],
      a: [
        '말 하나가 잡혔을 거예요. 그 말이 한 바퀴 돌아 홈에 다시 들어올 때까지는 뺄 수 없어요. 내 홈에 상대 말이 남아 있으면 뒤쪽 칸부터 혼자 남는 말 없이 비우세요.',
        'One of your checkers was hit, and nothing comes off until it is home again. While an enemy waits in your home board, clear your points from the rear without leaving singles.',
      ],
    },
  ],
  tips: [
    [
      '벽을 **빈틈없이 이어서** 세우세요. 여섯 칸이 이어지면 그 뒤의 상대 말은 어떤 눈으로도 넘지 못해요.',
      'Make your points **in an unbroken row**. No roll gets a checker past six in a row.',
    ],
    [
      '화면의 남은 거리를 비교하세요. 내 숫자가 작으면 싸움을 피해 달리고, 크면 뒤의 두 말을 남겨 잡을 기회를 기다려요.',
      'Compare the two pip counts on screen. If yours is lower, avoid contact and run. If it is higher, keep two checkers back and wait for a shot.',
    ],
    [
      '초반부터 말을 홈 맨 안쪽 1, 2번 칸에 넣지 마세요. 뒤로는 못 가서 벽을 만드는 데 다시 쓸 수 없어요.',
      'Do not bury checkers on your 1 and 2 points early. They cannot go back, so they are lost to your blockade.',
    ],
  ],
} satisfies Guide;

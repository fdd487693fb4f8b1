/*
 * Presents five in a row under Renju rules as plain data, so the only import is a type and nothing
 * from it runs. The object has no cases section, and shapes are described in words or with a short
 * row of symbols inside a string. Text comes in Korean and English pairs, and the same rule is
 * told from several sides: the steps state what is forbidden to Black, the facts say how the board
 * shows it, and the mistakes explain its consequences. A change to a rule therefore has to be
 * carried through those sections in both languages.
 */
import type { Guide } from '../kit/text.ts';

/**
 * The win conditions differ by color: a row of six wins for White but is an overline for Black,
 * who needs exactly five. The split three ●●○● counts as open because filling its gap gives four
 * in a row with both ends free, and one reply can block only one end. A four together with an open
 * three wins for a similar reason: the opponent must answer the four, and the three then becomes
 * an open four. The Korean level text counts single stones, which the English calls half-moves, so
 * eight means four by each side. Some English strings use double quotes because they contain
 * apostrophes.
 */
export default {
  about: [
    [
      '15줄 판에 흑과 백이 번갈아 돌을 놓아 가로, 세로, 대각선으로 다섯 알을 먼저 잇는 게임이에요. 돌은 움직이지도 잡히지도 않아요.',
      'Black and White take turns placing stones on a 15×15 board, and the first to get five in a row across, down or diagonally wins. Stones are never moved or captured.',
    ],
    [
      '먼저 두는 흑이 크게 유리해서, 모라솔은 **흑에게만 금수가 있는 렌주룰**을 써요. 흑은 4와 3을 한 수로 만드는 4-3을 노리고, 백은 흑의 금수 자리를 이용해요.',
      'Moving first is a big advantage, so Morasol uses **the Renju rules, which forbid some moves to Black alone**. Black aims to make a four and a three with one stone. White tries to turn the forbidden points against Black.',
    ],
  ],
  steps: [
    [
      '놓을 곳을 누르면 돌이 미리 보이고, 같은 곳을 한 번 더 누르면 놓여요.',
      'Tap a point to preview your stone, and tap it again to play.',
    ],
    [
      '양쪽이 트인 셋(열린 3)은 다음 수에 막을 수 없는 넷이 돼요. 상대가 만들면 바로 막으세요.',
      'Three in a row with room at both ends is an open three. It becomes an unstoppable four next move, so block it at once.',
    ],
    [
      '흑은 한 수로 열린 3을 둘 만들거나(3-3), 4를 둘 만들거나(4-4), 여섯 알 이상을 이을 수 없어요(장목).',
      'Black may not make two open threes (3-3) or two fours (4-4) with one stone, or a row of six or more (an overline).',
    ],
    [
      '흑은 정확히 다섯 알, 백은 다섯 알 이상을 이으면 이겨요.',
      'Black wins with exactly five in a row, White with five or more.',
    ],
  ],
  levels: [
    '쉬움은 4는 막지만 열린 3은 자주 놓쳐요. 보통은 열린 3을 막고 내 응수까지 살피고, 어려움은 최대 여덟 수 앞을 읽어요.',
    'Easy blocks a four but often overlooks an open three. Normal blocks those and weighs your reply. Hard reads up to eight half-moves ahead.',
  ],
  facts: [
    [
      '내가 흑이면 금수 자리에 ×가 보여요. 눌러도 돌이 놓이지 않고 이유만 알려 주니 **실수로 반칙패를 당하지 않아요.**',
      'When you play Black, forbidden points are marked with a cross. Tapping one only tells you why, so **you never lose by an accidental foul**.',
    ],
    [
      '규칙을 3수 교환 · 5수 2타로 바꾸면 한 사람이 처음 세 알을 놓고 상대가 색을 골라요. 다섯째 수는 흑이 낸 두 곳 중에서 백이 골라요.',
      'In the swap opening, one player places the first three stones and the other chooses a color. Black then offers two points for the fifth stone, and White picks one.',
    ],
    [
      '온라인 대결은 한 수에 40초이고, 같은 규칙을 고른 사람끼리 만나요.',
      'Online you have 40 seconds per move, and are matched with someone who chose the same rules.',
    ],
  ],
  mistakes: [
    {
      q: ['셋이 이어져 있지도 않은데 3-3이래요.', 'It says 3-3, but my stones are not even adjacent.'],
      a: [
        '한 칸 띄어 놓인 셋(●●○●에서 ○가 빈 자리)도 그 틈을 메우면 열린 4가 되니 열린 3이에요. 상대의 띈 3도 똑같이 막아야 해요.',
        "Three stones with one gap among them are an open three as well, because filling the gap makes an open four. Your opponent's split threes need blocking for the same reason.",
      ],
    },
    {
      q: ['백의 4를 막아야 하는데 그 자리가 금수예요.', "I have to block White's four, but the point is forbidden."],
      a: [
        '막는 수라도 금수에는 둘 수 없어요. 백이 노리는 승리 방법이 바로 그거예요. ×가 생기면 그곳을 지나는 백의 줄을 미리 끊으세요.',
        "A forbidden point stays forbidden even as a block, and that is one of White's ways to win. When a cross appears, cut any white line through it early.",
      ],
    },
  ],
  tips: [
    [
      '**4는 아껴 두세요.** 상대가 꼭 막아야 하는 수라서, 열린 3과 함께 만들 때 쓰면 그대로 승리예요. 그냥 쓰면 상대 돌만 하나 늘어요.',
      '**Save your fours.** They must be answered, so a four made together with an open three wins. Played for nothing, it just hands your opponent a stone.',
    ],
    [
      '열린 3을 막을 때는 양쪽 중 내 돌과 이어지거나 상대 돌이 더 많은 쪽을 막으세요.',
      'Block an open three at the end that works with your own stones, or where your opponent has more of theirs.',
    ],
    [
      '3을 서둘러 만들기보다 열린 2를 여러 방향으로 깔아 두세요. 두 줄이 만나는 빈 점이 승부처가 돼요.',
      'Lay out open twos in several directions before you make a three. The empty point where two of them cross is where games are won.',
    ],
    [
      '백은 3-3도 둘 수 있어요. 흑의 공격을 막으면서 내 열린 2 두 개가 만나는 점을 찾으세요.',
      'White may play 3-3. While you defend, watch for a point that turns two of your open twos into threes.',
    ],
  ],
} satisfies Guide;

/*
 * Supplies the chess guide as static data: paired Korean and English prose plus two board figures
 * built by grid while the module is being loaded. The text moves from the goal and the controls to
 * special rules, then to two positions in which one move decides the outcome, and ends with
 * questions and advice. Limits such as search depth and seconds per move are typed into the
 * sentences rather than computed, so a changed setting needs an edit in both languages. The Guide
 * import is for types only and leaves nothing behind at run time.
 */
import { grid } from '../kit/grid.ts';
import type { Guide } from '../kit/text.ts';

/**
 * Uppercase letters are White and lowercase Black, with Black's back rank in the top row. A cell
 * can carry a mark and a label at once, as A does in both boards. In the fork, the knight goes
 * from d5 to c7 and hits a8 and e8. In the second, the queen on c1 needs an empty c file: on c8
 * she checks a8 and covers b8 while the king on b6 guards a7 and b7, which is mate. On c7 she
 * still covers b8 but not a8, hence stalemate. Moving one piece can break either caption.
 */
export default {
  about: [
    [
      '저마다 여섯 종류의 기물 16개를 움직여, 상대 킹을 **피할 수 없는 공격(체크메이트)**에 빠뜨리면 이기는 게임이에요. 기물을 더 많이 잡아도 킹이 갇히면 져요.',
      'Each side has sixteen pieces of six kinds, and wins by **attacking the enemy king so that it cannot escape**: checkmate. No lead in material helps once your own king is trapped.',
    ],
    [
      '기물을 누르면 갈 수 있는 칸이 모두 표시되고 규칙에 어긋나는 수는 둘 수 없어서, 행마를 다 외우지 않고도 시작할 수 있어요.',
      'Tapping a piece shows every square it can reach, and illegal moves are refused, so you can start before you know all the rules.',
    ],
  ],
  steps: [
    [
      '백이 먼저 둬요. 기물을 누르고, 표시된 칸 가운데 하나를 눌러요.',
      'White moves first. Tap a piece, then one of the marked squares.',
    ],
    [
      '룩은 직선, 비숍은 대각선, 퀸은 둘 다로 멀리 가요. 킹은 한 칸씩 가고, 나이트는 ㄱ자로 뛰어넘어요.',
      'Rooks slide straight, bishops diagonally and queens both ways. The king steps one square, and knights jump in an L.',
    ],
    [
      '폰은 앞으로 한 칸(처음에는 두 칸까지) 가고 대각선 앞의 기물을 잡아요. 끝 줄에 닿으면 바꿀 기물을 골라요.',
      'Pawns step forward one square, or two on their first move, and capture diagonally. On the last rank you choose what they become.',
    ],
    [
      '캐슬링은 킹을 누르고 룩 쪽으로 두 칸 떨어진 칸을 눌러요. 룩은 저절로 따라와요.',
      'To castle, tap the king and then the square two steps toward a rook. The rook follows by itself.',
    ],
    [
      '체크를 당하면 킹을 피하거나, 사이를 막거나, 공격하는 기물을 잡아야 해요. 셋 다 안 되면 체크메이트예요.',
      'In check you must move the king, block or capture the attacker. If you can do none of these, it is checkmate.',
    ],
  ],
  levels: [
    '쉬움은 내 응수까지만 보고 폰 한두 개쯤 손해인 수도 둬요. 보통은 세 수 앞을, 어려움은 1.6초 안에서 최대 여섯 수 앞을 봐요(양쪽 수를 합쳐서).',
    'Easy looks only as far as your reply and may give up a pawn or two. Normal looks three half-moves ahead, and Hard up to six, within 1.6 seconds.',
  ],
  facts: [
    [
      '같은 국면이 세 번 나오거나, 폰 이동도 잡기도 없이 양쪽이 50수씩 두면 **신청하지 않아도 바로 무승부**예요.',
      'A third repetition, or 50 moves each without a capture or a pawn move, is **a draw at once, with no need to claim it**.',
    ],
    [
      'AI는 외워 둔 오프닝 없이 첫 수부터 계산해서 둬요.',
      'The AI has no opening book. It calculates from the first move.',
    ],
    [
      '온라인 대결은 한 수에 90초이고, 상대에게 무승부를 제안할 수 있어요. 둔 수를 무를 수는 없어요.',
      'Online you have 90 seconds per move and can offer a draw. Moves cannot be taken back.',
    ],
  ],
  cases: [
    {
      title: ['나이트 포크', 'A knight fork'],
      text: [
        '백 차례예요. 나이트가 A로 뛰면 킹과 룩을 한꺼번에 공격해요. 나이트의 체크는 사이를 막을 수 없어서 흑은 킹을 옮겨야 하고, 백은 다음 수에 룩을 잡아요.',
        "White to move. From A the knight attacks the king and the rook together. A knight's check cannot be blocked, so the king has to move, and the rook falls next.",
      ],
      figure: grid(
        'chess',
        `r . .    .  k . . .
         p p .!:A .  . p p p
         . . .    .  . . . .
         . . .    N! . . . .
         . . .    .  . . . .
         . . .    .  . . . .
         P P .    .  . P P P
         . . .    .  . . K .`,
      ),
    },
    {
      title: ['체크메이트와 스테일메이트는 한 칸 차이', 'One square between mate and stalemate'],
      text: [
        '백 차례예요. 퀸이 A로 가면 체크메이트예요. 한 칸 덜 가서 × 자리에 서면 흑은 체크가 아닌데 둘 수가 없어요. 이것이 스테일메이트이고, 다 이긴 판이 무승부가 돼요.',
        'White to move. The queen mates on A. If it stops one short, on the cross, Black is not in check but has no move. That is stalemate, and a won game is drawn.',
      ],
      figure: grid(
        'chess',
        `k . .!:A . . . . .
         . . .?   . . . . .
         . K .    . . . . .
         . . .    . . . . .
         . . .    . . . . .
         . . .    . . . . .
         . . .    . . . . .
         . . Q!   . . . . .`,
      ),
    },
  ],
  mistakes: [
    {
      q: ['기물을 눌렀는데 갈 칸이 안 나와요.', 'I tap a piece and it has no moves.'],
      a: [
        '길이 막혔거나, 지금 체크인데 그 기물로는 풀 수 없거나, 그 기물이 비키면 킹이 공격받는 경우(핀)예요. 킹 때문이라면 킹이 깜빡여서 알려 줘요.',
        'It is blocked, it cannot answer a check, or it is pinned: moving it would expose your king. When the king is the reason, the king flashes.',
      ],
    },
    {
      q: ['캐슬링이 안 돼요.', "Why can't I castle?"],
      a: [
        '킹과 그 룩이 한 번도 움직이지 않았고 사이가 비어 있어야 해요. 체크 중이거나, 킹이 지나가거나 도착할 칸이 공격받고 있어도 안 돼요.',
        'The king and that rook must not have moved, and the squares between them must be empty. You also cannot castle out of, through or into check.',
      ],
    },
    {
      q: ['옆에 있던 폰이 내 폰을 잡았어요.', 'A pawn captured mine from beside it.'],
      a: [
        '앙파상이에요. 두 칸 전진해 상대 폰 바로 옆에 선 폰은, 바로 다음 수에 한해 한 칸만 간 것처럼 잡힐 수 있어요.',
        'That is en passant. A pawn that advances two squares and lands beside an enemy pawn can be taken as if it had moved one, on the very next move only.',
      ],
    },
  ],
  tips: [
    [
      '두기 전에 **상대의 마지막 수가 무엇을 노리는지**, 내가 갈 칸이 공격받고 있지 않은지 확인하세요.',
      "Before every move, ask **what your opponent's last move threatens**, and whether the square you are heading for is safe.",
    ],
    [
      '폰 1, 나이트와 비숍 3, 룩 5, 퀸 9로 세어 보고 맞바꾸세요. 앞서 있을 때는 같은 값끼리 바꿀수록 이기기 쉬워져요.',
      'Count a pawn as 1, a knight or bishop as 3, a rook as 5 and the queen as 9. When you are ahead, even trades bring the win closer.',
    ],
    [
      '처음 열 수 안에 가운데 폰을 밀고, 나이트와 비숍을 꺼내고, 캐슬링을 하세요.',
      'Use your first ten moves to push a center pawn, bring out the knights and bishops, and castle.',
    ],
    [
      '캐슬링한 킹은 자기 폰 세 개에 갇혀 끝 줄의 룩 하나에 질 수 있어요. 내 룩이 끝 줄을 떠나기 전에 폰 하나를 밀어 숨구멍을 내세요.',
      'A castled king behind three unmoved pawns can be mated by a single rook. Give it an escape square before your own rooks leave the back rank.',
    ],
  ],
} satisfies Guide;

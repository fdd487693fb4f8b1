/*
 * Holds the how-to-play texts of a four-stick race game as plain data: rules, odds, two worked
 * cases and advice. The sections lean on one another, since the odds in `facts` support the advice
 * in `tips`, and the step counts in `steps` support the sums in `cases`. A change to one rule
 * therefore has to be followed through the later sections, in both languages. There is no `levels`
 * entry, so the default described in `Guide` applies, and the cases carry text without a figure.
 */
import type { Guide } from '../kit/text.ts';

/**
 * Four even sticks give 2^4 = 16 equal outcomes: 6 gae, 4 geol, 3 do, and 1 each of back-do, yut
 * and mo. Gae and geol together make 10/16, or 62.5%, hence "over six in ten"; four ahead is hit
 * directly by yut at 1/16, one ahead by do at 3/16. A piece must pass the Finish, so the outer way
 * takes 21 steps. Geol after mo reaches the center with 4 left, while mo after geol stands on spot
 * 8 with 21 - 8 = 13 left, and 13 - 4 gives the nine in the title.
 */
export default {
  about: [
    [
      '윷가락 네 개를 던져 나온 만큼 말을 옮기고, 내 말을 모두 먼저 한 바퀴 돌려 내보내는 우리나라의 전통 놀이예요.',
      "Yut nori is Korea's traditional race game. Throw four sticks, move a piece by the result, and be first to bring all your pieces around the board and off it.",
    ],
    [
      '무엇이 나올지는 운이지만 **어느 말을, 어떤 순서로** 옮길지는 내가 정해요. 지름길에 세울지, 업고 갈지, 상대를 잡을지에 따라 같은 윷으로도 결과가 크게 달라져요.',
      'The throw is luck, but **which piece you move, and in what order**, is up to you. Shortcuts, stacking and captures make the same throws worth very different amounts.',
    ],
  ],
  steps: [
    [
      '윷 던지기를 눌러요. 도는 1칸, 개는 2칸, 걸은 3칸, 윷은 4칸, 모는 5칸을 가고, 빽도는 1칸 물러나요.',
      'Throw the sticks. Steps per throw: do 1, gae 2, geol 3, yut 4, mo 5. Back-do moves one step back.',
    ],
    [
      '윷이나 모가 나오면 한 번 더 던져요. 다 던진 뒤에 쓸 결과를 고르고, 말을 누르고, 빛나는 칸을 눌러요.',
      'Yut and mo earn another throw. When you have finished throwing, choose a result, tap a piece, then tap the glowing spot.',
    ],
    [
      '처음 두 모서리나 한가운데에 딱 멈춘 말은 다음에 지름길로 갈 수 있어요.',
      'A piece that stops exactly on one of the first two corners, or in the center, can take a shortcut on its next move.',
    ],
    [
      '내 말이 있는 칸에 서면 업어서 함께 가요. 상대 말이 있는 칸에 서면 그 말을 처음으로 돌려보내고 한 번 더 던져요.',
      'Land on your own piece and they travel on as a stack. Land on an opponent to send them back to the start and throw again.',
    ],
    [
      '마지막 칸인 참먹이를 지나쳐야 말이 나요. 눈이 남아도 괜찮아요.',
      'A piece is out once it moves past the Finish. You do not need an exact throw.',
    ],
  ],
  facts: [
    [
      '윷가락은 앞뒤가 반반으로 나와요. 16번 중 개가 6번, 걸이 4번, 도가 3번, 빽도와 윷과 모가 1번씩인 셈이고, 낙은 없어요.',
      'Each stick lands either way with equal chance. Out of 16 throws, expect six gae, four geol, three do, and one each of back-do, yut and mo. A throw is never a foul.',
    ],
    [
      '빽도는 말이 **지나온 길로** 물러나요. 판 위에 말이 없으면 그냥 버려져요.',
      'Back-do retraces **the way the piece came**. With no piece on the board, it is simply discarded.',
    ],
    [
      'AI의 실력은 하나예요. 팀전 2:2는 같은 편이 말 4개를 함께 쓰고, 친선이라 기록되지 않아요.',
      'The AI has a single strength. In a 2v2 game, partners share four pieces, and the result is not recorded.',
    ],
    [
      '온라인 방에서 30초 안에 던지거나 옮기지 않으면 AI가 대신 해요.',
      'In an online room, the AI throws or moves for you if you take more than 30 seconds.',
    ],
  ],
  cases: [
    {
      title: ['모와 걸, 순서에 따라 아홉 칸 차이', 'Mo and geol: the order is worth nine steps'],
      text: [
        '새 말에 모를 먼저 쓰면 첫 모서리에 서고, 이어서 걸로 지름길을 타 한가운데에 서요. 나기까지 4칸이 남아요. 걸을 먼저 쓰면 모서리를 지나쳐 여덟째 칸에 서고, 바깥길로 13칸이 남아요.',
        'Play mo first with a new piece and it stops on the first corner, from where geol takes it to the center, 4 steps from going out. Play geol first and it runs past the corner to the eighth spot, with 13 steps left around the outside.',
      ],
    },
    {
      title: ['도 다음의 빽도', 'Do, then back-do'],
      text: [
        '도로 첫 칸에 선 말에 빽도를 쓰면 대기 자리가 아니라 참먹이로 물러나요. 한 바퀴를 다 돈 것과 같아서, 잡히지만 않으면 다음에 앞으로 가는 어떤 눈으로도 나요.',
        'A piece on the first spot that gets back-do does not leave the board: it steps back onto the Finish. That is as good as a full lap, and unless it is caught, any forward throw takes it out.',
      ],
    },
  ],
  mistakes: [
    {
      q: ['모서리를 지났는데 지름길로 안 가요.', 'I reached a corner but got no shortcut.'],
      a: [
        '지나가는 것으로는 안 되고 딱 멈춰야 해요. 한가운데도 마찬가지여서, 첫 모서리에서 온 말이 가운데를 지나치면 먼 쪽 모서리로 가요.',
        'Passing is not enough: the move has to end there. The same goes for the center, so a piece from the first corner that overshoots it heads for the far corner.',
      ],
    },
    {
      q: ['업은 말이 한꺼번에 잡혔어요.', 'My whole stack was caught at once.'],
      a: [
        '업은 말은 다시 나눌 수 없고 잡힐 때도 함께 잡혀요. 상대의 대기 말도 첫 다섯 칸을 노린다는 걸 잊지 마세요.',
        'A stack cannot be split again, and it is caught as one. Remember that pieces still waiting to start threaten the first five spots.',
      ],
    },
  ],
  tips: [
    [
      '상대 말의 **두세 칸 앞에는 서지 마세요.** 개와 걸이 열 번 중 여섯 번 넘게 나와요. 네 칸 앞이 한 칸 앞보다도 안전해요.',
      '**Do not stop two or three steps ahead** of an opponent: gae and geol make up over six throws in ten. Four ahead is safer than one ahead.',
    ],
    [
      '결과가 여럿이면 잡는 수부터 찾으세요. 남은 결과는 그대로 둔 채 한 번 더 던져요.',
      'With several results in hand, look for a capture first. You throw again and keep the rest.',
    ],
    [
      '상대 말을 앞지를지 망설여진다면 다른 말을 옮기세요. 뒤에서 쫓는 말이 잡을 기회를 가져요.',
      'If a move would only just overtake an opponent, move another piece. The piece behind is the one that gets to capture.',
    ],
  ],
} satisfies Guide;

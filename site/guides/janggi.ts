/*
 * Builds one constant object that explains the board game in Korean and English, from the first
 * move to scoring, and exports it as the module's default. It holds data only: there are no
 * functions and no state, and the import is type-only, so it leaves no trace at run time. Readable
 * text sits in pairs with Korean first and English second, and the entries lean on one another:
 * the point totals in the facts feed the worked endgame, and the pass and bikjang rules come back
 * in the mistakes and tips. The numbers are literal text, so a rule change has to be carried
 * through both languages by hand.
 */
import type { Guide } from '../kit/text.ts';

/**
 * The scores must stay consistent with each other. With chariot 13, cannon 7, horse 5, elephant 3,
 * guard 3 and soldier 2, a full side is 26 + 14 + 10 + 6 + 6 + 10 = 72, and Han's 1.5 makes 73.5.
 * In the bikjang case Cho has 13 + 7 + 5 + 6 + 4 = 35 and Han 13 + 7 + 3 + 6 + 6 = 35, hence 36.5
 * against 35. Cho's total is always whole and Han's always ends in a half, so they can't tie. The
 * tip holds because 13 beats 7 + 5 = 12. Korean says 졸 for Cho's soldiers and 병 for Han's.
 */
export default {
  titleName: ['장기 게임', 'Janggi (Korean Chess)'],
  about: [
    [
      '초(초록)와 한(빨강)이 16개씩의 기물로 상대 궁을 노리는 우리나라의 보드게임이에요. 궁이 장군을 피할 수 없게 되는 **외통**을 만들면 이겨요.',
      "Janggi is Korea's chess. Cho (green) and Han (red) have sixteen pieces each, and the aim is to **checkmate the enemy general**, who may never leave his palace.",
    ],
    [
      '시작할 때 마와 상의 자리를 직접 고르고, 둘 수가 마땅치 않으면 한 수 쉴 수도 있어요. 외통이 나지 않은 판은 남은 기물의 점수로 가려요.',
      'You choose where your horses and elephants start, and you may pass a turn. A game that ends without checkmate is decided by the value of the pieces left.',
    ],
  ],
  steps: [
    [
      '한이 먼저, 초가 나중에 네 가지 상차림 중 하나를 골라요. 첫 수는 초가 둬요.',
      'Han picks one of four setups, then Cho does. Cho makes the first move.',
    ],
    [
      '기물을 누르고 표시된 자리를 눌러요. 차(車)는 직선으로 멀리 가고, 포(包)는 다른 기물 하나를 넘어야만 움직이거나 잡아요.',
      'Tap a piece, then a marked point. The chariot (車) slides in straight lines. The cannon (包) does too, but must jump exactly one piece to move or capture.',
    ],
    [
      '마(馬)는 직선 한 칸 뒤 대각선 한 칸, 상(象)은 직선 한 칸 뒤 대각선 두 칸을 가요. 가는 길(멱)에 기물이 있으면 못 가요.',
      'The horse (馬) goes one step straight and one diagonally, the elephant (象) one straight and two diagonally. A piece anywhere on the way blocks them.',
    ],
    [
      '졸(卒)과 병(兵)은 앞이나 옆으로 한 칸씩 가요. 궁과 사(士)는 궁성 안에서 선을 따라 한 칸씩 가요.',
      'Soldiers (卒, 兵) step forward or sideways. The general and the guards (士) step along the lines of the palace.',
    ],
    [
      '장군을 받으면 피하거나 막거나 그 기물을 잡아야 해요. 장군이 아닐 때는 한수쉼을 눌러 차례를 넘길 수 있어요.',
      'In check you must move away, block or capture. When you are not in check, you may pass.',
    ],
  ],
  levels: [
    '쉬움은 내 응수까지만 보고 졸 하나쯤은 쉽게 내줘요. 보통은 세 수 앞을, 어려움은 1.8초 안에서 최대 다섯 수 앞을 봐요(양쪽 수를 합쳐서).',
    'Easy looks only as far as your reply and readily drops a soldier. Normal looks three half-moves ahead, and Hard up to five, within 1.8 seconds.',
  ],
  facts: [
    [
      '기물 점수는 초 72점, 한 73.5점(덤 1.5 포함)으로 시작해요. 반 점이 있어서 **무승부가 없어요.**',
      'Cho starts with 72 points and Han with 73.5, including its bonus of 1.5. The half point means that **there are no draws**.',
    ],
    [
      '두 궁이 사이에 아무것도 없이 마주 보면 빅장이에요. 상대가 다음 수에 풀지 않으면 점수로 끝나요. 기물이 하나도 잡히기 전에는 빅장을 부를 수 없어요.',
      'Generals facing each other on an open file is bikjang. Unless the other side breaks it at once, points decide. It is not allowed before the first capture.',
    ],
    [
      '같은 국면을 네 번째로 만드는 수는 장군을 피할 때만 둘 수 있어요. 둘이 잇달아 쉬거나 합쳐서 200수를 두어도 점수로 끝나요.',
      'A move that would bring about the same position a fourth time is refused, unless it escapes a check. Two passes in a row, or 200 moves in all, also go to points.',
    ],
    ['온라인 대결은 한 수에 90초예요.', 'Online you have 90 seconds per move.'],
  ],
  cases: [
    {
      title: ['기물은 같은 점수인데 지는 빅장', 'Level material, lost bikjang'],
      text: [
        '초는 차 · 포 · 마 하나씩과 사 둘, 졸 둘로 35점이에요. 한은 차 · 포 · 상 하나씩과 사 둘, 병 셋으로 역시 35점이지만 덤을 더하면 36.5점이에요. 한이 빅장을 부르면 초는 궁을 옮기거나 사이를 막아야 해요. 그대로 두면 1.5점 차로 져요.',
        'Cho has a chariot, a cannon, a horse, two guards and two soldiers: 35 points. Han has a chariot, a cannon, an elephant, two guards and three soldiers: also 35, but 36.5 with the bonus. If Han calls bikjang, Cho must step aside or block, or lose by 1.5.',
      ],
    },
    {
      title: ['포에 다리를 놓아 주기', 'Giving the cannon something to jump'],
      text: [
        '처음 배치에서 포는 한 곳도 갈 수 없어요. 마상상마로 차렸다면 왼쪽 마를 포 바로 오른쪽으로 올려 보세요. 다음 수에 포가 그 마를 넘어 궁 바로 앞에 설 수 있어요. 이 자리의 포를 면포라고 하고, 가운데 줄을 지키는 기본 수비예요.',
        'In the starting position a cannon has no move at all. With your horses on the outside, bring the left one up to the point just right of the cannon. Next turn the cannon can jump it and land in front of your general, the standard way to guard the center file.',
      ],
    },
  ],
  mistakes: [
    {
      q: ['기물을 넘을 수 있는데 포가 안 가요.', 'My cannon has a piece to jump, but will not go.'],
      a: [
        '넘으려는 기물이나 잡으려는 기물이 포일 거예요. 포는 내 것이든 상대 것이든 포를 넘지 못하고, 포를 잡지도 못해요.',
        'The piece to jump, or the target, is probably a cannon. A cannon can neither jump a cannon of either side nor capture one.',
      ],
    },
    {
      q: ['한 수 쉬었더니 그대로 졌어요.', 'I passed and lost on the spot.'],
      a: [
        '빅장을 받은 상태이거나 상대가 방금 쉬었을 때 쉬면 곧바로 점수로 끝나요. 쉬기 전에 두 쪽의 점수를 보세요.',
        "Passing during bikjang, or right after your opponent's pass, ends the game on points. Look at the two scores first.",
      ],
    },
  ],
  tips: [
    [
      '맨 가장자리 졸을 옆으로 한 칸 쓸어 **차의 길부터 여세요.** 차는 13점으로 포와 마를 합친 것보다 커요.',
      'Slide an edge soldier sideways to **open a file for your chariot**. At 13 points it is worth more than a cannon and a horse together.',
    ],
    [
      '졸은 둘씩 나란히 붙여 두세요. 옆으로도 잡을 수 있어서 서로를 지켜 줘요.',
      'Keep soldiers side by side in pairs. They capture sideways, so each protects the other.',
    ],
    [
      '마나 상의 장군은 멱에 기물을 놓아서, 포의 장군은 다리를 치우거나 하나 더 끼워서 막을 수 있어요.',
      'Answer a check by a horse or an elephant by blocking its path, and one by a cannon by moving its screen away or adding a second.',
    ],
    [
      '점수가 앞서면 같은 기물끼리 바꾸고 빅장을 노리세요. AI도 앞서 있을 때는 빅장을 그대로 받아 판을 끝내요.',
      'When you lead on points, trade evenly and look for bikjang. When the AI leads, it will accept your bikjang and end the game.',
    ],
  ],
} satisfies Guide;

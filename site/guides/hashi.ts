/*
 * Explains the bridge-joining puzzle in Korean and English through a single exported literal. It
 * imports a type alone, and its two cases have a title and text but no figure, so the reasoning
 * has to be clear from words and numbers. Two conditions run through the sections: each island
 * needs its exact count, and the islands must form one network. The levels, cases, mistakes and
 * tips build on that pair of conditions. The daily puzzle entry contains link markup inside the
 * string, with the same target in both languages, so moving that help section means changing both.
 */
import type { Guide } from '../kit/text.ts';

/**
 * The counting arguments follow from the limit of two bridges per side. A 3 with two neighbors
 * gets at most 2 from one, so the other must supply 3 - 2 = 1. A 5 with three gives 5 - 4 = 1, and
 * a 7 with four gives 7 - 6 = 1. When the number equals twice the neighbors, as with 4 = 2 × 2, no
 * side has slack and each is double. Joining 1 to 1, or 2 to 2 doubly, uses up both islands and
 * strands them, since the smallest level has 9. Green reflects the count alone, so a fully green
 * board can still be unfinished.
 */
export default {
  titleName: ['다리 잇기 퍼즐', 'Bridges Puzzle'],
  about: [
    [
      '바다에 흩어진 섬들을 다리로 잇는 논리 퍼즐이에요. 섬에 적힌 숫자는 그 섬에 닿아야 하는 다리의 수예요.',
      'A logic puzzle about joining scattered islands. The number on an island is how many bridges must end there.',
    ],
    [
      '숫자만 맞춘다고 끝나지 않아요. **어느 섬에서든 다리를 건너 모든 섬에 갈 수 있어야** 하고, 이 조건이 막힌 곳을 푸는 단서가 되기도 해요.',
      'Matching the numbers is not enough: **every island must be reachable from every other**. That rule is often the very clue that gets you unstuck.',
    ],
  ],
  steps: [
    [
      '섬에서 이웃 섬 쪽으로 끌거나, 두 섬을 차례로 눌러 다리를 놓아요.',
      'Drag from an island toward its neighbor, or tap the two in turn, to build a bridge.',
    ],
    [
      '같은 곳을 한 번 더 이으면 두 개가 되고, 세 번째에는 모두 없어져요. 다리를 누르면 하나만 빠져요.',
      'Do it again for a double bridge, and a third time to remove both. Tapping a bridge removes just one.',
    ],
    [
      '숫자를 채운 섬은 초록색, 넘친 섬은 빨간색이 돼요.',
      'An island turns green when it has its number, and red when it has too many.',
    ],
    [
      '모든 섬이 초록색이고 하나로 이어지면 완성이에요.',
      'You finish when all the islands are green and form one network.',
    ],
  ],
  levels: [
    '쉬움은 섬 9개로, 다리 수만 세면 풀려요. 보통은 15개이고 섬 무리가 고립되는지도 따져야 해요. 어려움은 24개이고 다리를 놓았다고 치고 모순을 찾는 대목이 있어요.',
    'Easy has 9 islands and needs only counting. Normal has 15, and you must also keep groups from being cut off. Hard has 24, and at some point you have to try a bridge and follow it to a contradiction.',
  ],
  facts: [
    [
      '답은 언제나 하나예요. 다리가 빙 돌아 고리를 이루는 것은 괜찮아요.',
      'There is always exactly one solution. Bridges are allowed to form loops.',
    ],
    [
      '섬을 누르면 다리를 더 놓을 수 있는 방향이 표시돼요. 다른 다리와 엇갈리는 곳에는 놓이지 않아요.',
      'Tap an island to see where it can take another bridge. A bridge that would cross another is refused.',
    ],
    [
      '힌트는 정답보다 많이 놓은 다리를 먼저 짚고, 그런 곳이 없으면 다음 다리와 그 이유를 알려 줘요.',
      'A hint first points out any surplus bridges. If there are none, it explains the next certain one.',
    ],
    [
      '[오늘의 문제](/guide/help.html#daily)는 놓은 다리와 시간이 저장되어, 그날 안에는 나갔다가 이어서 풀 수 있어요.',
      'The [daily puzzle](/guide/help.html#daily) saves your bridges and your time, so you can come back to it later that day.',
    ],
  ],
  cases: [
    {
      title: ['이웃이 둘뿐인 3', 'A 3 with two neighbors'],
      text: [
        '한쪽에 놓을 수 있는 다리는 두 개까지라서, 3을 채우려면 양쪽에 적어도 하나씩은 필요해요. 어느 쪽이 두 개인지 몰라도 하나씩 먼저 놓으세요. 이웃이 셋인 5, 넷인 7도 마찬가지예요.',
        'One side can take two bridges at most, so the 3 needs at least one on each. Build those two now, even though you do not know which will be doubled. The same goes for a 5 with three neighbors and a 7 with four.',
      ],
    },
    {
      title: ['마주 보는 1과 1', 'Two 1s facing each other'],
      text: [
        '둘을 이으면 숫자는 맞지만 두 섬만 따로 떨어져 버려요. 그래서 1과 1은 이을 수 없고, 그 1에게 다른 이웃이 하나뿐이라면 다리는 그쪽이에요. 2와 2를 두 개로 잇는 것도 같은 이유로 안 돼요.',
        'Joining them satisfies both, but cuts the pair off from everything else. So a 1 never joins a 1, and if it has just one other neighbor, its bridge goes there. For the same reason two 2s never share a double bridge.',
      ],
    },
  ],
  mistakes: [
    {
      q: ['섬이 모두 초록색인데 안 끝나요.', 'Every island is green, but the puzzle is not finished.'],
      a: [
        '섬들이 둘 이상의 무리로 갈라져 있어요. 작은 무리에서 두 개짜리 다리나 고리를 풀어 바깥으로 나갈 길을 찾아보세요.',
        'The islands are split into two or more groups. In the smaller one, look for a double bridge or a loop that could give up a bridge to the outside.',
      ],
    },
    {
      q: ['초록색이 된 섬은 맞은 것 아닌가요?', "If an island is green, isn't it correct?"],
      a: [
        '다리의 개수가 맞다는 뜻일 뿐 방향까지 맞다는 뜻은 아니에요. 숫자를 채우려고 놓지 말고, 없으면 안 되는 다리만 놓으세요.',
        'It has the right number of bridges, but not necessarily the right ones. Build a bridge because it has to be there, not to fill up a number.',
      ],
    },
  ],
  tips: [
    [
      '**숫자가 이웃 수의 두 배인 섬**부터 찾으세요. 구석의 4, 가장자리의 6, 어디에 있든 8은 모든 방향이 두 개씩이에요.',
      'Begin with **islands whose number is twice their count of neighbors**. A 4 in a corner, a 6 on an edge and any 8 take double bridges all around.',
    ],
    [
      '이웃이 하나뿐인 섬은 다리가 모두 그쪽으로 가요.',
      'An island with a single neighbor sends all its bridges there.',
    ],
    [
      '긴 다리를 놓은 뒤에는 그 양옆의 섬을 다시 보세요. 길이 막혀 이웃이 줄었을 수 있어요.',
      'After building a long bridge, look again at the islands on either side. It may have cut them off from a neighbor.',
    ],
  ],
} satisfies Guide;

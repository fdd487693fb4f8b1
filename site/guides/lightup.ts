/*
 * Supplies the rules, hints and solving advice for the bulb-placing puzzle as a constant object in
 * two languages. The finishing conditions in the steps are the base for the rest: the mistakes
 * explain which of them is still unmet when a board looks done, and the tips derive forced cells
 * from them. The literal is checked against the imported type at compile time and does no work
 * beyond being created when the module loads.
 */
import type { Guide } from '../kit/text.ts';

/**
 * The tips follow from counting neighbors. A wall on an edge has three sides and one in a corner
 * has two, so a 3 or a 2 there needs a bulb on every open side. A bulb diagonal to a 3 lights the
 * two cells they both touch; lit cells can't take bulbs, so at most two of four sides remain, one
 * short. Completion needs three things together: no dark cell, no bulbs facing each other and
 * every number met. Dots are not among them, and a dotted cell must still be lit. The link to the
 * daily puzzle is written out in each language, so both copies have to change together.
 */
export default {
  titleName: ['불빛 채우기 퍼즐', 'Light Up Puzzle'],
  about: [
    [
      '벽이 군데군데 서 있는 방에 전구를 놓아 모든 칸을 밝히는 논리 퍼즐이에요. 전구의 빛은 상하좌우로 벽에 닿을 때까지 곧게 뻗어요.',
      'Place bulbs in a room full of walls until every cell is lit. A bulb shines straight along its row and column as far as the next wall.',
    ],
    [
      '전구를 많이 놓는다고 되지 않아요. **전구끼리는 서로 비추면 안 되고**, 숫자가 적힌 벽에는 꼭 그 수만큼의 전구가 맞닿아야 해요.',
      'You cannot simply add more bulbs. **No bulb may shine on another**, and a numbered wall must touch exactly that many.',
    ],
  ],
  steps: [
    ['벽이 아닌 칸을 누르면 전구가 놓이고 빛이 퍼져요.', 'Tap a floor cell to place a bulb and see its light spread.'],
    [
      '한 번 더 누르면 전구가 올 수 없다는 표시인 점이 되고, 또 누르면 빈칸이 돼요.',
      'Tap again for a dot, your note that no bulb goes there, and once more to clear it.',
    ],
    [
      '숫자 벽의 위, 아래, 왼쪽, 오른쪽에 그 수만큼 전구를 맞춰요.',
      'Give each numbered wall its count of bulbs above, below, left and right.',
    ],
    [
      '어두운 칸, 마주 보는 전구, 어긋난 숫자가 모두 없으면 완성이에요.',
      'You finish when no cell is dark, no bulbs face each other and every number is met.',
    ],
  ],
  levels: [
    '7×7과 9×9는 숫자를 세고, 어두운 칸을 밝힐 수 있는 유일한 자리를 찾으면 풀려요. 10×10은 전구를 놓았다고 치고 모순을 찾는 추론까지 써요.',
    '7×7 and 9×9 can be solved by counting and by finding the only cell that can light a dark one. 10×10 also calls for trying a bulb and following it to a contradiction.',
  ],
  facts: [
    [
      '답은 하나뿐이에요. 숫자가 없는 벽 옆에는 전구가 몇 개 있어도 괜찮아요.',
      'There is only one solution. A wall without a number may have any number of bulbs beside it.',
    ],
    [
      '점은 메모일 뿐이라 찍지 않아도 완성돼요. 점을 찍은 칸에도 빛은 닿아야 해요.',
      'Dots are only notes, and you can finish without them. A dotted cell still has to be lit.',
    ],
    [
      '힌트는 틀린 전구나 점을 먼저 짚고, 그런 곳이 없으면 다음 전구의 자리와 이유를 알려 줘요.',
      'A hint first points out wrong bulbs or dots. If there are none, it explains where the next bulb goes.',
    ],
    [
      '[오늘의 문제](/guide/help.html#daily)를 풀고 나서 더 하고 싶으면 새 문제로 얼마든지 연습할 수 있어요.',
      'After the [daily puzzle](/guide/help.html#daily) you can practice on as many new ones as you like.',
    ],
  ],
  mistakes: [
    {
      q: ['모든 칸이 밝은데 안 끝나요.', 'Every cell is lit, but the puzzle is not finished.'],
      a: [
        '전구가 모자라거나 넘치는 숫자 벽, 또는 서로 비추는 전구가 있어요. 대각선에 있는 전구는 숫자에 들어가지 않아요.',
        'Some wall has too few or too many bulbs, or two bulbs shine on each other. Remember that diagonal bulbs do not count toward a number.',
      ],
    },
    {
      q: ['빛이 겹치면 안 되는 것 아닌가요?', 'Are beams allowed to cross?'],
      a: [
        '빈칸에서 빛이 엇갈리는 것은 괜찮아요. 안 되는 것은 이미 밝은 칸에 전구를 놓는 것이에요.',
        'Yes, light may cross on an empty cell. What you may not do is put a bulb on a cell that is already lit.',
      ],
    },
  ],
  tips: [
    [
      '**0의 옆에는 점을, 4의 옆에는 전구를** 먼저 놓으세요. 가장자리의 3과 구석의 2도 옆 칸이 모두 전구예요.',
      'Begin with **dots around every 0 and bulbs around every 4**. A 3 on an edge and a 2 in a corner are surrounded by bulbs too.',
    ],
    [
      '3의 대각선 칸에는 전구가 올 수 없어요. 거기 놓으면 3의 옆 칸 둘을 한꺼번에 못 쓰게 돼요.',
      "No bulb can sit diagonally next to a 3. It would rule out two of that wall's four sides at once.",
    ],
    [
      '숫자를 다 썼으면 어두운 칸을 골라 어디서 빛이 올 수 있는지 세어 보세요. 한 곳뿐이면 거기가 전구예요.',
      'When the numbers run out, pick a dark cell and count the places that could light it. If there is only one, that is a bulb.',
    ],
  ],
} satisfies Guide;

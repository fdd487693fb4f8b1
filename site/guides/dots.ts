/*
 * Sets out the dots-and-boxes guide as paired Korean and English text in one object. The sections
 * work toward a single idea, control of the long chains: the rules explain the forced extra line,
 * the examples show when giving up two boxes pays, and the questions and tips mark the limits of
 * that sacrifice. The examples are told in words and carry no figure, so only the Guide type is
 * imported. Their scores depend on the size of the board and would have to be worked out again if
 * it changed.
 */
import type { Guide } from '../kit/text.ts';

/**
 * Five by five boxes need six rows and six columns of five lines, 30 plus 30, which gives the 60.
 * With 25 boxes, 13 is the first majority. The chain example must add up to the same total: 8 + 8
 * + 3 + 6 = 25. Taking all three gives 11, and the opponent gets 8 + 6 = 14. Taking one gives 9;
 * the opponent takes two for 10 and opens the six, so the result is 9 + 6 = 15 to 10. In the
 * second example, the middle line gives both boxes a third side, so no line is left there that
 * closes nothing.
 */
export default {
  otherNames: ['도트 앤 박스', '네모 땅따먹기'],
  about: [
    [
      '점과 점 사이에 번갈아 선을 긋고, 네모의 **네 번째 변을 그은 사람**이 그 칸을 가져가는 게임이에요. 판은 5×5, 모두 25칸이에요.',
      'Take turns drawing a line between two dots. Whoever draws **the fourth side of a box** wins it. The board has 25 boxes, five by five.',
    ],
    [
      '초반은 조용하지만, 안전한 선이 떨어지면 줄줄이 이어진 칸(사슬)을 누군가 내주어야 해요. 긴 사슬을 상대가 열게 만드는 것이 이 게임의 전부예요.',
      'It starts quietly. But once the safe lines run out, someone has to give away a whole chain of boxes, and the game is all about making that someone your opponent.',
    ],
  ],
  steps: [
    [
      '이웃한 두 점 사이를 눌러 가로나 세로로 선을 하나 그어요.',
      'Tap between two neighboring dots to draw one line, across or down.',
    ],
    [
      '칸을 닫으면 내 칸이 되고 선을 하나 더 그어요. 나머지 세 변을 누가 그었는지는 상관없어요.',
      'Close a box and it is yours, whoever drew the other three sides. Then draw another line.',
    ],
    ['칸을 닫지 못한 선을 그으면 차례가 넘어가요.', 'Your turn ends with the first line that closes nothing.'],
    [
      '선 60개를 다 그었을 때 칸이 가장 많은 사람이나 팀이 이겨요.',
      'When all 60 lines are drawn, the player or team with the most boxes wins.',
    ],
  ],
  levels: [
    '쉬움은 닫을 칸을 놓치기도 하고 세 번째 변도 그어요. 보통은 닫을 칸을 모두 닫고 가장 적게 내줘요. 어려움은 마지막 두 칸을 양보하는 수까지 써요.',
    'Easy overlooks boxes and draws third sides. Normal takes every box and gives away as few as it can. Hard also knows when to decline the last two boxes of a chain.',
  ],
  facts: [
    [
      '칸이 홀수라서 1:1과 팀전은 13칸을 가지면 이기고, 끝까지 두면 비기지 않아요. 3인과 4인에서는 공동 1위가 나올 수 있어요.',
      'With an odd number of boxes, 13 wins a 1v1 or team game and there are no ties. Three or four players can share first place.',
    ],
    [
      'AI와의 1:1만 전적과 랭킹에 들어가요. 3인, 4인, 팀전은 친선이고, AI는 늘 보통으로 둬요.',
      'Only 1v1 against the AI counts for records and rankings. Games of three, four or teams are friendly, and the AI always plays them at Normal.',
    ],
    [
      '온라인 방에서 30초 안에 긋지 않으면 AI가 대신 그어요.',
      'In an online room, the AI draws for you if you take more than 30 seconds.',
    ],
  ],
  cases: [
    {
      title: ['두 칸을 주고 여섯 칸 받기', 'Give up two, collect six'],
      text: [
        '8 대 8에서 3칸 사슬과 6칸 사슬만 남았고, 상대가 3칸 사슬을 열었어요. 셋을 다 닫으면 내가 6칸 사슬을 열어야 해서 11 대 14로 져요. 한 칸만 닫고 사슬의 맨 끝 선을 그어 두 칸을 남겨 보세요. 상대는 그 둘을 닫은 뒤 6칸 사슬을 열 수밖에 없고, 내가 15 대 10으로 이겨요.',
        "It is 8–8 with two chains left, of three and six boxes, and your opponent opens the short one. Take all three and you must open the long one, losing 11–14. Instead, take one and draw the line at the chain's far end, leaving two. Your opponent takes those, has to open the six, and you win 15–10.",
      ],
    },
    {
      title: ['두 칸짜리는 가운데 선으로 내주기', 'Give away a pair down the middle'],
      text: [
        '두 칸 사슬을 내줄 때 끝의 선을 그으면, 상대는 반대쪽 끝을 그어 두 칸을 나에게 되돌려줄 수 있어요. 두 칸 사이의 선을 그으면 그럴 수 없어요. 상대가 두 칸을 가져가고 다음 사슬을 열어야 해요.',
        'If you open a chain of two at one end, your opponent can draw the other end and hand both boxes back to you. Draw the line between the two boxes and that option is gone: whoever takes them has to open the next chain.',
      ],
    },
  ],
  mistakes: [
    {
      q: ['칸을 닫고 나서 더 큰 걸 내줬어요.', 'I took some boxes and then had to give away more.'],
      a: [
        '칸을 닫으면 한 번 더 긋는 것은 권리가 아니라 의무예요. 사슬의 마지막 두 칸을 닫기 전에, 그다음에 그을 안전한 선이 있는지 보세요.',
        'The extra line after a box is not optional. Before you take the last two boxes of a chain, check that you have a safe line to draw afterward.',
      ],
    },
    {
      q: ['두 칸을 양보했는데 손해만 봤어요.', 'I declined two boxes and gained nothing.'],
      a: [
        '안전한 선이나 한두 칸짜리 사슬이 남아 있으면 상대는 그쪽을 그으면 그만이에요. 양보는 긴 사슬만 남았을 때 하고, 마지막 사슬은 전부 가져가세요.',
        'While safe lines or short chains remain, your opponent simply plays one of those. Decline only when long chains are all that is left, and take the whole of the last one.',
      ],
    },
  ],
  tips: [
    [
      '선을 긋기 전에 **양옆 두 칸**을 모두 보세요. 어느 한쪽이라도 세 번째 변이 되면 칸을 내줘요.',
      'Check **the boxes on both sides** of a line. If it is the third side of either, you are giving that box away.',
    ],
    [
      '내줄 수밖에 없다면 사슬마다 칸 수를 세어 가장 짧은 것부터 여세요.',
      'When you have to give something away, count each chain and open the shortest.',
    ],
    [
      '보통 AI는 열린 사슬을 늘 끝까지 닫아요. 두 칸 양보를 연습하기에 좋은 상대예요.',
      'The normal AI always takes a chain to its end, which makes it a good opponent for practicing the two-box sacrifice.',
    ],
  ],
} satisfies Guide;

/*
 * Holds the player guide for a memory game in which a sequence of lit pads grows by one each
 * round. The text sits in one default-exported constant, in pairs whose first string is Korean and
 * second is English. The introduction states that earlier pads stay the same and one is appended;
 * the tips on grouping and rehearsal make sense only under that rule. Watching and pressing are
 * kept apart throughout, and the answer about an ignored first press depends on that separation.
 */
import type { Guide } from '../kit/text.ts';

/**
 * Because the sequence starts at one pad and grows by one, the sequence in round n has n pads. A
 * mistake on a sequence of ten therefore leaves nine completed rounds, the example given among the
 * facts. The flash times in `levels`, 0.34, 0.2 and 0.16 seconds, are the shortest reached on each
 * level and not the starting values. They limit only the showing phase, since the player's turn
 * has no time limit. The Korean tip quotes its phrase with curly marks, which need no escaping
 * inside a single-quoted string.
 */
export default {
  about: [
    [
      '색 버튼이 빛나는 순서를 보고 그대로 따라 누르는 기억력 게임이에요. 하나에서 시작해 성공할 때마다 순서가 하나씩 길어져요.',
      'Watch the colored pads light up, then press them in the same order. The sequence starts with one pad and grows by one each time you get it right.',
    ],
    [
      '순서는 새로 섞이지 않고 **앞은 그대로인 채 끝에 하나만** 붙어요. 버튼마다 음도 달라서, 길어질수록 짧은 노래를 외우는 것과 비슷해져요.',
      'The sequence is never reshuffled: **one pad is added to the end**. Each pad has its own note, so a long sequence becomes a little tune to learn.',
    ],
  ],
  steps: [
    ['버튼이 차례로 빛나는 동안에는 보기만 해요.', 'While the pads light up, just watch.'],
    [
      '가운데 글자가 따라 하라고 바뀌면 처음부터 같은 순서로 눌러요.',
      'When the center says it is your turn, press them in order from the beginning.',
    ],
    [
      '끝까지 맞히면 한 라운드를 통과하고, 하나 더 긴 순서가 나와요.',
      'Get to the end and you clear the round. The next sequence is one longer.',
    ],
    [
      '한 번이라도 틀리면 끝나고, 눌렀어야 할 버튼을 알려 줘요.',
      'One wrong press ends the game, and you are shown which pad it should have been.',
    ],
  ],
  levels: [
    '쉬움과 보통은 버튼이 4개, 어려움은 6개예요. 순서가 길어질수록 빛나는 시간이 짧아져서 쉬움은 0.34초, 보통은 0.2초, 어려움은 0.16초까지 줄어요.',
    'Easy and Normal have four pads and Hard has six. As the sequence grows, each flash shortens, down to 0.34 seconds on Easy, 0.2 on Normal and 0.16 on Hard.',
  ],
  facts: [
    [
      '따라 누를 때는 **시간 제한이 없어요**. 보여 준 빠르기에 맞출 필요도 없어요.',
      'There is **no time limit** on your turn, and you need not match the tempo.',
    ],
    [
      '기록은 끝까지 맞힌 라운드 수예요. 10개짜리 순서에서 틀리면 9라운드예요.',
      'Your record is the number of completed rounds. Slip on a sequence of ten and you score 9.',
    ],
    [
      '순서를 다시 보거나 틀린 뒤에 이어서 할 수는 없어요.',
      'You cannot replay a sequence or continue after a mistake.',
    ],
  ],
  mistakes: [
    {
      q: ['본 대로 눌렀는데 틀렸대요.', 'I pressed what I saw, and it was wrong.'],
      a: [
        '같은 버튼이 두세 번 연달아 나올 수 있어요. 빨라지면 한 번 길게 빛난 것처럼 보이니 소리가 몇 번 났는지 세어 보세요.',
        'The same pad can come two or three times in a row. At speed that looks like one long flash, so count the notes.',
      ],
    },
    {
      q: ['첫 버튼을 눌렀는데 무시됐어요.', 'My first press was ignored.'],
      a: [
        '마지막 버튼이 빛나기 전에 누른 것은 세지 않아요. 보면서 따라 눌렀다면 가운데 글자가 바뀐 뒤에 처음부터 시작하세요.',
        'Presses do not count until the last pad has lit up. If you have tapped along with the lights, wait for the center to change and start from the beginning.',
      ],
    },
  ],
  tips: [
    [
      '전화번호처럼 **서너 개씩 끊어서** 외우세요. 묶음이 한번 정해지면 끝까지 바꾸지 마세요.',
      'Memorize **in groups of three or four**, like a phone number, and keep the same groups throughout.',
    ],
    [
      '색 이름보다 손가락이 그리는 모양으로 기억해 보세요. ‘한 바퀴, 대각선, 제자리’가 색 여러 개보다 짧아요.',
      'Try remembering the shape your finger draws instead of the colors. "Around, across, repeat" is shorter than a list of names.',
    ],
    [
      '앞부분이 나오는 동안은 아는 순서를 복습하고, 새로 붙는 마지막 하나에 집중하세요.',
      'Use the familiar part as a rehearsal, and save your attention for the one new pad at the end.',
    ],
  ],
} satisfies Guide;

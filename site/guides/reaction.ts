/*
 * Provides the guide for a test that times a tap after a red screen turns green. Besides the usual
 * lists of Korean and English pairs it carries `titleName`, itself one such pair, and it has no
 * `levels` entry because the text describes a single form of the test. Everything is a literal
 * evaluated once on import. The averaging rule stated at the start underlies the later answer
 * about one slow try spoiling a record.
 */
import type { Guide } from '../kit/text.ts';

/**
 * Grade limits are exclusive upper bounds, so an average of exactly 200 ms is Very fast and 360 ms
 * is Relaxed. The 40 ms in the answer about a poor record comes from dividing one 200 ms delay by
 * five tries; changing the number of rounds would change it too. The same count supports the claim
 * of under half a minute, since five waits of at most 3.4 seconds total 17. A tap within 90 ms is
 * a false start, which is counted, left out of the average and replayed.
 */
export default {
  titleName: ['반응속도 테스트', 'Reaction Time Test'],
  about: [
    [
      '빨간 화면이 초록색으로 바뀐 뒤 누르기까지 걸린 시간을 1,000분의 1초(ms) 단위로 재는 테스트예요. 한 판이 30초도 안 걸려요.',
      'This test measures, in milliseconds, how long you take to tap after a red screen turns green. The whole thing takes under half a minute.',
    ],
    [
      '기록은 가장 빠른 한 번이 아니라 **다섯 번의 평균**이에요. 운 좋게 한 번 빠른 것보다 한 번도 늦지 않는 것이 중요해요.',
      'Your record is **the average of five tries**, not the best one. Never being slow counts for more than one lucky tap.',
    ],
  ],
  steps: [
    ['빨간 화면에서 손가락을 가까이 두고 기다려요.', 'Wait on the red screen with your finger close to it.'],
    ['초록색이 되면 화면 아무 곳이나 바로 탭해요.', 'The moment it turns green, tap anywhere.'],
    ['걸린 시간을 확인하고, 한 번 더 탭해서 다음 라운드로 가요.', 'Read your time, then tap again for the next round.'],
    ['다섯 번을 마치면 평균과 등급이 나와요.', 'After five rounds you get your average and a grade.'],
  ],
  facts: [
    [
      '등급은 다섯 가지예요. 200ms 미만은 번개, 250ms 미만은 매우 빠름, 300ms 미만은 빠름, 360ms 미만은 보통, 그보다 느리면 느긋함이에요.',
      'There are five grades: Lightning under 200 ms, Very fast under 250, Fast under 300, Normal under 360, and Relaxed for anything slower.',
    ],
    [
      '초록색이 되기까지는 1.4초에서 3.4초 사이이고 매번 달라요.',
      'The wait for green is between 1.4 and 3.4 seconds and differs every time.',
    ],
    [
      '미리 누른 부정 출발은 평균에 들어가지 않아요. 횟수만 결과에 나오고 그 라운드를 다시 해요.',
      'A false start does not enter the average. It is counted in the result, and you repeat that round.',
    ],
    [
      '잰 시간에는 화면과 터치의 지연도 들어 있어요. 기록은 같은 기기에서 잰 것끼리 비교하세요.',
      'The time includes the delay of your display and touchscreen, so compare results from the same device.',
    ],
  ],
  mistakes: [
    {
      q: ['초록색이 된 뒤에 눌렀는데 너무 빠르대요.', 'I tapped after it turned green and was told it was too soon.'],
      a: [
        '90ms보다 빠른 탭은 보고 누른 것이 아니라 짐작한 것으로 보아 부정 출발로 쳐요.',
        'A tap within 90 ms is taken for a guess rather than a reaction, and counts as a false start.',
      ],
    },
    {
      q: ['네 번은 빨랐는데 기록이 나빠요.', 'Four of my tries were fast, but my record is poor.'],
      a: [
        '느린 한 번도 빼지 않고 평균에 넣어요. 한 번 200ms 늦으면 기록이 40ms 나빠져요.',
        'No try is dropped from the average. Being 200 ms late once adds 40 ms to your record.',
      ],
    },
  ],
  tips: [
    [
      '손가락이 **닿는 순간**에 재요. 화면 바로 위에 띄워 두고 움직일 거리를 줄이세요.',
      'The clock stops **when your finger lands**. Hover just above the glass so that it has no distance to travel.',
    ],
    [
      '글자를 읽지 말고 화면 색이 바뀌는 것에만 반응하세요. 속으로 초를 세면 부정 출발만 늘어요.',
      'React to the change of color, not to the words. Counting the seconds only brings false starts.',
    ],
    [
      '라운드 사이의 결과 화면에서는 얼마든지 쉬어도 돼요. 눈을 깜빡이고 자세를 잡은 뒤에 넘어가세요.',
      'You can rest as long as you like on the screen between rounds. Blink, settle, and only then go on.',
    ],
  ],
} satisfies Guide;

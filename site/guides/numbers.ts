/*
 * Supplies the help text for a game of tapping shuffled numbers in ascending order, as one
 * default-exported object literal. It is pure data: no function runs here, and the sole import is
 * a type, which is erased when the module is built. The sections lead from the idea of the game
 * through play, board sizes and scoring to troubleshooting and advice. Text is stored in pairs,
 * Korean first and English second, so position alone tells the languages apart.
 */
import type { Guide } from '../kit/text.ts';

/**
 * The nesting differs by section: `levels` is a single pair, `about`, `steps`, `facts` and `tips`
 * are lists of pairs, and `mistakes` holds objects with one pair for `q` and one for `a`. Figures
 * are plain prose, so a changed rule must be edited by hand in both languages. A record is raw
 * time plus one second per wrong number: 20 seconds with three wrong taps gives 23, while taps on
 * cleared places add nothing.
 */
export default {
  about: [
    [
      '뒤섞인 숫자를 1부터 차례대로 눌러 없애는 게임이에요. 손보다 **다음 숫자를 찾는 눈**이 기록을 정해요.',
      'Clear the shuffled numbers by tapping them in order, starting from 1. Your time depends less on your hand than on **how fast your eyes find the next one**.',
    ],
    [
      '시간이 흐르기 전에 몇 초 동안 판을 미리 볼 수 있어요. 숫자는 끝까지 가려지지도 움직이지도 않아서, 한 번 봐 둔 자리는 그대로 쓸 수 있어요.',
      'You get a few seconds to study the board before the clock starts. The numbers are never hidden or moved, so any place you remember stays useful.',
    ],
  ],
  steps: [
    ['외우기 시간 동안 1부터 몇 개의 자리를 찾아 둬요.', 'Use the preview to find the first few numbers.'],
    [
      '시간이 흐르기 시작하면 1부터 순서대로 탭해요. 맞게 누른 숫자는 사라져요.',
      'When the clock starts, tap them in order from 1. Each correct number disappears.',
    ],
    [
      '어디까지 했는지 잊었다면 화면 위의 다음 숫자를 봐요.',
      'If you lose your place, the next number is shown at the top.',
    ],
    [
      '마지막 숫자를 누르면 걸린 시간에 벌칙을 더한 값이 기록이 돼요.',
      'After the last number, your time plus any penalties becomes your record.',
    ],
  ],
  levels: [
    '4×4는 16까지, 5×5는 25까지, 6×6은 36까지예요. 미리 보는 시간은 판이 클수록 짧아서 각각 5초, 4초, 3초예요.',
    'The boards run to 16, 25 and 36. The bigger the board, the shorter the preview: five, four and three seconds.',
  ],
  facts: [
    [
      '틀린 숫자는 누를 때마다 1초가 더해지고, 화면 위의 시간에도 바로 반영돼요.',
      'Every wrong number adds one second, which shows on the clock right away.',
    ],
    [
      '이미 사라진 숫자의 빈자리는 눌러도 벌칙이 없어요.',
      'There is no penalty for tapping the empty place of a cleared number.',
    ],
    [
      '제한 시간은 없어요. 결과에는 순수 시간과 벌칙이 따로 나와요.',
      'There is no time limit. The result shows your raw time and your penalties separately.',
    ],
  ],
  mistakes: [
    {
      q: ['1을 눌렀는데 반응이 없어요.', 'I tapped 1 and nothing happened.'],
      a: [
        '외우기 시간에 누른 것은 무시돼요. 1 위에 손가락을 띄워 두었다가 초읽기가 끝나면 누르세요.',
        'Taps during the preview are ignored. Hover over the 1 and tap when the countdown ends.',
      ],
    },
    {
      q: ['벌칙이 한꺼번에 몇 초씩 붙어요.', 'I pick up several penalties in a row.'],
      a: [
        '숫자 하나를 빗맞힌 줄 모르고 계속 가면 그 뒤의 탭이 모두 틀린 것이 돼요. 칸이 흔들리면 바로 멈추고 다음 숫자를 확인하세요.',
        'If you miss one number without noticing, every tap after it is wrong. When a tile shakes, stop and check which number is next.',
      ],
    },
  ],
  tips: [
    [
      '미리 볼 때 판 전체를 외우려 하지 말고, 1부터 5나 6까지 **손가락이 갈 길**을 그려 두세요.',
      'Do not try to memorize the whole board. Trace **the path your finger will take** from 1 to 5 or 6.',
    ],
    [
      '숫자를 찾았으면 누르는 것은 손에 맡기고 눈은 벌써 다음 숫자로 가세요.',
      'Once you have found a number, leave the tap to your hand and send your eyes on to the next.',
    ],
    [
      '11을 찾을 때 12와 13도 함께 찾으세요. 지나가다 본 자리를 기억해 두면 같은 곳을 다시 훑지 않아도 돼요.',
      'While you look for 11, watch for 12 and 13 as well. Remembering what you pass saves scanning the same tiles again.',
    ],
  ],
} satisfies Guide;

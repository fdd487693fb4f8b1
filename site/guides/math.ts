/*
 * Describes the 60-second arithmetic game in Korean and English and exports the text as one
 * object. The scoring rule in the steps carries the argument of the whole guide: the streak bonus
 * explains why accuracy beats speed, and the cost of a slip is worked out from it in the mistakes.
 * The kinds of wrong choices listed in the facts are likewise what the calculation tips are built
 * around. There is no title or alternative name here, only the explanatory sections.
 */
import type { Guide } from '../kit/text.ts';

/**
 * The nth right answer in a row earns 10 + 2 × (n − 1) points, capped at 30, which is reached at n
 * = 11 because 10 + 20 = 30. After a break the next ten answers earn 10, 12, up to 28, or 190 in
 * total, where a full streak would have earned 300; that is the 110 quoted in the mistakes. Change
 * the start, the step or the cap and that figure changes too. The last-digit tip gives 17 × 6 =
 * 102 from 7 × 6 = 42, and a choice that is off by 10 keeps the same last digit, hence the
 * separate carry check.
 */
export default {
  about: [
    [
      '60초 동안 덧셈, 뺄셈, 곱셈, 나눗셈 문제를 보기 네 개 가운데서 골라 푸는 암산 게임이에요. 맞힐수록 문제가 어려워져요.',
      'Sixty seconds of adding, subtracting, multiplying and dividing in your head, with four answers to choose from. The more you get right, the harder it gets.',
    ],
    [
      '연속으로 맞히면 한 문제의 점수가 **세 배까지** 올라요. 그래서 빨리 많이 누르는 사람보다 틀리지 않는 사람의 점수가 높아요.',
      'A streak makes each answer worth **up to three times as much**, so a player who never slips beats one who merely taps fast.',
    ],
  ],
  steps: [
    ['문제를 보고 보기 네 개 가운데 정답을 탭해요.', 'Read the problem and tap one of the four answers.'],
    [
      '첫 정답은 10점이고, 연속으로 맞힐 때마다 2점씩 올라 11번째부터는 30점이에요.',
      'The first right answer is 10 points. Each one in a row is worth 2 more, up to 30 from the eleventh on.',
    ],
    [
      '틀리면 정답이 잠깐 보이고, 3초가 줄고, 연속이 끊겨요.',
      'After a wrong answer you briefly see the right one, lose three seconds and lose your streak.',
    ],
    ['시간이 다 되면 점수와 정확도가 나와요.', 'When time is up you see your score and accuracy.'],
  ],
  levels: [
    '쉬움은 6문제마다 단계가 올라 구구단에서 멈춰요. 보통은 5문제마다 올라 20문제부터 나눗셈과 두 자리 곱셈이 섞여요. 어려움은 두 자리 덧셈과 뺄셈 4문제 뒤에 바로 49 × 9까지의 곱셈과 혼합 계산이 나와요.',
    'Easy steps up every six right answers and stops at the times tables. Normal steps up every five, and mixes in division and two-digit multiplication after 20. Hard opens with four two-digit additions or subtractions, then goes straight to mixed problems and products up to 49 × 9.',
  ],
  facts: [
    [
      '단계는 시간이 아니라 맞힌 개수로 올라요. 틀려도 쉬운 문제로 돌아가지 않아요.',
      'Problems get harder with the number you have solved, not with time. A mistake does not make them easier again.',
    ],
    [
      '답은 언제나 0 이상의 정수이고, 나눗셈은 나누어떨어져요.',
      'Answers are always whole numbers and never negative. Every division comes out even.',
    ],
    [
      '틀린 보기는 정답과 1, 2, 3이나 10만큼 차이 나는 수, 또는 **정답의 자릿수를 뒤집은 수**예요.',
      'The wrong choices are off by 1, 2, 3 or 10, or are **the answer with its digits reversed**.',
    ],
  ],
  mistakes: [
    {
      q: ['어림해서 가까운 수를 골랐는데 틀려요.', 'I estimate and pick the nearest number, and it is wrong.'],
      a: [
        '보기가 정답 바로 옆에 몰려 있어서 어림으로는 가려지지 않아요. 크기보다 일의 자리를 먼저 계산하세요.',
        'The choices are bunched around the answer, so an estimate cannot separate them. Work out the last digit first.',
      ],
    },
    {
      q: ['모르면 찍고 넘어가는 게 낫지 않나요?', 'Should I just guess and move on?'],
      a: [
        '30점씩 받다가 한 번 틀리면 다시 30점이 될 때까지 110점을 덜 받고 3초도 잃어요. 몇 초 더 생각하는 쪽이 이득이에요.',
        'Break a full streak and you earn 110 points less while building it back, on top of the three seconds. A little more thought is cheaper.',
      ],
    },
  ],
  tips: [
    [
      '17 × 6이라면 7 × 6의 끝자리 2만 구해 보세요. 2로 끝나는 보기가 하나뿐이면 그것이 답이에요.',
      'For 17 × 6, just take the last digit of 7 × 6, which is 2. If only one choice ends in 2, that is the answer.',
    ],
    [
      '끝자리가 같은 보기가 둘 이상이면 받아올림과 받아내림을 확인하세요. 10 차이 나는 함정이에요.',
      'If several choices end in the same digit, check your carry or borrow. That is the off-by-ten trap.',
    ],
    [
      '9나 8로 끝나는 수는 올려서 계산하세요. 63 − 29는 63 − 30 + 1, 39 × 4는 160 − 4예요.',
      'Round up numbers that end in 8 or 9. 63 − 29 is 63 − 30 + 1, and 39 × 4 is 160 − 4.',
    ],
  ],
} satisfies Guide;

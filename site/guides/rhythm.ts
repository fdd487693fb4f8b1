/*
 * Documents a 60-second, four-lane note-hitting game for Korean and English readers. The content
 * is one literal with a `titleName` pair ahead of the sections, checked against an imported type
 * and otherwise free of dependencies. Timing is the shared thread: the steps define the hit
 * windows, the levels say which notes appear when, and the answers explain poor judgements in
 * terms of those windows. Scoring is split in the same way, with base points in the steps and the
 * combo bonus among the facts.
 */
import type { Guide } from '../kit/text.ts';

/**
 * Score per note is the base value plus twice the combo, with the bonus held at 100 from a combo
 * of 50. A GREAT at combo 10 gives 70 + 20 = 90, and a PERFECT at 50 or more gives 100 + 100 =
 * 200. Health falls by 10 per miss, so ten misses in a row from 100 end the round, and four
 * PERFECTs at 3 each are needed to make up for one miss. At 120 BPM a beat lasts 0.5 seconds, so
 * notes halfway between two lines fall 0.25 seconds from either.
 */
export default {
  titleName: ['비트 탭 리듬 게임', 'Beat Tap Rhythm Game'],
  about: [
    [
      '네 줄로 떨어지는 노트를 박자에 맞춰 치는 60초짜리 리듬 게임이에요. 드럼이 박자를 깔아 주고, 노트를 칠 때마다 그 줄의 음이 울려요.',
      "A 60-second rhythm game with notes falling down four lanes. Drums lay down the beat, and every note you hit sounds its lane's pitch.",
    ],
    [
      '빠르기는 늘 120 BPM이지만 **노트 배치는 판마다 새로** 만들어져요. 외워서 치는 것이 아니라 보고 바로 치는 실력을 겨뤄요.',
      'The tempo is always 120 BPM, but **the notes are laid out afresh every round**. This is a test of sight-reading, not of memory.',
    ],
  ],
  steps: [
    [
      '노트가 아래 판정선에 닿는 순간 그 줄을 탭해요. 줄 안이라면 어느 높이를 눌러도 돼요.',
      'Tap a lane as its note reaches the line at the bottom. Anywhere in the lane will do.',
    ],
    [
      '오차가 0.05초 안이면 PERFECT 100점, 0.1초 안이면 GREAT 70점, 0.15초 안이면 GOOD 40점이에요.',
      'Within 0.05 seconds is PERFECT for 100 points, within 0.1 is GREAT for 70, and within 0.15 is GOOD for 40.',
    ],
    [
      '선으로 이어진 두 노트는 두 손가락으로 함께 쳐요.',
      'Two notes joined by a line are hit together, with two fingers.',
    ],
    [
      '노트를 놓치면 체력이 줄고 콤보가 끊겨요. 체력이 바닥나거나 곡이 끝나면 결과가 나와요.',
      'A missed note costs health and breaks your combo. The round ends with the song, or when your health runs out.',
    ],
  ],
  levels: [
    '박자 사이에 끼는 엇박 노트가 쉬움은 30초, 보통은 15초, 어려움은 9초부터 나와요. 동시 노트는 보통과 어려움의 후반에만 나오고, 판정 폭은 모두 같아요.',
    'Offbeat notes begin after 30 seconds on Easy, 15 on Normal and 9 on Hard. Double notes come only in the second half of Normal and Hard. The timing windows are the same on all three.',
  ],
  facts: [
    [
      '노트마다 **콤보 수의 두 배**가 보너스로 붙어요. 50콤보부터는 100점씩이라 PERFECT 하나가 200점이 돼요.',
      'Every note earns a bonus of **twice your combo**. From a combo of 50 that is 100 points, which makes a PERFECT worth 200.',
    ],
    [
      '체력은 100에서 시작해 놓칠 때마다 10이 줄어요. PERFECT는 3, GREAT는 1을 되돌려 줘요.',
      'Health starts at 100 and each miss takes 10. A PERFECT restores 3 and a GREAT restores 1.',
    ],
    [
      '노트가 없는 줄을 눌러도 벌점이 없고 콤보도 끊기지 않아요.',
      'Tapping an empty lane costs nothing and does not break your combo.',
    ],
  ],
  mistakes: [
    {
      q: ['소리에 맞춰 쳤는데 계속 GOOD만 나와요.', 'I play along with the sound but keep getting GOOD.'],
      a: [
        '무선 이어폰은 소리가 화면보다 늦게 들릴 수 있어요. 판정은 화면의 노트를 기준으로 하니 기기 스피커로 듣거나 눈으로 맞추세요.',
        "Wireless earphones can lag behind the picture. Timing is judged by the notes on screen, so use the device's speaker or go by eye.",
      ],
    },
    {
      q: ['마구 두드렸더니 다 맞는데 PERFECT가 적어요.', 'Mashing hits everything, but rarely with a PERFECT.'],
      a: [
        '노트는 판정 범위에 들어온 뒤 첫 탭으로 판정돼요. 연타하면 너무 이른 탭이 먼저 걸려 PERFECT가 잘 안 나와요.',
        'A note is judged by the first tap within its reach. When you mash, an early tap gets there first and robs you of the PERFECT.',
      ],
    },
  ],
  tips: [
    [
      '정확도보다 콤보가 먼저예요. GOOD도 콤보를 이어 주니 늦었다 싶어도 끝까지 치세요.',
      'Combo comes before accuracy. A GOOD keeps it alive, so hit the note even when you feel late.',
    ],
    [
      '왼손 엄지는 왼쪽 두 줄, 오른손 엄지는 오른쪽 두 줄을 맡으세요. 같은 쪽에 동시 노트가 오면 반대쪽 엄지가 건너와요.',
      'Give each thumb the two lanes on its side, and bring the other across when a double note falls on one side.',
    ],
    [
      '노트와 함께 내려오는 희미한 가로선이 정박이에요. 모든 노트는 그 선 위나 두 선의 한가운데에만 있어요.',
      'The faint lines that fall with the notes mark the beat. Every note sits either on a line or exactly halfway between two.',
    ],
  ],
} satisfies Guide;

/*
 * Gives the player's help for a game of dodging bullets, where surviving is the goal and the plane
 * cannot shoot. Everything is constant text in Korean and English pairs, checked against the Guide
 * type at compile time and exported as one object. The rule that only the white dot can be hit
 * comes first because the rest leans on it: it explains why near passes can earn points and why
 * small movements are enough. Enemy behaviour is described next, and the closing tips turn it into
 * ways of moving.
 */
import type { Guide } from '../kit/text.ts';

/**
 * The scoring and timing figures are tied together. A second survived pays 10 and a graze pays 5,
 * which is where the tip's half a second of survival comes from; lasting 30 seconds with 12 grazes
 * gives 300+60 = 360. Hard begins 20 seconds into the battle, so its first bomber, seen after 25
 * seconds of play, stands at 20+25 = 45 on the battle's own clock. If either payout or the head
 * start changes, the derived statements must change too, in both halves of the pair.
 */
export default {
  about: [
    [
      '바다 위에서 적 비행기들이 뿌리는 총알 사이를 빠져나가는 탄막 피하기 게임이에요. 내 비행기에는 무기가 없고, 오래 버틸수록 점수가 올라요.',
      'Weave through the bullets that enemy planes spray across the sea. You have no weapon: the longer you last, the more you score.',
    ],
    [
      '총알에 맞는 곳은 비행기 전체가 아니라 **가운데 흰 점**뿐이에요. 날개에 걸친 총알은 오히려 보너스가 되니, 막힌 것 같은 곳에도 대개 길이 있어요.',
      'Only **the white dot in the middle** of your plane can be hit. A bullet that brushes a wing is actually a bonus, so there is usually a way through what looks like a wall.',
    ],
  ],
  steps: [
    ['화면 아무 곳이나 끌어 비행기를 움직여요.', 'Drag anywhere on the screen to move your plane.'],
    ['1초 버틸 때마다 10점을 받아요.', 'Every second you survive is worth 10 points.'],
    [
      '총알이 흰 점 가까이 스쳐 가면 한 발에 5점을 더 받아요.',
      'Each bullet that passes close to the white dot adds 5 points.',
    ],
    [
      '흰 점에 총알이 맞거나 적 비행기와 부딪히면 끝나요.',
      'The round ends when a bullet hits the dot or you collide with an enemy plane.',
    ],
  ],
  levels: [
    '총알 속도는 보통에 비해 쉬움이 20% 느리고 어려움이 15% 빨라요. 어려움은 20초가 지난 상태에서 시작하는 셈이라 첫 폭격기가 25초에 나와요.',
    'Bullets are 20% slower on Easy and 15% faster on Hard. Hard also starts 20 seconds into the battle, so its first bomber comes at 25 seconds.',
  ],
  facts: [
    [
      '적은 네 종류예요. 나를 겨눠 쏘는 전투기, 옆으로 지나가며 총알을 떨어뜨리는 비행기, 멈춰 서서 12발을 둥글게 뿌리는 비행기, 그리고 폭격기예요.',
      'There are four enemies: fighters that aim at you, planes that cross the screen dropping bullets, gunships that stop and fire rings of 12, and the bomber.',
    ],
    [
      '폭격기는 9초 동안 머물며 소용돌이 총알을 뿌리고, 2초마다 나를 향해 다섯 갈래로 쏴요. 그동안 전투기는 절반만 나와요.',
      'The bomber stays for nine seconds, spinning out a spiral and firing a fan of five at you every two seconds. Only half as many fighters come meanwhile.',
    ],
    [
      '총알은 처음의 1.6배까지 빨라져요. 보통에서는 90초에 가장 빨라져요.',
      'Bullets speed up to 1.6 times their starting pace, which on Normal takes 90 seconds.',
    ],
    [
      '판마다 한 번 이어서 할 수 있어요. 총알이 모두 사라지고 2초 동안 맞지 않아요.',
      'You can continue once per round. All bullets vanish and you are safe for two seconds.',
    ],
  ],
  mistakes: [
    {
      q: ['크게 피했는데 다른 총알에 맞아요.', 'I dodge one bullet and fly into another.'],
      a: [
        '전투기는 쏘는 순간의 내 자리를 겨누고, 총알은 휘지 않아요. 비행기 반 대만큼만 비켜도 지나가요.',
        "A fighter aims at where you are when it fires, and bullets never curve. Moving half a plane's width is enough.",
      ],
    },
    {
      q: ['구석에 숨어 있으면 안전하지 않나요?', 'Is a corner a safe place to hide?'],
      a: [
        '겨눠 쏘는 총알은 구석까지 따라오는데 피할 방향은 절반 넘게 막혀요. 화면 아래쪽 가운데가 더 안전해요.',
        'Aimed shots find you there too, and most of your escape routes are gone. The lower middle of the screen is safer.',
      ],
    },
  ],
  tips: [
    [
      '한쪽으로 조금씩 흘러가면 겨눈 총알이 모두 내 뒤로 지나가요. 벽에 닿기 전에 틈을 봐서 방향을 바꾸세요.',
      'Drift slowly one way and aimed shots all land behind you. Pick a gap and turn around before you reach the edge.',
    ],
    [
      '둥글게 퍼지는 총알은 멀어질수록 사이가 벌어져요. 쏘는 비행기에서 멀리 떨어져 기다리세요.',
      'A ring of bullets spreads out as it travels. Wait for it far from the plane that fired it.',
    ],
    [
      '스치기는 총알마다 한 번이고 0.5초 버틴 것과 같은 점수예요. 총알이 드문 초반에만 노리고, 붐빌 때는 살아남는 데 집중하세요.',
      'A graze counts once per bullet and is worth half a second of survival. Go for them while the sky is empty, and just stay alive once it is crowded.',
    ],
  ],
} satisfies Guide;

/*
 * Presents a snake game in Korean and English, with rules, speeds per level, food values and ways
 * to survive once the body is long. The data is one constant object, and the type import serves
 * checking only. `otherNames` lists alternative Korean names as single strings, outside the pair
 * convention used by the rest. The text moves from quick reactions early on to planning later, and
 * the facts about queued turns and the tail cell supply the details that the tips on zigzags and
 * tail-following rely on.
 */
import type { Guide } from '../kit/text.ts';

/**
 * Score and length grow differently: red food gives one point and golden food three, yet either
 * adds one cell. Four red and one golden bite give 7 points and a length of 3 + 5 = 8. Only red
 * food raises the speed. Golden food lasts six seconds and blinks for the last two, so it shows
 * steadily for four. Its 18% chance is tied to eating red food and not to time. The board has 15 ×
 * 26 = 390 cells. Two turns can be queued, which is what makes the U-turn described beside it
 * possible, since a direct reversal is ignored.
 */
export default {
  otherNames: ['뱀 게임', '지렁이 게임'],
  about: [
    [
      '멈추지 않는 뱀의 방향만 바꿔 가며 먹이를 먹는 게임이에요. 먹을 때마다 몸이 한 칸 길어져서, 나중에는 **내 몸이 가장 큰 장애물**이 돼요.',
      'Steer a snake that never stops and lead it to food. Every bite makes it one cell longer, until **your own body is the main obstacle**.',
    ],
    [
      '판은 가로 15칸, 세로 26칸이고 사방이 벽이에요. 초반에는 빠른 손이, 후반에는 빠져나갈 길을 남겨 두는 계획이 필요해요.',
      'The board is 15 cells by 26, with walls all around. The opening takes quick hands; later it takes planning to leave yourself a way out.',
    ],
  ],
  steps: [
    [
      '세 칸짜리 뱀이 오른쪽으로 출발해요. 가고 싶은 쪽으로 화면을 쓸어 방향을 바꿔요.',
      'The snake starts three cells long, heading right. Swipe the way you want it to go.',
    ],
    [
      '빨간 먹이를 먹으면 1점을 얻고 뱀이 조금 빨라져요.',
      'Red food is worth one point and makes the snake slightly faster.',
    ],
    [
      '황금 먹이는 3점이에요. 6초 뒤에 사라지고, 마지막 2초에는 깜빡여요.',
      'Golden food is worth three. It disappears after six seconds and blinks for the last two.',
    ],
    ['머리가 벽이나 몸에 닿으면 끝나요.', 'The round ends when the head hits a wall or the body.'],
  ],
  levels: [
    '1초에 움직이는 칸 수가 쉬움은 약 6칸에서 11칸, 보통은 8칸에서 14칸, 어려움은 10칸에서 18칸까지 늘어요.',
    'The snake speeds up from about 6 to 11 cells a second on Easy, from 8 to 14 on Normal and from 10 to 18 on Hard.',
  ],
  facts: [
    [
      '방향은 **두 번까지 미리** 입력돼요. 위, 왼쪽을 빠르게 이어 쓸면 바로 옆줄로 유턴해요.',
      '**Up to two turns are remembered.** Swipe up and then left in quick succession for a tight U-turn.',
    ],
    [
      '황금 먹이는 빨간 먹이를 먹은 직후에 18% 확률로 나와요. 몸은 한 칸만 늘고 속도는 오르지 않아요.',
      'Golden food has an 18% chance of appearing when you eat red food. It adds just one cell and no speed.',
    ],
    [
      '꼬리 끝이 있는 칸으로는 들어가도 돼요. 머리가 들어가는 순간 꼬리가 비켜 줘요.',
      'You may move into the cell that holds the tip of your tail. It moves away just as the head arrives.',
    ],
    [
      '판마다 한 번 이어서 할 수 있어요. 길이는 그대로이고, 1초 멈췄다가 빈 쪽으로 출발해요.',
      'You can continue once per round at full length. The snake waits a second and then sets off toward a free cell.',
    ],
  ],
  mistakes: [
    {
      q: ['뒤로 쓸었는데 뱀이 그대로 가요.', 'I swiped backward and nothing happened.'],
      a: [
        '정반대 방향은 무시돼요. 돌아가려면 옆으로 한 번, 뒤로 한 번 꺾어야 해요.',
        'A swipe in the exact opposite direction is ignored. To go back, turn sideways first and then again.',
      ],
    },
    {
      q: ['먹이를 먹자마자 벽에 부딪혀요.', 'I hit the wall right after eating.'],
      a: [
        '벽에 붙은 먹이를 정면으로 먹으면 꺾을 시간이 한 칸뿐이에요. 미리 벽에 붙어서 벽을 따라가며 먹으세요.',
        'Approach food on the edge head-on and you have a single cell in which to turn. Get onto the edge early and eat it while running along the wall.',
      ],
    },
  ],
  tips: [
    [
      '손가락을 떼지 않고 ㄱ자, ㄷ자로 이어 끌어도 방향이 바뀌어요. 빨라진 뒤에는 이쪽이 훨씬 편해요.',
      'You can steer without lifting your finger by tracing L and U shapes. At high speed this is much easier.',
    ],
    [
      '몸이 길어지면 지름길을 버리고 지그재그로 차곡차곡 접으세요. 가장자리 한 줄은 돌아올 길로 비워 두세요.',
      'Once you are long, give up shortcuts and fold yourself in tidy zigzags. Keep one lane along the edge free as your way back.',
    ],
    [
      '갇힐 것 같으면 먹이 대신 **내 꼬리를 따라가세요**. 꼬리가 지나간 자리는 계속 비어요.',
      'If you are about to be boxed in, forget the food and **follow your tail**. It keeps freeing cells for you.',
    ],
  ],
} satisfies Guide;

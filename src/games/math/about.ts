/*
 * Static description of the arithmetic game: its texts, key help, colours, and HUD and level
 * switches. `satisfies` checks it against `ScoreData` without widening the type of the literal.
 */
import type { ScoreData } from '../../engine/data.ts';

export default {
  id: 'math',
  name: '암산 챌린지',
  cat: 'puzzle',
  tagline: '60초 동안 암산 문제를 최대한 많이 푸세요',
  howto: [
    ['tap', '네 개의 보기 중 정답을 탭해요'],
    ['flame', '연속으로 맞히면 보너스 점수가 붙어요'],
    ['avoid', '틀리면 3초가 줄어요. 갈수록 문제가 어려워져요'],
  ],
  keys: [['1 ~ 4', '보기 고르기 (왼쪽 위부터)']],
  color: '#20C997',
  c2: '#1C7ED6',
  c3: '#0A4D3A',
  customRight: true,
  hudBar: true,
  levels: true,
  levelNote:
    '쉬움: 한 자리 덧셈·뺄셈과 구구단까지 · 보통: 점점 어려워져요 · 어려움: 두 자리부터 시작해서 더 빨리 어려워져요',
  levelLegacy: 'normal',
} satisfies ScoreData;

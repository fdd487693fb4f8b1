/*
 * Describes the mines game as data that game.ts hands to `defineGame`: its texts, colours, levels
 * and score options. A win's score is its time in milliseconds, 1500 for 1.5 seconds, so lower is
 * better.
 */
import type { ScoreData } from '../../engine/data.ts';

export default {
  id: 'mines',
  name: '지뢰찾기',
  cat: 'puzzle',
  tagline: '숫자를 단서로 지뢰를 피해 모든 칸을 여세요',
  howto: [
    ['tap', '탭하면 칸이 열려요. 첫 칸은 항상 안전해요'],
    ['flag', '길게 누르거나 깃발 모드로 지뢰에 깃발을 꽂아요. 숫자를 누르면 주변을 한 번에 열어요'],
    ['grid', '숫자는 주변 8칸의 지뢰 수. 중급·고급은 두 손가락으로 확대할 수 있어요'],
  ],
  keys: [['오른쪽 클릭', '깃발 꽂기 · 빼기']],
  color: '#8E9BB5',
  c2: '#4A5570',
  c3: '#1C2233',
  hudLabel: '시간',
  hideScore: true,
  customRight: true,
  levels: true,
  levelNames: { easy: '초급', normal: '중급', hard: '고급' },
  levelNote: '초급 9×9 지뢰 10 · 중급 16×16 지뢰 40 · 고급 16×30 지뢰 99',
  defaultLevel: 'easy',
  lowerBetter: true,
  unit: 'sec',
} satisfies ScoreData;

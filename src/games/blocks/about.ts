/*
 * Describes the falling-block game for menus and help, with its touch gestures, keys, colours and
 * options, checked against ScoreData.
 */
import type { ScoreData } from '../../engine/data.ts';

/**
 * The difficulty levels are renamed as starting speeds, at levels 1, 5 and 10; the default is the
 * slowest.
 */
export default {
  id: 'blocks',
  name: '블록 낙하',
  cat: 'puzzle',
  tagline: '떨어지는 블록으로 가로줄을 채워 지우세요',
  howto: [
    ['drag', '보드를 좌우로 드래그하면 이동, 아래로 드래그하면 빠르게 내려요'],
    ['rotate', '보드를 탭하면 회전, 아래로 휙 쓸면 바로 떨어뜨려요'],
    ['grid', '하단 버튼으로도 조작할 수 있어요. 10줄마다 레벨이 올라가요'],
  ],
  keys: [
    ['← →', '옮기기'],
    ['↓', '빨리 내리기'],
    ['↑ · X', '돌리기'],
    ['Space', '바로 내리기'],
  ],
  color: '#7C6CFF',
  c2: '#3E5BFF',
  c3: '#2A1F80',
  bg: '#0A0A1C',
  customRight: true,
  bannersInHud: true,
  keyRepeat: true,
  levels: true,
  levelTitle: '시작 속도',
  levelNames: { easy: '레벨 1부터', normal: '레벨 5부터', hard: '레벨 10부터' },
  levelNote: '높은 레벨에서 시작할수록 빨리 떨어지지만 줄 점수도 커요 — 시작 속도마다 최고 기록과 랭킹이 따로예요',
  defaultLevel: 'easy',
} satisfies ScoreData;

/*
 * Describes the yut game to the engine as plain data: its texts, keys, colours, party sizes and
 * the choices offered before a round. The difficulty levels are relabelled as player counts, and
 * game.ts maps the same three keys to 2, 3 and 4 seats.
 */
import type { VersusData } from '../../engine/data.ts';

/**
 * `satisfies` checks the object against VersusData yet keeps its own literal types. game.ts
 * compares the `team` option with 'team', so that id and item key must change together with it.
 */
export default {
  id: 'yut',
  name: '윷놀이',
  cat: 'puzzle',
  mode: 'versus',
  tagline: '윷을 던져 말을 모두 먼저 내보내세요. AI나 친구 2~4명과 함께',
  howto: [
    ['tap', '윷 던지기를 누르고, 움직일 말을 탭한 뒤 도착할 칸을 탭해요. 윷 · 모가 나오거나 말을 잡으면 한 번 더'],
    [
      'grid',
      '모서리나 가운데에 딱 멈추면 다음에 지름길로 가요 (모서리에서는 바깥길도 고를 수 있어요). 내 말끼리 만나면 업어서 함께 움직여요',
    ],
    ['trophy', '말을 모두 참먹이 밖으로 먼저 내보내면 승리 (2인은 말 4개 · 3~4인은 3개)'],
  ],
  keys: [
    ['Space · Enter', '윷 던지기 · 말 옮기기'],
    ['방향키', '말 고르기'],
  ],
  color: '#D98E3A',
  c2: '#8A4B14',
  c3: '#3A1C05',
  bg: '#1B1208',
  hudLabel: '윷놀이',
  hideScore: true,
  customRight: true,
  noTint: true,
  noScore: true,
  winRule: '말을 모두 먼저 내보내기 (1등)',
  noP2: true,
  party: { min: 2, max: 4, team: true },
  levelTitle: '인원',
  levelNames: { easy: '2인', normal: '3인', hard: '4인' },
  levelNote: 'AI와 하기는 나 + AI (2인 · 3인 · 4인). 인원마다 전적과 랭킹이 따로 기록돼요',
  defaultLevel: 'easy',
  levelForAll: true,
  options: [
    {
      id: 'team',
      title: '방식',
      def: 'solo',
      items: [
        ['solo', '개인전'],
        ['team', '팀전 2:2'],
      ],
      note: {
        solo: '인원 칸(2인 · 3인 · 4인)대로 각자 겨뤄요 · 전적과 랭킹에 기록돼요',
        team: '나 + AI 팀원 vs AI 2명 (인원 칸과 상관없이 4명) · 같은 편은 말 4개를 함께 쓰고 번갈아 던져요 · 친선이라 기록되지 않아요',
      },
      ai: true,
      prac: { team: '팀전' },
    },
  ],
} satisfies VersusData;

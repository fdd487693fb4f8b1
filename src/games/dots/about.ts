/*
 * Describes the dots-and-lines game as plain data: its texts, colours, player counts and the
 * choice of mode. `satisfies` checks it against VersusData and keeps the literal types.
 */
import type { VersusData } from '../../engine/data.ts';
import { CURSOR_KEYS } from '../../kits/turn/about.ts';

/**
 * The mode ids in `items` are also the keys of `note` and `prac`, so renaming one means changing
 * it everywhere. `duo` is the default and has no `prac` entry; its note promises records, while
 * the other three call themselves friendly.
 */
export default {
  id: 'dots',
  name: '점과 선',
  cat: 'puzzle',
  mode: 'versus',
  tagline: '선을 그어 네모를 닫으면 내 땅! AI나 친구 2~4명 · 팀전까지',
  howto: [
    ['tap', '이웃한 두 점 사이를 탭하면 선이 그어져요'],
    ['grid', '네 변을 모두 닫은 사람이 그 칸을 가져가고 한 번 더 그어요'],
    ['brain', '세 번째 변을 그으면 상대가 닫아 가요. 칸을 많이 가진 사람(팀)이 승리'],
  ],
  keys: CURSOR_KEYS,
  color: '#3D8BFF',
  c2: '#2347B8',
  c3: '#0C1A4D',
  bg: '#070C1E',
  hudLabel: '점과 선',
  hideScore: true,
  customRight: true,
  noScore: true,
  winRule: '선을 모두 그었을 때 칸을 가장 많이 가지기',
  draws: true,
  p2Label: '파랑 vs 분홍',
  p2Howto: '폰 하나로 번갈아 그어요. 칸을 닫으면 한 번 더 그어요',
  party: { min: 2, max: 4, team: true },
  options: [
    {
      id: 'mode',
      title: '방식',
      def: 'duo',
      items: [
        ['duo', '1:1'],
        ['three', '3인'],
        ['four', '4인'],
        ['team', '팀전 2:2'],
      ],
      note: {
        duo: '나 vs AI · AI 세기마다 전적과 랭킹에 기록돼요',
        three: '나 + AI 2명 · 친선이라 기록되지 않아요',
        four: '나 + AI 3명 · 친선이라 기록되지 않아요',
        team: '나 + AI 팀원 vs AI 2명 · 같은 편 칸을 합쳐요 · 친선이라 기록되지 않아요',
      },
      ai: true,
      prac: { three: '3인', four: '4인', team: '팀전' },
    },
  ],
} satisfies VersusData;

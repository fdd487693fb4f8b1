// Finds the first tile that the solver decides and the player has turned otherwise, and explains it in Korean.

import { cellName } from '../../kits/puzzle/words.ts';
import { type Board, D, L, type Masks, R, SIDES, type Side, turnsTo, U } from './rules.ts';
import { type CircuitState, type Reason, startState, step, TRIAL_RULE } from './solve.ts';

/** What is known about one side of the hinted tile. */
interface SideFact {
  readonly s: Side;
  /** 1 joined, -1 cut, 0 undecided. */
  readonly v: number;
  /** Empty for an undecided side. */
  readonly why: Reason | 'border' | '';
}

/** The tile `i` must show the mask `m`, which is `turns` clockwise turns away. */
export interface CircuitHint {
  readonly kind: 'tile';
  readonly i: number;
  readonly m: number;
  readonly turns: number;
  readonly sides: readonly SideFact[];
  /** The deductions ran out, so the mask is given without reasons. */
  readonly reveal?: true;
}

/** Returns null when `cur` is the solution. */
export function hint(puzzle: Board & { readonly solution: Masks }, cur: Masks): CircuitHint | null {
  const { solution } = puzzle;
  const hintAt = (i: number) => ({ kind: 'tile', i, m: solution[i], turns: turnsTo(cur[i], solution[i]) }) as const;
  const state = startState({ ...puzzle, masks: solution });
  do {
    const i = state.tiles.findIndex(({ cand }, tile) => cand.length === 1 && cand[0] !== cur[tile]);
    if (i >= 0) return { ...hintAt(i), sides: sideFacts(state, i) };
  } while (step(state, TRIAL_RULE) && !state.bad);
  const i = cur.findIndex((m, tile) => m !== solution[tile]);
  return i < 0 ? null : { ...hintAt(i), sides: [], reveal: true };
}

function sideFacts({ tiles }: CircuitState, i: number): SideFact[] {
  const { joined, cut, why } = tiles[i];
  return SIDES.map((s) => {
    if (!((joined | cut) & s)) return { s, v: 0, why: '' };
    return { s, v: joined & s ? 1 : -1, why: why[s] ?? 'border' };
  });
}

const SIDE_WORDS = {
  [U]: { name: '위', topic: '위는', joining: '위와' },
  [R]: { name: '오른쪽', topic: '오른쪽은', joining: '오른쪽과' },
  [D]: { name: '아래', topic: '아래는', joining: '아래와' },
  [L]: { name: '왼쪽', topic: '왼쪽은', joining: '왼쪽과' },
};

function clauseOf({ s, v, why }: SideFact): string {
  const { name, topic, joining } = SIDE_WORDS[s];
  switch (why) {
    case 'border':
      return `${topic} 판 가장자리라 선이 나갈 수 없고`;
    case 'loop':
      return `${joining} 이으면 이미 이어진 칸끼리 고리가 생기고`;
    case 'closed':
      return `${joining} 이으면 다른 칸과 이어질 수 없는 닫힌 무리가 생기고`;
    case 'exit':
      return `${name} 쪽은 무리가 밖으로 나갈 유일한 길이라 이어야 하고`;
    case 'tile':
      return `${name} 칸은 ${v > 0 ? '이 칸 쪽으로 선이 나올 수밖에 없고' : '이 칸 쪽으로 선을 낼 수 없고'}`;
    case '':
      return '';
  }
}

export function explain({ w }: Board, found: CircuitHint | null): string {
  if (!found) return '';
  const { i, turns, sides, reveal } = found;
  const tile = cellName(w, i);
  const turn = turns > 0 ? `시계 방향으로 ${turns}번 돌리면 돼요` : '지금 방향이 맞아요';
  if (reveal) return `${tile}은 표시한 방향이 정답이에요. ${turn}.`;

  const clauses = sides.map(clauseOf).filter(Boolean);
  if (!clauses.length) return `${tile}은 남은 방향이 하나뿐이에요. ${turn}.`;
  const opening = sides.some(({ why }) => why && why !== 'border') ? '(이웃 칸에서 확실한 것부터 정리하면) ' : '';
  return `${opening}${tile}의 ${clauses.join(', ')}, 그래서 이 칸은 표시한 방향만 가능해요. ${turn}.`;
}

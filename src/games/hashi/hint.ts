// Finds the next bridge that follows from the player's bridges, and explains it in Korean.

import { placeName, withReasons } from '../../kits/puzzle/words.ts';
import type { Board, Counts, Island } from './rules.ts';
import {
  applyStep,
  type BridgesConflict,
  type BridgesStep,
  findStep,
  type RaisingStep,
  startState,
  TRIAL_RULE,
} from './solve.ts';

/** `pre` holds the deductions that lead up to the hinted bridge. */
export type BridgesHint =
  | { readonly kind: 'wrong'; readonly edges: readonly number[] }
  | { readonly kind: 'step'; readonly step: RaisingStep; readonly pre: readonly BridgesStep[] }
  | { readonly kind: 'reveal'; readonly step: Pick<RaisingStep, 'k' | 'lo'>; readonly pre: readonly BridgesStep[] };

/** Surplus bridges come first. Returns null when `cur` is the solution. */
export function hint(board: Board, cur: Counts, sol: Counts): BridgesHint | null {
  // This must come before any deduction: the counts become lower bounds below, and a surplus one
  // would make every conclusion drawn from them unreliable.
  const edges = [...cur.keys()].filter((k) => cur[k] > sol[k]);
  if (edges.length) return { kind: 'wrong', edges };

  // The player's bridges are taken as the least each edge carries, so the deductions go on from
  // what is already laid. The copy keeps `cur` itself apart from the search state.
  const state = { ...startState(board), lo: [...cur] };
  const pre: BridgesStep[] = [];
  const nextStep = () => findStep(board, state, TRIAL_RULE);
  for (let step = nextStep(); step; step = nextStep()) {
    // Only a step with `lo` tells the player to lay something. Other steps merely limit an edge,
    // so they are applied and kept as reasons until a raising step follows from them.
    if ('lo' in step) return { kind: 'step', step, pre };
    applyStep(state, step);
    pre.push(step);
  }
  // No deduction raises an edge, so the first one short of the solution is given away. With `cur`
  // 1, 0 and `sol` 1, 2, that is edge 1 with `lo` 2. Surplus was ruled out above, so finding none
  // means that the counts are equal.
  const k = cur.findIndex((count, edge) => count < sol[edge]);
  return k < 0 ? null : { kind: 'reveal', step: { k, lo: sol[k] }, pre };
}

export function explain(board: Board, found: BridgesHint | null): string {
  if (!found) return '';
  if (found.kind === 'wrong') {
    return `빨갛게 표시한 다리 ${found.edges.length}곳은 정답보다 많이 놓였어요. 그 다리를 줄여 보세요.`;
  }
  const { k, lo } = found.step;
  // The deductions in `pre` come first, in the order they were found, as each may rest on those
  // before it. A revealed edge has no deduction of its own, so its last sentence just states the
  // count.
  return withReasons(
    found.pre.map((step) => explainStep(board, step)),
    found.kind === 'step' ? explainStep(board, found.step) : `${pairName(board, k)}에는 다리가 ${lo}개 놓여요.`,
  );
}

/** The numbers whose Korean reading ends in a vowel, which decides the particle after an island's name. */
const ENDS_IN_VOWEL = [2, 4, 5];

const islandName = ({ x, y, n }: Island): string => `${placeName(x, y)}의 섬 ${n}`;
/**
 * The name ends in the island's number, so the number's reading picks the particle: 2 is read "i"
 * and takes 는, while 3 is read "sam" and takes 은.
 */
const asTopic = (island: Island): string => islandName(island) + (ENDS_IN_VOWEL.includes(island.n) ? '는' : '은');

function pairName({ edges, islands }: Board, k: number): string {
  const [a, b] = [islands[edges[k].a], islands[edges[k].b]];
  return `${islandName(a)}${ENDS_IN_VOWEL.includes(a.n) ? '와' : '과'} ${islandName(b)} 사이`;
}

function explainStep(board: Board, step: BridgesStep): string {
  const pair = pairName(board, step.k);
  switch (step.kind) {
    case 'cross':
      return `${pair}에는 다리를 놓을 수 없어요. 이미 놓인 다른 다리가 그 길을 가로지르기 때문이에요.`;
    case 'atLeast': {
      const island = board.islands[step.island];
      return `${asTopic(island)} 다리가 ${island.n}개 필요한데, 다른 쪽으로는 많아야 ${step.others}개밖에 놓을 수 없어요. 그래서 ${pair}에 다리가 적어도 ${step.lo}개 있어야 해요.`;
    }
    case 'full': {
      // A limit of 0 needs its own wording, since it means that no bridge fits here at all.
      const limit = step.hi ? `${step.hi}개를 넘을 수 없어요` : '놓을 수 없어요';
      return `${asTopic(board.islands[step.island])} 이미 다른 다리로 ${step.used}개를 채웠어요. 그래서 ${pair}의 다리는 ${limit}.`;
    }
    case 'isolate': {
      const limit = step.hi ? `${step.hi}개까지만 놓을 수 있어요` : '놓을 수 없어요';
      return `${pair}에 다리를 ${step.v}개 놓으면, 섬 ${step.group.length}개가 숫자를 모두 채운 채 다른 섬과 떨어진 무리가 돼요. 모든 섬은 하나로 이어져야 하니 ${limit}.`;
    }
    case 'onlyExit':
      return `섬 ${step.group.length}개가 이어진 무리에서 다른 섬으로 나갈 수 있는 길은 ${pair}뿐이에요. 여기를 잇지 않으면 이 무리가 고립되니 다리가 적어도 1개 있어야 해요.`;
    case 'tryMore':
      // A proof by contradiction: `whyText` supplies a whole sentence on what goes wrong after the
      // trial, and the conclusion follows it.
      return `${pair}에 다리를 하나 더 놓는다고 해 보면, 그 뒤 ${whyText(board, step.why)} 그래서 여기는 지금보다 더 놓을 수 없어요.`;
    case 'tryLess':
      return `${pair}의 다리를 지금 최대보다 하나 적게 놓는다고 해 보면, 그 뒤 ${whyText(board, step.why)} 그래서 여기에는 다리가 ${step.lo}개 있어야 해요.`;
  }
}

function whyText({ islands }: Board, why: BridgesConflict): string {
  switch (why.kind) {
    case 'over':
      return `${islandName(islands[why.island])}의 다리가 숫자보다 많아져요.`;
    case 'under':
      return `${islandName(islands[why.island])}에 필요한 다리를 다 놓을 자리가 없어져요.`;
    case 'split':
      return '섬들이 하나로 이어지지 않아요.';
    case 'range':
      return '모순이 생겨요.';
  }
}

import { withEun, withI, withIeyo } from '../../base/korean.ts';
import { placeName } from '../../kits/puzzle/words.ts';
import {
  ALL,
  type Board,
  CELLS,
  candidates,
  colOf,
  digitsOf,
  heldIn,
  type Mask,
  others,
  rowOf,
  UNITS_OF,
} from './board.ts';
import {
  apply,
  type Elimination,
  findElimination,
  findPlacement,
  type Placement,
  type Step,
  tightest,
} from './solve.ts';

/** Either the next certain digit with the eliminations that lead to it, or the cells whose digits are wrong. */
export type Hint =
  | (Placement & { readonly pre: readonly Elimination[] })
  | { readonly kind: 'wrong'; readonly cells: readonly number[] }
  /** No technique finds a digit, so one is revealed from the solution. */
  | { readonly kind: 'reveal'; readonly i: number; readonly d: number; readonly pre: readonly Elimination[] };

/** The cell that a hint is about; the first one when several digits are wrong. */
export const cellOf = (found: Hint): number => (found.kind === 'wrong' ? found.cells[0] : found.i);

/** A step is valid only because these digits are no longer candidates of these cells. */
function ground(step: Step): readonly [cells: readonly number[], digits: Mask] {
  switch (step.kind) {
    case 'naked':
      return [[step.i], ~maskOf([step.d])];
    case 'nakedPair':
    case 'nakedTriple':
      return [step.cells, ~maskOf(step.ds)];
    case 'hiddenPair':
      return [others(step.unit, step.cells), maskOf(step.ds)];
    case 'xwing':
      return [step.units.flatMap((unit) => others(unit, step.cells)), maskOf([step.d])];
    case 'pointing':
      return [others(step.box, step.cells), maskOf([step.d])];
    case 'claiming':
      return [others(step.unit, step.cells), maskOf([step.d])];
    default:
      return [others(step.unit, [step.i]), maskOf([step.d])];
  }
}
const maskOf = (ds: readonly number[]): Mask => ds.reduce((mask, d) => mask | (1 << d), 0);

/** Keeps only the eliminations that the digit depends on, directly or through other eliminations. */
function needed(all: readonly Elimination[], placement: Placement): Elimination[] {
  const reasons: Step[] = [placement];
  const isNeeded = ({ elim }: Elimination) =>
    reasons.map(ground).some(([cells, digits]) => elim.some(([i, d]) => cells.includes(i) && digits & (1 << d)));
  const pre: Elimination[] = [];
  for (const step of all.toReversed()) {
    if (!isNeeded(step)) continue;
    reasons.push(step);
    pre.unshift(step);
  }
  return pre;
}

/** Uses every technique and ignores the player's notes, which may be wrong. Returns null for a solved board. */
export function hint(g: Board, solution: Board): Hint | null {
  const cells = CELLS.filter((i) => g[i] && g[i] !== solution[i]);
  if (cells.length) return { kind: 'wrong', cells };

  const cand = candidates(g);
  const pre: Elimination[] = [];
  for (;;) {
    const found = findPlacement(cand);
    if (found) return { ...found, pre: needed(pre, found) };
    const step = findElimination(cand, 3);
    if (!step) break;
    pre.push(step);
    apply(step, [], cand);
  }
  const i = tightest(g, cand);
  return i < 0 ? null : { kind: 'reveal', i, d: solution[i], pre: [] };
}

// ── in words ─────────────────────────────────────────────────────────────────────────────────────────────────────────

const BOX_NAMES = [
  '왼쪽 위',
  '가운데 위',
  '오른쪽 위',
  '왼쪽 가운데',
  '한가운데',
  '오른쪽 가운데',
  '왼쪽 아래',
  '가운데 아래',
  '오른쪽 아래',
];
function unitName(unit: number): string {
  if (unit < 9) return `${unit + 1}번째 가로줄`;
  return unit < 18 ? `${unit - 8}번째 세로줄` : `${BOX_NAMES[unit - 18]} 3×3 칸`;
}

const list = (ds: readonly number[]): string => ds.join(' · ');
const places = (cells: readonly number[]): string => cells.map((i) => placeName(colOf(i), rowOf(i))).join(' · ');

const asSubject = (...ds: readonly number[]): string => withI(list(ds));
const asTopic = (d: number): string => withEun(String(d));

export function explainElim(step: Step): string {
  switch (step.kind) {
    case 'pointing': {
      const [box, line] = [unitName(step.box), unitName(step.unit)];
      return `${box}에서 ${asTopic(step.d)} ${line}에만 들어갈 수 있어요. 그래서 ${line}의 다른 3×3 칸에는 ${asSubject(step.d)} 들어갈 수 없어요.`;
    }
    case 'claiming':
      return `${unitName(step.unit)}에서 ${asTopic(step.d)} ${unitName(step.box)} 안에만 들어갈 수 있어요. 그래서 그 3×3 칸의 나머지 칸에는 ${asSubject(step.d)} 들어갈 수 없어요.`;
    case 'nakedPair':
      return `${unitName(step.unit)}의 두 칸 ${places(step.cells)}에는 ${list(step.ds)}만 들어갈 수 있어요. 두 칸이 이 두 숫자를 나눠 가지므로 같은 단위의 다른 칸에는 ${asSubject(...step.ds)} 들어갈 수 없어요.`;
    case 'hiddenPair':
      return `${unitName(step.unit)}에서 ${asSubject(...step.ds)} 들어갈 수 있는 곳은 두 칸 ${places(step.cells)}뿐이에요. 그래서 이 두 칸에는 다른 숫자가 들어갈 수 없어요.`;
    case 'nakedTriple':
      return `${unitName(step.unit)}의 세 칸 ${places(step.cells)}에 들어갈 수 있는 숫자를 모두 합쳐도 ${list(step.ds)} 셋뿐이에요. 세 칸이 이 숫자들을 나눠 가지므로 같은 단위의 다른 칸에는 들어갈 수 없어요.`;
    case 'xwing': {
      const [one, two] = step.units.map(unitName);
      const cross = step.crossUnits.map(unitName).join(' · ');
      return `${asTopic(step.d)} ${one}과 ${two}에서 똑같이 ${cross}에만 들어갈 수 있어요(X-윙). 어느 쪽으로 채워지든 그 두 줄의 ${asTopic(step.d)} 여기서 채워지므로, 두 줄의 다른 칸에는 ${asSubject(step.d)} 들어갈 수 없어요.`;
    }
    default:
      return '';
  }
}

/** The hint's explanation in Korean. The board must be the one that the hint was made for. */
export function explain(h: Hint | null, g: Board): string {
  if (!h) return '';
  if (h.kind === 'wrong') {
    const count = h.cells.length > 1 ? ` ${h.cells.length}곳` : '';
    return `빨간 테두리 칸${count}의 숫자가 정답과 달라요. 그 숫자를 지우고 다시 생각해 보세요.`;
  }
  return [...h.pre.map(explainElim), conclusion(h, g)].join(' ');
}

function conclusion(h: Exclude<Hint, { kind: 'wrong' }>, g: Board): string {
  const { d, i, pre } = h;
  if (h.kind === 'reveal') return `이 칸의 답은 ${withIeyo(String(d))}.`;
  if (h.kind !== 'naked') {
    const only = `${unitName(h.unit)}에서 ${asSubject(d)} 들어갈 수 있는 곳은 이 칸뿐이에요.`;
    if (pre.length) return `그러면 ${only}`;
    return `${only} 다른 빈칸은 같은 가로줄 · 세로줄 · 3×3 칸 어딘가에 이미 ${asSubject(d)} 있어서 안 돼요.`;
  }
  if (pre.length) return `그러면 이 칸에 남는 숫자는 ${d}뿐이에요.`;
  return `이 칸과 같은 ${seenFrom(i, g)} 이미 있어요. 이 숫자들을 빼면 1~9 가운데 남는 숫자는 ${d}뿐이에요.`;
}

/** The digits that a cell's row, column and box already hold. */
function seenFrom(i: number, g: Board): string {
  const held = UNITS_OF[i].map((unit) => digitsOf(heldIn(unit, g) & ALL));
  const groups = ['가로줄에', '세로줄에', '3×3 칸에'].flatMap((name, n) =>
    held[n].length ? [{ name, ds: held[n] }] : [],
  );
  return groups.map(({ name, ds }, n) => `${name} ${n === groups.length - 1 ? asSubject(...ds) : list(ds)}`).join(', ');
}

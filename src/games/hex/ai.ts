import { type Rng, randInt } from '../../base/seed.ts';
import type { LevelId } from '../../base/terms.ts';
import { shuffle } from '../../base/util.ts';
import { lvPick } from '../../engine/levels.ts';
import {
  type Color,
  canSwap,
  connected,
  EMPTY,
  type HexMove,
  type HexState,
  neighbors,
  otherColor,
  progressOf,
  RED,
  rowAndColumn,
} from './core.ts';

// A few fixed rules, then Monte Carlo: the empty cells are filled at random many times, and the cell that was most often
// part of a win is played. A bridge is two stones with two empty cells between them, either of which would join them.

/** `runs`: random fills. `top`: the move is drawn from so many best cells. `bridge`: defends its bridges. */
const HEX_LV = {
  easy: { runs: 220, top: 5, bridge: false, swap: false },
  normal: { runs: 1400, top: 1, bridge: true, swap: true },
  hard: { runs: 3600, top: 1, bridge: true, swap: true },
};

/** Returns the move for the colour to move, in a game that is still running. */
export function hexAi(st: HexState, level: LevelId = 'normal', rnd: Rng = Math.random): HexMove {
  const { runs, top, bridge, swap } = lvPick(HEX_LV, level);
  const { n, b, turn: me } = st;
  if (swap && canSwap(st) && isCentral(n, b.indexOf(RED))) return 'swap';
  if (!st.moves) return opening(n, top > 1 ? () => Math.round(2 * rnd() - 1) : () => 1);

  const empties = [...b.keys()].filter((cell) => b[cell] === EMPTY);
  const winning = (color: Color) => empties.find((cell) => connected(b.with(cell, color), n, color));
  const forced = winning(me) ?? winning(otherColor(me)) ?? (bridge ? bridgeReply(st, me) : -1);
  if (forced >= 0) return forced;

  const share = winShares(st, [...empties], runs, rnd);
  const best = empties.sort((one, other) => share[other] - share[one]).slice(0, top);
  return best[randInt(rnd, best.length)];
}

function isCentral(n: number, cell: number): boolean {
  const [row, column] = rowAndColumn(n, cell).map((at) => Math.abs(at - (n - 1) / 2));
  return row + column <= n / 3;
}

/** A cell beside the centre, as the centre itself invites the swap. */
function opening(n: number, offset: () => number): number {
  const centre = (n - 1) / 2;
  return (centre + offset()) * n + centre - offset();
}

/** The cell that keeps a bridge which the opponent's last stone has entered; -1 if there is none. */
export function bridgeReply({ n, b, last }: HexState, me: Color): number {
  if (b[last] !== otherColor(me)) return -1;
  const around = neighbors(n, last);
  const mine = around.filter((cell) => b[cell] === me);
  const touch = (one: number, other: number) => neighbors(n, one).includes(other);
  const gapsBeside = (stone: number) =>
    neighbors(n, stone).filter((cell) => b[cell] === EMPTY && around.includes(cell));

  for (const stone of mine) {
    const partners = mine.filter((other) => other !== stone && !touch(stone, other));
    const gap = gapsBeside(stone).find((cell) => partners.some((other) => touch(cell, other)));
    if (gap !== undefined) return gap;
  }
  // A stone on the second line has a bridge to its edge.
  const line = progressOf(n, last, me);
  if (line !== 0 && line !== n - 1) return -1;
  const onEdge = (cell: number) => progressOf(n, cell, me) === line;
  const secondLine = mine.filter((stone) => !onEdge(stone));
  return secondLine.flatMap(gapsBeside).find(onEdge) ?? -1;
}

/** Per cell, the share of wins among the random fills that gave it to the colour to move. Shuffles `empties`. */
function winShares({ n, b, turn: me }: HexState, empties: number[], runs: number, rnd: Rng): number[] {
  const [plays, wins] = [b.map(() => 0), b.map(() => 0)];
  const [filled, opponent] = [[...b], otherColor(me)];
  for (let run = 0; run < runs; run++) {
    shuffle(empties, rnd);
    for (let i = 0; i < empties.length; i++) filled[empties[i]] = i % 2 ? opponent : me;
    const won = connected(filled, n, me) ? 1 : 0;
    for (let i = 0; i < empties.length; i += 2) {
      plays[empties[i]]++;
      wins[empties[i]] += won;
    }
  }
  return wins.map((count, cell) => count && count / plays[cell]);
}

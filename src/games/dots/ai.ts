import { type Rng, randInt } from '../../base/seed.ts';
import type { LevelId } from '../../base/terms.ts';
import { type DotsState, dotsBoxesOf, dotsCount, dotsLine, dotsSide, dotsSidesOf } from './rules.ts';

// Rules of thumb: take boxes, give no box a third side, and otherwise give away as few as possible. The hard level also
// knows double-dealing: it declines the last two boxes of a chain, so that the opponent has to open the next one.

/** The easy level's chances of taking a box, and of drawing a safe line. */
const EASY = { captures: 0.7, avoids: 0.75 };

/** The action for the seat to move; null once the game is over. */
export function dotsAi(s: DotsState, lv: LevelId = 'normal', rnd: Rng = Math.random): { a: 'line'; l: number } | null {
  if (s.over || !s.ln.includes(-1)) return null;
  const lines = lv === 'easy' ? carelessLines(s, rnd) : carefulLines(s, lv === 'hard');
  return { a: 'line', l: lines[randInt(rnd, lines.length)] };
}

function carelessLines(s: DotsState, rnd: Rng): number[] {
  const { free, capturing, safe } = linesOf(s);
  if (capturing.length && rnd() < EASY.captures) return capturing;
  return safe.length && rnd() < EASY.avoids ? safe : free;
}

/** The lines that are equally good. */
function carefulLines(s: DotsState, doubleDeals: boolean): number[] {
  const { free, capturing, safe } = linesOf(s);
  if (!capturing.length) return safe.length ? safe : cheapest(s, free);
  const deal = doubleDeals && !safe.length ? dotsDouble(s) : -1;
  if (deal >= 0 && dotsRoll(s, deal) > dotsRoll(s, capturing[0])) return [deal];
  const twofold = capturing.find((line) => countsBeside(s, line).filter((count) => count === 3).length === 2);
  return twofold === undefined ? capturing : [twofold];
}

/** For each box that a line borders, the number of its lines that are drawn. */
const countsBeside = (s: DotsState, line: number): number[] => dotsBoxesOf(s.B, line).map((box) => dotsCount(s, box));
const isSafe = (s: DotsState, line: number): boolean => countsBeside(s, line).every((count) => count < 2);
const undrawnSides = (s: DotsState, box: number): number[] => dotsSidesOf(s.B, box).filter((line) => s.ln[line] < 0);

function linesOf(s: DotsState) {
  const free = [...s.ln.keys()].filter((line) => s.ln[line] < 0);
  return {
    free,
    capturing: free.filter((line) => countsBeside(s, line).includes(3)),
    safe: free.filter((line) => isSafe(s, line)),
  };
}

/** A copy of the state with the line drawn. */
function after(s: DotsState, line: number): DotsState {
  const next = { ...s, ln: [...s.ln], box: [...s.box], sc: [...s.sc] };
  dotsLine(next, line);
  return next;
}

/** The lines that give away the fewest boxes. */
function cheapest(s: DotsState, lines: readonly number[]): number[] {
  const gifts = lines.map((line) => dotsGive(s, line));
  const least = Math.min(...gifts);
  return lines.filter((_, i) => gifts[i] === least);
}

/** The number of boxes that can be taken in a row once the line is drawn. */
function dotsGive(s: DotsState, line: number): number {
  const next = after(s, line);
  let given = 0;
  for (;;) {
    const box = next.box.findIndex((owner, each) => owner < 0 && dotsCount(next, each) === 3);
    if (box < 0) return given;
    given += dotsLine(next, undrawnSides(next, box)[0])?.got.length ?? 0;
  }
}

/** The line that leaves the last two boxes of a chain to be taken with a single line; -1 if there is none. */
function dotsDouble(s: DotsState): number {
  for (const box of s.box.keys()) {
    if (dotsCount(s, box) !== 3) continue;
    const [between] = undrawnSides(s, box);
    const neighbour = dotsBoxesOf(s.B, between).find((other) => other !== box);
    if (neighbour === undefined || dotsCount(s, neighbour) !== 2) continue;
    const [far] = undrawnSides(s, neighbour).filter((line) => line !== between);
    if (dotsBoxesOf(s.B, far).every((other) => other === neighbour || dotsCount(s, other) < 2)) return far;
  }
  return -1;
}

/** The line of a player who always takes what is there. */
function dotsPlain(s: DotsState): number {
  const { free, capturing, safe } = linesOf(s);
  return capturing[0] ?? safe[0] ?? cheapest(s, free)[0];
}

/** The mover's final score if the line is drawn and every seat plays `dotsPlain` from then on. */
function dotsRoll(s: DotsState, line: number): number {
  const next = after(s, line);
  while (!next.over) dotsLine(next, dotsPlain(next));
  return next.sc[dotsSide(s, s.turn)];
}

import type { Box, Direction, Point } from '../../base/geometry.ts';
import { dist, ease, lerp } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { spriteCache } from '../../engine/sprite.ts';
import { withAlpha } from '../../kits/color.ts';
import { type Ctx, disc, HEADSHAKE, headshake, line, linear, outline, radial, ring } from '../../kits/draw.ts';
import { type Grid, middle, squareAt } from '../../kits/grid.ts';
import { cheer, drawBacking, FRAME, fitBoard, GOLD, RED, type ToolBoxes, waveHeight } from '../../kits/puzzle/index.ts';
import { swipeDirection } from '../../kits/steer.ts';
import about from './about.ts';
import type { Round } from './round.ts';
import { type Board, blocked, MAX_BRIDGES, otherEnd, type Position, sumOf } from './rules.ts';

/** An island's colours, by how its bridges compare with its number. */
const ISLANDS = {
  short: { top: ['#FFF6DF', '#F0D49B'], cliff: '#A9773A', ink: '#40290C' },
  met: { top: ['#8CEBD0', '#2BB39A'], cliff: '#23774B', ink: '#0B3A22' },
  over: { top: ['#F0506E', '#B8143A'], cliff: '#6E1230', ink: '#FFFFFF' },
} as const;
const SELECTED = '#6FC3FF';
const PLANK = '#F0A94F';

// Lengths in cells.
const ISLAND_RADIUS = 0.4;
const HIT_RADIUS = 0.48;
/** A release further than this from the press is a drag. */
const MAX_TAP = 0.55;
/** From the centre line to each of two parallel bridges. */
const BRIDGE_OFFSET = 0.11;

// ── layout and hit tests ─────────────────────────────────────────────────────────────────────────────────────────────

let grid: Grid;

export function layout({ puzzle }: Round): ToolBoxes {
  const fit = fitBoard(puzzle.w, puzzle.h, { maxWidth: 600, maxCell: 60 });
  grid = fit.grid;
  return fit.tools;
}

/** The centre of an island. */
export const pos = ({ x, y }: Position): Point => middle(grid, y * grid.columns + x);

/** The island under a point; -1 for none. */
export const islandAt = ({ islands }: Board, x: number, y: number): number =>
  islands.findIndex((island) => dist(...pos(island), x, y) <= HIT_RADIUS * grid.cell);

/** The edge whose bridge is under a point; -1 for none. */
export function bridgeAt({ puzzle, cur }: Round, x: number, y: number): number {
  const cell = squareAt(grid, x, y);
  return puzzle.edges.findIndex(({ path }, k) => cur[k] > 0 && path.includes(cell));
}

/** Undefined for a drag so short that it counts as a tap. */
export const dragDirection = ([fromX, fromY]: Point, [x, y]: Point): Direction | undefined =>
  dist(fromX, fromY, x, y) > MAX_TAP * grid.cell ? swipeDirection(x - fromX, y - fromY, 0) : undefined;

/** The box around an edge and its two islands. */
export function edgeBox({ edges, islands }: Board, k: number): Box {
  const [a, b] = [islands[edges[k].a], islands[edges[k].b]];
  const { x, y, cell } = grid;
  return { x: x + a.x * cell, y: y + a.y * cell, w: (b.x - a.x + 1) * cell, h: (b.y - a.y + 1) * cell };
}

export const cheerAt = (island: Position): void => cheer(...pos(island), GOLD, about.color);

// ── drawing ──────────────────────────────────────────────────────────────────────────────────────────────────────────

export function draw(c: Ctx, round: Round): void {
  const { puzzle, cur, hint, sel, press, refused } = round;
  seaSprite().drawCentered(grid.x + grid.w / 2, grid.y + grid.h / 2);
  const guided = press?.island ?? sel;
  if (guided >= 0) drawGuides(c, round, guided);
  cur.forEach((count, k) => {
    const isWrong = hint?.kind === 'wrong' && hint.edges.includes(k);
    const isHinted = hint?.kind !== 'wrong' && hint?.step.k === k;
    if (count && !isHinted) drawBridges(c, round, k, isWrong ? RED : PLANK);
  });
  if (hint && hint.kind !== 'wrong') drawHintedEdge(c, round, hint.step.k, hint.step.lo);
  if (E.progress(refused.at, HEADSHAKE) < 1) dashEdge(c, puzzle, refused.edge, RED, headshake(refused.at));
  for (const island of puzzle.islands.keys()) drawIsland(c, round, island);
}

/** Shows where an island can take another bridge. */
function drawGuides(c: Ctx, { puzzle, cur }: Round, island: number): void {
  for (const k of puzzle.inc[island]) {
    if (cur[k] < MAX_BRIDGES && !blocked(puzzle, cur, k))
      dashEdge(c, puzzle, k, withAlpha(SELECTED, 0.7), cur[k] ? 0.2 * grid.cell : 0);
  }
}

/** The two ends of an edge, from its island `from`, moved sideways by `shift` pixels. */
function endsOf({ edges, islands }: Board, k: number, shift: number, from = edges[k].a): [Point, Point] {
  const end = (island: number): Point => {
    const [x, y] = pos(islands[island]);
    return edges[k].h ? [x, y + shift] : [x + shift, y];
  };
  return [end(from), end(otherEnd(edges[k], from))];
}

function dashEdge(c: Ctx, board: Board, k: number, color: string, shift: number): void {
  c.setLineDash([5, 5]);
  line(c, ...endsOf(board, k, shift), color, 2);
  c.setLineDash([]);
}

/** The sideways shifts of one or two parallel bridges, in pixels. */
const shiftsOf = (count: number): number[] =>
  count === 1 ? [0] : [-1, 1].map((side) => side * BRIDGE_OFFSET * grid.cell);
const bridgeWidth = (): number => Math.max(3, 0.13 * grid.cell);

/** The newest bridge grows from the island at which the player began it. */
function drawBridges(c: Ctx, { puzzle, cur, laid }: Round, k: number, color: string): void {
  shiftsOf(cur[k]).forEach((shift, n) => {
    const isNewest = k === laid.edge && n === cur[k] - 1;
    const [from, to] = endsOf(puzzle, k, shift, isNewest ? laid.from : undefined);
    const grown = isNewest ? ease.outCubic(E.progress(laid.at, 0.18)) : 1;
    drawPlanks(c, from, [lerp(from[0], to[0], grown), lerp(from[1], to[1], grown)], color);
  });
}

function drawPlanks(c: Ctx, from: Point, to: Point, color: string): void {
  const width = bridgeWidth();
  line(c, [from[0] + 1, from[1] + 2], [to[0] + 1, to[1] + 2], 'rgba(2,12,28,.55)', width);
  line(c, from, to, color, width);
  c.setLineDash([1, 0.16 * grid.cell]);
  outline(c, 'rgba(90,40,0,.45)', width);
  c.setLineDash([]);
}

/** Draws the count that the hint asks for: the bridges already laid as they are, the missing ones pulsing in gold. */
function drawHintedEdge(c: Ctx, { puzzle, cur }: Round, k: number, count: number): void {
  const bridges = shiftsOf(count).map((shift) => endsOf(puzzle, k, shift));
  for (const ends of bridges.slice(0, cur[k])) drawPlanks(c, ...ends, PLANK);
  c.globalAlpha = 0.7 + 0.3 * Math.sin(E.clock / 0.2);
  for (const ends of bridges.slice(cur[k])) {
    line(c, ...ends, withAlpha(GOLD, 0.25), 2.6 * bridgeWidth());
    line(c, ...ends, '#FFEFA8', 0.7 * bridgeWidth());
  }
  c.globalAlpha = 1;
}

function drawIsland(c: Ctx, { puzzle, cur, sel, press, hint, over, laid, solvedAt }: Round, i: number): void {
  const island = puzzle.islands[i];
  const origin = puzzle.islands[laid.from];
  const missing = island.n - sumOf(puzzle, cur, i);
  const swell = over ? 0.3 * waveHeight(solvedAt, dist(island.x, island.y, origin.x, origin.y)) : 0;
  const look = missing > 0 ? 'short' : missing < 0 ? 'over' : 'met';
  islandSprite(island.n, look).drawCentered(...pos(island), 1 + swell);

  const isHinted = hint && hint.kind !== 'wrong' && puzzle.inc[i].includes(hint.step.k);
  const isActive = i === sel || i === press?.island;
  if (isActive || isHinted) ring(c, ...pos(island), ISLAND_RADIUS * grid.cell + 3, isActive ? SELECTED : GOLD, 3);
}

// ── sprites ──────────────────────────────────────────────────────────────────────────────────────────────────────────

/** The backing as a sea, with a faint dot in every cell. */
const seaSprite = spriteCache(() => {
  const { w, h, columns, rows } = grid;
  const margin = FRAME + 1;
  return E.sprite(w + 2 * margin, h + 2 * margin, (c) => {
    c.translate(margin - grid.x, margin - grid.y);
    const center: Point = [grid.x + w / 2, grid.y + 0.35 * h];
    drawBacking(c, grid, radial(c, center, 0.85 * h, '#17507A', '#0B2846'));
    for (let i = 0; i < columns * rows; i++) disc(c, ...middle(grid, i), 1.4, 'rgba(170,215,255,.25)');
  });
});

const islandSprite = spriteCache((n: number, look: keyof typeof ISLANDS) =>
  E.sprite(1.1 * grid.cell, 1.1 * grid.cell, (c, side) => {
    const { top, cliff, ink } = ISLANDS[look];
    const r = ISLAND_RADIUS * grid.cell;
    const depth = 0.07 * r;
    c.translate(side / 2, side / 2);
    disc(c, 0, depth, 1.24 * r, 'rgba(140,215,255,.14)');
    disc(c, 0, depth, r, cliff);
    disc(c, 0, -depth, r, linear(c, [0, -r], [0, r], ...top));
    E.text(String(n), 0, 1 - depth, 1.25 * r, ink, 900);
  }),
);

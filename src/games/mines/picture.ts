import { type Box, type Point, TAU } from '../../base/geometry.ts';
import { trAs } from '../../base/tr.ts';
import { ease, lerp } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { font } from '../../engine/paint.ts';
import { button } from '../../kits/buttons.ts';
import { type Ctx, headshake, outline, plate, startPrompt } from '../../kits/draw.ts';
import { type Grid, middle, nearestSquare } from '../../kits/grid.ts';
import { drawModeSwitch } from '../../kits/mode-switch.ts';
import { HOLD, type Round } from './round.ts';
import { coveredAround, isPlanted, numberOf } from './rules.ts';
import { PINK, type Tile, tile } from './tiles.ts';
import { base, isZoomed, shownGrid, toggle, view, zoom, zoomBtn } from './view.ts';

const MODES = [
  { label: '열기', color: '#5B7BFF' },
  { label: trAs('깃발', '깃발 모드'), color: PINK },
] as const;
const FRAME = 6;
const MINIMAP_WIDTH = 44;

// Seconds of each animation.
const UNCOVER = 0.2;
const PLANT_FLAG = 0.22;
/** A tap is shorter than this, and shows no ring. */
const RING_AFTER = 0.08;

/** The board as this frame shows it. */
let grid: Grid;

export function draw(c: Ctx, round: Round): void {
  grid = shownGrid();
  const seen = overlap(grid, view);
  drawPanel(c, round, seen);
  c.save();
  E.rr(seen.x - 2, seen.y - 2, seen.w + 4, seen.h + 4, 10);
  c.clip();
  drawCells(c, round, seen);
  c.restore();
  drawHoldRing(c, round);
  if (zoom > 1.05) drawMinimap(c, seen);
  drawModeSwitch(c, toggle, MODES, Number(round.flagMode), round.switchedAt);
  if (zoomBtn) button(c, zoomBtn, isZoomed() ? '축소' : '확대', { on: isZoomed(), color: '#4A5570', size: 14 });
  if (!isPlanted(round.field)) drawPrompt(c);
}

function overlap(a: Box, b: Box): Box {
  const [x, y] = [Math.max(a.x, b.x), Math.max(a.y, b.y)];
  return { x, y, w: Math.min(a.x + a.w, b.x + b.w) - x, h: Math.min(a.y + a.h, b.y + b.h) - y };
}

function drawPanel(c: Ctx, { wonAt }: Round, { x, y, w, h }: Box): void {
  plate(c, x - FRAME, y - FRAME + 4, w + 2 * FRAME, h + 2 * FRAME, 14, 'rgba(0,0,0,.3)');
  plate(c, x - FRAME, y - FRAME, w + 2 * FRAME, h + 2 * FRAME, 14, '#111424');
  if (wonAt === null) outline(c, 'rgba(142,155,181,.28)', 1);
  else outline(c, '#3DDC97', 1 + 2 * E.progress(wonAt, 0.3));
}

// ── the cells ────────────────────────────────────────────────────────────────────────────────────────────────────────

/** Sprites are painted for whole steps of zoom and scaled down from there, so that a pinch does not repaint them. */
function stamp(name: Tile, [x, y]: Point, scale = 1): void {
  const sprite = tile(name, base * Math.ceil(zoom));
  sprite.drawCentered(x, y, (scale * grid.cell) / sprite.w);
}

/** The cells that meet a box. */
function cellsIn({ x, y, w, h }: Box): number[] {
  const [first, last] = [nearestSquare(grid, x, y), nearestSquare(grid, x + w, y + h)];
  const width = (last - first) % grid.columns;
  const cells: number[] = [];
  for (let start = first; start <= last; start += grid.columns) {
    for (let cell = start; cell <= start + width; cell++) cells.push(cell);
  }
  return cells;
}

/** The closed cells that a press holds down: its own, or those that a chord on its number would open. */
function pressedCells({ gesture, field }: Round): number[] {
  if (gesture?.kind !== 'press' || gesture.cell < 0) return [];
  if (!field.open.has(gesture.cell)) return [gesture.cell];
  return numberOf(field, gesture.cell) ? coveredAround(field, gesture.cell) : [];
}

function drawCells(c: Ctx, round: Round, seen: Box): void {
  const cells = cellsIn(seen);
  const pressed = pressedCells(round);
  for (const cell of cells) drawCell(c, round, cell, pressed.includes(cell));
  // Flags come last: a new one starts large enough to be seen around the finger.
  for (const cell of cells) if (round.field.flag.has(cell)) drawFlag(c, round, cell);
  if (round.boom !== null) drawExplosion(middle(grid, round.boom));
}

function drawExplosion(at: Point): void {
  E.glow(...at, 1.6 * grid.cell, '#FF5A3C', 0.45);
  stamp('exploded', at);
  stamp('mine', at);
}

/** The centre of a cell, which shakes after a refused press. */
function centerOf({ refused }: Round, cell: number): Point {
  const [x, y] = middle(grid, cell);
  return [refused?.cell === cell ? x + 0.6 * headshake(refused.at) : x, y];
}

/** How far a cell is uncovered, 0 to 1. */
function uncovered({ shown }: Round, cell: number): number {
  const at = shown.get(cell)?.at;
  return at === undefined ? 0 : E.progress(at, UNCOVER);
}

function drawCell(c: Ctx, round: Round, cell: number, isPressed: boolean): void {
  const at = centerOf(round, cell);
  const progress = uncovered(round, cell);
  const content = round.shown.get(cell)?.content;
  if (content === undefined || progress === 0) {
    stamp(isPressed ? 'pressed' : 'closed', at);
    return;
  }
  if (content === 'mine') stamp('open', at);
  stamp(content, at);
  if (progress === 1) return;
  // The cover shrinks and fades, which lets the content fade in.
  c.globalAlpha = 1 - ease.outCubic(progress);
  stamp('closed', at, 1 - 0.4 * progress);
  c.globalAlpha = 1;
}

function drawFlag(c: Ctx, round: Round, cell: number): void {
  const at = centerOf(round, cell);
  const planted = ease.outCubic(E.progress(round.flaggedAt.get(cell) ?? 0, PLANT_FLAG));
  c.globalAlpha = Math.min(1, 4 * planted) * (1 - uncovered(round, cell));
  stamp('flag', [at[0], at[1] - (1 - planted) * 44], lerp(2.4, 1, planted));
  c.globalAlpha = 1;
  if (round.boom !== null && !round.field.mine.has(cell)) stamp('cross', at);
}

function drawHoldRing(c: Ctx, { gesture, field }: Round): void {
  if (gesture?.kind !== 'press' || gesture.cell < 0 || gesture.held < RING_AFTER) return;
  if (field.open.has(gesture.cell)) return;
  c.beginPath();
  c.arc(...middle(grid, gesture.cell), 0.32 * grid.cell, -TAU / 4, (gesture.held / HOLD - 0.25) * TAU);
  outline(c, PINK, Math.max(2.5, 0.1 * grid.cell));
}

// ── around the board ─────────────────────────────────────────────────────────────────────────────────────────────────

function drawMinimap(c: Ctx, seen: Box): void {
  const scale = MINIMAP_WIDTH / grid.w;
  const [x, y] = [E.W - 12 - MINIMAP_WIDTH, view.y + 6];
  plate(c, x - 2, y - 2, MINIMAP_WIDTH + 4, grid.h * scale + 4, 6, 'rgba(11,12,26,.72)');
  outline(c, 'rgba(255,255,255,.25)', 1);
  const [left, top] = [x + (seen.x - grid.x) * scale, y + (seen.y - grid.y) * scale];
  plate(c, left, top, seen.w * scale, seen.h * scale, 4, 'rgba(255,255,255,.16)');
  outline(c, '#fff', 1.5);
}

/** On a board that fills the window the prompt lies over the cells, so it gets a ground of its own. */
function drawPrompt(c: Ctx): void {
  const text = '아무 칸이나 탭해서 시작';
  const y = Math.max(grid.y - 26, E.top + 18);
  c.font = font(15);
  const width = c.measureText(text).width + 32;
  if (y > grid.y - 26) plate(c, (E.W - width) / 2, y - 16, width, 31, 15, 'rgba(11,12,26,.9)');
  startPrompt(text, y);
}

import { clamp, ease, lerp } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { mayMove, optionsNow, type Round, SIDES, waysOf } from './round.ts';
import { YUT_HOME, YUT_OUT, type YutMove, type YutOption, yutSide } from './rules.ts';
import { type Ctx, type Point, pos, RIM, view } from './view.ts';

/** Seconds for a step from one station to the next. */
export const HOP = 0.16;
/** Seconds in which a piece leaves the board for its side's panel. */
export const LEAVING = 0.55;

const CORNERS = [5, 10, 15, 20, 23];
const INK = '#2A1206';

let ground: CanvasImageSource;
let pieces: readonly CanvasImageSource[];
/** How thick the board is. */
const EDGE = 4;

export function paintBoard(): void {
  const { size, pr } = view;
  ground = E.sprite(size + 2 * RIM, size + 2 * RIM + EDGE, paintGround);
  pieces = SIDES.map((color) => E.sprite(3 * pr, 3 * pr, (c) => paintPiece(c, color, 1.5 * pr)));
}

/** A slab of dark wood with the roads and stations let into it. */
function paintGround(c: Ctx): void {
  const { size, x0, x1, y0, y1, pr } = view;
  const side = size + 2 * RIM;
  const wood = c.createLinearGradient(0, 0, 0, side);
  wood.addColorStop(0, '#5A351A');
  wood.addColorStop(0.5, '#4A2A13');
  wood.addColorStop(1, '#3B2010');
  for (const [inset, y, fill] of [
    [0, EDGE, '#0E0602'],
    [0, 0, '#8A5A30'],
    [1.5, 0, wood],
  ] as const) {
    c.fillStyle = fill;
    c.beginPath();
    c.roundRect(inset, y + inset, side - 2 * inset, side - 2 * inset, RIM - inset);
    c.fill();
  }
  c.clip();
  paintGrain(c, side);

  c.translate(RIM - x0, RIM - y0);
  const [cx, cy] = pos(23);
  for (const [i, [ax, ay, bx, by]] of [
    [x0, y0, x1, y0],
    [x1, y0, x1, y1],
    [x1, y1, x0, y1],
    [x0, y1, x0, y0],
  ].entries()) {
    c.fillStyle = i % 2 ? 'rgba(0,0,0,.13)' : 'rgba(255,205,140,.07)';
    c.beginPath();
    c.moveTo(cx, cy);
    c.lineTo(ax, ay);
    c.lineTo(bx, by);
    c.fill();
  }
  for (const [width, color] of [
    [5, 'rgba(0,0,0,.28)'],
    [2, '#E9C48E'],
  ] as const) {
    c.lineWidth = width;
    c.strokeStyle = color;
    c.beginPath();
    c.rect(x0, y0, size, size);
    c.moveTo(x0, y0);
    c.lineTo(x1, y1);
    c.moveTo(x1, y0);
    c.lineTo(x0, y1);
    c.stroke();
  }
  for (let station = 1; station < 30; station++) {
    const [x, y] = pos(station);
    const corner = CORNERS.includes(station);
    const r = pr * (corner ? 1.18 : 0.72);
    disc(c, x, y + 1.5, r + 1.5, 'rgba(0,0,0,.35)');
    disc(c, x, y, r, '#F0D3A2');
    disc(c, x, y, r - 2, corner ? '#6B3F1C' : '#55301A');
    if (corner) disc(c, x, y, r * 0.42, '#F0D3A2');
  }
}

function paintGrain(c: Ctx, side: number): void {
  c.strokeStyle = 'rgba(25,9,0,.16)';
  for (let y = 6, i = 0; y < side; y += 8 + 5 * Math.sin(2.3 * i++)) {
    const bend = 9 * Math.sin(0.9 * i);
    c.lineWidth = 1 + Math.sin(1.7 * i) ** 2;
    c.beginPath();
    c.moveTo(0, y);
    c.bezierCurveTo(0.3 * side, y + bend, 0.6 * side, y - bend, side, y + 0.4 * bend);
    c.stroke();
  }
}

function disc(c: Ctx, x: number, y: number, r: number, fill: string | CanvasGradient): void {
  c.fillStyle = fill;
  c.beginPath();
  c.arc(x, y, r, 0, 2 * Math.PI);
  c.fill();
}

function paintPiece(c: Ctx, color: string, middle: number): void {
  const { pr } = view;
  disc(c, middle, middle + 0.3 * pr, pr, INK);
  disc(c, middle, middle + 0.2 * pr, pr, color);
  disc(c, middle, middle + 0.2 * pr, pr, 'rgba(0,0,0,.38)');
  disc(c, middle, middle - 0.06 * pr, pr, color);
  const shine = c.createLinearGradient(0, middle - pr, 0, middle + pr);
  shine.addColorStop(0, 'rgba(255,255,255,.55)');
  shine.addColorStop(0.55, 'rgba(255,255,255,0)');
  disc(c, middle, middle - 0.06 * pr, pr, shine);
  disc(c, middle, middle - 0.06 * pr, 0.62 * pr, color);
}

// ── every frame ──────────────────────────────────────────────────────────────────────────────────────────────────────

export function drawBoard(c: Ctx, round: Round): void {
  const side = view.size + 2 * RIM;
  c.drawImage(ground, view.x0 - RIM, view.y0 - RIM, side, side + EDGE);
  const [x, y] = pos(20);
  E.text('참먹이', x - 1.5 * view.pr, y - 1.05 * view.pr, 12, '#F5DDB4', 800, 'right');
  const ways = mayMove(round) ? waysOf(round) : [];
  for (const way of ways) {
    drawRoad(c, way, SIDES[yutSide(round.g, round.me)]);
    lightTarget(c, way);
  }
  drawPieces(c, round);
  for (const way of ways) {
    drawTarget(c, way);
    if (ways.length > 1) drawTag(c, way, way.alt === round.sel?.alt);
  }
  drawFlight(c, round);
  drawLeaving(c, round);
}

/** The stations that a way passes. */
function drawRoad(c: Ctx, { path }: YutOption, color: string): void {
  for (const station of path.slice(0, -1)) disc(c, ...pos(station), 0.5 * view.pr, color);
}

/** Light under whatever stands where a way ends. */
function lightTarget(c: Ctx, { dest }: YutOption): void {
  const [x, y] = pos(dest);
  E.glow(x, y, 3 * view.pr, '#FFFFFF', 0.3);
  disc(c, x, y, 1.3 * view.pr, 'rgba(255,255,255,.3)');
}
function drawTarget(c: Ctx, { dest }: YutOption): void {
  const { pr } = view;
  const [x, y] = pos(dest);
  ring(c, x, y, 1.35 * pr * (1 + 0.12 * Math.sin(E.clock / 0.15)), 3);
  if (dest === YUT_OUT) E.text('나기', x, y, 12, '#fff', 900);
}
/** Brighter on the way that a second press on the stack takes. */
function drawTag(c: Ctx, { dest, alt }: YutOption, next: boolean): void {
  const { pr, y0 } = view;
  const [x, y] = pos(dest);
  const [tx, ty] = [clamp(x, 34, E.W - 34), y + (y > y0 ? -2.4 : 2.4) * pr];
  c.fillStyle = next ? '#fff' : '#D9B98A';
  E.rr(tx - 27, ty - 11, 54, 22, 11);
  c.fill();
  E.text(alt ? '바깥길' : '지름길', tx, ty + 0.5, 12.5, INK, 900);
}
function ring(c: Ctx, x: number, y: number, r: number, width: number): void {
  c.strokeStyle = '#fff';
  c.lineWidth = width;
  c.beginPath();
  c.arc(x, y, r, 0, 2 * Math.PI);
  c.stroke();
}

function drawPieces(c: Ctx, round: Round): void {
  const { g, me, sel, anim } = round;
  const own = yutSide(g, me);
  const movable = mayMove(round) ? new Set(optionsNow(round).map(({ from }) => from)) : null;
  const flying = anim && moveOf(anim);
  for (const [side, all] of g.pc.entries()) {
    const here = all.filter((_, i) => !(flying && side === yutSide(g, flying.seat) && flying.pieces.includes(i)));
    for (const station of new Set(here.map(({ at }) => at))) {
      if (station === YUT_HOME || station === YUT_OUT) continue;
      const [x, y] = pos(station);
      const n = here.filter(({ at }) => at === station).length;
      if (side === own && movable?.has(station))
        E.glow(x, y, 2.6 * view.pr, '#fff', 0.45 + 0.25 * Math.sin(E.clock / 0.18));
      drawStack(c, side, n, x, y);
      if (side === own && sel?.from === station && movable) ring(c, x, y - lifted(n), 1.12 * view.pr, 3);
    }
  }
}

/** Pieces that ride together lie on each other. */
const lifted = (n: number): number => 0.26 * view.pr * (n - 1);
function drawStack(c: Ctx, side: number, n: number, x: number, y: number, grown = 1): void {
  const { pr } = view;
  const half = 1.5 * pr * grown;
  for (let i = 1; i <= n; i++) c.drawImage(pieces[side], x - half, y - lifted(i) - half, 2 * half, 2 * half);
  if (n > 1) E.text(String(n), x, y - lifted(n), 1.15 * pr * grown, INK, 900);
}

/** The move that a stack is on. */
export const moveOf = ({ st }: NonNullable<Round['anim']>): (YutMove & { readonly seat: number }) | null =>
  st.last?.a === 'move' ? st.last : null;

function drawFlight(c: Ctx, { anim, g }: Round): void {
  const move = anim && moveOf(anim);
  if (!move) return;
  const { path, from, pieces: riders, seat } = move;
  const hops = Math.min((E.clock - anim.at) / HOP, path.length - 0.001);
  const k = Math.floor(hops);
  const t = hops - k;
  const [[ax, ay], [bx, by]] = [pos(k ? path[k - 1] : from), pos(path[k])];
  const [x, y] = [lerp(ax, bx, t), lerp(ay, by, t)];
  const up = Math.sin(Math.PI * t);
  disc(c, x, y + 0.3 * view.pr, view.pr * (1 - 0.2 * up), 'rgba(0,0,0,.35)');
  drawStack(c, yutSide(g, seat), riders.length, x, y - 1.2 * view.pr * up, 1 + 0.1 * up);
}

/** Caught, or out: away they fly to where their side is listed. */
function drawLeaving(c: Ctx, { g, sent }: Round): void {
  for (const { side, n, from, at } of sent) {
    const way = E.progress(at, LEAVING);
    if (way === 1) continue;
    const [ax, ay] = pos(from);
    const [bx, by] = panelOf(g.pc.length, side);
    const t = way ** 1.6;
    c.save();
    c.translate(lerp(ax, bx, t), lerp(ay, by, t) - 2.5 * view.pr * Math.sin(Math.PI * way));
    c.rotate(7 * way);
    c.globalAlpha = 1 - ease.outCubic(Math.max(0, 4 * way - 3));
    drawStack(c, side, n, 0, 0, 1.25 - 0.6 * way);
    c.restore();
  }
}
/** The middle of a side's panel. */
function panelOf(sides: number, side: number): Point {
  const { x, y, w, h } = view.panel;
  return [x + ((side + 0.5) * w) / sides, y + h / 2];
}

/*
 * Paints the yut board and pieces into sprites once per layout, then composes them with the moving
 * parts on each frame. paintBoard has to run before drawBoard, and again whenever the sizes in
 * view change. drawBoard layers from the bottom up: ground, routes, resting pieces, target marks,
 * the moving stack, and pieces flying off to a panel. Animations are worked out from the clock and
 * the start times kept in the round, so drawing changes no game state.
 */
import { clamp, ease, lerp } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { font } from '../../engine/paint.ts';
import type { Sprite } from '../../engine/sprite.ts';
import { type Ctx, disc, linear, plate, ring } from '../../kits/draw.ts';
import { panelBox } from '../../kits/party/seats.ts';
import { mayMove, optionsNow, RINGED, type Round, SIDES, waysOf } from './round.ts';
import { YUT_HOME, YUT_OUT, type YutMove, type YutOption, yutSide } from './rules.ts';
import { pos, RIM, view } from './view.ts';

// Draws the yut board and its pieces.

/** Seconds for a step from one station to the next. */
export const HOP = 0.16;
/** Seconds in which a piece leaves the board for its side's panel. */
export const LEAVING = 0.55;

/** The four corners and the centre. */
export const CORNERS = [5, 10, 15, 20, 23];
const INK = '#2A1206';

/**
 * Both sprites are set by paintBoard and have no value before its first call.
 */
let ground: Sprite;
let pieces: readonly Sprite[];
/** How thick the board is. */
const EDGE = 4;

export function paintBoard(): void {
  const { size, pr } = view;
  // The extra EDGE in height makes room for the dark plate that sticks out below the slab as its
  // side.
  ground = E.sprite(size + 2 * RIM, size + 2 * RIM + EDGE, paintGround);
  // A sprite is 3 radii wide with the piece in the middle, which leaves half a radius around it
  // for the offset shadow.
  pieces = SIDES.map((_, side) => E.sprite(3 * pr, 3 * pr, (c) => paintPiece(c, side, 1.5 * pr)));
}

/** A slab of dark wood with the roads and stations inlaid. */
function paintGround(c: Ctx): void {
  const { size, x0, x1, y0, y1, pr } = view;
  const side = size + 2 * RIM;
  plate(c, 0, EDGE, side, side, RIM, '#0E0602');
  plate(c, 0, 0, side, side, RIM, '#8A5A30');
  plate(c, 1.5, 1.5, side - 3, side - 3, RIM - 1.5, linear(c, [0, 0], [0, side], '#5A351A', '#4A2A13', '#3B2010'));
  // clip takes the current path, which is the one left by the last plate, so the grain and roads
  // stay inside the rim.
  c.clip();
  paintGrain(c, side);

  // pos gives screen coordinates, while the sprite's corner stands for (x0 - RIM, y0 - RIM). The
  // shift lets the code below use pos unchanged.
  c.translate(RIM - x0, RIM - y0);
  const [cx, cy] = pos(23);
  // Splits the square into four triangles that meet at the centre and tints them lighter and
  // darker in turn, like joined pieces of wood.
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
  // Strokes the same roads twice, a wide dark line first and a thin light one on top, which makes
  // them look inlaid.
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
  // The gap varies between 3 and 13, so y keeps growing and the loop ends. Sines instead of random
  // numbers give the same grain after a repaint.
  for (let y = 6, i = 0; y < side; y += 8 + 5 * Math.sin(2.3 * i++)) {
    const bend = 9 * Math.sin(0.9 * i);
    c.lineWidth = 1 + Math.sin(1.7 * i) ** 2;
    c.beginPath();
    c.moveTo(0, y);
    c.bezierCurveTo(0.3 * side, y + bend, 0.6 * side, y - bend, side, y + 0.4 * bend);
    c.stroke();
  }
}

function paintPiece(c: Ctx, side: number, middle: number): void {
  const { pr } = view;
  const color = SIDES[side];
  // Layers from the bottom: a dark rim, the side in the piece's colour under 38% black, then the
  // top face drawn slightly higher so that the side shows below it.
  disc(c, middle, middle + 0.3 * pr, pr, INK);
  disc(c, middle, middle + 0.2 * pr, pr, color);
  disc(c, middle, middle + 0.2 * pr, pr, 'rgba(0,0,0,.38)');
  disc(c, middle, middle - 0.06 * pr, pr, color);
  const shine = linear(c, [0, middle - pr], [0, middle + pr], [0, '#FFFFFF8C'], [0.55, '#FFFFFF00']);
  disc(c, middle, middle - 0.06 * pr, pr, shine);
  disc(c, middle, middle - 0.06 * pr, 0.62 * pr, color);
  if (side === RINGED) ring(c, middle, middle - 0.06 * pr, 0.8 * pr, INK, 0.14 * pr);
}

// ── every frame ──────────────────────────────────────────────────────────────────────────────────────────────────────

export function drawBoard(c: Ctx, round: Round): void {
  ground.draw(view.x0 - RIM, view.y0 - RIM);
  const [x, y] = pos(20);
  E.text('참먹이', x - 1.5 * view.pr, y - 1.2 * view.pr, clamp(view.size / 27, 9, 12), '#F5DDB4', 800, 'right');
  // Without a move to make, the list is empty and both loops below do nothing.
  const ways = mayMove(round) ? waysOf(round) : [];
  for (const way of ways) {
    drawRoad(c, way, SIDES[yutSide(round.g, round.me)]);
    lightTarget(c, way);
  }
  drawPieces(c, round);
  // A second pass over the routes, because rings and tags must lie above the pieces while the
  // light lies below them.
  for (const way of ways) {
    drawTarget(c, way);
    if (ways.length > 1) drawTag(c, way, way.alt === round.sel?.alt);
  }
  drawFlight(c, round);
  drawLeaving(c, round);
}

/** Marks the stations that a route passes. */
function drawRoad(c: Ctx, { path }: YutOption, color: string): void {
  // The last station of the path is the destination, which gets its own mark.
  for (const station of path.slice(0, -1)) disc(c, ...pos(station), 0.5 * view.pr, color);
}

/** Lights a route's destination, under any pieces there. */
function lightTarget(c: Ctx, { dest }: YutOption): void {
  const [x, y] = pos(dest);
  E.glow(x, y, 3 * view.pr, '#FFFFFF', 0.3);
  disc(c, x, y, 1.3 * view.pr, 'rgba(255,255,255,.3)');
}
function drawTarget(c: Ctx, { dest }: YutOption): void {
  const { pr } = view;
  const [x, y] = pos(dest);
  // The radius swings by 12% about once in 0.94 s (2π × 0.15).
  ring(c, x, y, 1.35 * pr * (1 + 0.12 * Math.sin(E.clock / 0.15)), '#fff', 3);
  if (dest === YUT_OUT) E.text('나기', x, y, 12, '#fff', 900);
}
/** Names a route. `next`: a second press on the stack takes this one, so it is brighter. */
function drawTag(c: Ctx, { dest, alt }: YutOption, next: boolean): void {
  const { pr, y0 } = view;
  const [x, y] = pos(dest);
  const name = alt ? '바깥길' : '지름길';
  c.font = font(12.5, 900);
  const half = c.measureText(name).width / 2 + 9;
  // The tag goes above its station, except on the top row, where it goes below. The clamp keeps it
  // 7 px off the screen's sides.
  const [tx, ty] = [clamp(x, half + 7, E.W - half - 7), y + (y > y0 ? -2.4 : 2.4) * pr];
  plate(c, tx - half, ty - 11, 2 * half, 22, 11, next ? '#fff' : '#D9B98A');
  E.text(name, tx, ty + 0.5, 12.5, INK, 900);
}
function drawPieces(c: Ctx, round: Round): void {
  const { g, me, sel, anim } = round;
  const own = yutSide(g, me);
  const movable = mayMove(round) ? new Set(optionsNow(round).map(({ from }) => from)) : null;
  const flying = anim && moveOf(anim);
  for (const [side, all] of g.pc.entries()) {
    // Leaves out the pieces in flight, which drawFlight draws. Their numbers are indexes into the
    // side's full list, so this has to happen before the pieces are grouped by station.
    const here = all.filter((_, i) => !(flying && side === yutSide(g, flying.seat) && flying.pieces.includes(i)));
    for (const station of new Set(here.map(({ at }) => at))) {
      if (station === YUT_HOME || station === YUT_OUT) continue;
      const [x, y] = pos(station);
      const n = here.filter(({ at }) => at === station).length;
      if (side === own && movable?.has(station))
        E.glow(x, y, 2.6 * view.pr, '#fff', 0.45 + 0.25 * Math.sin(E.clock / 0.18));
      drawStack(side, n, x, y);
      // The ring sits around the topmost piece, so it rises with the height of the stack.
      if (side === own && sel?.from === station && movable) ring(c, x, y - lifted(n), 1.12 * view.pr, '#fff', 3);
    }
  }
}

/** How far the nth piece of a stack is drawn above its station. */
const lifted = (n: number): number => 0.26 * view.pr * (n - 1);
function drawStack(side: number, n: number, x: number, y: number, grown = 1): void {
  const { pr } = view;
  // Draws from the bottom up so that upper pieces cover lower ones. A stack of three is lifted by
  // 0, 0.26 and 0.52 radii.
  for (let i = 1; i <= n; i++) pieces[side].drawCentered(x, y - lifted(i), grown);
  if (n > 1) E.text(String(n), x, y - lifted(n), 1.15 * pr * grown, INK, 900);
}

/** The move that is being animated. */
export const moveOf = ({ st }: NonNullable<Round['anim']>): (YutMove & { readonly seat: number }) | null =>
  st.last?.a === 'move' ? st.last : null;

/**
 * While a stack flies, `g` is still the state before the move; the new one waits in `anim.st`
 * until the landing.
 */
function drawFlight(c: Ctx, { anim, g }: Round): void {
  const move = anim && moveOf(anim);
  if (!move) return;
  const { path, from, pieces: riders, seat } = move;
  // The cap just below the path's length keeps path[k] in range on a late frame. With three
  // stations and 0.4 s gone, hops is 2.5: halfway from path[1] to path[2].
  const hops = Math.min((E.clock - anim.at) / HOP, path.length - 0.001);
  const k = Math.floor(hops);
  const t = hops - k;
  const [[ax, ay], [bx, by]] = [pos(k ? path[k - 1] : from), pos(path[k])];
  const [x, y] = [lerp(ax, bx, t), lerp(ay, by, t)];
  // A half sine lifts the stack in mid-hop and brings it down on the station, while its shadow
  // shrinks.
  const up = Math.sin(Math.PI * t);
  disc(c, x, y + 0.3 * view.pr, view.pr * (1 - 0.2 * up), 'rgba(0,0,0,.35)');
  drawStack(yutSide(g, seat), riders.length, x, y - 1.2 * view.pr * up, 1 + 0.1 * up);
}

/** Pieces that were caught or went out fly to their side's panel. */
function drawLeaving(c: Ctx, { g, leaving }: Round): void {
  for (const { side, n, from, at } of leaving) {
    const way = E.progress(at, LEAVING);
    // Finished flights stay in the list until the next one is added, so they are skipped here.
    if (way === 1) continue;
    const [ax, ay] = pos(from);
    const panel = panelBox(g, view.panel, side);
    const [bx, by] = [panel.x + panel.w / 2, panel.y + panel.h / 2];
    // The power makes the piece leave slowly and then speed up, while the arc, the spin and the
    // shrinking follow the even `way`.
    const t = way ** 1.6;
    c.save();
    c.translate(lerp(ax, bx, t), lerp(ay, by, t) - 2.5 * view.pr * Math.sin(Math.PI * way));
    c.rotate(7 * way);
    // Opaque for the first three quarters of the flight (4 × 0.75 - 3 = 0), then it fades out.
    c.globalAlpha = 1 - ease.outCubic(Math.max(0, 4 * way - 3));
    drawStack(side, n, 0, 0, 1.25 - 0.6 * way);
    c.restore();
  }
}

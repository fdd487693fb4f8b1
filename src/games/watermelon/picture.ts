import { lerp } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { paintFruit, REACH, TONES } from './fruits.ts';
import type { Ball, Box } from './physics.ts';
import { hangsAt, lineOf, radius } from './rules.ts';

export interface Fruit extends Ball {
  /** Game seconds since it was made. */
  age: number;
  /** By `E.clock`: when two others became this one. */
  readonly mergedAt: number | null;

  // Looks only: how it leans into its way and gives where it lands, and how fast it fell a frame ago.
  lean: number;
  squash: number;
  fell: number;
}
/** Spreads from where two fruits became one. */
interface Ring {
  readonly x: number;
  readonly y: number;
  readonly kind: number;
  readonly at: number;
}
export const RING = 0.4;

export interface Scene {
  box: Box;
  /** In the order in which they were made. */
  fruits: Fruit[];
  rings: readonly Ring[];
  /** 0 to 1 over the width of the box. */
  aim: number;
  /** The kind in the hand, and the one after it. */
  cur: number;
  next: number;
  /** Game seconds until the next drop. */
  cool: number;
  droppedAt: number;
  /** Seconds of overflow. */
  overT: number;
}

type Ctx = CanvasRenderingContext2D;

/** Each kind looking on and happy, painted when it is first seen: all at once would hold up the start. */
const looks = new Map<string, CanvasImageSource>();
let paintedFor: Box;
let sky: CanvasImageSource;
let glass: CanvasImageSource;
const RIM = 8;

export function paintSprites(box: Box): void {
  paintedFor = box;
  looks.clear();
  sky = E.sprite(E.W, E.H, paintSky);
  glass = E.sprite(box.w + 2 * RIM, box.h + 3 * RIM, (c) => paintGlass(c, box.w, box.h));
}

function lookOf(kind: number, happy: boolean): CanvasImageSource {
  const key = `${kind} ${happy}`;
  const known = looks.get(key);
  if (known) return known;
  const r = radius(kind, paintedFor);
  const made = E.sprite(2 * REACH * r, 2 * REACH * r, (c) => paintFruit(c, r, kind, happy));
  looks.set(key, made);
  return made;
}

function paintSky(c: Ctx): void {
  const dusk = c.createLinearGradient(0, 0, 0, E.H);
  dusk.addColorStop(0, '#2A2350');
  dusk.addColorStop(1, '#141A33');
  c.fillStyle = dusk;
  c.fillRect(0, 0, E.W, E.H);
  c.fillStyle = 'rgba(255,255,255,.05)';
  for (let y = 23; y < E.H; y += 46)
    for (let x = 23; x < E.W; x += 46) {
      c.beginPath();
      c.arc(x, y, 2, 0, 2 * Math.PI);
      c.fill();
    }
}

function paintGlass(c: Ctx, w: number, h: number): void {
  const fade = (to: readonly [x: number, y: number], ...stops: [at: number, color: string][]) => {
    const fill = c.createLinearGradient(0, 0, ...to);
    for (const stop of stops) fill.addColorStop(...stop);
    return fill;
  };
  const plate = (fill: CanvasGradient, x: number, y: number, width: number, height: number) => {
    c.fillStyle = fill;
    c.fillRect(x, y, width, height);
  };
  c.translate(RIM, 0);
  const below = h + 3 * RIM;
  plate(fade([0, below], [h / below, 'rgba(4,5,20,.6)'], [1, 'rgba(4,5,20,0)']), 6, h, w - 12, 3 * RIM);
  plate(fade([0, h], [0, 'rgba(190,205,255,.04)'], [1, 'rgba(190,205,255,.18)']), 0, 0, w, h);
  const none = 'rgba(220,230,255,0)';
  const shine = fade([w, 0], [0, 'rgba(220,230,255,.2)'], [0.12, none], [0.92, none], [1, 'rgba(220,230,255,.12)']);
  plate(shine, 0, 0, w, h);

  const rim = (color: string | CanvasGradient, width: number) => {
    c.strokeStyle = color;
    c.lineWidth = width;
    c.beginPath();
    c.moveTo(-3, 4);
    c.arcTo(-3, h + 3, w, h + 3, 6);
    c.arcTo(w + 3, h + 3, w + 3, 0, 6);
    c.lineTo(w + 3, 4);
    c.stroke();
  };
  c.lineCap = 'round';
  rim(fade([0, h], [0, '#C9D4FF'], [1, '#8E9CE0']), 6);
  rim('rgba(255,255,255,.65)', 1.5);
}

// ── every frame ──────────────────────────────────────────────────────────────────────────────────────────────────────

export function drawScene(c: Ctx, scene: Scene): void {
  const { box, fruits, rings } = scene;
  c.drawImage(sky, -10, -10, E.W + 20, E.H + 20); // a shaken picture shows no edge
  c.drawImage(glass, box.x - RIM, box.y, box.w + 2 * RIM, box.h + 3 * RIM);
  drawLine(c, scene);
  if (E.state === 'play' || E.state === 'paused') drawHand(c, scene);
  for (const fruit of fruits) drawFruit(c, fruit);
  for (const ring of rings) drawRing(c, ring, radius(ring.kind, box));
}

function drawLine(c: Ctx, { box, overT }: Scene): void {
  const y = lineOf(box);
  c.strokeStyle = overT > 0 ? '#FF5A79' : 'rgba(255,255,255,.3)';
  c.lineWidth = 2;
  if (overT > 0) c.globalAlpha = 0.5 + 0.5 * Math.sin(18 * E.clock);
  dash(c, [8, 7], [box.x, y], [box.x + box.w, y]);
  c.globalAlpha = 1;
}

type Point = readonly [x: number, y: number];
function dash(c: Ctx, pattern: number[], from: Point, to: Point): void {
  c.setLineDash(pattern);
  c.beginPath();
  c.moveTo(...from);
  c.lineTo(...to);
  c.stroke();
  c.setLineDash([]);
}

function drawHand(c: Ctx, scene: Scene): void {
  const { box, cur, cool, droppedAt } = scene;
  const r = radius(cur, box);
  const at: Point = [hangsAt(scene.aim, cur, box), box.y - r - 6];
  c.strokeStyle = 'rgba(255,255,255,.35)';
  c.lineWidth = 1.5;
  dash(c, [4, 6], [at[0], at[1] + r], [at[0], box.y + box.h]);
  drawNext(c, scene, at);
  c.globalAlpha = cool > 0 ? 0.5 : 1;
  drawLook(c, cur, at, r * lerp(0.5, 1, E.progress(droppedAt, 0.2)));
  c.globalAlpha = 1;
}

/** The next fruit waits at the upper right, and makes way for the hand. */
function drawNext(c: Ctx, { box, cur, next }: Scene, [handX, handY]: Point): void {
  const r = Math.min(20, radius(next, box));
  const x = box.x + box.w - 22;
  const apart = radius(cur, box) + r + 12;
  const y = Math.min(box.y - 70, handY - Math.sqrt(Math.max(0, apart ** 2 - (x - handX) ** 2)));
  drawLook(c, next, [x, y], r);
  E.text('다음', x - r - 8, y, 12, 'rgba(255,255,255,.8)', 800, 'right');
}

function drawFruit(c: Ctx, { kind, x, y, r, age, mergedAt, lean, squash }: Fruit): void {
  const since = mergedAt ?? Number.NEGATIVE_INFINITY;
  const swell = 0.15 * (1 - E.progress(since, 0.25));
  c.save();
  c.translate(x, y + r * squash); // it gives from above
  c.scale(1 + squash, 1 - squash);
  c.rotate(lean);
  drawLook(c, kind, [0, 0], r * (1 + swell), mergedAt !== null && age < 0.5); // the winning one stays happy
  c.restore();
}
function drawLook(c: Ctx, kind: number, [x, y]: Point, r: number, happy = false): void {
  const reach = REACH * r;
  c.drawImage(lookOf(kind, happy), x - reach, y - reach, 2 * reach, 2 * reach);
}

function drawRing(c: Ctx, { x, y, kind, at }: Ring, r: number): void {
  const way = E.progress(at, RING);
  if (way === 1) return;
  c.globalAlpha = 1 - way;
  c.strokeStyle = TONES[kind].light;
  c.lineWidth = lerp(5, 1, way);
  c.beginPath();
  c.arc(x, y, r * lerp(1, 2.1, way), 0, 2 * Math.PI);
  c.stroke();
  c.globalAlpha = 1;
}

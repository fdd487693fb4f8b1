import type { Box, Point } from '../../base/geometry.ts';
import { lerp } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { type Sprite, spriteCache } from '../../engine/sprite.ts';
import { type Ctx, disc, line, linear, outline, plate, ring } from '../../kits/draw.ts';
import { paintFruit, REACH, TONES } from './fruits.ts';
import type { Ball } from './physics.ts';
import { hangsAt, lineOf, radius } from './rules.ts';

export interface Fruit extends Ball {
  /** Game seconds since it was made. */
  age: number;
  /** The `E.clock` of the merge that made it; null for a dropped fruit. */
  readonly mergedAt: number | null;

  // Cosmetic only: its tilt in radians, how much a landing has flattened it, and `vy` of the frame before.
  lean: number;
  squash: number;
  lastVy: number;
}
/** A ring that spreads from a merge. */
interface Ring {
  readonly x: number;
  readonly y: number;
  readonly kind: number;
  readonly at: number;
}
/** Seconds that a `Ring` lasts. */
export const RING = 0.4;

export interface Scene {
  box: Box;
  /** In the order in which they were made. */
  fruits: Fruit[];
  rings: readonly Ring[];
  /** 0 to 1 over the width of the box. */
  aim: number;
  /** The kind about to be dropped, and the one after it. */
  cur: number;
  next: number;
  /** Game seconds until the next drop. */
  cool: number;
  droppedAt: number;
  /** Seconds of overflow. */
  overT: number;
}

const RIM = 8;
let sky: Sprite;
let glass: Sprite;

export function paintSprites(box: Box): void {
  sky = E.sprite(E.W, E.H, paintSky);
  glass = E.sprite(box.w + 2 * RIM, box.h + 3 * RIM, (c) => paintGlass(c, box.w, box.h));
}

/** Painted on demand: all kinds at once would delay the start of the round. */
const fruitSprite = spriteCache((kind: number, r: number, happy: boolean) =>
  E.sprite(2 * REACH * r, 2 * REACH * r, (c) => paintFruit(c, r, kind, happy)),
);

function paintSky(c: Ctx, w: number, h: number): void {
  c.fillStyle = linear(c, [0, 0], [0, h], '#2A2350', '#141A33');
  c.fillRect(0, 0, w, h);
  for (let y = 23; y < h; y += 46) for (let x = 23; x < w; x += 46) disc(c, x, y, 2, 'rgba(255,255,255,.05)');
}

function paintGlass(c: Ctx, w: number, h: number): void {
  c.translate(RIM, 0);
  const shadow = linear(c, [0, h], [0, h + 3 * RIM], 'rgba(4,5,20,.6)', 'rgba(4,5,20,0)');
  plate(c, 6, h, w - 12, 3 * RIM, 0, shadow);
  plate(c, 0, 0, w, h, 0, linear(c, [0, 0], [0, h], 'rgba(190,205,255,.04)', 'rgba(190,205,255,.18)'));
  const shine = linear(c, [0, 0], [w, 0], '#DCE6FF33', [0.12, '#DCE6FF00'], [0.92, '#DCE6FF00'], '#DCE6FF1F');
  plate(c, 0, 0, w, h, 0, shine);

  c.lineCap = 'round';
  c.beginPath();
  c.moveTo(-3, 4);
  c.arcTo(-3, h + 3, w, h + 3, 6);
  c.arcTo(w + 3, h + 3, w + 3, 0, 6);
  c.lineTo(w + 3, 4);
  outline(c, linear(c, [0, 0], [0, h], '#C9D4FF', '#8E9CE0'), 6);
  outline(c, 'rgba(255,255,255,.65)', 1.5);
}

// ── every frame ──────────────────────────────────────────────────────────────────────────────────────────────────────

export function drawScene(c: Ctx, scene: Scene): void {
  const { box, fruits, rings } = scene;
  c.drawImage(sky, -10, -10, E.W + 20, E.H + 20); // oversized, so that a shake shows no edge
  glass.draw(box.x - RIM, box.y);
  drawDangerLine(c, scene);
  if (E.state === 'play' || E.state === 'paused') drawHand(c, scene);
  for (const fruit of fruits) drawFruit(c, fruit);
  for (const each of rings) drawRing(c, each, radius(each.kind, box));
}

function drawDangerLine(c: Ctx, { box, overT }: Scene): void {
  const y = lineOf(box);
  if (overT > 0) c.globalAlpha = 0.5 + 0.5 * Math.sin(18 * E.clock);
  c.setLineDash([8, 7]);
  line(c, [box.x, y], [box.x + box.w, y], overT > 0 ? '#FF5A79' : 'rgba(255,255,255,.3)', 2);
  c.setLineDash([]);
  c.globalAlpha = 1;
}

/** The fruit that is about to be dropped, and the line along which it will fall. */
function drawHand(c: Ctx, scene: Scene): void {
  const { box, cur, cool, droppedAt } = scene;
  const r = radius(cur, box);
  const [x, y] = [hangsAt(scene.aim, cur, box), box.y - r - 6];
  c.setLineDash([4, 6]);
  line(c, [x, y + r], [x, box.y + box.h], 'rgba(255,255,255,.35)', 1.5);
  c.setLineDash([]);
  drawNext(scene, [x, y]);
  c.globalAlpha = cool > 0 ? 0.5 : 1;
  fruitSprite(cur, r, false).drawCentered(x, y, lerp(0.5, 1, E.progress(droppedAt, 0.2)));
  c.globalAlpha = 1;
}

/** The next fruit is shown at the upper right, and moves up when the held one comes near. */
function drawNext({ box, cur, next }: Scene, [handX, handY]: Point): void {
  const r = Math.min(20, radius(next, box));
  const x = box.x + box.w - 22;
  const apart = radius(cur, box) + r + 12;
  const y = Math.min(box.y - 70, handY - Math.sqrt(Math.max(0, apart ** 2 - (x - handX) ** 2)));
  fruitSprite(next, r, false).drawCentered(x, y);
  E.text('다음', x - r - 8, y, 12, 'rgba(255,255,255,.8)', 800, 'right');
}

function drawFruit(c: Ctx, { kind, x, y, r, age, mergedAt, lean, squash }: Fruit): void {
  const swell = mergedAt === null ? 0 : 0.15 * (1 - E.progress(mergedAt, 0.25));
  const happy = mergedAt !== null && age < 0.5; // `age` stops with the round, so the winning fruit stays happy
  c.save();
  c.translate(x, y + r * squash); // a squashed fruit keeps its lowest point
  c.scale(1 + squash, 1 - squash);
  c.rotate(lean);
  fruitSprite(kind, r, happy).drawCentered(0, 0, 1 + swell);
  c.restore();
}

function drawRing(c: Ctx, { x, y, kind, at }: Ring, r: number): void {
  const progress = E.progress(at, RING);
  if (progress === 1) return;
  c.globalAlpha = 1 - progress;
  ring(c, x, y, r * lerp(1, 2.1, progress), TONES[kind].light, lerp(5, 1, progress));
  c.globalAlpha = 1;
}

import type { Point } from '../../base/geometry.ts';
import { E } from '../../engine/e.ts';
import { type Sprite, spriteCache } from '../../engine/sprite.ts';
import { buttonRow, drawButtons, inRect } from '../../kits/buttons.ts';
import { type Ctx, type Fill, headshake, linear, outline, plate, radial } from '../../kits/draw.ts';
import { paintFace } from './faces.ts';
import type { Place } from './layouts.ts';
import { isPresent, type Round, type Tile } from './round.ts';
import type { Face } from './rules.ts';

interface View {
  /** The size of a tile's face. */
  readonly tw: number;
  readonly th: number;
  /** The top-left corner of the bottom layer. */
  readonly ox: number;
  readonly oy: number;
  /** How far each layer is shifted up and to the left. */
  readonly dz: number;
  /** The tiles by layer from the bottom up, each layer in the order of drawing. */
  readonly layers: readonly (readonly Tile[])[];
}
let view: View;

const BUTTON = { w: 88, h: 48, gap: 6 };
const LABELS = { undo: '되돌리기', hint: '힌트', shuffle: '섞기' };

export function layout(round: Round): void {
  const { tiles, hard } = round;
  const [roomW, roomH] = [E.W - 24, E.bottom - E.top - 70];
  // The board's size in tiles.
  const across = Math.max(...tiles.map(({ x }) => x)) / 2 + 1;
  const down = Math.max(...tiles.map(({ y }) => y)) / 2 + 1;
  const tallest = roomH / (down + 0.75);
  const tw = Math.min(roomW / (across + 0.25), 0.8 * tallest);
  const th = Math.min(tallest, 1.3 * tw);
  const dz = Math.max(2.5, 0.1 * tw);
  // A tile's sides show to the right and below, so the neighbours there must be drawn after it.
  const order = tiles.toSorted((a, b) => a.x + a.y - (b.x + b.y));
  const layers = [...new Set(tiles.map(({ z }) => z))].map((z) => order.filter((tile) => tile.z === z));
  view = { tw, th, dz, layers, ox: (E.W - tw * across - dz) / 2, oy: E.top + 12 + (roomH - th * down) / 2 };

  const ids = hard ? (['undo', 'shuffle'] as const) : (['undo', 'hint', 'shuffle'] as const);
  const w = ids.length * (BUTTON.w + BUTTON.gap) - BUTTON.gap;
  const boxes = buttonRow({ x: (E.W - w) / 2, y: E.bottom - BUTTON.h - 2, w, h: BUTTON.h }, ids.length, BUTTON.gap);
  round.btns = ids.map((id, i) => ({ id, label: LABELS[id], ...boxes[i] }));
}

/** The top-left corner of a tile's face. */
function pos({ x, y, z }: Place): Point {
  const { ox, oy, tw, th, dz } = view;
  return [ox + (x / 2) * tw - z * dz, oy + (y / 2) * th - z * dz];
}

export function centerOf(tile: Place): Point {
  const [x, y] = pos(tile);
  return [x + view.tw / 2, y + view.th / 2];
}

/** The topmost tile whose face is under a point. */
export const tileAt = (x: number, y: number): Tile | undefined =>
  view.layers.flat().findLast((tile) => {
    const [left, top] = pos(tile);
    return isPresent(tile) && inRect({ x: left, y: top, w: view.tw, h: view.th }, x, y);
  });

// ── drawing ──────────────────────────────────────────────────────────────────────────────────────────────────────────

const HINT_SEC = 1.4;
const FADE_SEC = 1 / 3.5;
const RADIUS = 5;
/** Space around a tile's sprite for its sides and its shadow, in layer shifts. */
const PADDING = 4;

const FACE_COLORS = { plain: '#FBF6E9', blocked: '#FBF6E9', selected: '#FFE27A', hinted: '#BFF5DD' };
type TileLook = keyof typeof FACE_COLORS;

const cloth = spriteCache(() =>
  E.sprite(E.W, E.H, (c, w, h) => {
    c.fillStyle = radial(c, [w / 2, 0.4 * h], 0.8 * h, '#15574C', '#0A2A26');
    c.fillRect(0, 0, w, h);
  }),
);

/** A sprite whose centre is that of a tile's face. `paint` starts at the face's top-left corner. */
function paddedSprite(paint: (c: Ctx) => void): Sprite {
  const padding = PADDING * view.dz;
  return E.sprite(view.tw + 2 * padding, view.th + 2 * padding, (c) => {
    c.translate(padding, padding);
    paint(c);
  });
}

const tileSprite = spriteCache((suit: Face['suit'], n: number, look: TileLook) =>
  paddedSprite((c) => paintTile(c, { suit, n }, look)),
);

const shadowSprite = spriteCache(() =>
  paddedSprite((c) => {
    const { tw, th, dz } = view;
    c.shadowColor = 'rgba(0,14,10,.85)';
    c.shadowBlur = 2.2 * dz * E.dpr;
    plate(c, 0, 0, tw + 0.8 * dz, th + 0.8 * dz, RADIUS + dz, '#000');
  }),
);

function paintTile(c: Ctx, face: Face, look: TileLook): void {
  const { tw, th, dz } = view;
  const slab = (shift: number, fill: Fill) => plate(c, shift, shift, tw, th, RADIUS, fill);
  slab(0.9 * dz, '#15704F');
  slab(0.45 * dz, '#DCCFA8');
  slab(0, FACE_COLORS[look]);
  slab(0, linear(c, [0, 0], [tw, th], 'rgba(255,255,255,.4)', 'rgba(255,255,255,0)', 'rgba(140,110,40,.14)'));
  outline(c, 'rgba(40,36,20,.45)', 0.8);
  c.save();
  c.translate(tw / 2, th / 2);
  paintFace(c, face, tw, th);
  c.restore();
  if (look === 'blocked') slab(0, 'rgba(8,36,32,.3)');
}

function lookOf(tile: Tile, { sel, hint, hard }: Round): TileLook {
  if (tile === sel) return 'selected';
  if (hint?.tiles.includes(tile) && E.progress(hint.at, HINT_SEC) < 1) return 'hinted';
  return tile.free || hard ? 'plain' : 'blocked';
}

export function draw(c: Ctx, round: Round): void {
  const shadow = shadowSprite();
  cloth().draw(0, 0);
  for (const layer of view.layers) {
    // All of a layer's shadows come first, so that they fall only on the layers below.
    for (const tile of layer) if (isPresent(tile)) shadow.drawCentered(...centerOf(tile));
    for (const tile of layer) drawTile(c, tile, round);
  }
  drawButtons(c, round.btns);
}

function drawTile(c: Ctx, tile: Tile, round: Round): void {
  const { shake } = round;
  const faded = tile.goneAt === null ? 0 : E.progress(tile.goneAt, FADE_SEC);
  if (faded === 1) return;
  const [x, y] = centerOf(tile);
  const aside = shake?.tiles.includes(tile) ? 0.6 * headshake(shake.at) : 0;
  c.globalAlpha = 1 - faded;
  tileSprite(tile.kind.suit, tile.kind.n, lookOf(tile, round)).drawCentered(x + aside, y, 1 + 0.2 * faded);
  c.globalAlpha = 1;
}

// The still pictures of the field, painted once for each scale. Painters work in field units. Their patterns come from
// seeded generators, so the order of the random draws decides the picture.

import { type Box, TAU } from '../../base/geometry.ts';
import { type Rng, rng } from '../../base/seed.ts';
import { dist } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { type Sprite, spriteCache } from '../../engine/sprite.ts';
import { withAlpha } from '../../kits/color.ts';
import { type Ctx, disc, linear, outline, oval, plate, snapToPixel } from '../../kits/draw.ts';
import { ahead, BUSH, spawnOf, type Team, WALLS, WH, WW, Z } from './field.ts';
import { blob, GOLD, lit, pivot, shade, TEAM } from './paint.ts';

/** A picture with its offset from the field's top-left corner, in layout pixels. */
export interface Piece {
  readonly sprite: Sprite;
  /**
   * Can be negative: a bush that starts at x 8 has its picture start 8 field units left of the
   * field, because of the overhang.
   */
  readonly x: number;
  readonly y: number;
}
export interface FieldArt {
  readonly ground: Piece;
  /** One small picture for each, as copying two more layers of the field's size would treble the pixels of a frame. */
  readonly fences: readonly Piece[];
  readonly bushes: readonly Piece[];
  readonly bud: Sprite;
  /** By team. */
  readonly blooms: readonly Sprite[];
}

/** How far a fence's posts or a bush's leaves may stand out of its box. */
const OVERHANG = 16;
/**
 * Side of the square picture in field units. Flowers are drawn around its centre, so they must
 * stay within 12 units of it; the petals reach 4.6 + 3.8 = 8.4.
 */
const FLOWER_SIZE = 24;
const FIFTH_TURN = TAU / 5;

/** The pictures at `k` layout pixels per field unit. */
export const fieldArt = spriteCache((k: number): FieldArt => {
  // The bushes share this generator in the order of `BUSH`, so inserting one changes the look of
  // those after it. Creating it anew for each scale gives the same leaves at any size.
  const leaves = rng(11);
  return {
    ground: piece(k, { x: 0, y: 0, w: WW, h: WH }, 0, ground),
    fences: WALLS.map((box) => piece(k, box, OVERHANG, (c) => fence(c, box))),
    bushes: BUSH.map((box) => piece(k, box, OVERHANG, (c) => bush(c, box, leaves))),
    bud: flowerSprite(k, bud),
    blooms: ['#7FD3FF', '#FF9E92'].map((petals) => flowerSprite(k, (c) => bloom(c, petals))),
  };
});

function piece(k: number, box: Box, margin: number, paint: (c: Ctx) => void): Piece {
  // At 2 pixels per unit, a fence at x 70 with a margin of 16 starts at 2 × 54 = 108, and its
  // width of 120 becomes 2 × 152 = 304.
  const [x, y] = [box.x, box.y].map((start) => snapToPixel(k * (start - margin)));
  const [w, h] = [box.w, box.h].map((length) => snapToPixel(k * (length + 2 * margin)));
  const sprite = E.sprite(w, h, (c) => {
    // `x` and `y` are already in layout pixels, so this shift has to come before the scaling;
    // after it they would be multiplied by `k` again. The painter can then use plain field
    // coordinates.
    c.translate(-x, -y);
    c.scale(k, k);
    paint(c);
  });
  return { sprite, x, y };
}

// ── the ground ───────────────────────────────────────────────────────────────────────────────────────────────────────

function ground(c: Ctx): void {
  // One generator runs through the whole ground, so an extra draw anywhere changes the grass,
  // plants, stones and bed that come after it.
  const u = rng(7);
  plate(c, 0, 0, WW, WH, 22, linear(c, [0, 0], [0, WH], '#2C7448', '#3A925C', '#2C7448'));
  // Clips to the outline that `plate` has just traced, and stays in force to the end of the
  // picture, so nothing spills over the rounded corners.
  c.clip();
  c.fillStyle = 'rgba(255,255,255,.045)';
  for (let y = 100; y < WH; y += 200) c.fillRect(0, y, WW, 100);
  for (let i = 0; i < 26; i++) {
    const color = u() < 0.5 ? 'rgba(20,70,40,.16)' : 'rgba(120,200,120,.08)';
    oval(c, u() * WW, u() * WH, 30 + 50 * u(), 18 + 30 * u(), color, 3 * u());
  }
  grass(c, u);
  for (let i = 0; i < 40; i++) plant(c, u() * WW, u() * WH, u);
  for (let i = 0; i < 12; i++) {
    const [x, y] = [20 + u() * (WW - 40), 120 + u() * (WH - 240)];
    // Stones within 122 units of the zone's centre are dropped after two draws instead of five, so
    // moving or resizing the zone also reshuffles the later stones.
    if (dist(x, y, Z.x, Z.y) >= Z.r + 30) blob(c, x, y, 5 + 4 * u(), 3.5 + 3 * u(), '#8E9AA0', 0.8);
  }
  mat(c, 0);
  mat(c, 1);
  // Comes after the grass because its soil has to cover the blades that grow inside the zone.
  flowerBed(c, u);
}

const GREENS = ['#2A6B43', '#4AA36A', '#3B8E58', '#5CB878', '#2F7A4C'];

function grass(c: Ctx, u: Rng): void {
  c.lineCap = 'round';
  for (let i = 0; i < 1700; i++) {
    // The draws run from left to right: place, then a height of 4 to 10, then a sideways lean of
    // the tip of up to 2 units.
    const [x, y, h, lean] = [u() * WW, u() * WH, 4 + 6 * u(), 4 * (u() - 0.5)];
    const color = GREENS[Math.floor(u() * GREENS.length)];
    c.globalAlpha = 0.55 + 0.4 * u();
    c.beginPath();
    c.moveTo(x, y);
    c.quadraticCurveTo(x + 0.3 * lean, y - 0.6 * h, x + lean, y - h);
    outline(c, color, 1 + 0.8 * u());
  }
  // Without this reset the plants and everything after them would take on the transparency of the
  // last blade.
  c.globalAlpha = 1;
}

/** A clover or a daisy. */
function plant(c: Ctx, x: number, y: number, u: Rng): void {
  // Returns before drawing any number, so a plant too near the zone uses up only the two that gave
  // its position.
  if (dist(x, y, Z.x, Z.y) < Z.r + 20) return;
  const leaf = (angle: number, out: number, r: number, color: string) =>
    disc(c, x + out * Math.cos(angle), y + out * Math.sin(angle), r, color);
  if (u() < 0.6) {
    for (let i = 0; i < 3; i++) leaf(0.5 + (i * TAU) / 3, 2.6, 2.4, '#5FBF6A');
    return;
  }
  const petals = u() < 0.5 ? '#FFFFFF' : GOLD;
  for (let i = 0; i < 5; i++) leaf(i * FIFTH_TURN, 2.4, 1.7, petals);
  disc(c, x, y, 1.3, '#F2A33A');
}

/** The picnic mat on which a team spawns. */
function mat(c: Ctx, team: Team): void {
  // The height is exactly four squares, while the width holds a little over 18, so the clip cuts
  // the last column.
  const [w, h, square] = [340, 74, 18.5];
  // Slot 1 is the middle spawn point, so the mat lies centred under the team's three places.
  const { x, y } = spawnOf(team, 1);
  const color = TEAM[team];
  pivot(c, x, y + (team ? 4 : -4), team ? 0.02 : -0.02, () => {
    c.translate(-w / 2, -h / 2);
    plate(c, 4, 6, w, h, 6, 'rgba(0,0,0,.2)');
    plate(c, 0, 0, w, h, 6, '#F7F4EC');
    // The clip is only for the checks; it is undone before the border, whose outer half it would
    // otherwise cut away.
    c.save();
    c.clip();
    for (let column = 0; column * square < w; column++) {
      c.fillStyle = withAlpha(color, 0.75);
      // Even columns fill rows 1 and 3, odd ones rows 0 and 2, which makes the chequered pattern.
      for (let row = 1 - (column % 2); row * square < h; row += 2) {
        c.fillRect(column * square, row * square, square, square);
      }
      c.fillStyle = withAlpha(color, 0.35);
      // A stripe down the middle of the column: 7.4 on both sides and 3.7 between add up to the
      // square's 18.5.
      c.fillRect(column * square + 7.4, 0, 3.7, h);
    }
    c.restore();
    E.rr(0, 0, w, h, 6);
    outline(c, shade(color, -0.35), 2);
  });
}

function flowerBed(c: Ctx, u: Rng): void {
  const soil = c.createRadialGradient(Z.x - 20, Z.y - 24, 10, Z.x, Z.y, Z.r);
  soil.addColorStop(0, '#7A5A3A');
  soil.addColorStop(1, '#4C3722');
  disc(c, Z.x, Z.y, Z.r, soil);
  for (let i = 0; i < 120; i++) {
    // The square root spreads the specks evenly over the area; with the bare number they would
    // crowd at the centre. A draw of 0.25 lands at half the radius.
    const { x, y } = ahead(Z, TAU * u(), Math.sqrt(u()) * (Z.r - 6));
    const color = u() < 0.5 ? 'rgba(40,25,12,.45)' : 'rgba(160,120,80,.35)';
    disc(c, x, y, 1 + 2.2 * u(), color);
  }
  for (let i = 0; i < 30; i++) {
    const angle = (TAU * i) / 30 + 0.05 * u();
    const { x, y } = ahead(Z, angle, Z.r + 3);
    blob(c, x, y, 8 + 2.5 * u(), 6 + 2 * u(), u() < 0.5 ? '#A7ADB0' : '#8F969A', 0.9, angle);
  }
}

// ── fences and bushes ────────────────────────────────────────────────────────────────────────────────────────────────

function post(c: Ctx, x: number, y: number, w: number, h: number): void {
  plate(c, x, y, w, h, 2.5, linear(c, [x, 0], [x + w, 0], '#8C5E36', '#5F3B20'));
  outline(c, '#4A2C16', 1);
  plate(c, x + 1, y + 1, w - 2, Math.min(5, 0.3 * h), 2, '#B98A5A');
}

/** A fence across the field shows its pickets side by side; one along the field shows them one behind another. */
function fence(c: Ctx, { x, y, w, h }: Box): void {
  plate(c, x + 3, y + 7, w + 2, h, 6, 'rgba(0,0,0,.24)');
  if (w > h) {
    // Rounds to a whole number of gaps so that the pickets end flush with the box: a width of 120
    // gives 7 gaps and 8 pickets, 108 / 7 or about 15.4 apart.
    const gaps = Math.round(w / 17);
    for (const down of [0, 11]) post(c, x, y + down, w, 6.5);
    for (let i = 0; i <= gaps; i++) {
      // The remainder is 0 for the first and the last picket only, so the two ends stand 4 higher.
      // They rise 11 above the box, which fits into `OVERHANG`.
      const taller = i % gaps === 0 ? 4 : 0;
      post(c, x + (i * (w - 12)) / gaps, y - 7 - taller, 12, h + 7 + taller);
    }
    return;
  }
  const gaps = Math.round(h / 25);
  for (const across of [3, 12]) post(c, x + across, y, 7, h - 4);
  // Runs from top to bottom, so each picket overlaps the one behind it. A length of 100 gives 5
  // pickets 23 apart, and the last one ends at the bottom of the box.
  for (let i = 0; i <= gaps; i++) post(c, x, y - 8 + (i * (h - 8)) / gaps, w, 16);
}

const LEAF_TONES = ['#6CC77A', '#36914E', '#1F5F35'] as const;

function bush(c: Ctx, { x, y, w, h }: Box, u: Rng): void {
  plate(c, x + 3, y + 8, w, h, 18, 'rgba(0,0,0,.22)');
  // The clumps grow with the area: 70 by 120 gives 22 and 60 by 46 gives 7, while the smallest
  // bush still gets 6.
  const count = Math.max(6, Math.round((w * h) / 380));
  const clumps = Array.from({ length: count }, () => ({
    x: x + 10 + u() * (w - 20),
    y: y + 10 + u() * (h - 20),
    r: 13 + 9 * u(),
  }));
  // Four fixed clumps fill out the corners, which the random ones may leave bare; a bush should
  // look about as large as the box that hides a unit.
  for (const cornerY of [y + 12, y + h - 12]) {
    for (const cornerX of [x + 12, x + w - 12]) clumps.push({ x: cornerX, y: cornerY, r: 14 });
  }
  // Lower clumps are painted over higher ones. The order also decides which clump gets which of
  // the following draws, so sorting differently would move the glints too.
  for (const clump of clumps.sort((a, b) => a.y - b.y)) {
    const { r } = clump;
    disc(c, clump.x, clump.y, r, lit(c, [clump.x, clump.y, r, r], r, LEAF_TONES, 0.6));
    for (let i = 0; i < 3; i++) {
      const angle = TAU * u();
      const glint = ahead(clump, angle, 0.6 * r * u());
      oval(c, glint.x, glint.y, 0.22 * r, 0.1 * r, 'rgba(160,230,150,.35)', angle);
    }
  }
  for (let i = 0; i < 4; i++) {
    const berry = u() < 0.5 ? '#FF6B6B' : '#FFFFFF';
    disc(c, x + 12 + u() * (w - 24), y + 12 + u() * (h - 24), 2.2, berry);
  }
}

// ── flowers ──────────────────────────────────────────────────────────────────────────────────────────────────────────

/** Two leaves, and over them what `paintHead` draws around the origin. */
function flowerSprite(k: number, paintHead: (c: Ctx) => void): Sprite {
  return E.sprite(k * FLOWER_SIZE, k * FLOWER_SIZE, (c, w, h) => {
    c.translate(w / 2, h / 2);
    c.scale(k, k);
    for (const angle of [0.6, 2.5]) oval(c, 5 * Math.cos(angle), 5 * Math.sin(angle) + 2, 5, 2.4, '#3E9A4E', angle);
    paintHead(c);
  });
}

function bud(c: Ctx): void {
  blob(c, 0, -1, 3, 3.6, '#7FBF6A', 0.7);
  disc(c, -0.8, -2.2, 1, '#C9F0B0');
}

function bloom(c: Ctx, petals: string): void {
  for (let i = 0; i < 5; i++) {
    // The angle counts from straight up, so the first petal points to the top and the other four
    // follow clockwise.
    blob(c, 4.6 * Math.sin(i * FIFTH_TURN), -4.6 * Math.cos(i * FIFTH_TURN), 3.8, 3.8, petals, 0.7);
  }
  blob(c, 0, 0, 2.6, 2.6, GOLD, 0.6);
}

// Draws the track in world units: grass, road and its markings, tyres, trees and bushes. Only what is in sight is drawn.

import { TAU } from '../../base/geometry.ts';
import { pick, rand } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { type Sprite, spriteCache } from '../../engine/sprite.ts';
import { type Ctx, disc, line, outline, oval, plate, radial, ring } from '../../kits/draw.ts';
import type { Sight } from './camera.ts';
import type { Race } from './round.ts';
import { RACE } from './rules.ts';
import { gridSlot, type Pose, type Prop, type Spot, STEP, spotAt, TIRE_EVERY, type Track } from './track.ts';

/** The width of the sand strip beyond each kerb. */
const SAND = 35;

/** Runs `draw` with the origin at the pose and the x axis along its heading. */
export function atPose(c: Ctx, { x, y, a }: Pose, draw: () => void): void {
  // The save and restore also undo styles, alpha and line settings that `draw` changes, so callers
  // need not reset them.
  c.save();
  c.translate(x, y);
  c.rotate(a);
  draw();
  c.restore();
}

// ── textures ─────────────────────────────────────────────────────────────────────────────────────────────────────────

type Texture = CanvasPattern | string;

function tiled(size: number, color: string, paint: (c: Ctx, size: number) => void): Texture {
  const tile = E.sprite(size, size, (on) => {
    plate(on, 0, 0, size, size, 0, color);
    paint(on, size);
  });
  const pattern = E.c.createPattern(tile, 'repeat');
  // The tile may have more pixels than units. A 128-unit tile that is 256 pixels wide is scaled by
  // 0.5, so that it repeats every 128 units.
  pattern?.setTransform({ a: size / tile.width, d: size / tile.height });
  // `createPattern` may return null, and then the plain base colour serves as the fill.
  return pattern ?? color;
}

function paintGrass(c: Ctx, size: number): void {
  plate(c, 0, 0, size / 2, size, 0, 'rgba(255,255,160,.045)'); // mown stripes, which make the speed visible
  c.lineCap = 'round';
  for (let i = 0; i < 260; i++) {
    // The margins keep both ends of a blade on the tile: it leans at most 1.5 sideways and rises
    // at most 4, so it is not chopped at the seam.
    const [x, y] = [rand(2, size - 2), rand(5, size - 1)];
    line(c, [x, y], [x + rand(-1.5, 1.5), y - rand(2, 4)], pick(['#2A7539', '#2C7B3C', '#3A9149', '#42994F']), 1.2);
  }
}

function paintAsphalt(c: Ctx, size: number): void {
  for (let i = 0; i < 500; i++) disc(c, rand(0, size), rand(0, size), rand(0.4, 0.9), i % 2 ? '#383B46' : '#4F535F');
}

const grass = spriteCache(() => tiled(128, '#318442', paintGrass));
const asphalt = spriteCache(() => tiled(96, '#434652', paintAsphalt));

// ── the road ─────────────────────────────────────────────────────────────────────────────────────────────────────────

/** Consecutive points of the centre line. `to` may be `n`, which is point 0 again. */
interface Stretch {
  readonly from: number;
  to: number;
}

/**
 * Collects runs of visible points in one pass. If points 5, 6 and 7 are in sight, the run grows
 * from 5–6 to 5–8, one point past the last visible one. A run that crosses the start comes out as
 * two, one ending at `n` and one beginning at 0, which meet at the same point.
 */
function stretchesInSight(track: Track, inSight: Sight): Stretch[] {
  // Half the full width of road, kerb and sand, plus one step, so that a segment is kept when its
  // point lies just outside the picture but its surface reaches in.
  const reach = track.w / 2 + RACE.kerbW + SAND + STEP;
  const stretches: Stretch[] = [];
  for (let i = 0; i < track.n; i++) {
    if (!inSight(track.x[i], track.y[i], reach)) continue;
    const last = stretches.at(-1);
    if (last?.to === i) last.to++;
    else stretches.push({ from: i, to: i + 1 });
  }
  return stretches;
}

/**
 * Only builds the path and does not stroke it, so that the caller can lay several strokes over one
 * trace. The index wraps with `% n` because `to` may be `n`.
 */
function traceCentre(c: Ctx, { x, y, n }: Track, stretches: readonly Stretch[]): void {
  c.beginPath();
  for (const { from, to } of stretches) {
    c.moveTo(x[from], y[from]);
    for (let i = from + 1; i <= to; i++) c.lineTo(x[i % n], y[i % n]);
  }
}

/** The dash offset ties the dashes to the road, wherever a stretch begins. */
function strokeDashed(c: Ctx, track: Track, stretch: Stretch, dash: number[], color: string, width: number): void {
  c.save();
  // The round caps set by `drawRoad` would lengthen every dash by half the line width at both ends
  // and close the gaps.
  c.lineCap = 'butt';
  c.setLineDash(dash);
  // A canvas starts the dash pattern afresh at each path. For a stretch that begins 100 units
  // along the road, a 44-unit pattern has to start 12 units in, or the dashes would slide as the
  // camera moves.
  c.lineDashOffset = stretch.from * STEP;
  traceCentre(c, track, [stretch]);
  outline(c, color, width);
  c.restore();
}

/**
 * Paints from the widest stroke to the narrowest, each covering the middle of the one before:
 * sand, a dark rim, white kerb, red kerb dashes, asphalt. What stays visible of each is the strip
 * at its two sides, so the order matters.
 */
function drawRoad(c: Ctx, { track, edge }: Race, stretches: readonly Stretch[]): void {
  const withKerbs = track.w + 2 * RACE.kerbW;
  c.lineCap = c.lineJoin = 'round';
  traceCentre(c, track, stretches);
  outline(c, 'rgba(240,206,146,.84)', withKerbs + 2 * SAND);
  outline(c, 'rgba(60,40,10,.2)', withKerbs + 5);
  outline(c, '#F4F4F0', withKerbs);
  for (const stretch of stretches) strokeDashed(c, track, stretch, [22, 22], '#E8403A', withKerbs);

  // The dashed strokes replaced the current path, and `restore` does not bring a path back, so the
  // centre line is traced again.
  traceCentre(c, track, stretches);
  c.strokeStyle = asphalt();
  c.lineWidth = track.w;
  c.stroke();

  c.beginPath();
  // The edge points share their indices with the centre line, so the same stretches select them.
  for (const side of [edge.L, edge.R]) {
    for (const { from, to } of stretches) {
      c.moveTo(side[from].x, side[from].y);
      for (let i = from + 1; i <= to; i++) c.lineTo(side[i % track.n].x, side[i % track.n].y);
    }
  }
  outline(c, 'rgba(255,255,255,.6)', 2.5);
  for (const stretch of stretches) strokeDashed(c, track, stretch, [26, 30], 'rgba(255,240,180,.5)', 3);
}

function drawStart(c: Ctx, { track, cars }: Race): void {
  // Eight squares span the road: columns 0 to 7 shift to -4 to 3, from one edge to the other. The
  // two rows end at the line itself. Square 5 is row 1, column 2, an odd sum, so it is dark.
  const square = track.w / 8;
  atPose(c, spotAt(track, 0), () => {
    for (let i = 0; i < 16; i++) {
      const [row, column] = [i % 2, Math.floor(i / 2)];
      c.fillStyle = (row + column) % 2 ? '#17181F' : '#F7F7F4';
      c.fillRect((row - 1) * square, (column - 4) * square, square, square);
    }
  });
  // There is one grid box for each car. Its outline is a bracket, closed in front of the car and
  // open towards the rear.
  for (const slot of cars.keys()) {
    atPose(c, gridSlot(track, slot), () => {
      c.beginPath();
      c.moveTo(18, -16);
      c.lineTo(28, -16);
      c.lineTo(28, 16);
      c.lineTo(18, 16);
      outline(c, 'rgba(255,255,255,.8)', 2.5);
    });
  }
}

function drawPad(c: Ctx, time: number): void {
  E.glow(0, 0, 52, '#FFD23F', 0.16);
  plate(c, -30, -26, 60, 52, 8, 'rgba(14,14,22,.7)');
  outline(c, 'rgba(255,210,63,.55)', 1.5);
  for (let j = 0; j < 3; j++) {
    const x = (j - 1) * 14;
    // Each chevron fades from 1 to 0.45 and jumps back three times a second, a third of a cycle
    // apart: at time 0 the alphas are 1, 0.82 and 0.63. The alpha is left changed here, and
    // `atPose` restores it.
    c.globalAlpha = 1 - 0.55 * ((3 * time + j / 3) % 1);
    c.beginPath();
    c.moveTo(x - 6, -16);
    c.lineTo(x + 6, 0);
    c.lineTo(x - 6, 16);
    outline(c, '#FFD23F', 6);
  }
}

const tire = spriteCache(() =>
  E.sprite(28, 28, (c) => {
    disc(c, 16, 16.5, 9.5, 'rgba(0,0,0,.25)');
    disc(c, 14, 14, 9, '#1D1F27');
    ring(c, 14, 14, 6.8, '#363945', 1.6);
    disc(c, 14, 14, 4, '#8A8FA0');
    disc(c, 14, 14, 1.6, '#565A68');
  }),
);

/** Neighbouring tyres are joined by a rail, so that they read as a wall. */
function drawTireWall(c: Ctx, tires: readonly Spot[], inSight: Sight): void {
  const shown = tires.filter(({ x, y }) => inSight(x, y, 80));
  c.beginPath();
  for (const [at, { x, y, i, d }] of shown.entries()) {
    const before = shown[at - 1];
    // The rail continues only from the tyre exactly `TIRE_EVERY` points back with the same `d`. If
    // a tyre between two others was filtered out, the index gap starts a new line, so no rail cuts
    // across the picture.
    if (before?.d === d && before.i === i - TIRE_EVERY) c.lineTo(x, y);
    else c.moveTo(x, y);
  }
  // The rail is stroked before the tyres are drawn, so that they cover its joints.
  outline(c, 'rgba(0,20,8,.25)', 11);
  outline(c, '#C9CEDA', 5);
  const picture = tire();
  for (const { x, y } of shown) picture.drawCentered(x, y);
}

/** Everything that lies under the skid marks. */
export function drawGround(c: Ctx, race: Race, inSight: Sight): void {
  const { track, cam } = race;
  // The screen's diagonal in world units. No corner is farther than that from a camera point on
  // the screen, so the square covers the picture at any rotation.
  const view = Math.hypot(E.W, E.H) / cam.z;
  c.fillStyle = grass();
  c.fillRect(cam.x - view, cam.y - view, 2 * view, 2 * view);
  drawRoad(c, race, stretchesInSight(track, inSight));
  drawTireWall(c, race.edge.tires, inSight);
  if (inSight(track.x[0], track.y[0], 200)) drawStart(c, race);
  // The margin of 52 is the radius of the pad's glow, its widest part.
  for (const pad of track.pads) if (inSight(pad.x, pad.y, 52)) atPose(c, pad, () => drawPad(c, race.time));
}

// ── trees and bushes ─────────────────────────────────────────────────────────────────────────────────────────────────

/** The radius at which a crown is painted: that of the largest. */
const CROWN = 40;
const PALETTES = [
  { light: '#6CC867', middle: '#2F9447', dark: '#17602F', flower: '#FF9EC4' },
  { light: '#A3D45E', middle: '#5C9F38', dark: '#2F6B26', flower: '#FFE066' },
];
type Palette = (typeof PALETTES)[number];

/** One ball of leaves, lit from the upper left. */
function paintLeaves(c: Ctx, x: number, y: number, r: number, { light, middle, dark }: Palette): void {
  disc(c, x + 0.06 * r, y + 0.1 * r, r, 'rgba(8,40,18,.3)');
  disc(c, x, y, r, radial(c, [x - 0.35 * r, y - 0.4 * r], 1.5 * r, light, middle, dark));
}

function paintTree(c: Ctx, palette: Palette): void {
  // `distance` also turns the ring, so that the leaves of the two rings do not line up.
  const ringOfLeaves = (count: number, distance: number, r: number, colors: Palette) => {
    for (let i = 0; i < count; i++) {
      const angle = (i * TAU) / count + distance;
      paintLeaves(c, Math.cos(angle) * distance, Math.sin(angle) * distance, r, colors);
    }
  };
  disc(c, 0, 0, 0.85 * CROWN, palette.dark);
  // The outer ring reaches 26 + 14 = 40, which is `CROWN`. It takes the middle green as its
  // highlight, so the rim looks darker than the top.
  ringOfLeaves(9, 26, 14, { ...palette, light: palette.middle });
  ringOfLeaves(5, 14, 14, palette);
  paintLeaves(c, -2, -3, 13, palette);
}

function paintBush(c: Ctx, palette: Palette): void {
  // The middle ball comes last to lie over the other two, and sits a little higher. The outer ones
  // reach 20 + 20 = 40, again `CROWN`.
  for (const x of [-0.5, 0.5, 0]) paintLeaves(c, x * CROWN, x ? 3 : -3, CROWN / 2, palette);
  for (const [x, y] of [
    [-22, 4],
    [3, -10],
    [20, 7],
  ]) {
    disc(c, x, y, 4.5, palette.flower);
    disc(c, x, y, 1.6, '#FFFBE8');
  }
}

const crown = spriteCache(
  (kind: Prop['kind'], palette: number): Sprite =>
    E.sprite(2.2 * CROWN, 2.2 * CROWN, (c, w, h) => {
      // The painters work around the origin, so it moves to the middle of the sprite.
      c.translate(w / 2, h / 2);
      (kind === 'tree' ? paintTree : paintBush)(c, PALETTES[palette]);
    }),
);

export function drawShadows(c: Ctx, props: readonly Prop[]): void {
  for (const { x, y, r } of props) oval(c, x + 8, y + 10, r, 0.8 * r, 'rgba(0,20,8,.26)');
}

export function drawCrowns(props: readonly Prop[]): void {
  // The cached picture is scaled to the prop: a radius of 20 draws it at half size.
  for (const { x, y, r, kind, hue } of props) crown(kind, hue < 0.5 ? 0 : 1).drawCentered(x, y, r / CROWN);
}

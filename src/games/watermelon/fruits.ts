// Every fruit is painted once, as a ball of radius 1 around the origin, with a pattern of its own.

import type { Point } from '../../base/geometry.ts';
import { lighten, mix, withAlpha } from '../../kits/color.ts';
import { type Ctx, linear, outline, polygon, radial, starPoints } from '../../kits/draw.ts';

interface Tones {
  readonly light: string;
  readonly color: string;
  readonly dark: string;
}
/**
 * The index is the fruit's kind, in the same order as `PATTERNS`. A new kind needs an entry at the
 * same place in both.
 */
const COLORS = [
  '#4A5BD9',
  '#F0453A',
  '#9A3A8C',
  '#FFA62B',
  '#F2D63A',
  '#8C6B3E',
  '#FFC23D',
  '#C8243F',
  '#7A5232',
  '#F27B1A',
  '#2FA84F',
];

/**
 * Worked out once on load. The merge effects and rings take their colours from here too, so they
 * match the fruit.
 */
export const TONES: readonly Tones[] = COLORS.map((color) => ({
  light: lighten(color, 0.38),
  color,
  dark: mix(color, '#1A0612', 0.38),
}));

/** How far leaves and stalks reach out, in radii. */
export const REACH = 1.36;

/**
 * Expects a canvas `2 * REACH * r` wide and high, and puts the origin at its middle. After the
 * scaling, one unit is one radius, so all the helpers below work for any size. The order is what
 * stacks the parts: `behind`, the clipped ball with its skin and light, `crown`, then the face.
 */
export function paintFruit(c: Ctx, r: number, kind: number, happy: boolean): void {
  c.save();
  c.translate(REACH * r, REACH * r);
  c.scale(r, r);
  c.lineCap = c.lineJoin = 'round';
  const tones = TONES[kind];
  const { skin, crown, behind } = PATTERNS[kind];
  behind?.(c, tones);
  // This inner save confines the clip to the ball. Without its restore, stalks and leaves would be
  // cut off at the edge.
  c.save();
  c.beginPath();
  c.arc(0, 0, 1, 0, TURN);
  c.clip();
  paintBall(c, tones);
  if (skin) {
    skin(c, tones);
    haze(c, [0, 0.18], 0.62, tones.color, 0.85); // fades the pattern behind the face
  }
  paintLight(c, tones);
  c.restore();
  crown?.(c, tones);
  // Below a radius of 8 the face is left out.
  if (r >= 8) paintFace(c, happy);
  c.restore();
}

const TURN = 2 * Math.PI;

function paintBall(c: Ctx, { light, color, dark }: Tones): void {
  // The start circle sits at the upper left, which puts the light there. The ball's farthest point
  // lies about 1.16 from the centre of the outer circle, within its 1.2, so the shading runs right
  // to the edge.
  const body = c.createRadialGradient(-0.35, -0.42, 0.05, -0.1, -0.12, 1.2);
  body.addColorStop(0, light);
  body.addColorStop(0.5, color);
  body.addColorStop(1, dark);
  c.fillStyle = body;
  c.fillRect(-1, -1, 2, 2);
}

/** A highlight at the upper left, and reflected light along the bottom. */
function paintLight(c: Ctx, { light }: Tones): void {
  // Applies to the reflected light only; the highlights carry their own alpha. Since y grows
  // downwards, the arc from 0 to π is the lower half.
  c.globalAlpha = 0.6;
  c.beginPath();
  c.arc(0, -0.04, 0.97, 0, Math.PI);
  outline(c, radial(c, [0.35, 0.85], 0.75, light, 'rgba(255,255,255,0)'), 0.07);
  c.globalAlpha = 1;
  blob(c, -0.46, -0.56, 0.3, 0.17, -0.7, 'rgba(255,255,255,.55)');
  blob(c, -0.74, -0.2, 0.07, 0.05, -1.2, 'rgba(255,255,255,.5)');
}

function paintFace(c: Ctx, happy: boolean): void {
  // `side` mirrors cheeks and eyes about the middle.
  for (const side of [-1, 1]) {
    blob(c, 0.47 * side, 0.3, 0.13, 0.085, 0, 'rgba(255,110,140,.6)');
    if (happy) {
      curve(c, '#2A0F1C', 0.06, [0.4 * side, 0.12], [0.29 * side, -0.08], [0.18 * side, 0.12]);
    } else {
      blob(c, 0.29 * side, 0.08, 0.085, 0.11, 0, '#2A0F1C');
      // The shift of -0.03 is not mirrored, so both eyes catch the light on their left.
      blob(c, 0.29 * side - 0.03, 0.03, 0.032, 0.038, 0, '#fff');
    }
  }
  if (happy) {
    c.fillStyle = '#7A1630';
    c.beginPath();
    c.moveTo(-0.15, 0.26);
    c.quadraticCurveTo(0, 0.58, 0.15, 0.26);
    c.closePath();
    c.fill();
    // Filling keeps the current path, so the same mouth shape is outlined here.
    outline(c, '#2A0F1C', 0.05);
  } else {
    curve(c, '#2A0F1C', 0.055, [-0.13, 0.26], [0, 0.4], [0.13, 0.26]);
  }
}

// ── strokes ──────────────────────────────────────────────────────────────────────────────────────────────────────────

function blob(c: Ctx, x: number, y: number, rx: number, ry: number, turn: number, fill: string): void {
  c.fillStyle = fill;
  c.beginPath();
  c.ellipse(x, y, rx, ry, turn, 0, TURN);
  c.fill();
}
/** A soft spot of a colour. */
function haze(c: Ctx, centre: Point, r: number, color: string, alpha: number): void {
  c.fillStyle = radial(c, centre, r, withAlpha(color, alpha), withAlpha(color, 0));
  // Fills the whole square around the ball and relies on the caller's clip. Beyond `r` the
  // gradient stays transparent.
  c.fillRect(-1, -1, 2, 2);
}
/**
 * `over` is a control point: it pulls the curve towards itself, but the curve does not pass
 * through it.
 */
function curve(c: Ctx, color: string, width: number, from: Point, over: Point, to: Point): void {
  c.beginPath();
  c.moveTo(...from);
  c.quadraticCurveTo(...over, ...to);
  outline(c, color, width);
}
/** A leaf that grows from a point in a direction. */
function leaf(c: Ctx, [x, y]: Point, turn: number, long: number): void {
  // The leaf is drawn along the x axis with its tip at `long`, then turned. A negative `turn`
  // lifts the tip, as y points down.
  c.save();
  c.translate(x, y);
  c.rotate(turn);
  c.fillStyle = '#4DB24A';
  c.beginPath();
  c.moveTo(0, 0);
  c.quadraticCurveTo(0.45 * long, -0.42 * long, long, 0);
  c.quadraticCurveTo(0.45 * long, 0.34 * long, 0, 0);
  c.fill();
  curve(c, 'rgba(0,50,10,.35)', 0.03, [0.1 * long, 0], [0.5 * long, -0.04], [0.8 * long, 0]);
  c.restore();
}
/** A star, flattened as if seen from a little above. */
function star(c: Ctx, [x, y]: Point, points: number, far: number, near: number, fill: string): void {
  const flattened = starPoints(points, far, near).map(([dx, dy]): Point => [x + dx, y + 0.55 * dy]);
  polygon(c, flattened, fill);
}
/** Little marks spread evenly over the ball, smaller towards its edge. */
function spread(n: number, mark: (x: number, y: number, size: number) => void): void {
  // The square root gives each mark an equal share of the area; a plain `i / n` would crowd the
  // middle. Each mark turns about 137.5° further than the last, so no spokes form. With n = 16,
  // the first lies 0.18 out at size 0.89, and the last 0.98 out at size 0.41.
  for (let i = 0; i < n; i++) {
    const out = Math.sqrt((i + 0.5) / n);
    const turn = i * 2.39996;
    mark(out * Math.cos(turn), out * Math.sin(turn), 1 - 0.6 * out);
  }
}

// ── the pattern of each kind ──────────────────────────────────────────────────────────────────────────────────────────

type Paint = (c: Ctx, tones: Tones) => void;
/**
 * Parts that are absent are skipped. A part that changes `globalAlpha` or the transform must put
 * it back, because the next layers are painted with the same context.
 */
interface Pattern {
  /**
   * Painted first and not clipped, so the ball hides its inner end. It must stay within `REACH`,
   * or the sprite cuts it off.
   */
  readonly behind?: Paint;
  /** Clipped to the ball. */
  readonly skin?: Paint;
  /**
   * Painted over the ball without a clip, under the face, and bound by `REACH` as well.
   */
  readonly crown?: Paint;
}

const peel: Paint = (c, { dark }) => {
  c.globalAlpha = 0.22;
  spread(60, (x, y, size) => blob(c, x, y, 0.035 * size, 0.03 * size, 0, dark));
  c.globalAlpha = 1;
};

const PATTERNS: readonly Pattern[] = [
  // blueberry
  {
    skin(c) {
      haze(c, [0.2, -0.6], 1, '#C8D6FF', 0.5);
    },
    crown(c) {
      star(c, [0.04, -0.72], 5, 0.42, 0.2, '#232C7A');
      blob(c, 0.04, -0.72, 0.13, 0.07, 0, '#151A52');
    },
  },
  // cherry tomato
  {
    crown(c) {
      star(c, [0, -0.82], 5, 0.56, 0.16, '#3E9B3F');
      curve(c, '#2F7A33', 0.11, [0, -0.84], [0.02, -1.04], [0.14, -1.18]);
    },
  },
  // plum
  {
    skin(c, { dark }) {
      haze(c, [-0.3, -0.4], 0.9, '#FFCDF5', 0.3);
      c.globalAlpha = 0.6;
      curve(c, dark, 0.06, [0.08, -1], [0.85, -0.5], [0.68, 0.55]);
      c.globalAlpha = 1;
    },
    crown(c) {
      curve(c, '#6B4423', 0.1, [0.08, -0.88], [0.1, -1.08], [0.24, -1.22]);
    },
  },
  // tangerine
  {
    skin: peel,
    crown(c) {
      leaf(c, [0.04, -0.92], -0.35, 0.62);
      star(c, [0, -0.9], 5, 0.2, 0.1, '#3D7A2E');
    },
  },
  // lemon
  {
    behind(c, { color, dark }) {
      c.save();
      c.rotate(-0.6);
      c.fillStyle = linear(c, [0, -0.3], [0, 0.3], [0.2, color], dark);
      c.beginPath();
      // The base corners (0.9, ±0.43) lie just inside the ball's edge, so no gap shows where the
      // tip emerges.
      c.moveTo(0.9, -0.43);
      c.bezierCurveTo(1.0, -0.22, 1.08, -0.1, 1.2, -0.09);
      c.quadraticCurveTo(1.29, 0, 1.2, 0.09);
      c.bezierCurveTo(1.08, 0.1, 1.0, 0.22, 0.9, 0.43);
      c.fill();
      c.restore();
    },
    skin: peel,
  },
  // kiwi
  {
    skin(c, { light, dark }) {
      haze(c, [-0.3, -0.5], 1, '#B9C46A', 0.5);
      c.globalAlpha = 0.5;
      // `size` exceeds 0.7 only within half a radius of the middle, so about a quarter of the
      // hairs are light and the outer ones dark.
      spread(150, (x, y, size) =>
        curve(c, size > 0.7 ? light : dark, 0.02, [x, y], [x + 0.03, y + 0.05], [x + 0.02, y + 0.11]),
      );
      c.globalAlpha = 1;
    },
    crown(c) {
      star(c, [0, -0.93], 6, 0.2, 0.09, '#4E3A1C');
    },
  },
  // mango
  {
    skin(c) {
      haze(c, [0.75, -0.5], 1.15, '#F0503C', 0.8);
      haze(c, [-0.85, 0.75], 0.9, '#8FBF3A', 0.6);
    },
    crown(c) {
      leaf(c, [0.05, -0.98], -0.45, 0.5);
      curve(c, '#6B4423', 0.09, [0, -0.93], [0, -1.05], [0.08, -1.16]);
    },
  },
  // pomegranate
  {
    behind(c, { color, dark }) {
      // The middle tip comes last, so it overlaps the two dark ones. It reaches 0.85 + 0.42 = 1.27
      // radii up, still within `REACH`.
      for (const [turn, fill] of [
        [-0.42, dark],
        [0.42, dark],
        [0, color],
      ] as const) {
        c.save();
        c.translate(0, -0.85);
        c.rotate(turn);
        c.fillStyle = fill;
        c.beginPath();
        c.moveTo(-0.17, 0.1);
        c.quadraticCurveTo(-0.16, -0.2, 0, -0.42);
        c.quadraticCurveTo(0.16, -0.2, 0.17, 0.1);
        c.fill();
        c.restore();
      }
    },
    skin(c) {
      spread(16, (x, y, size) => star(c, [x, y], 4, 0.09 * size, 0.025, 'rgba(255,215,220,.5)'));
    },
  },
  // coconut
  {
    skin(c, { light, dark }) {
      c.globalAlpha = 0.55;
      spread(260, (x, y, size) => {
        // Strands bend outwards, more so towards the sides, which makes the surface look round.
        const bow = 0.16 * x;
        // The remainder varies the shade without random numbers, so repaints match: size 0.73
        // leaves 0.03 and is light, 0.78 leaves 0.08 and is dark.
        curve(c, size % 0.1 < 0.04 ? light : dark, 0.028, [x - bow, y - 0.16], [x, y], [x - 0.4 * bow, y + 0.16]);
      });
      c.globalAlpha = 1;
      for (const [x, y] of [
        [0.08, -0.76],
        [0.34, -0.66],
        [0.12, -0.54],
      ])
        blob(c, x, y, 0.095, 0.07, 0.2, '#2B160C');
    },
  },
  // pumpkin
  {
    skin(c, { light, dark }) {
      for (const x of [-0.95, -0.5, 0.5, 0.95]) {
        c.globalAlpha = 0.55;
        // The ribs meet near the poles and bulge between them: for x = 0.5 the curve passes 0.41
        // from the middle at half height.
        curve(c, dark, 0.05, [0.15 * x, -1], [1.5 * x, 0], [0.15 * x, 1]);
        c.globalAlpha = 0.35;
        curve(c, light, 0.05, [0.15 * x + 0.03, -1], [1.5 * x + 0.07, 0], [0.15 * x + 0.03, 1]);
      }
      c.globalAlpha = 1;
    },
    crown(c) {
      curve(c, '#3F6B2A', 0.22, [0, -0.93], [0, -1.06], [0.1, -1.16]);
      // The stalk's highlight is the same curve, thinner and moved 0.05 to the left.
      curve(c, '#6FA04A', 0.06, [-0.05, -0.93], [-0.05, -1.06], [0.05, -1.16]);
    },
  },
  // watermelon
  {
    skin(c) {
      for (const x of [-1.05, -0.62, -0.2, 0.2, 0.62, 1.05]) {
        c.strokeStyle = '#145A2B';
        c.lineWidth = 0.13;
        c.beginPath();
        for (let i = 0; i <= 12; i++) {
          const y = i / 6 - 1;
          // The root shrinks from about 1.01 at half height to 0.2 at the poles, so the stripes
          // draw together without meeting: x = 0.62 runs from 0.63 down to 0.12. At y = ±1 it
          // still takes the root of 0.04, never of a negative number. The alternating 0.05 makes
          // the zigzag, and the first `lineTo` on an empty path only sets the starting point.
          c.lineTo(x * Math.sqrt(1.02 - y * y * 0.98) + (i % 2 ? 0.05 : -0.05), y);
        }
        c.stroke();
      }
    },
    crown(c) {
      curve(c, '#3F6B2A', 0.08, [0, -0.96], [0.02, -1.16], [0.2, -1.16]);
    },
  },
];

// Draws a hero. Inside `drawHero` the unit of length is the body size R, the origin is the body's centre, and the
// figure faces right.

import { TAU } from '../../base/geometry.ts';
import { clamp } from '../../base/util.ts';
import { withAlpha } from '../../kits/color.ts';
import { type Ctx, disc, linear, outline, oval, plate } from '../../kits/draw.ts';
import type { HeroId } from './heroes.ts';
import { BALLOON, blob, pivot, shade, TEAM } from './paint.ts';
import type { SplashUnit } from './rules.ts';

export interface HeroPose {
  /** The angle of facing and aiming. */
  readonly fa: number;
  /** The phase of the step, in radians. */
  readonly walk: number;
  readonly moving: boolean;
  readonly hurt: boolean;
  readonly blink: boolean;
  /** The knock-back, in pixels. */
  readonly kx: number;
  readonly ky: number;
  /** Seconds, for the idle motions. */
  readonly t: number;
  // Each 0 to 1: opacity, white flash, squash, wetness, recoil, the size of the hedgehog's next balloon, and the fall.
  readonly alpha: number;
  readonly flash: number;
  readonly sq: number;
  readonly wet: number;
  readonly rc: number;
  readonly load: number;
  readonly ko: number;
}

/** What every part of one figure is drawn with. */
interface Figure {
  readonly c: Ctx;
  readonly unit: SplashUnit;
  readonly pose: HeroPose;
  /** -1 to 1 while walking, else 0. */
  readonly step: number;
  /** The gun's angle; negative is upwards. */
  readonly gunAngle: number;
  /** Line widths, none thinner than a pixel. */
  readonly line: number;
  readonly thin: number;
}
type Part = (figure: Figure) => void;

const FEET_Y = 0.92;
const MAX_GUN_ANGLE = 1.3;
/** Aimed higher than this, the gun is behind the body. */
const GUN_BEHIND = -0.75;
const INK = '#231942';

/** The height above the body's centre at which the figure ends. */
export const topOf = (hero: HeroId, R: number): number => (hero === 'rabbit' ? 2.15 : 1.62) * R;

/** Draws a hero whose body has its centre at (x, y) and the size `R`, in pixels. */
export function drawHero(c: Ctx, unit: SplashUnit, x: number, y: number, R: number, pose: HeroPose): void {
  const { fa, walk, moving, t, sq, ko } = pose;
  const side = Math.cos(fa) >= 0 ? 1 : -1;
  const bob = moving ? 0.1 * Math.abs(Math.cos(walk)) : 0.025 * Math.sin(2.4 * t + unit.i);
  c.save();
  c.globalAlpha = pose.alpha;
  c.lineJoin = 'round';
  c.lineCap = 'round';
  c.translate(x + pose.kx, y + FEET_Y * R);
  c.scale(R, R);
  drawFooting(c, unit, pose, Math.max(1.5 / R, 0.12));
  c.translate(0, pose.ky / R);
  c.rotate(1.35 * ko * side);
  c.scale((1 + sq) * side, 1 - sq - 0.15 * ko);
  c.translate(0, -FEET_Y - bob);
  if (moving) c.rotate(0.06);
  drawParts({
    c,
    unit,
    pose,
    step: moving ? Math.sin(walk) : 0,
    gunAngle: clamp(Math.atan2(Math.sin(fa), Math.abs(Math.cos(fa))), -MAX_GUN_ANGLE, MAX_GUN_ANGLE),
    line: Math.max(1 / R, 0.07),
    thin: Math.max(1 / R, 0.05),
  });
  c.restore();
}

/** The shadow, and a ring in the team's colour. */
function drawFooting(c: Ctx, { team }: SplashUnit, { ko }: HeroPose, width: number): void {
  oval(c, 0, 0, 0.82, 0.3, 'rgba(0,0,0,.26)');
  if (ko) return;
  c.beginPath();
  c.ellipse(0, 0, 0.98, 0.38, 0, 0, TAU);
  outline(c, withAlpha(TEAM[team], 0.85), width);
}

function drawParts(figure: Figure): void {
  const { back, head } = PARTS[figure.unit.hero];
  back(figure);
  if (figure.gunAngle < GUN_BEHIND) armedPaw(figure);
  body(figure);
  scarf(figure);
  head(figure);
  if (figure.gunAngle >= GUN_BEHIND) armedPaw(figure);
  water(figure);
}

function fillPath(c: Ctx, path: Path2D, fill: string | CanvasGradient): void {
  c.fillStyle = fill;
  c.fill(path);
}
function strokePath(c: Ctx, path: Path2D, color: string, width: number): void {
  c.strokeStyle = color;
  c.lineWidth = width;
  c.stroke(path);
}

// ── what all heroes share ────────────────────────────────────────────────────────────────────────────────────────────

function body({ c, unit: { H }, step, line }: Figure): void {
  for (const side of [-1, 1]) {
    const lift = side * step > 0 ? 0.06 : 0;
    blob(c, side * (0.28 + 0.16 * step), 0.82 - lift, 0.21, 0.13, shade(H.body, -0.18), line);
  }
  blob(c, 0, 0.3, 0.58, 0.52, H.body, line);
  disc(c, 0.1, 0.38, 0.33, H.belly);
}

function scarf({ c, unit, pose, thin }: Figure): void {
  const color = TEAM[unit.team];
  const flutter = 0.1 * Math.sin(6 * pose.t + unit.i) * (pose.moving ? 1 : 0.4);
  c.beginPath();
  c.moveTo(-0.32, -0.18);
  c.quadraticCurveTo(-0.58, -0.2 - flutter, -0.8, -0.04 + flutter);
  c.lineTo(-0.68, 0.05 + flutter);
  c.lineTo(-0.72, 0.2 + flutter);
  c.quadraticCurveTo(-0.5, 0.04 - flutter / 2, -0.3, 0);
  c.fillStyle = shade(color, -0.15);
  c.fill();
  // The band hangs a little below the chin, where the head does not hide the team's colour.
  plate(c, -0.42, -0.2, 0.86, 0.3, 0.14, color);
  outline(c, shade(color, -0.4), thin);
  plate(c, -0.36, -0.1, 0.6, 0.06, 0.03, 'rgba(255,255,255,.35)');
}

// An eye's shapes, in units of its horizontal radius.
const EYE_CROSSED = new Path2D('M-.7-.7.7.7M.7-.7-.7.7');
const EYE_SQUEEZED = [new Path2D('M-.7-.7.6 0-.7.7'), new Path2D('M.7-.7-.6 0 .7.7')];
const EYE_CLOSED = new Path2D('M-.75 0Q0 .9.75 0');
const EYE_RADIUS = 0.125;

/** (x, y) is the far eye. */
function eyes(figure: Figure, x: number, y: number): void {
  eye(figure, x, y, 0.85 * EYE_RADIUS, EYE_SQUEEZED[0]);
  eye(figure, x + 0.3, y + 0.01, EYE_RADIUS, EYE_SQUEEZED[1]);
}

function eye({ c, pose, gunAngle, line }: Figure, x: number, y: number, r: number, squeezed: Path2D): void {
  const shut = pose.ko ? EYE_CROSSED : pose.hurt ? squeezed : pose.blink && EYE_CLOSED;
  if (shut) {
    pivot(c, x, y, 0, () => {
      c.scale(r, r);
      strokePath(c, shut, INK, (1.2 * line) / r);
    });
    return;
  }
  const [pupilX, pupilY] = [x + 0.16 * r, y + 0.025 * clamp(gunAngle, -1, 1)];
  oval(c, x, y, r, 1.22 * r, '#fff');
  oval(c, pupilX, pupilY, 0.82 * r, 1.02 * r, INK);
  disc(c, pupilX + 0.1 * r, pupilY - 0.4 * r, 0.34 * r, '#fff');
}

const SMILE = new Path2D('M-.07 0Q-.035.05 0 0Q.035.05.07 0');

function mouth({ c, pose, thin }: Figure, x: number, y: number): void {
  if (pose.hurt || pose.ko) oval(c, x, y + 0.04, 0.06, 0.07, '#7A2E3A');
  else pivot(c, x, y, 0, () => strokePath(c, SMILE, '#5A2E2E', thin));
}

const DRIP = new Path2D('M0-.1Q.09.06 0 .07Q-.09.06 0-.1');

/** Soaked fur, drips, and the flash of a hit. */
function water({ c, unit, pose: { wet, flash, t, alpha } }: Figure): void {
  const cover = (color: string, opacity: number, grown: number) => {
    c.globalAlpha = alpha * opacity;
    c.fillStyle = color;
    c.beginPath();
    c.ellipse(0, 0.3, 0.58 + grown, 0.52 + grown, 0, 0, TAU);
    c.moveTo(0.66 + grown, -0.58);
    c.ellipse(0.06, -0.58, 0.6 + grown, 0.55 + grown, 0, 0, TAU);
    c.fill();
  };
  if (wet > 0.05) cover('#4696E6', 0.22 * wet, 0);
  for (const [j, x] of (wet > 0.3 ? [-0.3, 0.4] : []).entries()) {
    const run = (1.4 * t + 0.5 * j + 0.3 * unit.i) % 1;
    c.globalAlpha = alpha * (1 - run);
    pivot(c, x, -0.7 + 1.2 * run, 0, () => fillPath(c, DRIP, '#BDEBFF'));
  }
  if (flash > 0) cover('#fff', Math.min(0.75, flash), 0.02);
}

/** The head of the squirrel and the rabbit. */
function rodentHead(figure: Figure, nose: string): void {
  const { c, unit, line } = figure;
  blob(c, 0.06, -0.58, 0.6, 0.55, unit.H.body, line);
  oval(c, 0.3, -0.42, 0.3, 0.24, unit.H.belly);
  oval(c, -0.06, -0.42, 0.13, 0.085, 'rgba(255,120,140,.45)');
  oval(c, 0.52, -0.45, 0.1, 0.07, 'rgba(255,120,140,.35)');
  oval(c, 0.5, -0.52, 0.07, 0.055, nose);
  eyes(figure, 0.07, -0.7);
  c.fillStyle = '#fff';
  for (const x of [0.39, 0.47]) c.fillRect(x, -0.37, 0.07, 0.1);
  mouth(figure, 0.46, -0.4);
}

function armedPaw(figure: Figure): void {
  const { c, unit, pose, gunAngle, thin } = figure;
  const reach = 0.34 + 0.3 * Math.max(0, -gunAngle); // a raised gun is held out, or the head would hide it
  pivot(c, reach, 0.22, gunAngle, () => {
    c.translate(-0.3 * pose.rc, 0);
    PARTS[unit.hero].gun(figure);
    disc(c, 0.02, 0.1, 0.12, shade(unit.H.body, -0.12));
    outline(c, shade(unit.H.body, -0.45), thin);
  });
}

// ── the squirrel ─────────────────────────────────────────────────────────────────────────────────────────────────────

// From the point about which the tail sways.
const TAIL = new Path2D(
  'M0 .12C-.7.22-1.15-.35-1.1-1C-1.06-1.55-.72-1.86-.4-1.8C-.12-1.75.02-1.5-.06-1.32C-.14-1.42-.3-1.3-.3-1.05C-.3-.8-.1-.6.05-.35Z',
);
const TAIL_STREAK = new Path2D('M-.3-.2C-.66-.45-.84-.85-.76-1.2C-.71-1.42-.56-1.56-.38-1.56');
const EAR_TUFT = new Path2D('M0-.27Q.03-.35-.01-.42');

function squirrelTail({ c, unit, pose, step, line }: Figure): void {
  const fur = unit.H.body;
  pivot(c, -0.3, 0.5, 0.08 * Math.sin(3 * pose.t + unit.i) + 0.06 * step, () => {
    fillPath(c, TAIL, linear(c, [0, 0.1], [-0.5, -1.8], shade(fur, -0.15), shade(fur, 0.18)));
    strokePath(c, TAIL, shade(fur, -0.45), line);
    strokePath(c, TAIL_STREAK, withAlpha(shade(fur, 0.42), 0.7), 0.13);
  });
}

function squirrelHead(figure: Figure): void {
  const { c, unit, line } = figure;
  const ear = () => {
    strokePath(c, EAR_TUFT, shade(unit.H.body, -0.3), line);
    blob(c, 0, -0.08, 0.15, 0.2, unit.H.body, line);
    oval(c, 0, -0.1, 0.07, 0.11, '#E8A0A0');
  };
  pivot(c, -0.18, -1, -0.35, ear);
  pivot(c, 0.3, -1, 0.25, ear);
  rodentHead(figure, '#5A3020');
}

function pistol({ c, unit, line, thin }: Figure): void {
  const trim = '#B86E00';
  plate(c, -0.05, 0.06, 0.15, 0.26, 0.05, trim);
  plate(c, 0.42, -0.06, 0.16, 0.12, 0.04, '#2B9BFF');
  plate(c, -0.12, -0.12, 0.56, 0.24, 0.1, '#FFB020');
  outline(c, trim, line);
  disc(c, 0.12, -0.21, 0.13, linear(c, [0, -0.23], [0, -0.22], 'rgba(190,235,255,.85)', TEAM[unit.team]));
  outline(c, trim, thin);
}

// ── the hedgehog ─────────────────────────────────────────────────────────────────────────────────────────────────────

/** A coat of spines around the back and over the head. The tips stand `reach` times as far out as the bases. */
function spineFan(size: number, reach: number, offset: number): Path2D {
  const fan = new Path2D();
  const corner = (spine: number, out: number) => {
    const angle = (0.58 + 0.118 * (spine + offset)) * Math.PI;
    fan.lineTo(-0.08 + 0.72 * size * out * Math.cos(angle), -0.2 + 0.82 * size * out * Math.sin(angle));
  };
  fan.moveTo(-0.08, -0.2);
  for (let spine = 0; spine < 10; spine++) {
    corner(spine, 1);
    corner(spine + 0.35, reach);
  }
  corner(10, 1);
  fan.closePath();
  return fan;
}
const SPINES = [
  { fan: spineFan(1.08, 1.36, 0.3), tone: -0.45 },
  { fan: spineFan(0.88, 1.38, 0.8), tone: -0.1 },
];
const SNOUT = new Path2D('M.6-.62Q.72-.46.9-.38Q.84-.14.42-.08');
const KNOT = new Path2D('M0 0-.09-.06-.09.06Z');

function spines({ c, unit, thin }: Figure): void {
  for (const { fan, tone } of SPINES) {
    fillPath(c, fan, shade(unit.H.body, tone));
    strokePath(c, fan, shade(unit.H.body, -0.6), thin);
  }
}

function hedgehogHead(figure: Figure): void {
  const { c, unit, line } = figure;
  const { body: fur, belly } = unit.H;
  blob(c, 0.1, -0.5, 0.55, 0.5, shade(fur, -0.25), line);
  strokePath(c, SNOUT, shade(fur, -0.5), 2 * line);
  oval(c, 0.26, -0.44, 0.42, 0.38, belly);
  fillPath(c, SNOUT, belly);
  oval(c, 0.12, -0.3, 0.12, 0.08, 'rgba(255,120,140,.45)');
  disc(c, 0.88, -0.34, 0.08, INK);
  blob(c, -0.16, -0.84, 0.14, 0.13, shade(fur, -0.1), line);
  disc(c, -0.15, -0.83, 0.06, '#F3B5CC');
  eyes(figure, 0.2, -0.54);
  mouth(figure, 0.58, -0.24);
}

function waterBalloon({ c, unit, pose, thin }: Figure): void {
  const { skin, edge } = BALLOON[unit.team];
  const [x, y, r] = [0.22, -0.08, 0.27 * (0.35 + 0.65 * pose.load)];
  pivot(c, x - r, y, 0, () => fillPath(c, KNOT, edge));
  disc(c, x, y, r, skin);
  outline(c, edge, thin);
  oval(c, x - 0.35 * r, y - 0.4 * r, 0.28 * r, 0.18 * r, 'rgba(255,255,255,.75)', -0.6);
}

// ── the rabbit ───────────────────────────────────────────────────────────────────────────────────────────────────────

const WHISKERS = new Path2D('M.58-.51.86-.6M.58-.42H.86');

function rabbitTailAndEars({ c, unit, pose, step, line }: Figure): void {
  const sway = pose.moving ? 0.1 * step : 0.04 * Math.sin(1.8 * pose.t + unit.i);
  const ear = (fur: string) => () => {
    blob(c, 0, -0.42, 0.17, 0.52, fur, line);
    oval(c, 0, -0.42, 0.08, 0.38, '#FF8FB3');
  };
  blob(c, -0.6, 0.42, 0.2, 0.19, '#FFFFFF', line);
  pivot(c, -0.14, -1, -0.28 + sway, ear(shade(unit.H.body, -0.08)));
  pivot(c, 0.2, -1, 0.16 - sway + (pose.hurt ? 0.9 : 0), ear(unit.H.body));
}

function rabbitHead(figure: Figure): void {
  rodentHead(figure, '#FF6F9A');
  strokePath(figure.c, WHISKERS, 'rgba(90,60,70,.55)', 0.7 * figure.thin);
}

function sprayer({ c, unit, line, thin }: Figure): void {
  const trim = '#9A7A00';
  const tank = linear(c, [0, -0.25], [0, -0.24], 'rgba(190,235,255,.9)', TEAM[unit.team]);
  plate(c, -0.32, -0.36, 0.46, 0.24, 0.1, tank);
  outline(c, trim, thin);
  plate(c, 0.14, 0.08, 0.36, 0.11, 0.05, '#5A4A2A');
  plate(c, -0.12, 0.07, 0.13, 0.24, 0.05, trim);
  plate(c, -0.3, -0.11, 1.08, 0.21, 0.08, '#FFD23F');
  outline(c, trim, line);
  plate(c, 0.74, -0.07, 0.14, 0.13, 0.04, '#FF7A3D');
}

/** `back` is drawn behind the body. A gun points along x, with the paw at the origin. */
const PARTS: Readonly<Record<HeroId, { readonly back: Part; readonly head: Part; readonly gun: Part }>> = {
  squirrel: { back: squirrelTail, head: squirrelHead, gun: pistol },
  hedgehog: { back: spines, head: hedgehogHead, gun: waterBalloon },
  rabbit: { back: rabbitTailAndEars, head: rabbitHead, gun: sprayer },
};

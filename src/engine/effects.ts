// Effects drawn over every game: particles, rising texts, screen shake and flash. They use the unseeded generator, so
// that they never consume draws of a seeded board.

import { clamp, dist, keep, rand } from '../base/util.ts';
import type { ParticleLook } from './e.ts';
import { font, glowOf } from './paint.ts';
import { measures, runtime } from './runtime.ts';

/**
 * Speeds are in pixels per second and `life` is the seconds left; a particle is dropped once that
 * reaches zero.
 */
interface Particle {
  x: number;
  y: number;
  vx: number;
  vy: number;
  life: number;
  readonly size: number;
  readonly color: string;
  readonly rot: number;
}
interface Popup {
  readonly text: string;
  readonly x: number;
  y: number;
  vy: number;
  life: number;
  readonly color: string;
  readonly size: number;
}

/**
 * The longest life a particle can get, and the divisor for its fade: one born with 0.4 s starts at
 * half opacity.
 */
const PARTICLE_LIFE = 0.8;
const POPUP_LIFE = 0.9;
/** The least distance between a popup's text and the sides of the stage, in pixels. */
const POPUP_MARGIN = 4;
const SHAKE = 0.3;
const GRAVITY = 180;

const particles: Particle[] = [];
const popups: Popup[] = [];
/**
 * `left` is the seconds still to shake; the offset shrinks in step with it.
 */
const shaking = { mag: 0, left: 0 };
const flashing = { color: '#fff', alpha: 0 };

export function clearEffects(): void {
  particles.length = popups.length = 0;
  shaking.left = shaking.mag = flashing.alpha = 0;
}

/**
 * Directions are uniform and speeds run from 30% to 100% of `speed`, 78 to 260 by default, so the
 * burst fills a disc rather than a ring.
 */
export function burst(x: number, y: number, color: string, n = 14, speed = 260, size = 3.5): void {
  for (let i = 0; i < n; i++) {
    const turn = rand(0, 2 * Math.PI);
    const v = rand(0.3 * speed, speed);
    particles.push({
      x,
      y,
      vx: Math.cos(turn) * v,
      vy: Math.sin(turn) * v,
      life: rand(0.4, PARTICLE_LIFE),
      size: rand(0.6 * size, 1.3 * size),
      color: runtime.fx.rainbow ? `hsl(${Math.round(rand(0, 360))} 95% 65%)` : color,
      rot: rand(0, 6),
    });
  }
}

/**
 * `vy` counts upwards here, unlike a particle's: `moveEffects` subtracts it from y.
 */
export function popup(text: string, x: number, y: number, color = '#fff', size = 22): void {
  popups.push({ text, x: inView(text, x, size), y, color, size, life: POPUP_LIFE, vy: 120 });
}

export function clearPopups(x: number, y: number, radius: number): void {
  keep(popups, (p) => dist(p.x, p.y, x, y) > radius);
}

/** Moves a popup's x inwards until its whole text is on the canvas. */
function inView(text: string, x: number, size: number): number {
  // The width depends on the context's current font, so the font must be set before measuring.
  runtime.c.font = font(size, 900);
  const half = runtime.c.measureText(text).width / 2 + 8;
  // On a stage 400 wide, a text 100 wide has `half` 58 and stays within 58 to 342. If the text is
  // too wide to fit, both bounds become the middle and it is centred.
  return clamp(x, Math.min(half, runtime.W / 2), Math.max(runtime.W - half, runtime.W / 2));
}

export function shake(mag = 8): void {
  if (measures.reducedMotion) return;
  // Overlapping shakes don't add up: the stronger one wins and the time starts afresh. A shake of
  // 3 during one of 8 prolongs the 8.
  shaking.mag = Math.max(shaking.mag, mag);
  shaking.left = SHAKE;
}

export function flash(color = '#fff', a = 0.35): void {
  flashing.color = color;
  flashing.alpha = a;
}

export function moveEffects(dt: number): void {
  // Raising to a power of `dt` makes the slowdown independent of the frame rate. After half a
  // second a popup keeps 0.04 ** 0.5 = 0.2 of its speed, so 120 becomes 24.
  const fall = 0.04 ** dt;
  // Drag is 0.96 per sixtieth of a second; a frame twice as long applies it twice, about 0.92.
  const drag = 0.96 ** (60 * dt);
  keep(particles, (p) => {
    p.x += p.vx * dt;
    p.y += p.vy * dt;
    p.vx *= drag;
    p.vy = p.vy * drag + GRAVITY * dt;
    p.life -= dt;
    return p.life > 0;
  });
  keep(popups, (p) => {
    p.y -= p.vy * dt;
    p.vy *= fall;
    p.life -= dt;
    return p.life > 0;
  });
  shaking.left -= dt;
  if (shaking.left <= 0) shaking.mag = 0;
  // The default flash of 0.35 is gone after about 0.22 s. Stopping at exactly 0 lets `drawFlash`
  // skip its work.
  flashing.alpha = Math.max(0, flashing.alpha - 1.6 * dt);
}

export function applyShake(c: CanvasRenderingContext2D): void {
  // The reach fades linearly: magnitude 8 with 0.15 s left moves the picture by up to 4 pixels
  // each way. The translation stays on the context, so the caller must save and restore around it.
  const m = (shaking.mag * shaking.left) / SHAKE;
  if (m > 0) c.translate(rand(-m, m), rand(-m, m));
}

export function drawParticles(c: CanvasRenderingContext2D): void {
  if (!particles.length) return;
  const shape = SHAPES[runtime.fx.shape] ?? SHAPES.circle;
  const grown = shape === SHAPES.circle ? 1 : 1.5;
  // Adds colours where particles overlap, so dense spots glow. It must be reset below, because
  // popups are drawn next on the same context.
  c.globalCompositeOperation = 'lighter';
  for (const p of particles) {
    const a = clamp(p.life / PARTICLE_LIFE, 0, 1);
    // A particle shrinks to half its size while it fades out.
    const r = p.size * (0.5 + a / 2);
    if (p.size >= 2.5 && !runtime.fx.rainbow) {
      c.globalAlpha = 0.3 * a;
      c.drawImage(glowOf(p.color), p.x - 3.2 * r, p.y - 3.2 * r, 6.4 * r, 6.4 * r);
    }
    c.globalAlpha = a;
    c.fillStyle = p.color;
    c.beginPath();
    shape(c, p.x, p.y, r * grown, p.rot + 3 * (1 - a));
    c.fill();
  }
  c.globalAlpha = 1;
  c.globalCompositeOperation = 'source-over';
}

/**
 * Adds an outline to the current path; `drawParticles` begins the path and fills it. Shapes that
 * ignore `rot` stay upright.
 */
type Shape = (c: CanvasRenderingContext2D, x: number, y: number, r: number, rot: number) => void;
const SHAPES: Readonly<Record<ParticleLook['shape'], Shape>> = {
  circle: (c, x, y, r) => c.arc(x, y, r, 0, 2 * Math.PI),
  square: (c, x, y, r) => c.rect(x - 0.7 * r, y - 0.7 * r, 1.4 * r, 1.4 * r),
  star(c, x, y, r, rot) {
    // Ten corners, 36 degrees apart, alternate between the full radius and 0.45 of it. On an empty
    // path the first `lineTo` only sets the start, and filling closes the outline.
    for (let i = 0; i < 10; i++) {
      const [turn, far] = [rot + (i * Math.PI) / 5, i % 2 ? 0.45 * r : r];
      c.lineTo(x + Math.cos(turn) * far, y + Math.sin(turn) * far);
    }
  },
  heart(c, x, y, r) {
    const [tip, dip] = [y + 0.8 * r, y - 0.35 * r];
    c.moveTo(x, tip);
    c.bezierCurveTo(x - 1.3 * r, y - 0.1 * r, x - 0.6 * r, y - 1.1 * r, x, dip);
    c.bezierCurveTo(x + 0.6 * r, y - 1.1 * r, x + 1.3 * r, y - 0.1 * r, x, tip);
  },
  petal: (c, x, y, r, rot) => c.ellipse(x, y, r, r / 2, rot, 0, 2 * Math.PI),
};

/** Texts pop in larger, settle, rise and fade; the outline keeps them readable on any board. */
export function drawPopups(c: CanvasRenderingContext2D): void {
  for (const p of popups) {
    // Runs from 0 to 1 in the first 0.14 s, taking the scale from 1.6 to 1; halfway it is 1.15.
    const settled = Math.min(1, (POPUP_LIFE - p.life) / 0.14);
    const scale = 1 + 0.6 * (1 - settled) ** 2;
    c.save();
    c.font = font(p.size, 900);
    const reach = c.measureText(p.text).width / 2 + POPUP_MARGIN;
    c.translate(clamp(p.x, reach, runtime.W - reach), p.y);
    c.scale(scale, scale);
    // Fully opaque until 0.4 s remain, then fades evenly.
    c.globalAlpha = clamp(p.life / 0.4, 0, 1);
    c.textAlign = 'center';
    c.textBaseline = 'middle';
    c.lineJoin = 'round';
    c.lineWidth = Math.max(2.5, p.size / 5.5);
    c.strokeStyle = 'rgba(8,8,24,.55)';
    // The outline goes first so that the fill covers its inner half and the letters keep their
    // thickness.
    c.strokeText(p.text, 0, 0);
    c.fillStyle = p.color;
    c.fillText(p.text, 0, 0);
    c.restore();
  }
}

export function drawFlash(c: CanvasRenderingContext2D): void {
  if (!flashing.alpha) return;
  // The canvas ignores an alpha above 1 and would keep the previous one, hence the cap.
  c.globalAlpha = Math.min(1, flashing.alpha);
  c.fillStyle = flashing.color;
  c.fillRect(0, 0, runtime.W, runtime.H);
  c.globalAlpha = 1;
}

// The scenery that scrolls under the battle: waves, islands and clouds. It stays muted, so that every bullet stands out.

import { TAU } from '../../base/geometry.ts';
import { rng } from '../../base/seed.ts';
import { rand, randi } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { spriteCache } from '../../engine/sprite.ts';
import { type Ctx, disc, linear, outline, radial } from '../../kits/draw.ts';

interface Drifter {
  x: number;
  y: number;
  readonly r: number;
}
interface Isle extends Drifter {
  readonly tilt: number;
  /** Picks the coastline. */
  readonly shape: number;
}
interface Cloud extends Drifter {
  /** The opacity. */
  readonly a: number;
}
export interface Sea {
  readonly waves: Drifter[];
  readonly isles: Isle[];
  readonly clouds: Cloud[];
}

/** In px/s. */
const SPEED = { wave: 40, isle: 55, cloud: 120 };
const ISLE_SHAPES = 4;
/** Islands and clouds are painted at this radius, and scaled. */
const PAINTED = 60;

const wave = (y: number): Drifter => ({ x: rand(0, E.W), y, r: rand(5, 13) });
const cloud = (y: number): Cloud => ({ x: rand(-40, E.W + 40), y, r: rand(40, 80), a: rand(0.08, 0.15) });
function isle(y: number): Isle {
  return { x: rand(30, E.W - 30), y, r: rand(28, 60), tilt: rand(0, 9), shape: randi(1, ISLE_SHAPES) };
}

export function newSea(): Sea {
  const scatter = <T>(length: number, make: (y: number) => T) => Array.from({ length }, () => make(rand(0, E.H)));
  return { waves: scatter(40, wave), isles: scatter(2, isle), clouds: scatter(4, cloud) };
}

/** Moves the items down. One that has left the canvas is replaced by a new one above it, up to `gap` pixels further. */
function scroll<T extends Drifter>(items: T[], distance: number, gap: number, make: (y: number) => T): void {
  for (const [i, item] of items.entries()) {
    item.y += distance;
    if (item.y <= E.H + 2 * item.r) continue;
    items[i] = make(-rand(0, gap));
    items[i].y -= 2 * items[i].r;
  }
}

export function moveSea({ waves, isles, clouds }: Sea, dt: number): void {
  scroll(waves, SPEED.wave * dt, 0, wave);
  scroll(isles, SPEED.isle * dt, 300, isle);
  scroll(clouds, SPEED.cloud * dt, 200, cloud);
  keepApart(isles);
}

/** Moves the upper island clear of the lower one. That happens only when one is new, before it is seen. */
function keepApart([a, b]: readonly Isle[]): void {
  const [upper, lower] = a.y < b.y ? [a, b] : [b, a];
  upper.y = Math.min(upper.y, lower.y - 1.4 * (a.r + b.r));
}

const isleSprite = spriteCache((shape: number) =>
  E.sprite(3.4 * PAINTED, 3.4 * PAINTED, (c, w, h) => {
    c.translate(w / 2, h / 2);
    paintIsle(c, rng(shape));
  }),
);

function paintIsle(c: Ctx, random: () => number): void {
  const phases = [2, 3, 5].map((waves) => ({ waves, phase: random() * TAU }));
  /** Fills the coastline at that share of its size. */
  function land(size: number, color: string): void {
    c.beginPath();
    for (let angle = 0; angle < TAU; angle += 0.08) {
      const bulge = phases.reduce((sum, { waves, phase }) => sum + (0.24 * Math.sin(waves * angle + phase)) / waves, 1);
      c.lineTo(Math.cos(angle) * PAINTED * size * bulge, Math.sin(angle) * 0.75 * PAINTED * size * bulge);
    }
    c.closePath();
    c.fillStyle = color;
    c.fill();
  }
  for (const shallows of [1.36, 1.24, 1.12]) land(shallows, 'rgba(27,198,180,.12)');
  outline(c, 'rgba(255,255,255,.16)', 1.5);
  land(1, '#B3A777');
  land(0.84, '#3B8558');
  land(0.5, '#2E7350');
  for (let tree = 0; tree < 16; tree++) {
    const [angle, far, r] = [random() * TAU, (0.15 + 0.4 * random()) * PAINTED, 3.5 + 3 * random()];
    const [x, y] = [Math.cos(angle) * far, Math.sin(angle) * 0.72 * far];
    disc(c, x, y, r + 1.2, 'rgba(10,50,40,.35)');
    disc(c, x, y, r, radial(c, [x, y], r, '#4C9E62', '#2A7049'));
  }
}

/** Four soft puffs: their centres and radii in cloud radii. */
const PUFFS = [
  [0, -0.1, 0.95],
  [-0.72, 0.2, 0.7],
  [0.74, 0.14, 0.76],
  [0.1, 0.4, 0.66],
];
const cloudSprite = spriteCache(() =>
  E.sprite(3.2 * PAINTED, 2.4 * PAINTED, (c, w, h) => {
    c.translate(w / 2, h / 2);
    c.scale(PAINTED, PAINTED);
    for (const [x, y, r] of PUFFS) disc(c, x, y, r, radial(c, [x, y], r, '#FFF', [0.62, '#FFFD'], '#FFF0'));
  }),
);

/** The screen shake moves the picture by up to this many pixels. */
const SHAKE_MARGIN = 16;

export function drawSea(c: Ctx, { waves, isles, clouds }: Sea): void {
  c.fillStyle = linear(c, [0, 0], [0, E.H], '#0B3D6E', '#0E5A8A');
  c.fillRect(-SHAKE_MARGIN, -SHAKE_MARGIN, E.W + 2 * SHAKE_MARGIN, E.H + 2 * SHAKE_MARGIN);

  c.beginPath();
  for (const { x, y, r } of waves) {
    c.moveTo(x - r, y);
    c.quadraticCurveTo(x - r / 3, y + 1, x, y - 3);
    c.quadraticCurveTo(x + r / 3, y + 1, x + r, y);
  }
  c.lineCap = c.lineJoin = 'round';
  outline(c, 'rgba(255,255,255,.13)', 1.5);

  for (const { x, y, r, tilt, shape } of isles) {
    c.save();
    c.translate(x, y);
    c.rotate(tilt);
    isleSprite(shape).drawCentered(0, 0, r / PAINTED);
    c.restore();
  }
  for (const { x, y, r, a } of clouds) {
    c.globalAlpha = a;
    cloudSprite().drawCentered(x, y, r / PAINTED);
  }
  c.globalAlpha = 1;
}

// The scenery that scrolls behind the battle: stars at many depths, and three nebulae.

import { rng } from '../../base/seed.ts';
import { rand } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { spriteCache } from '../../engine/sprite.ts';
import { type Ctx, disc, radial } from '../../kits/draw.ts';

interface Star {
  x: number;
  y: number;
  /** The depth, from 0.2 (far) to 1 (near). Nearer stars are larger, brighter and faster. */
  readonly z: number;
}
interface Nebula {
  x: number;
  y: number;
  readonly r: number;
  readonly color: string;
}
export interface Space {
  readonly stars: readonly Star[];
  readonly neb: readonly Nebula[];
}

const NEBULA_COLORS = ['#5B2BFF', '#FF3D8B', '#1FB6FF'];
const NEBULA_SPEED = 12;
/** A nebula is painted at this radius, and scaled. */
const PAINTED = 80;

export function newSpace(): Space {
  const anywhere = () => ({ x: rand(0, E.W), y: rand(0, E.H) });
  return {
    stars: Array.from({ length: 90 }, () => ({ ...anywhere(), z: rand(0.2, 1) })),
    neb: NEBULA_COLORS.map((color) => ({ ...anywhere(), r: rand(140, 240), color })),
  };
}

export function moveSpace({ stars, neb }: Space, dt: number): void {
  for (const star of stars) {
    star.y += (30 + 160 * star.z) * dt;
    if (star.y > E.H) [star.x, star.y] = [rand(0, E.W), -2];
  }
  for (const nebula of neb) {
    nebula.y += NEBULA_SPEED * dt;
    if (nebula.y - nebula.r > E.H) [nebula.x, nebula.y] = [rand(0, E.W), -nebula.r];
  }
}

/** A faint glow with a few denser wisps inside it. */
const nebulaSprite = spriteCache((color: string) =>
  E.sprite(2 * PAINTED, 2 * PAINTED, (c) => {
    const random = rng(1 + NEBULA_COLORS.indexOf(color));
    const cloud = (x: number, y: number, r: number) => disc(c, x, y, r, radial(c, [x, y], r, color, `${color}00`));
    c.globalAlpha = 0.12;
    cloud(PAINTED, PAINTED, PAINTED);
    c.globalAlpha = 0.07;
    for (let wisp = 0; wisp < 12; wisp++) {
      cloud(PAINTED * (0.5 + random()), PAINTED * (0.5 + random()), PAINTED * (0.2 + 0.3 * random()));
    }
  }),
);

export function drawSpace(c: Ctx, { stars, neb }: Space): void {
  for (const { x, y, r, color } of neb) nebulaSprite(color).drawCentered(x, y, r / PAINTED);
  c.fillStyle = '#CFE0FF';
  for (const { x, y, z } of stars) {
    c.globalAlpha = 0.25 + 0.6 * z;
    c.fillRect(x, y, 1 + 1.4 * z, 1 + 3 * z);
  }
  c.globalAlpha = 1;
}

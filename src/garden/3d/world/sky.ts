// The sky of the outdoor spaces: its dome, the sun and the clouds.

import {
  BackSide,
  BufferAttribute,
  Color,
  type Group,
  type Mesh,
  MeshBasicMaterial,
  SphereGeometry,
  Sprite,
  SpriteMaterial,
  type Texture,
  Vector3,
} from 'three';
import { TAU } from '../../../base/geometry.ts';
import { rng } from '../../../base/seed.ts';
import { clamp } from '../../../base/util.ts';
import { fuse } from '../batch.ts';
import { type Colour, canvas2d, ico, M, mesh } from '../kit.ts';
import { painting } from '../textures.ts';
import { shadowless, WHITE } from './parts.ts';

/** Unlit, behind everything, and in its plain colours. */
const BACKDROP = { fog: false, depthWrite: false, toneMapped: false } as const;
const DRAWN_FIRST = -1;

/** The inside of a sphere. Its lower half has the horizon's colour, which turns into `top` up to the height `topAt`. */
export function gradientDome(sphere: SphereGeometry, top: Colour, horizon: Colour, topAt: number): Mesh {
  const { position } = sphere.attributes;
  const colors = new Float32Array(3 * position.count);
  const [high, low, mixed] = [new Color(top), new Color(horizon), new Color()];
  for (let i = 0; i < position.count; i++) {
    mixed.lerpColors(low, high, clamp(position.getY(i) / topAt, 0, 1) ** 0.7).toArray(colors, 3 * i);
  }
  sphere.setAttribute('color', new BufferAttribute(colors, 3));
  const dome = mesh(sphere, new MeshBasicMaterial({ vertexColors: true, side: BackSide, ...BACKDROP }));
  dome.renderOrder = DRAWN_FIRST;
  return shadowless(dome);
}

export const skyDome = (top: Colour, horizon: Colour): Mesh =>
  gradientDome(new SphereGeometry(95, 32, 16), top, horizon, 60);

/** Where the sunlight comes from, seen from the centre of a space. */
export const SUN_OFFSET: Readonly<Vector3> = new Vector3(9, 18, 7);

const SUN_GLOW = [
  [0, 'rgba(255,253,240,1)'],
  [0.18, 'rgba(255,246,210,.95)'],
  [0.4, 'rgba(255,236,170,.35)'],
  [1, 'rgba(255,236,170,0)'],
] as const;

/** A texture of a round glow that fades between two radii, on a square of 128 pixels. */
export function glowTexture(from: number, to: number, stops: readonly (readonly [number, string])[]): Texture {
  const c = canvas2d(128, 128);
  const glow = c.createRadialGradient(64, 64, from, 64, 64, to);
  for (const [at, color] of stops) glow.addColorStop(at, color);
  c.fillStyle = glow;
  c.fillRect(0, 0, 128, 128);
  return painting(c);
}

/** The sun, placed as a child of the dome. */
export function sunDisc(): Sprite {
  const sun = new Sprite(new SpriteMaterial({ map: glowTexture(6, 64, SUN_GLOW), ...BACKDROP }));
  sun.scale.set(22, 22, 1);
  sun.position.copy(SUN_OFFSET).setLength(80);
  sun.renderOrder = DRAWN_FIRST;
  return sun;
}

/** Seven still clouds around a point. */
export function clouds(cx: number, cz: number): Group {
  const v = rng(7);
  const white = M(WHITE, { flatShading: true, roughness: 1, emissive: WHITE, emissiveIntensity: 0.25 });
  const puffs = Array.from({ length: 7 }, () => {
    const [angle, distance, y] = [v() * TAU, 28 + 22 * v(), 16 + 8 * v()];
    const [x, z] = [cx + Math.cos(angle) * distance, cz + Math.sin(angle) * distance];
    return [0, 1, 2, 3].map((k) => ico(1.4 + 1.2 * v(), white, x + (k - 1.5) * 1.6, y + 0.8 * v(), z + 1.2 * v()));
  });
  return fuse(...puffs.flat());
}

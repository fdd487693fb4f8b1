// The painted tiling textures of the 3D garden, and the ripples of its water.

import { RepeatWrapping, SRGBColorSpace, Texture } from 'three';
import { TAU } from '../../base/geometry.ts';
import { type Rng, randInt, rng } from '../../base/seed.ts';
import { type Ctx, line, linear, outline, oval, plate } from '../../kits/shapes.ts';

/** The 2D context of a new canvas that is not in the page. */
export function canvas2d(width: number, height: number): Ctx {
  const canvas = document.createElement('canvas');
  canvas.width = width;
  canvas.height = height;
  const c = canvas.getContext('2d');
  if (!c) throw new Error('No 2D canvas');
  return c;
}

/** A texture with these pixels. It needs no canvas, whose own pixels the browser may lose. */
function pixelTexture(pixels: ImageData): Texture {
  const texture = new Texture(pixels);
  texture.needsUpdate = true;
  return texture;
}

/** An sRGB texture of what has been painted. */
export function painting(c: Ctx): Texture {
  const texture = pixelTexture(c.getImageData(0, 0, c.canvas.width, c.canvas.height));
  texture.colorSpace = SRGBColorSpace;
  return texture;
}

/** The same, repeating in both directions. */
export function tiling(c: Ctx, anisotropy: number): Texture {
  const texture = painting(c);
  texture.wrapS = texture.wrapT = RepeatWrapping;
  texture.anisotropy = anisotropy;
  return texture;
}

export function rect(c: Ctx, x: number, y: number, w: number, h: number, color: string): void {
  c.fillStyle = color;
  c.fillRect(x, y, w, h);
}

/** Every painter draws in a square of this side, whatever the texture's size in pixels. */
const S = 256;
/** The height of a row of roof tiles or bricks. */
const ROW = 32;

const background = (c: Ctx, color: string) => rect(c, 0, 0, S, S, color);

function grid2d(c: Ctx, cells: number, color: string, width: number): void {
  for (let at = 0; at <= S; at += S / cells) {
    line(c, [at, 0], [at, S], color, width);
    line(c, [0, at], [S, at], color, width);
  }
}

function specks(c: Ctx, r: Rng, count: number, dark: string, light: string): void {
  for (let i = 0; i < count; i++) {
    const color = r() < 0.5 ? dark : light;
    rect(c, r() * S, r() * S, 2, 2, color);
  }
}

/** The painters. The order of their draws from `r` is part of the picture. */
const DRAW = {
  grass(c, r) {
    background(c, '#79b04a');
    for (let i = 0; i < 1500; i++) {
      const [x, y, length] = [r() * S, r() * S, 3 + 6 * r()];
      const color = ['#5f9a38', '#8cc35a', '#9fd06a', '#6aa63f'][randInt(r, 4)];
      c.globalAlpha = 0.5 + 0.45 * r();
      line(c, [x, y], [x + 2.5 * (r() - 0.5), y - length], color, 1.3);
    }
    c.globalAlpha = 1;
  },
  path(c, r) {
    background(c, '#d8c39b');
    for (let i = 0; i < 140; i++) {
      const [x, y, radius] = [r() * S, r() * S, 4 + 11 * r()];
      const color = ['#c9b083', '#e6d5b1', '#bfa57a', '#d0bb90'][randInt(r, 4)];
      oval(c, x, y, radius, radius * (0.5 + 0.4 * r()), color, 3 * r());
    }
  },
  wood(c, r) {
    const plank = S / 4;
    for (const [i, color] of ['#c99a63', '#bf8f58', '#d1a46d', '#c4955e'].entries()) {
      const top = i * plank;
      rect(c, 0, top, S, plank, color);
      for (let grain = 0; grain < 7; grain++) {
        const y = top + plank * r();
        c.beginPath();
        c.moveTo(0, y);
        c.bezierCurveTo(0.3 * S, y + 3, 0.6 * S, y - 3, S, y);
        outline(c, 'rgba(120,75,35,.18)', 1);
      }
      const joint = r() * S;
      c.beginPath();
      c.moveTo(0, top);
      c.lineTo(S, top);
      c.moveTo(joint, top);
      c.lineTo(joint, top + plank);
      outline(c, 'rgba(80,48,20,.6)', 2);
    }
  },
  plaster(c, r) {
    background(c, '#f4ead9');
    specks(c, r, 2600, 'rgba(0,0,0,.035)', 'rgba(255,255,255,.07)');
  },
  roof(c) {
    background(c, '#7d2c24');
    const tile = S / 6;
    for (let row = 0; row < S / ROW; row++) {
      const y = row * ROW;
      const shade = linear(c, [0, y], [0, y + ROW], '#d5664f', '#a3443a');
      for (let column = -1; column <= 6; column++) {
        plate(c, (column + (row % 2) / 2) * tile + 1.5, y + 1.5, tile - 3, ROW - 3, 5, shade);
      }
    }
  },
  water(c, r) {
    background(c, '#2f9fd8');
    for (let i = 0; i < 46; i++) {
      const [alpha, width, y] = [0.22 + 0.35 * r(), 1.5 + 1.5 * r(), r() * S];
      const [amplitude, frequency] = [3 + 5 * r(), 0.03 + 0.04 * r()];
      const [start, length] = [0.5 * S * r(), S * (0.2 + 0.3 * r())];
      c.beginPath();
      for (let x = start; x <= start + length; x += 4) c.lineTo(x, y + amplitude * Math.sin(x * frequency));
      outline(c, `rgba(200,245,255,${alpha})`, width);
    }
  },
  pool(c) {
    background(c, '#69c9ee');
    grid2d(c, 8, 'rgba(255,255,255,.8)', 2);
  },
  stone(c, r) {
    background(c, '#ebe1cb');
    specks(c, r, 1800, 'rgba(0,0,0,.04)', 'rgba(255,255,255,.08)');
    grid2d(c, 4, 'rgba(150,130,100,.45)', 2);
  },
  brick(c) {
    background(c, '#8f4a3a');
    for (let row = 0; row < S / ROW; row++) {
      for (let column = -1; column <= 4; column++) {
        const color = (column + row) % 3 === 0 ? '#a75441' : '#b55e48';
        rect(c, column * 64 + (row % 2) * 32 + 2, row * ROW + 2, 60, 28, color);
      }
    }
  },
} satisfies Record<string, (c: Ctx, r: Rng) => void>;

export type TextureName = keyof typeof DRAW;

/** The painted textures of one renderer. Each is painted when it is first asked for. */
export interface TextureSet {
  /** The shared texture for a repeat of 1 by 1. Any other repeat returns a new clone that shares its picture. */
  get(name: TextureName, repeatX?: number, repeatY?: number): Texture;
  /** Releases all textures. The set stays usable. */
  dispose(): void;
  /** The number of clones that are not yet released. */
  cloneCount(): number;
}

export function makeTextures(anisotropy: number, size = S): TextureSet {
  const bases = new Map<TextureName, Texture>();
  const clones = new Set<Texture>();

  function paint(name: TextureName): Texture {
    const c = canvas2d(size, size);
    c.scale(size / S, size / S);
    DRAW[name](c, rng(977 * name.length + 13));
    const base = tiling(c, anisotropy);
    bases.set(name, base);
    return base;
  }

  return {
    get(name, repeatX = 1, repeatY = 1) {
      const base = bases.get(name) ?? paint(name);
      if (repeatX === 1 && repeatY === 1) return base;
      const clone = base.clone();
      clone.repeat.set(repeatX, repeatY);
      clones.add(clone);
      clone.addEventListener('dispose', () => clones.delete(clone));
      return clone;
    },
    dispose() {
      for (const texture of [...bases.values(), ...clones]) texture.dispose();
    },
    cloneCount: () => clones.size,
  };
}

const RIPPLE_SIZE = 128;
const RIPPLE_STEEPNESS = 2.2;

/** The water's height at a pixel. Every term has a whole number of periods across the map, so the map tiles. */
function ripple(x: number, y: number): number {
  const [a, b] = [(TAU * x) / RIPPLE_SIZE, (TAU * y) / RIPPLE_SIZE];
  const swell = 0.5 * Math.sin(3 * a + 1.5 * Math.sin(2 * b)) + 0.35 * Math.sin(4 * b + a);
  return swell + 0.2 * Math.sin(5 * (a + b)) + 0.12 * Math.sin(7 * a - 3 * b);
}

function paintRipples(): ImageData {
  const image = canvas2d(1, 1).createImageData(RIPPLE_SIZE, RIPPLE_SIZE);
  for (let y = 0; y < RIPPLE_SIZE; y++) {
    for (let x = 0; x < RIPPLE_SIZE; x++) {
      const nx = -RIPPLE_STEEPNESS * (ripple(x + 1, y) - ripple(x - 1, y));
      const ny = -RIPPLE_STEEPNESS * (ripple(x, y + 1) - ripple(x, y - 1));
      const length = Math.hypot(nx, ny, 1);
      const channel = (part: number) => Math.round(((part / length) * 0.5 + 0.5) * 255);
      image.data.set([channel(nx), channel(ny), channel(1), 255], 4 * (y * RIPPLE_SIZE + x));
    }
  }
  return image;
}

let ripples: ImageData | undefined;

/** A new tiling normal map of ripples. Scrolling its offset makes water shimmer. */
export function waterNormal(repeatX = 1, repeatY = 1): Texture {
  ripples ??= paintRipples();
  const texture = pixelTexture(ripples);
  texture.wrapS = texture.wrapT = RepeatWrapping;
  texture.repeat.set(repeatX, repeatY);
  return texture;
}

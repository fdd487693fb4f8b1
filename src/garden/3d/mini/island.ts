// The floating block of earth that carries a garden's miniature, and the shadow below it.

import { BoxGeometry, ClampToEdgeWrapping, Mesh, MeshBasicMaterial, type Object3D, type Texture } from 'three';
import { linear, oval, polygon } from '../../../kits/shapes.ts';
import { canvas2d, M, moved, plane, type TextureSet } from '../kit.ts';
import { rect, tiling } from '../textures.ts';
import { lawn, WHITE } from '../world/parts.ts';
import { glowTexture } from '../world/sky.ts';

const RIM = 0.3;
const THICKNESS = 1.1;
/** Metres of the side that one copy of the soil texture covers. */
const SOIL_LENGTH = 3;

/** The Park-Miller generator. */
function parkMiller(seed: number): () => number {
  const modulus = 2147483647;
  let state = seed;
  return () => (state = (state * 16807) % modulus) / modulus;
}

function paintSoil(): Texture {
  const [w, h, lip] = [256, 128, 12];
  const c = canvas2d(w, h);
  const r = parkMiller(7);
  c.fillStyle = linear(c, [0, 0], [0, h], [0, '#8a5a35'], [0.55, '#6f4527'], [1, '#4a2e1a']);
  c.fillRect(0, 0, w, h);
  for (let stone = 0; stone < 70; stone++) {
    const color = r() < 0.5 ? 'rgba(0,0,0,.18)' : 'rgba(255,230,190,.12)';
    oval(c, w * r(), 20 + 108 * r(), 3 + 7 * r(), 2 + 4 * r(), color);
  }
  rect(c, 0, 0, w, lip, '#5f9e3a');
  for (let x = 0; x < w; x += 6) {
    const tuft = [
      [x, lip],
      [x + 3, lip + 3 + 6 * r()],
      [x + 6, lip],
    ] as const;
    polygon(c, tuft, '#4c8a2e');
  }
  const texture = tiling(c, 4);
  texture.wrapT = ClampToEdgeWrapping;
  return texture;
}

let soil: Texture | undefined;

function soilSide(length: number) {
  soil ??= paintSoil();
  const map = soil.clone();
  map.repeat.set(length / SOIL_LENGTH, 1);
  return M(WHITE, { map, roughness: 1 });
}

const SHADE = [
  [0, 'rgba(20,40,60,.42)'],
  [1, 'rgba(20,40,60,0)'],
] as const;

/** The island under a fenced area of `W` by `H`. Its top lies just below the ground. */
export function island(W: number, H: number, tx: TextureSet): Object3D[] {
  const [w, d] = [W + 2 * RIM, H + 2 * RIM];
  const [acrossX, acrossZ] = [soilSide(d), soilSide(w)];
  const faces = [acrossX, acrossX, lawn(tx, w, d), M('#3d2716'), acrossZ, acrossZ];
  const block = moved(new Mesh(new BoxGeometry(w, THICKNESS, d), faces), W / 2, -THICKNESS / 2 - 0.006, H / 2);
  block.receiveShadow = true;
  const shade = new MeshBasicMaterial({ map: glowTexture(8, 62, SHADE), transparent: true, depthWrite: false });
  return [block, plane(1.35 * W, 1.35 * H, shade, W / 2 + 0.6, H / 2 + 0.6, -2.6)];
}

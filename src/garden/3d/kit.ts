// The drawing kit of every 3D picture: materials, shapes, labels, shadows and the release of graphics resources.
// One unit is one metre, y points up and the ground is y = 0. No helper adds its object to a scene.

import {
  BoxGeometry,
  type BufferGeometry,
  ConeGeometry,
  CylinderGeometry,
  ExtrudeGeometry,
  IcosahedronGeometry,
  InstancedMesh,
  Light,
  Material,
  Mesh,
  MeshStandardMaterial,
  type MeshStandardMaterialParameters,
  type Object3D,
  PlaneGeometry,
  Shape,
  SphereGeometry,
  Sprite,
  SpriteMaterial,
  Texture,
  Vector2,
} from 'three';
import { plate } from '../../kits/shapes.ts';
import { canvas2d, painting } from './textures.ts';

export { canvas2d, makeTextures, type TextureName, type TextureSet, waterNormal } from './textures.ts';

/** A CSS colour or a 24-bit number. */
export type Colour = string | number;
/** What a shape is covered with. A colour stands for the kit's default material. */
export type Surface = Material | Colour;

/** A physically based material, matt unless `options` say otherwise. */
export const M = (color: Colour, options?: MeshStandardMaterialParameters): MeshStandardMaterial =>
  new MeshStandardMaterial({ color, roughness: 0.85, metalness: 0, ...options });

/** The faceted material of leaves, rocks and clouds. */
export const LEAF = (color: Colour): MeshStandardMaterial => M(color, { flatShading: true, roughness: 0.9 });

export function mesh(geometry: BufferGeometry, surface: Surface, x = 0, y = 0, z = 0): Mesh<BufferGeometry, Material> {
  const made = new Mesh(geometry, surface instanceof Material ? surface : M(surface));
  made.position.set(x, y, z);
  return made;
}

// These five put the shape's centre at (x, y, z).
export const box = (w: number, h: number, d: number, surface: Surface, x = 0, y = 0, z = 0) =>
  mesh(new BoxGeometry(w, h, d), surface, x, y, z);

export const cyl = (top: number, bottom: number, h: number, surface: Surface, x = 0, y = 0, z = 0, segments = 16) =>
  mesh(new CylinderGeometry(top, bottom, h, segments), surface, x, y, z);

export const cone = (r: number, h: number, surface: Surface, x = 0, y = 0, z = 0, segments = 10) =>
  mesh(new ConeGeometry(r, h, segments), surface, x, y, z);

export const ball = (r: number, surface: Surface, x = 0, y = 0, z = 0, around = 16, down = 12) =>
  mesh(new SphereGeometry(r, around, down), surface, x, y, z);

export const ico = (r: number, surface: Surface, x = 0, y = 0, z = 0, detail = 1) =>
  mesh(new IcosahedronGeometry(r, detail), surface instanceof Material ? surface : LEAF(surface), x, y, z);

/** A triangular prism with its ridge along z. Its origin is the middle of its base. */
export function gable(w: number, d: number, h: number, surface: Surface) {
  const triangle = new Shape([new Vector2(-w / 2, 0), new Vector2(w / 2, 0), new Vector2(0, h)]);
  const prism = new ExtrudeGeometry(triangle, { depth: d, bevelEnabled: false }).translate(0, 0, -d / 2);
  // On the slopes a texture's rows run along the ridge, as roof tiles do.
  const { position, normal, uv } = prism.attributes;
  const slopePerHeight = Math.hypot(w / 2, h) / h;
  for (let i = 0; i < uv.count; i++) {
    if (normal.getY(i) > 0.01) uv.setXY(i, position.getZ(i), position.getY(i) * slopePerHeight);
  }
  return mesh(prism, surface);
}

/** A horizontal rectangle that faces up. The height comes last, as it is usually 0. */
export function plane(w: number, d: number, surface: Surface, x = 0, z = 0, y = 0) {
  const made = mesh(new PlaneGeometry(w, d), surface, x, y, z);
  made.rotation.x = -Math.PI / 2;
  return made;
}

/** The signs of x on the two sides of a symmetric model. */
export const SIDES = [-1, 1] as const;

export function moved<Part extends Object3D>(part: Part, x: number, y: number, z: number): Part {
  part.position.set(x, y, z);
  return part;
}

export function scaled<Part extends Object3D>(part: Part, x: number, y: number, z: number): Part {
  part.scale.set(x, y, z);
  return part;
}

/** Sets the part's angles in radians. The turn about z applies first. */
export function turned<Part extends Object3D>(part: Part, x: number, y = 0, z = 0): Part {
  part.rotation.set(x, y, z);
  return part;
}

/** The draw order of labels and of nothing else: the miniature hides every sprite that has it. */
export const LABEL_ORDER = 10;

export interface LabelOptions {
  readonly bg?: string;
  readonly fg?: string;
  /** The font size in canvas pixels. */
  readonly size?: number;
  /** The label's height in metres. */
  readonly scale?: number;
}

/** A line of text on a pill that faces the camera and is never hidden. Pass nicknames through `playerName`. */
export function label(text: string, options: LabelOptions = {}): Sprite {
  const { bg = 'rgba(255,255,255,.92)', fg = '#1f2a1f', size = 34, scale = 0.32 } = options;
  const font = `700 ${size}px system-ui, sans-serif`;
  const h = size + 24;
  const c = canvas2d(1, h);
  c.font = font;
  const w = Math.ceil(c.measureText(text).width) + 30;
  c.canvas.width = w; // also resets the font
  plate(c, 0, 0, w, h, h / 2, bg);
  c.font = font;
  c.fillStyle = fg;
  c.textBaseline = 'middle';
  c.fillText(text, 15, h / 2 + 2);

  const sprite = new Sprite(new SpriteMaterial({ map: painting(c), depthTest: false, toneMapped: false }));
  sprite.scale.set((w / h) * scale, scale, 1);
  sprite.renderOrder = LABEL_ORDER;
  return sprite;
}

/** Lets every mesh under `root` cast and receive shadows, except those with `noShadow` in their user data. */
export function shadows(root: Object3D): void {
  root.traverse((part) => {
    if (part instanceof Mesh && !part.userData.noShadow) part.castShadow = part.receiveShadow = true;
  });
}

/** The materials of a mesh, sprite or line; none for any other object. */
export const materialsOf = (part: Object3D): Material[] =>
  'material' in part ? [part.material].flat().filter((material) => material instanceof Material) : [];

/**
 * Releases the graphics memory of `root` and its descendants, except the textures in `keep`. Nothing is detached, and
 * a released texture is uploaded again when it is next drawn, so cached textures outlive the scenes that use them.
 */
export function dispose(root: Object3D, keep?: ReadonlySet<Texture>): void {
  root.traverse((part) => {
    // A light owns its shadow map, and an instanced mesh its matrix and colour buffers.
    if (part instanceof Light || part instanceof InstancedMesh) part.dispose();
    if ('geometry' in part) (part.geometry as BufferGeometry).dispose();
    for (const material of materialsOf(part)) {
      for (const value of Object.values(material)) if (value instanceof Texture && !keep?.has(value)) value.dispose();
      material.dispose();
    }
  });
}

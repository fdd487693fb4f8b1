// Keeps draw calls low. Models are written part by part; `fuse` joins the parts that can be drawn together, and `repeat`
// draws a model in many places at once. Call both before the parts are first drawn.

import {
  BufferAttribute,
  type BufferGeometry,
  Group,
  InstancedMesh,
  type Matrix4,
  Mesh,
  MeshStandardMaterial,
  Object3D,
} from 'three';
import { mergeGeometries } from 'three/addons/utils/BufferGeometryUtils.js';

type Part = Mesh<BufferGeometry, MeshStandardMaterial>;
const isPart = (object: Object3D): object is Part =>
  object instanceof Mesh && object.material instanceof MeshStandardMaterial;

/** From this roughness up, surfaces look alike. */
const MATT = 0.8;

/** Equal for parts whose materials differ only in what `bake` moves into the vertices. */
function finishOf({ material: m, userData }: Part): string {
  const gloss = [Math.min(m.roughness, MATT), m.metalness, m.emissive.getHex(), m.emissiveIntensity];
  const blending = [m.side, m.transparent, m.opacity, m.depthWrite, m.polygonOffset];
  return [m.map?.id, m.normalMap?.id, ...gloss, ...blending, userData.noShadow].join();
}

/** A copy of the part's geometry that holds its place, colour and flat shading. */
function bake({ geometry, material, matrixWorld }: Part): BufferGeometry {
  const baked = material.flatShading && geometry.index ? geometry.toNonIndexed() : geometry.clone();
  baked.applyMatrix4(matrixWorld);
  if (material.flatShading) baked.computeVertexNormals();
  const { count } = baked.attributes.position;
  if (!baked.index) baked.setIndex(Array.from({ length: count }, (_, i) => i));
  const colors = new Float32Array(3 * count);
  for (let i = 0; i < count; i++) material.color.toArray(colors, 3 * i);
  return baked.setAttribute('color', new BufferAttribute(colors, 3));
}

function join(parts: readonly Part[]): Part {
  const material = parts[0].material.clone();
  material.setValues({ color: '#fff', vertexColors: true, flatShading: false });
  const joined = new Mesh(mergeGeometries(parts.map(bake)), material);
  joined.userData = parts[0].userData;
  return joined;
}

/** Returns the meshes under `objects` as one mesh for each finish. Sprites are left out. */
function fusedParts(objects: readonly Object3D[]): Part[] {
  const byFinish = new Map<string, Part[]>();
  for (const object of objects) {
    object.updateMatrixWorld();
    object.traverse((part) => {
      if (!isPart(part)) return;
      const finish = finishOf(part);
      byFinish.set(finish, [...(byFinish.get(finish) ?? []), part]);
    });
  }
  return [...byFinish.values()].map(join);
}

export function group(...parts: Object3D[]): Group {
  const made = new Group();
  for (const part of parts) made.add(part);
  return made;
}

/** The same picture as the meshes under `objects`, in one draw call for each finish. */
export const fuse = (...objects: Object3D[]): Group => group(...fusedParts(objects));

/** The model at each of the places, in one draw call for each finish. */
export function repeat(model: Object3D, places: readonly Matrix4[]): Group {
  const instanced = fusedParts([model]).map(({ geometry, material, userData }) => {
    const copies = new InstancedMesh(geometry, material, places.length);
    for (const [i, matrix] of places.entries()) copies.setMatrixAt(i, matrix);
    copies.userData = userData;
    return copies;
  });
  return group(...instanced);
}

/** Collects the places of several kinds of models, to `repeat` each kind once. */
export function placements<Kind>() {
  const byKind = new Map<Kind, Matrix4[]>();
  return {
    add: (kind: Kind, matrix: Matrix4): void => void byKind.set(kind, [...(byKind.get(kind) ?? []), matrix]),
    build: (modelOf: (kind: Kind) => Object3D): Group =>
      group(...[...byKind].map(([kind, places]) => repeat(modelOf(kind), places))),
  };
}

const stencil = new Object3D();

/** A place for `repeat`: a point, a turn about the vertical, and an even scale. */
export function place(x: number, y: number, z: number, turn = 0, scale = 1): Matrix4 {
  stencil.position.set(x, y, z);
  stencil.rotation.y = turn;
  stencil.scale.setScalar(scale);
  stencil.updateMatrix();
  return stencil.matrix.clone();
}

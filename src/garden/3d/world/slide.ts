// A water slide: a half pipe along a curve, with a strip of running water in it.

import { BufferGeometry, CatmullRomCurve3, type Curve, DoubleSide, Float32BufferAttribute, Vector3 } from 'three';
import { lerp } from '../../../base/util.ts';
import { M, mesh, type TextureSet, waterNormal } from '../kit.ts';
import { IN_FRONT, rippled, shadowless } from './parts.ts';

const UP = new Vector3(0, 1, 0);
const BOTTOM = Math.PI / 2;

export const curveThrough = (...points: (readonly [x: number, y: number, z: number])[]): Curve<Vector3> =>
  new CatmullRomCurve3(points.map((point) => new Vector3(...point)));

/** The lower part of a pipe around the curve, `arc` radians wide. The texture's v counts metres along the curve. */
function gutter(curve: Curve<Vector3>, r: number, arc: number, across: number, sections: number): BufferGeometry {
  const length = curve.getLength();
  const [positions, uvs, index]: number[][] = [[], [], []];
  for (let i = 0; i <= sections; i++) {
    const t = i / sections;
    const [centre, tangent] = [curve.getPointAt(t), curve.getTangentAt(t)];
    const side = tangent.clone().cross(UP).normalize();
    const up = side.clone().cross(tangent).normalize();
    for (let j = 0; j <= across; j++) {
      const angle = lerp(BOTTOM - arc / 2, BOTTOM + arc / 2, j / across);
      const [sideways, down] = [r * Math.cos(angle), r * Math.sin(angle)];
      positions.push(...centre.clone().addScaledVector(side, sideways).addScaledVector(up, -down));
      uvs.push(j / across, t * length);
      const here = i * (across + 1) + j;
      const ahead = here + across + 1;
      if (i < sections && j < across) index.push(here, ahead, here + 1, ahead, ahead + 1, here + 1);
    }
  }
  const geometry = new BufferGeometry().setIndex(index);
  geometry.setAttribute('position', new Float32BufferAttribute(positions, 3));
  geometry.setAttribute('uv', new Float32BufferAttribute(uvs, 2));
  geometry.computeVertexNormals();
  return geometry;
}

/**
 * The water is a child of the trough, and fades with it. A space lists `tex` and `nrm` in its `flows`, which makes
 * the water run.
 */
export function slideTrough(curve: Curve<Vector3>, r: number, T: TextureSet, sections = 90) {
  const bothSides = { side: DoubleSide, transparent: true, forceSinglePass: true };
  const trough = mesh(gutter(curve, r, Math.PI, 12, sections), M('#ffd54f', { roughness: 0.28, ...bothSides }));

  const [tex, nrm] = [T.get('water', 1, 0.6), waterNormal(1, curve.getLength() / 3)];
  const glow = { emissive: '#3aa0d8', emissiveIntensity: 0.22 };
  const stream = rippled('#7fd4ff', 0.5, {
    map: tex,
    normalMap: nrm,
    opacity: 0.84,
    ...glow,
    ...bothSides,
    ...IN_FRONT,
  });
  const water = shadowless(mesh(gutter(curve, 0.9 * r, 1.7, 4, sections), stream));
  // After the trough, which has to show through the water.
  water.renderOrder = 1;
  return { trough: trough.add(water), tex, nrm };
}

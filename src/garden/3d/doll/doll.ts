// Builds a player's character in 3D from a look. A doll is never changed in place: a new look is a new doll.

import { CircleGeometry, Group, type Material, MeshBasicMaterial, type Object3D, type Sprite } from 'three';
import { playerName } from '../../../engine/names.ts';
import type { Look } from '../../../wallet/look.ts';
import { ball, label, M, mesh, SIDES, scaled, shadows, turned } from '../kit.ts';
import { bodyAcc, headAcc } from './accessories.ts';
import { arm, leg, skirtOf, trunk } from './body.ts';
import { hairMeshes } from './hair.ts';
import { coversCrown, hatMeshes } from './hats.ts';
import { spherePart } from './parts.ts';
import { faceTex } from './textures.ts';

/** The parts that move. L is at -x and R at +x: left and right as seen from the front. */
export interface Doll {
  /** Holds the whole doll, which faces +z with the origin on the ground. The caller places and turns it. */
  readonly g: Group;
  /** Everything in `g` but the shadow disc and the speech bubble. */
  readonly body: Group;
  readonly head: Group;
  readonly legL: Group;
  readonly legR: Group;
  readonly armL: Group;
  readonly armR: Group;
  readonly skirt: Object3D | null;
  readonly wingL?: Object3D;
  readonly wingR?: Object3D;
  /** The disc under the feet that stands in for a real shadow. Its origin is on the ground. */
  readonly blob: Object3D;
  readonly tag: Sprite | null;
  /** The walk cycle's angle in radians. */
  phase: number;
  bubble: Sprite | null;
  /** The seconds that the speech bubble has left. */
  bubbleT: number;
}

/** Deeper than the skin of the 2D art, #ffd9b8, which the blue sky light and the tone mapping would bleach to grey. */
const SKIN = '#ffbd8f';

function facePlate(): Object3D {
  const front = Math.PI / 2;
  const geometry = spherePart(0.272, 32, 16, [front - 0.5, front + 0.6], [front - 0.72, front + 0.72]);
  const paint = M('#fff', { map: faceTex(), transparent: true, roughness: 0.6, depthWrite: false });
  paint.setValues({ polygonOffset: true, polygonOffsetFactor: -2 }); // wins over the head, 2 mm below
  const plate = mesh(geometry, paint);
  plate.userData.noShadow = true;
  return plate;
}

function makeHead({ hair, hcol, hat, acc }: Look, skin: Material): Group {
  const strands = M(hcol.c, hcol.sheen ? { roughness: 0.32, metalness: 0.25 } : { roughness: 0.5 });
  const head = new Group().add(
    ball(0.27, skin, 0, 0, 0, 36, 24),
    facePlate(),
    ...SIDES.map((s) => scaled(ball(0.055, skin, 0.265 * s, -0.02, -0.01, 12, 10), 0.6, 1, 0.8)),
    ...hairMeshes(hair.style, strands, coversCrown(hat)),
    ...hatMeshes(hat, hair.style),
    ...headAcc(acc, coversCrown(hat)),
  );
  head.position.y = 1.52;
  return head;
}

function shadowDisc(): Object3D {
  const shade = new MeshBasicMaterial({ color: '#000', transparent: true, opacity: 0.18, depthWrite: false });
  // Above the paths and the garden board, whose tops are at up to 0.055.
  const disc = turned(mesh(new CircleGeometry(0.34, 24), shade, 0, 0.06, 0), -Math.PI / 2);
  disc.userData.noShadow = true;
  return new Group().add(disc);
}

/** How far tall hats raise the name tag. */
const TAG_LIFT: Partial<Record<Look['hat']['kind'], number>> = { wizard: 0.3, crown: 0.12 };

function nameTag(name: string, { hat }: Look): Sprite {
  const tag = label(playerName(name), { size: 30, scale: 0.26 });
  tag.position.y = 2.06 + (TAG_LIFT[hat.kind] ?? 0);
  return tag;
}

/** With a `name` the doll carries a name tag. Run `poseDoll` on it before it is first drawn. */
export function makeDoll(look: Look, name?: string | null): Doll {
  const skin = M(SKIN, { roughness: 0.55, emissive: '#6b3418', emissiveIntensity: 0.07 });
  const head = makeHead(look, skin);
  const [armL, armR] = SIDES.map((side) => arm(look, skin, side));
  const [legL, legR] = SIDES.map((side) => leg(look, skin, side));
  const skirt = skirtOf(look);
  const worn = bodyAcc(look.acc);
  const [wingL, wingR] = look.acc.kind === 'wings' ? worn : [];
  const tag = name ? nameTag(name, look) : null;
  const blob = shadowDisc();

  const body = new Group().add(...trunk(look, skin), head, armL, armR, legL, legR, ...worn);
  if (skirt) body.add(skirt);
  if (tag) body.add(tag);
  const g = new Group().add(body, blob);
  shadows(g);
  g.traverse((part) => {
    if (part.userData.selfShadowOff) part.receiveShadow = false;
  });
  return { g, body, head, legL, legR, armL, armR, skirt, wingL, wingR, blob, tag, phase: 0, bubble: null, bubbleT: 0 };
}

// Moves the parts inside a doll: its poses, and the speech bubble of an emote.

import type { Object3D } from 'three';
import { dispose, label } from '../kit.ts';
import type { Doll } from './doll.ts';

export type Pose = 'walk' | 'sit' | 'lie' | 'jump' | 'swim' | 'ride';

/** Angles about x in radians; a negative one swings the limb forward. */
type Limbs = readonly [legL: number, legR: number, armL: number, armR: number];

/** `swing` runs between -1 and 1 with the walk cycle. */
const LIMBS: Record<Pose, (swing: number, moving: boolean) => Limbs> = {
  walk(swing, moving) {
    const stride = moving ? 0.65 * swing : 0;
    return [stride, -stride, -0.8 * stride, 0.8 * stride];
  },
  sit: () => [-1.25, -1.25, -0.35, -0.35],
  lie: () => [0, 0, 0.12, 0.12],
  jump: () => [-0.55, 0.25, -2.5, -2.5],
  swim: (swing) => [0.5 * swing, -0.5 * swing, -1.6 + 1.2 * swing, -1.6 - 1.2 * swing],
  ride: () => [-1.3, -1.3, -2.6, -2.6],
};

/** How far the arms are turned away from the body, in radians. Raised arms must clear the head. */
const SPREAD: Record<Pose, number> = { walk: 0.06, sit: 0.06, lie: 0.06, jump: 0.45, swim: 0.3, ride: 0.45 };

/** The soles of straight legs end above the origin. A doll on its feet is lowered by this much, to stand on the ground. */
const SOLE_GAP = 0.125;
const BUBBLE_SECONDS = 2.2;

/** Poses the doll for a frame that is `dt` seconds after the last. `realShadow`: the view draws shadows itself. */
export function poseDoll(doll: Doll, pose: Pose, dt: number, moving: boolean, realShadow: boolean): void {
  doll.phase += dt * (pose === 'swim' ? 5 : 9) * (moving ? 1 : 0.25);
  const angles = LIMBS[pose](Math.sin(doll.phase), moving);
  for (const [i, limb] of [doll.legL, doll.legR, doll.armL, doll.armR].entries()) limb.rotation.x = angles[i];
  doll.armL.rotation.z = -SPREAD[pose];
  doll.armR.rotation.z = SPREAD[pose];
  if (doll.skirt) drape(doll.skirt, (angles[0] + angles[1]) / 2);
  doll.head.rotation.z = moving ? 0 : 0.03 * Math.sin(0.35 * doll.phase);

  if (doll.wingL && doll.wingR) {
    const flap = 0.18 * Math.sin(doll.phase * (moving ? 1.2 : 0.6));
    doll.wingL.rotation.y = -0.45 + flap;
    doll.wingR.rotation.y = 0.45 - flap;
  }

  const onFeet = pose === 'walk' || pose === 'jump';
  doll.body.position.y = onFeet ? -SOLE_GAP : 0;
  doll.blob.visible = onFeet && !realShadow;
  if (doll.tag) doll.tag.visible = pose !== 'lie';

  if (!doll.bubble) return;
  doll.bubbleT -= dt;
  if (doll.bubbleT <= 0) dropBubble(doll);
}

/** Turns a skirt with the legs' mean angle, and flattens it onto the lap as they rise. */
function drape(skirt: Object3D, angle: number): void {
  skirt.rotation.x = angle;
  skirt.scale.z = 1 - 0.55 * Math.sin(angle) ** 2;
}

function dropBubble(doll: Doll): void {
  if (doll.bubble) dispose(doll.bubble.removeFromParent());
  doll.bubble = null;
}

/** Shows an emoji over the doll's head, in place of the last one. */
export function emote(doll: Doll, text: string): void {
  dropBubble(doll);
  doll.bubble = label(text, { bg: 'rgba(255,255,255,.95)', size: 52, scale: 0.5 });
  doll.bubble.position.y = 2.6;
  doll.bubbleT = BUBBLE_SECONDS;
  doll.g.add(doll.bubble);
}

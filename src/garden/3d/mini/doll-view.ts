// The player's doll on a round stand, as the shop shows it for trying things on.

import { Vector3 } from 'three';
import type { Look } from '../../../wallet/look.ts';
import { cyl, M, shadows } from '../kit.ts';
import { lights, makePicture, type PictureOptions, type Subject } from './picture.ts';
import { standingDoll } from './standing-doll.ts';

export interface DollView {
  setLook(look: Look): void;
  dispose(): void;
}

function dollOnStand(look: Look): Subject {
  const stand = [
    cyl(0.62, 0.68, 0.12, M('#ffffff', { roughness: 0.4 }), 0, -0.06, 0, 40),
    cyl(0.7, 0.7, 0.04, M('#dfe8f5', { roughness: 0.6 }), 0, -0.13, 0, 40),
  ];
  stand.forEach(shadows);
  return {
    parts: [standingDoll(look), ...stand, ...lights(new Vector3(0, 0.9, 0), 2.2)],
    target: new Vector3(0, 0.99, 0),
    // The stand and the tallest hat just fit.
    distance: 6.1,
  };
}

/** Null when this device cannot draw it. */
export function createDollView(canvas: HTMLCanvasElement, look: Look, options: PictureOptions = {}): DollView | null {
  const picture = makePicture(canvas, { yaw: 0.35, pitch: 0.16, fov: 26, aspect: 0.7 }, options);
  if (!picture) return null;
  const setLook = (next: Look) => picture.show(() => dollOnStand(next));
  setLook(look);
  return { setLook, dispose: picture.dispose };
}

// The soft light of the surroundings, which every material reflects. The walkable view and the still pictures share it.

import { type Object3D, PMREMGenerator, Scene, type WebGLRenderer, type WebGLRenderTarget } from 'three';
import { dispose } from './kit.ts';

/** A scene's `environmentIntensity`. At full strength the sky's light bleaches the colours and the shadows. */
export const SKY_LIGHT = 0.6;

/** A blurred picture of `surroundings`, which are released. The result's texture serves as a scene's `environment`. */
export function skyLight(renderer: WebGLRenderer, ...surroundings: Object3D[]): WebGLRenderTarget {
  const scene = new Scene().add(...surroundings);
  const generator = new PMREMGenerator(renderer);
  // A plain gradient needs few pixels, and filtering more takes long.
  const target = generator.fromScene(scene, 0.04, 0.1, 100, { size: 64 });
  generator.dispose();
  dispose(scene);
  return target;
}

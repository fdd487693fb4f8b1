// A still 3D picture in an ordinary canvas of the page. It is drawn only when something has changed.

import {
  DirectionalLight,
  HemisphereLight,
  type Object3D,
  PerspectiveCamera,
  Scene,
  type Texture,
  type Vector3,
} from 'three';
import { patch, sleep } from '../../../base/util.ts';
import { dispose } from '../kit.ts';
import { type Stage, sharedStage } from './stage.ts';
import { type Angles, type TurnOptions, turnable } from './turning.ts';

const MAX_PIXEL_RATIO = 2;

/** What a picture shows. */
export interface Subject {
  readonly parts: readonly Object3D[];
  /** The point that the camera looks at, and the camera's distance from it. */
  readonly target: Vector3;
  readonly distance: number;
}

export interface PictureOptions extends TurnOptions {
  /** Called after each drawing. The canvas is empty until the first. */
  onDrawn?(): void;
}

interface Setup extends Angles {
  /** The vertical field of view in degrees. */
  readonly fov: number;
  /** The subject needs this width for its height. In a narrower canvas the camera zooms out. */
  readonly aspect: number;
  /** Shared textures that are not released with a scene. */
  keep?(): Texture[];
}

export interface Picture {
  /** Builds a new subject in the background. The last one stays on the canvas until then. */
  show(build: (stage: Stage) => Subject): void;
  /** Asks for one drawing at the next display refresh. */
  redraw(): void;
  dispose(): void;
}

/** A sky light, and a sun whose shadows cover `radius` metres around `centre`. */
export function lights(centre: Vector3, radius: number): Object3D[] {
  const sun = new DirectionalLight('#fff0d8', 2.5);
  sun.position.set(centre.x - 0.6 * radius, 1.6 * radius, centre.z + 0.9 * radius);
  sun.target.position.copy(centre);
  sun.castShadow = true;
  sun.shadow.mapSize.set(2048, 2048);
  // Nothing moves, so the shadows are drawn once and not on every turn.
  patch(sun.shadow, { bias: -0.0004, normalBias: 0.03, autoUpdate: false, needsUpdate: true });
  patch(sun.shadow.camera, { left: -radius, right: radius, top: radius, bottom: -radius, near: 0.5, far: 5 * radius });
  return [new HemisphereLight('#e8f4ff', '#6b5a45', 0.5), sun, sun.target];
}

/** Gives the canvas as many pixels as it is shown with. */
function fitPixels(canvas: HTMLCanvasElement): void {
  const ratio = Math.min(devicePixelRatio || 1, MAX_PIXEL_RATIO);
  const [width, height] = [canvas.clientWidth, canvas.clientHeight].map((side) =>
    Math.max(2, Math.round(side * ratio)),
  );
  if (canvas.width !== width || canvas.height !== height) patch(canvas, { width, height });
}

interface Shown extends Subject {
  readonly scene: Scene;
}

/** Null when there is no renderer: the caller then keeps its 2D picture. */
export function makePicture(canvas: HTMLCanvasElement, setup: Setup, options: PictureOptions): Picture | null {
  const c = sharedStage() && canvas.getContext('2d');
  if (!c) return null;
  const camera = new PerspectiveCamera(setup.fov, 1, 0.1, 400);
  const angles = { yaw: setup.yaw, pitch: setup.pitch };
  const life = new AbortController();
  let shown: Shown | null = null;
  let frame = 0;
  /** Counts calls of `show`. A build notes it, and stops when it has changed. */
  let builds = 0;

  const release = (old: Shown | null) => old && dispose(old.scene, new Set(setup.keep?.()));

  const draw = () => {
    frame = 0;
    const renderer = sharedStage()?.renderer;
    if (!renderer || !shown) return;
    fitPixels(canvas);
    const { width, height } = canvas;
    if (renderer.domElement.width !== width || renderer.domElement.height !== height) {
      renderer.setSize(width, height, false);
    }
    patch(camera, { aspect: width / height, zoom: Math.min(1, width / height / setup.aspect) });
    camera.updateProjectionMatrix();
    camera.position.setFromSphericalCoords(shown.distance, Math.PI / 2 - angles.pitch, angles.yaw).add(shown.target);
    camera.lookAt(shown.target);
    // The copy must follow in the same task: the renderer does not keep its drawing buffer.
    renderer.render(shown.scene, camera);
    c.clearRect(0, 0, width, height);
    c.drawImage(renderer.domElement, 0, 0);
    options.onDrawn?.();
  };

  function redraw(): void {
    if (shown) frame ||= requestAnimationFrame(draw);
  }

  /** Each costly step gets a task of its own, so that the page answers taps in between. */
  async function show(build: (stage: Stage) => Subject): Promise<void> {
    const mine = ++builds;
    const nextTask = () => sleep(0).then(() => (mine === builds && !life.signal.aborted ? sharedStage() : null));
    (await nextTask())?.environment();
    const stage = await nextTask();
    if (!stage) return;
    const subject = build(stage);
    const next = { ...subject, scene: new Scene().add(...subject.parts) };
    next.scene.environment = stage.environment();
    if (await nextTask()) await stage.renderer.compileAsync(next.scene, camera);
    if (!(await nextTask())) return void release(next);
    // Only now, so that the shaders which both scenes use stay compiled.
    release(shown);
    shown = next;
    redraw();
  }

  const sizeWatch = new ResizeObserver(redraw);
  sizeWatch.observe(canvas);
  turnable(canvas, angles, redraw, options, life.signal);

  return {
    show: (build) => void show(build).catch(console.error),
    redraw,
    dispose() {
      life.abort();
      sizeWatch.disconnect();
      cancelAnimationFrame(frame);
      release(shown);
      shown = null;
    },
  };
}

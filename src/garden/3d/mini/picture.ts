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
import { dispose, type TextureSet } from '../kit.ts';
import { SKY_LIGHT } from '../sky-light.ts';
import { type Stage, settled, sharedStage } from './stage.ts';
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
  /** Awaited before each step of a build. */
  beforeStep?(): Promise<void>;
}

interface Setup extends Angles {
  /** The vertical field of view in degrees. */
  readonly fov: number;
  /** The subject needs this width for its height. In a narrower canvas the camera zooms out. */
  readonly aspect: number;
  /** Shared textures that are not released with a scene. */
  keep?(): Texture[];
}

interface Picture {
  /** Builds a new subject in the background. The last one stays on the canvas until then. */
  show(build: (tx: TextureSet) => Subject): void;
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

function aim(camera: PerspectiveCamera, { yaw, pitch }: Angles, { target, distance }: Subject): void {
  camera.position.setFromSphericalCoords(distance, Math.PI / 2 - pitch, yaw).add(target);
  camera.lookAt(target);
  camera.updateProjectionMatrix();
}

/** Draws on the shared renderer and copies the result in the same task, as the renderer does not keep it. */
function paint(c: CanvasRenderingContext2D, { renderer }: Stage, scene: Scene, camera: PerspectiveCamera): void {
  const { width, height } = c.canvas;
  const buffer = renderer.domElement;
  if (buffer.width !== width || buffer.height !== height) renderer.setSize(width, height, false);
  renderer.setViewport(0, 0, width, height);
  renderer.render(scene, camera);
  c.clearRect(0, 0, width, height);
  c.drawImage(buffer, 0, 0);
}

/**
 * Does the slow work of a scene's first drawing ahead of it, in steps between which the page answers taps. Stops when
 * `mayGoOn` resolves to false.
 */
async function warmUp(
  stage: Stage,
  scene: Scene,
  camera: PerspectiveCamera,
  mayGoOn: () => Promise<boolean>,
): Promise<void> {
  const { renderer } = stage;
  const steps = [
    () => patch(scene, { environment: stage.environment(), environmentIntensity: SKY_LIGHT }),
    () => renderer.compileAsync(scene, camera),
    // Asking each shader for its inputs now keeps those requests from waiting behind the drawing.
    () => renderer.info.programs?.map((program) => program.getUniforms()),
    // One pixel is enough to upload everything and to draw the shadows.
    () => {
      renderer.setViewport(0, 0, 1, 1);
      renderer.render(scene, camera);
    },
  ];
  for (const step of steps) {
    await settled(stage);
    if (!(await mayGoOn())) return;
    await step();
  }
  await settled(stage);
}

/** Null when there is no renderer: the caller then keeps its 2D picture. */
export function makePicture(canvas: HTMLCanvasElement, setup: Setup, options: PictureOptions): Picture | null {
  const stage = sharedStage();
  const c = stage && canvas.getContext('2d');
  if (!c) return null;
  const camera = new PerspectiveCamera(setup.fov, 1, 0.1, 400);
  const angles = { yaw: setup.yaw, pitch: setup.pitch };
  const life = new AbortController();
  let shown: Shown | null = null;
  let frame = 0;
  /** Counts calls of `show`. A build notes it, and stops when it has changed. */
  let builds = 0;
  let buildAgain = () => {};

  const release = (old: Shown | null) => old && dispose(old.scene, new Set(setup.keep?.()));
  const clear = () => {
    release(shown);
    shown = null;
  };

  const draw = () => {
    frame = 0;
    if (!shown || !sharedStage()) return;
    fitPixels(canvas);
    const aspect = canvas.width / canvas.height;
    patch(camera, { aspect, zoom: Math.min(1, aspect / setup.aspect) });
    aim(camera, angles, shown);
    paint(c, stage, shown.scene, camera);
    // A context that was lost in the middle of the drawing has left nothing to show.
    if (sharedStage()) options.onDrawn?.();
  };

  function redraw(): void {
    if (shown) frame ||= requestAnimationFrame(draw);
  }

  const show = async (build: (tx: TextureSet) => Subject) => {
    const mine = ++builds;
    const mayGoOn = async () => {
      await options.beforeStep?.();
      return mine === builds && !life.signal.aborted && sharedStage() !== null;
    };
    await sleep(0);
    if (!(await mayGoOn())) return;
    const subject = build(stage.tx);
    const next = { ...subject, scene: new Scene().add(...subject.parts) };
    aim(camera, angles, next);
    await warmUp(stage, next.scene, camera, mayGoOn);
    if (!(await mayGoOn())) return void release(next);
    // Only now, so that the shaders which both scenes use stay compiled.
    release(shown);
    shown = next;
    redraw();
  };

  const sizeWatch = new ResizeObserver(redraw);
  sizeWatch.observe(canvas);
  const { signal } = life;
  turnable(canvas, angles, redraw, options, signal);
  // The browser may lose this canvas and the renderer's, and restores them in any order.
  canvas.addEventListener('contextrestored', redraw, { signal });
  stage.renderer.domElement.addEventListener('webglcontextlost', clear, { signal });
  stage.renderer.domElement.addEventListener('webglcontextrestored', () => buildAgain(), { signal });

  return {
    show(build) {
      buildAgain = () => void show(build).catch(console.error);
      buildAgain();
    },
    redraw,
    dispose() {
      life.abort();
      sizeWatch.disconnect();
      cancelAnimationFrame(frame);
      clear();
    },
  };
}

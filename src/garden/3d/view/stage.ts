// What draws the walkable view: the renderer with its lights and reflections, and the sky of the space on show.

import {
  ACESFilmicToneMapping,
  Color,
  DirectionalLight,
  Fog,
  Group,
  HemisphereLight,
  MeshBasicMaterial,
  PCFShadowMap,
  PerspectiveCamera,
  Scene,
  type Texture,
  WebGLRenderer,
  type WebGLRenderTarget,
} from 'three';
import { patch } from '../../../base/util.ts';
import { dispose, materialsOf, plane } from '../kit.ts';
import { SKY_LIGHT, skyLight } from '../sky-light.ts';
import { clouds, SUN_OFFSET, skyDome, sunDisc } from '../world/sky.ts';
import type { GardenSpace, Quality } from '../world/space.ts';
import { LEVELS } from './quality.ts';

/** The lights' intensities, and the distance in metres at which the fog is complete. */
const OUTDOORS = { ambient: 0.55, sun: 2.6, fogEnd: 90 };
const INDOORS = { ambient: 0.8, sun: 1.6, fogEnd: 200 };
/** In a window narrower than this for its height the camera zooms out, or an upright phone would show little but the doll. */
const NARROW_ASPECT = 0.62;

function skyOf({ sky, center }: GardenSpace): Group {
  const dome = skyDome(...sky).add(sunDisc());
  dome.position.copy(center);
  return new Group().add(dome, clouds(center.x, center.z));
}

export class Stage {
  readonly renderer: WebGLRenderer;
  readonly scene = new Scene();
  readonly camera = new PerspectiveCamera(60, 1, 0.05, 220);
  readonly #ambient = new HemisphereLight('#dff1ff', '#6b5a45');
  readonly #sun = new DirectionalLight('#fff0d8');
  readonly #fog = new Fog('#dff1fb', 35);
  /** The space on show, with its sky. */
  readonly #set = new Group();
  #reflections: WebGLRenderTarget | null = null;

  /** Throws when the device gives no WebGL context. */
  constructor(canvas: HTMLCanvasElement) {
    this.renderer = new WebGLRenderer({ canvas, antialias: true, powerPreference: 'high-performance' });
    patch(this.renderer, { toneMapping: ACESFilmicToneMapping, toneMappingExposure: 1.05 });
    this.renderer.shadowMap.type = PCFShadowMap;
    patch(this.#sun.shadow, { bias: -0.0004, normalBias: 0.03 });
    this.scene.fog = this.#fog;
    this.scene.add(this.#ambient, this.#sun, this.#sun.target, this.#set);
    this.#reflect();
    canvas.addEventListener('webglcontextlost', () => this.#release());
    // After a lost context the renderer uploads everything again, except what existed in graphics memory alone.
    canvas.addEventListener('webglcontextrestored', () => this.#reflect());
  }

  #reflect(): void {
    const soil = plane(400, 400, new MeshBasicMaterial({ color: '#8a7a5e' }), 0, 0, -1);
    this.#reflections = skyLight(this.renderer, skyDome('#7fc3f0', '#f2f8ff'), soil);
    patch(this.scene, { environment: this.#reflections.texture, environmentIntensity: SKY_LIGHT });
  }

  #release(): void {
    dispose(this.scene);
    this.#reflections?.dispose();
  }

  get isContextLost(): boolean {
    return this.renderer.getContext().isContextLost();
  }

  get anisotropy(): number {
    return Math.min(8, this.renderer.capabilities.getMaxAnisotropy());
  }

  /** Releases the space on show, except the textures in `keep`. */
  clear(keep: readonly Texture[]): void {
    dispose(this.#set, new Set(keep));
    this.#set.clear();
  }

  show(space: GardenSpace): void {
    const { root, outdoor, sky, center, W, H } = space;
    this.#set.add(root);
    if (outdoor) this.#set.add(skyOf(space));
    root.updateMatrixWorld(); // the camera tests the walls before the first frame is drawn

    const air = outdoor ? OUTDOORS : INDOORS;
    this.scene.background = outdoor ? null : new Color(sky[0]);
    this.#fog.color.set(outdoor ? sky[1] : sky[0]);
    this.#fog.far = air.fogEnd;
    this.#ambient.intensity = air.ambient;

    const sun = this.#sun;
    const reach = 0.75 * Math.max(W, H);
    sun.intensity = air.sun;
    sun.position.copy(center).add(SUN_OFFSET);
    sun.target.position.copy(center);
    patch(sun.shadow.camera, { left: -reach, right: reach, top: reach, bottom: -reach, near: 1, far: 60 });
    sun.shadow.camera.updateProjectionMatrix();
  }

  applyQuality(q: Quality): void {
    const { maxRatio, shadows, shadowMap } = LEVELS[q];
    this.renderer.setPixelRatio(Math.min(devicePixelRatio || 1, maxRatio));
    this.renderer.shadowMap.enabled = this.#sun.castShadow = shadows;
    this.#sun.shadow.mapSize.set(shadowMap, shadowMap); // the renderer resizes the map
    // Whether there are shadows is compiled into each material's program.
    this.scene.traverse((part) => {
      for (const material of materialsOf(part)) material.needsUpdate = true;
    });
  }

  /** In layout pixels. */
  resize(width: number, height: number): void {
    this.renderer.setSize(width, height, false);
    const aspect = width / height;
    patch(this.camera, { aspect, zoom: Math.min(1, aspect / NARROW_ASPECT) });
    this.camera.updateProjectionMatrix();
  }

  draw(): void {
    this.renderer.render(this.scene, this.camera);
  }

  /** Releases everything, the context too: a page may hold only a few. */
  dispose(): void {
    this.#release();
    this.renderer.dispose();
    if (!this.isContextLost) this.renderer.forceContextLoss();
  }
}

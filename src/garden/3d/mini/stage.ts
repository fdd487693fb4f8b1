// The one renderer behind all still 3D pictures. It is never shown: each picture is drawn on it and copied out, so any
// number of pictures costs one WebGL context. It lives as long as the page.

import { ACESFilmicToneMapping, PCFShadowMap, SphereGeometry, type Texture, WebGLRenderer } from 'three';
import { sleep } from '../../../base/util.ts';
import { makeTextures, type TextureSet } from '../kit.ts';
import { skyLight } from '../sky-light.ts';
import { gradientDome } from '../world/sky.ts';

export interface Stage {
  readonly renderer: WebGLRenderer;
  readonly tx: TextureSet;
  /** The soft light of a blue sky, for every scene. It is made on the first call. */
  environment(): Texture;
}

/** Undefined until the first picture asks. Null when no renderer can be made. */
let stage: Stage | null | undefined;

/** Null when no renderer can be made, and while its context is lost. */
export function sharedStage(): Stage | null {
  if (stage === undefined) stage = makeStage();
  // Asked directly, as the event about a loss arrives only in a later task.
  return stage?.renderer.getContext().isContextLost() ? null : stage;
}

const POLL_MS = 10;

/**
 * Resolves when the graphics processor has worked off its queue. Reading anything back before that, a picture or a
 * shader's status, would freeze the page until then.
 */
export async function settled({ renderer }: Stage): Promise<void> {
  const gl = renderer.getContext() as WebGL2RenderingContext;
  const fence = gl.fenceSync(gl.SYNC_GPU_COMMANDS_COMPLETE, 0);
  gl.flush();
  do await sleep(POLL_MS);
  while (fence && gl.clientWaitSync(fence, 0, 0) === gl.TIMEOUT_EXPIRED);
  gl.deleteSync(fence);
}

function makeRenderer(): WebGLRenderer | null {
  try {
    return new WebGLRenderer({ antialias: true, alpha: true, powerPreference: 'low-power' });
  } catch {
    return null;
  }
}

const blueSky = () => gradientDome(new SphereGeometry(50, 24, 12), '#7fc3f0', '#f2f8ff', 30);

function makeStage(): Stage | null {
  const renderer = makeRenderer();
  if (!renderer) return null;
  renderer.setClearColor(0x000000, 0);
  renderer.toneMapping = ACESFilmicToneMapping;
  renderer.shadowMap.enabled = true;
  renderer.shadowMap.type = PCFShadowMap;

  let environment: Texture | undefined;
  renderer.domElement.addEventListener('webglcontextrestored', () => {
    environment = undefined; // it existed in graphics memory alone
    renderer.setSize(1, 1, false); // Chromium copies nothing from a restored canvas until its size has changed
  });
  return {
    renderer,
    tx: makeTextures(Math.min(8, renderer.capabilities.getMaxAnisotropy()), 512),
    environment: () => (environment ??= skyLight(renderer, blueSky()).texture),
  };
}

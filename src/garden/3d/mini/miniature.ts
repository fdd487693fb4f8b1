// A garden as a still picture: on a floating island, with its front yard, its owner's doll and the farm of the moment.

import { MathUtils, Sprite, Vector3 } from 'three';
import { emitter } from '../../../base/emitter.ts';
import type { GardenLayout } from '../../../base/terms.ts';
import { dataOf } from '../../../wallet/cosmetics.ts';
import type { Look } from '../../../wallet/look.ts';
import { LABEL_ORDER, moved, scaled, type TextureSet, turned } from '../kit.ts';
import { spriteTextures } from '../sprite-textures.ts';
import { farmSig } from '../world/farm-patch.ts';
import { buildGarden } from '../world/garden.ts';
import type { FarmReader, SpaceActions } from '../world/space.ts';
import { island } from './island.ts';
import { lights, makePicture, type PictureOptions, type Subject } from './picture.ts';
import { standingDoll } from './standing-doll.ts';

interface MiniData {
  readonly garden: GardenLayout;
  readonly groundId?: string;
  /** Without a look there is no doll. */
  readonly look?: Look;
  readonly nick?: string;
  readonly fac?: readonly string[];
  readonly farm?: FarmReader | null;
}

export interface Mini {
  /** Builds the picture again if it would show something else; otherwise only draws it. */
  update(data: MiniData): void;
  redraw(): void;
  dispose(): void;
}

const FOV = 28;
/** Brings the camera closer than the distance at which the whole bounding sphere fits, as the island is flat. */
const CLOSE_UP = 0.74;
/** Larger than life, so that it reads at this size. */
const DOLL_SCALE = 1.35;

const spriteLoaded = emitter<void>();
const sprites = spriteTextures(spriteLoaded.emit);

const nothing = () => {};
/** Nobody walks in a miniature, so its triggers are never used. */
const NO_ACTIONS: SpaceActions = {
  go: nothing,
  shop: nothing,
  sit: nothing,
  lie: nothing,
  ride: nothing,
  farmPanel: nothing,
  farmHarvest: nothing,
};

function gardenOnIsland({ garden, groundId, look, fac = [], farm }: MiniData, tx: TextureSet): Subject {
  const stillFarm = farm && { data: () => farm.data(), now: () => farm.now() };
  const context = { ...NO_ACTIONS, garden, groundId, fac, farm: stillFarm, tx, tex: sprites.tex, aniso: 4, mini: true };
  const { root, W, H, center, spawns } = buildGarden(context);
  root.traverse((part) => {
    if (part instanceof Sprite && part.renderOrder === LABEL_ORDER) part.visible = false;
  });
  if (look) {
    const doll = moved(standingDoll(look), W / 2 + 0.6, 0, spawns.start.z - 0.6);
    root.add(turned(scaled(doll, DOLL_SCALE, DOLL_SCALE, DOLL_SCALE), 0, 0.5));
  }
  const radius = Math.hypot(W, H) / 2 + 1.5;
  return {
    parts: [root, ...island(W, H, tx), ...lights(center, radius)],
    // Below the ground, as the near corner of the island reaches further down than the far corner reaches up.
    target: new Vector3(W / 2, -0.11 * radius, H / 2),
    distance: (radius / Math.sin(MathUtils.degToRad(FOV / 2))) * CLOSE_UP,
  };
}

/** Null when this device cannot draw it. */
export function createMini(canvas: HTMLCanvasElement, first: MiniData, options: PictureOptions = {}): Mini | null {
  const picture = makePicture(canvas, { yaw: 0.55, pitch: 0.62, fov: FOV, aspect: 1.38, keep: sprites.all }, options);
  if (!picture) return null;
  const stopWaiting = spriteLoaded.on(picture.redraw);
  let shownSignature = '';

  const update = (data: MiniData) => {
    const signature = JSON.stringify([data.garden, data.groundId, data.look, data.fac, data.nick, farmSig(data.farm)]);
    if (signature === shownSignature) return picture.redraw();
    shownSignature = signature;
    canvas.style.background = `linear-gradient(${dataOf('ground', data.groundId).sky.join()})`;
    picture.show((tx) => gardenOnIsland(data, tx));
  };

  update(first);
  return {
    update,
    redraw: picture.redraw,
    dispose() {
      stopWaiting();
      picture.dispose();
    },
  };
}

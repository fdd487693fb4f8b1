// Runs inside a page of the source app: draws the dolls and the grounds side by side, for `npm run shots`.
import { Vector3 } from 'three';
import { moved, turned } from '../../src/garden/3d/kit.ts';
import { createMini } from '../../src/garden/3d/mini/miniature.ts';
import { lights, makePicture } from '../../src/garden/3d/mini/picture.ts';
import { standingDoll } from '../../src/garden/3d/mini/standing-doll.ts';
import { CROPS, growMs } from '../../src/garden/farm/rules.ts';
import type { FarmState } from '../../src/net/routes.ts';
import { ITEMS } from '../../src/wallet/items/index.ts';
import { lookFrom } from '../../src/wallet/look.ts';

const idsOf = (slot: string) => ITEMS.filter((item) => item.slot === slot).map(({ id }) => id);
const cycle = <T>(list: readonly T[], i: number) => list[i % list.length];

/** Adds a canvas to the page, and waits until `draw` reports its picture. */
function addPicture(width: number, height: number, draw: (canvas: HTMLCanvasElement, onDrawn: () => void) => unknown) {
  const canvas = document.body.appendChild(document.createElement('canvas'));
  canvas.style.cssText = `float: left; width: ${width}px; height: ${height}px; background: #cfe6f5`;
  return new Promise<void>((onDrawn) => draw(canvas, onDrawn));
}

/** Every hair, then every hat, with the clothes and accessories in turn: each from the front and from the side. */
export async function dolls(): Promise<void> {
  const clothes = ['c_hair', 'c_hcol', 'c_top', 'c_bottom', 'c_shoe'];
  for (const slots of [clothes, [...clothes, 'c_hat', 'c_acc']]) {
    const count = Math.max(...slots.map((slot) => idsOf(slot).length));
    const looks = Array.from({ length: count }, (_, i) =>
      lookFrom(Object.fromEntries(slots.map((slot) => [slot, cycle(idsOf(slot), i)]))),
    );
    for (const turn of [0, Math.PI / 2]) {
      const target = new Vector3(0, 1.05, 0);
      const row = looks.map((look, i) => turned(moved(standingDoll(look), 1.3 * (i - (count - 1) / 2), 0, 0), 0, turn));
      await addPicture(innerWidth, 340, (canvas, onDrawn) =>
        makePicture(canvas, { yaw: 0, pitch: 0.1, fov: 4, aspect: 0.54 * count }, { onDrawn })?.show(() => ({
          parts: [...row, ...lights(target, count)],
          target,
          distance: 35,
        })),
      );
    }
  }
}

/** A garden on each ground, from the smallest board to the largest, with the farm a little riper in each. */
export async function grounds(): Promise<void> {
  const [groundIds, decorations] = [idsOf('ground'), idsOf('garden')];
  for (const [i, groundId] of groundIds.entries()) {
    const n = cycle([6, 8, 10, 12], i);
    const tiles = Object.fromEntries(Array.from({ length: n * n }, (_, cell) => [cell, cycle(decorations, cell)]));
    const growth = i / (groundIds.length - 1);
    const plots = CROPS.map(({ id }, slot) => ({ slot, crop: id, planted: -growth * growMs(id) }));
    const farm = { now: () => 0, data: () => ({ size: 9, plots }) as unknown as FarmState };
    const data = { garden: { n, tiles }, groundId, fac: i % 2 ? ['waterpark'] : [], look: lookFrom({}), farm };
    await addPicture(innerWidth / 3, innerWidth / 4, (canvas, onDrawn) => createMini(canvas, data, { onDrawn }));
  }
}

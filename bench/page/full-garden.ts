// Runs inside a page of the source app: shows the garden that costs most to draw, and counts what WebGL is asked to do.
import { createMini } from '../../src/garden/3d/mini/miniature.ts';
import { closeGarden3D, openGarden3D } from '../../src/garden/3d/view/open.ts';
import { CROPS, growMs } from '../../src/garden/farm/rules.ts';
import { farmView } from '../../src/garden/farm/view.ts';
import type { GardenViewData } from '../../src/garden/view-data.ts';
import type { FarmState } from '../../src/net/routes.ts';
import { ITEMS } from '../../src/wallet/items/index.ts';
import { lookFrom } from '../../src/wallet/look.ts';

const DECORATIONS = ITEMS.filter(({ slot }) => slot === 'garden').map(({ id }) => id);
const SIDE = 12;
/** Items with many parts. The hat is one that leaves the spikes of the hair in sight. */
const BUSIEST_LOOK = {
  c_hair: 'c_hair_spiky',
  c_top: 'c_top_hanbok',
  c_bottom: 'c_bottom_overall',
  c_shoe: 'c_shoe_sandal',
  c_hat: 'c_hat_catears',
  c_acc: 'c_acc_glasses',
};

/** Every decoration once. The rest are puppies: copies of a model are drawn together, picture cards one by one. */
function fullGarden(nick: string): GardenViewData {
  const tiles = Object.fromEntries(Array.from({ length: SIDE * SIDE }, (_, i) => [i, DECORATIONS[i] ?? 'gd_puppy']));
  // Every crop ripe, and two more beds half grown.
  const plots = [...CROPS, ...CROPS.slice(0, 2)].map(({ id }, slot) => ({
    slot,
    crop: id,
    planted: -growMs(id) / (slot < CROPS.length ? 1 : 2),
  }));
  const farm = { ...farmView(() => {}), now: () => 0, data: () => ({ size: 9, plots }) as unknown as FarmState };
  return { garden: { n: SIDE, tiles }, fac: ['waterpark'], look: lookFrom(BUSIEST_LOOK), nick, farm };
}

/** Counts the calls of these methods, on every context from now on. */
function countCalls(...methods: (keyof WebGL2RenderingContext)[]): { calls: number } {
  const counter = { calls: 0 };
  for (const method of methods) {
    const original = WebGL2RenderingContext.prototype[method] as (...args: unknown[]) => unknown;
    Reflect.set(WebGL2RenderingContext.prototype, method, function (this: unknown, ...args: unknown[]) {
      counter.calls++;
      return original.apply(this, args);
    });
  }
  return counter;
}

/** The most draw calls of a frame in the opening flight, which begins with the whole garden in sight. */
export async function drawCalls(): Promise<number> {
  const draws = countCalls('drawArrays', 'drawElements', 'drawArraysInstanced', 'drawElementsInstanced');
  localStorage.setItem('qm.g3d.q', '"high"');
  openGarden3D(fullGarden('나'));
  let most = 0;
  for (let frame = 0; frame < 16; frame++) {
    draws.calls = 0;
    await new Promise(requestAnimationFrame);
    most = Math.max(most, draws.calls);
  }
  closeGarden3D();
  return most;
}

/** Builds a miniature, then ten more in its place. `growth` counts the buffers and textures that those leave behind. */
export async function miniature(): Promise<{ longestTask: number; growth: number }> {
  const [made, deleted] = [countCalls('createBuffer', 'createTexture'), countCalls('deleteBuffer', 'deleteTexture')];
  let longestTask = 0;
  new PerformanceObserver((tasks) => {
    longestTask = Math.max(longestTask, ...tasks.getEntries().map(({ duration }) => duration));
  }).observe({ type: 'longtask' });

  const canvas = document.body.appendChild(document.createElement('canvas'));
  canvas.style.cssText = 'width: 180px; height: 135px';
  let drawn = () => {};
  const nextDrawing = () => new Promise<void>((done) => (drawn = done));
  const mini = createMini(canvas, fullGarden('0'), { onDrawn: () => drawn() });
  if (!mini) throw new Error('No WebGL');
  await nextDrawing();
  const alive: number[] = [];
  for (let build = 0; build <= 10; build++) {
    mini.update(fullGarden(`${build + 1}`));
    await nextDrawing();
    alive.push(made.calls - deleted.calls);
  }
  return { longestTask, growth: alive[10] - alive[0] };
}

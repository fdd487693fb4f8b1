import { isRendered, put } from '../../base/dom.ts';
import { sleep } from '../../base/util.ts';
import { is3DOpen } from '../../garden/gate.ts';
import { type GardenView, mountGardenView } from '../../garden/mini.ts';
import { gardenSVG } from '../../garden/picture.ts';
import { myGarden } from '../../garden/view-data.ts';
import { playing } from '../../play/gate.ts';

// The picture in home's garden card: the 2D garden at once, and the miniature once the player is idle.

/** Building the miniature blocks the page in short steps, so each starts only after this long without input. */
const IDLE_MS = 2500;
const POLL_MS = 500;
const INPUT_EVENTS = ['pointermove', 'pointerdown', 'keydown', 'wheel'];

/** What the 2D picture shows. While that stays the same, the miniature is updated and not replaced. */
let drawn = '';
let view: GardenView | undefined;
let lastInput = performance.now();

for (const type of INPUT_EVENTS) addEventListener(type, () => (lastInput = performance.now()), { passive: true });

export function showGarden(box: HTMLElement): void {
  const data = myGarden();
  const key = JSON.stringify([data.nick, data.garden, data.groundId]);
  if (key !== drawn) {
    drawn = key;
    view?.dispose();
    view = undefined;
    put(box, gardenSVG(data.garden, data.groundId));
  }
  if (view) view.update(data);
  else void mountMiniature(box);
}

async function mountMiniature(box: HTMLElement): Promise<void> {
  await idle();
  if (!view && isRendered(box)) view = mountGardenView(box, myGarden(), { svg: false, drag: false, beforeStep: idle });
}

/** A mouse moves before it clicks. A finger gives no such warning, so on a touch screen the first tap comes first. */
const awaitsFirstTap = () => matchMedia('(pointer: coarse)').matches && !navigator.userActivation.hasBeenActive;

/** Resolves when blocking the page would delay no tap, and stall neither a game nor the 3D garden. */
async function idle(): Promise<void> {
  while (performance.now() - lastInput < IDLE_MS || awaitsFirstTap() || playing() || is3DOpen()) await sleep(POLL_MS);
}

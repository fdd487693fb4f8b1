import { isRendered, put } from '../../base/dom.ts';
import { is3DOpen } from '../../garden/gate.ts';
import { type GardenView, mountGardenView } from '../../garden/mini.ts';
import { gardenSVG } from '../../garden/picture.ts';
import { myGarden } from '../../garden/view-data.ts';
import { playing } from '../../play/gate.ts';

// The picture in home's garden card: the 2D garden at once, and the miniature once the player is idle.

/** Building the miniature blocks the page in short steps, so it starts only after this long without input. */
const IDLE_MS = 2500;
const INPUT_EVENTS = ['pointermove', 'pointerdown', 'keydown', 'wheel'];

/** What the 2D picture shows. While that stays the same, the miniature is updated and not replaced. */
let drawn = '';
let view: GardenView | undefined;
let waiting: AbortController | undefined;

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
  else whenIdle(() => mountMiniature(box));
}

/** Replaces an earlier wait. */
function whenIdle(work: () => void): void {
  waiting?.abort();
  waiting = new AbortController();
  const { signal } = waiting;
  const timer = setTimeout(() => {
    waiting?.abort();
    work();
  }, IDLE_MS);
  signal.addEventListener('abort', () => clearTimeout(timer));
  for (const type of INPUT_EVENTS) addEventListener(type, () => whenIdle(work), { signal, passive: true });
}

/** Building the scene would stall a game or the 3D garden. Home renders again when a game closes. */
function mountMiniature(box: HTMLElement): void {
  if (!isRendered(box) || playing()) return;
  if (is3DOpen()) whenIdle(() => mountMiniature(box));
  else view = mountGardenView(box, myGarden(), { svg: false, drag: false });
}

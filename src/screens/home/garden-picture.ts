import { isRendered, put } from '../../base/dom.ts';
import { type GardenView, mountGardenView } from '../../garden/mini.ts';
import { gardenSVG } from '../../garden/picture.ts';
import { myGarden } from '../../garden/view-data.ts';
import { playing } from '../../play/gate.ts';

// The picture in home's garden card: the 2D garden at once, and the miniature once the player has had time to tap.

const MINIATURE_DELAY_MS = 2500;

/** What the 2D picture shows. While that stays the same, the miniature is updated and not replaced. */
let drawn = '';
let view: GardenView | undefined;
let timer: ReturnType<typeof setTimeout> | undefined;

export function showGarden(box: HTMLElement): void {
  const data = myGarden();
  const key = JSON.stringify([data.nick, data.garden, data.groundId]);
  if (key !== drawn) {
    drawn = key;
    view?.dispose();
    view = undefined;
    put(box, gardenSVG(data.garden, data.groundId));
  }
  clearTimeout(timer);
  if (view) view.update(data);
  else timer = setTimeout(mountMiniature, MINIATURE_DELAY_MS, box);
}

/** Building the scene would stall a game. Home renders again when the game closes. */
function mountMiniature(box: HTMLElement): void {
  if (isRendered(box) && !playing()) view = mountGardenView(box, myGarden(), { svg: false, drag: false });
}

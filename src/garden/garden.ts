import { put } from '../base/dom.ts';
import { html } from '../base/html.ts';
import type { GardenLayout } from '../base/terms.ts';
import { GARDEN_MIN } from '../wallet/items/index.ts';
import { gardenSVG } from './picture.ts';
import { wander } from './wander.ts';
import { type GardenZoom, unzoomed, zoomable } from './zoom.ts';

// Puts the 2D garden into a box: zoomable and, outside the editor, alive.

interface Options {
  readonly edit?: boolean;
  /** A zoom to use and to keep up to date, so that it survives a redraw. */
  readonly zoom?: GardenZoom;
}

/** Replaces the box's content. Returns the zoom in use. */
export function mountGarden(
  box: HTMLElement,
  { n = GARDEN_MIN, tiles = {} }: Partial<GardenLayout>,
  groundId?: string,
  { edit = false, zoom = unzoomed() }: Options = {},
): GardenZoom {
  box.classList.add('garden-box', 'zoomable');
  put(
    box,
    html`<div class="garden-zoom">
      <button type="button" data-zoom="1" aria-label="확대">+</button>
      <button type="button" data-zoom="-1" aria-label="축소">−</button>
    </div>`,
  );
  const inner = document.createElement('div');
  inner.className = 'garden-inner';
  put(inner, gardenSVG({ n, tiles }, groundId, { edit }));
  box.prepend(inner);
  zoomable(box, inner, n, zoom);
  if (!edit) wander(box, { n, tiles });
  return zoom;
}

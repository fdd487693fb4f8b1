import { html, type Markup } from '../base/html.ts';
import { ANIMALS } from './art/animals.ts';
import { PLANTS } from './art/plants.ts';
import type { SpriteDef } from './art/shapes.ts';
import { THINGS, TROPHY } from './art/things.ts';

// The pictures of the garden's decorations, for the 2D garden, the shop and the picture cards of the 3D garden.

/** By the art key of a decoration. */
export const SPRITES: Readonly<Record<string, SpriteDef | undefined>> = {
  ...PLANTS,
  ...THINGS,
  ...ANIMALS,
  trophy: TROPHY,
};

/** A sprite on its own, `size` pixels square; empty for an unknown key. It also works as the source of an image. */
export const spriteSVG = (art: string, size = 56): Markup =>
  html`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 64 64" width="${size}" height="${size}" aria-hidden="true">${SPRITES[art]?.svg}</svg>`;

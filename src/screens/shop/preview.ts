// The picture of every kind of item.

import { Auth } from '../../account/auth.ts';
import { html, type Markup } from '../../base/html.ts';
import { spriteSVG } from '../../garden/sprites.ts';
import { avatar, dataOf, myCos, nameHTML } from '../../wallet/cosmetics.ts';
import type { ItemDef } from '../../wallet/items/item.ts';
import { myLook } from '../../wallet/look.ts';
import { boxed } from './art/box.ts';
import { charSVG } from './art/character.ts';
import { CELEBRATIONS, hitEffect } from './art/effects.ts';
import { farmSVG, groundSketch, landSketch } from './art/land.ts';
import { skinPreview } from './art/skins.ts';

/**
 * Cards use a base of 56, so the sheet gets 56 × 1.6 = 89.6; a name grows from 15 to 24 pixels.
 */
const LARGE = 1.6;

export const myNick = (): string => Auth.user?.nick || '나';

/** Small for a card, large for the item sheet. */
export function preview(item: ItemDef, large = false): Markup {
  const scale = large ? LARGE : 1;
  const size = 56 * scale;
  const { id, slot, data } = item;
  switch (slot) {
    case 'avatar':
      return avatar(myNick(), { avatar: id }, size);
    case 'frame':
      // The player's own avatar is kept inside, so the picture shows how the frame would look on
      // them.
      return avatar(myNick(), { avatar: myCos().avatar, frame: id }, 50 * scale);
    case 'name':
      return html`<b class="pv-name" style="font-size:${15 * scale}px">${nameHTML(myNick(), { name: id })}</b>`;
    case 'theme':
      // The swatch is given no size of its own, so it is enlarged by the CSS `scale` property.
      return html`<span class="pv-theme" style="--c1:${data.c1};--c2:${data.c2};--c3:${data.c3};scale:${scale}"></span>`;
    case 'fx':
      return html`<span class="pv-float">${boxed(hitEffect(data), size)}</span>`;
    case 'cele':
      return boxed(CELEBRATIONS[data.kind], size);
    case 'ground':
      return boxed(groundSketch(data), size);
    case 'garden':
      return spriteSVG(data.art, size);
    case 'land':
      return boxed(landSketch(data.n, dataOf('ground')), size);
    case 'farm':
      return farmSVG(data.n, size);
    // Each slot without a case above lands here. A new kind of item is therefore drawn by
    // charSVG() unless its slot starts with `skin_` or it gets its own case.
    default: {
      if (slot.startsWith('skin_')) return skinPreview(item);
      // Clothes and hair are drawn with the shirt and hair colour of the player's present look.
      const { tee, hcol } = myLook(myNick());
      return charSVG(item, size, { tee, hc: hcol.c });
    }
  }
}

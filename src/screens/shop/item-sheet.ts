// The sheet of one item: its preview, and what a press on it does.

import { $$, pressed } from '../../base/dom.ts';
import { html } from '../../base/html.ts';
import { haptic } from '../../base/native.ts';
import { openGardenEditor } from '../../garden/editor.ts';
import { enterGarden3D } from '../../garden/enter.ts';
import { openFarm } from '../../garden/farm/panel.ts';
import { buyLand } from '../../garden/land.ts';
import { mountGardenView } from '../../garden/mini.ts';
import { myGarden } from '../../garden/view-data.ts';
import { sfx } from '../../ui/audio.ts';
import { redraw } from '../../ui/redraw.ts';
import { sheet } from '../../ui/sheet.ts';
import { toast } from '../../ui/toast.ts';
import { itemById, RARITY } from '../../wallet/items/index.ts';
import type { ItemDef } from '../../wallet/items/item.ts';
import { myLook } from '../../wallet/look.ts';
import { Wallet } from '../../wallet/wallet.ts';
import { mountDoll } from './doll.ts';
import { itemBox } from './item-box.ts';
import { myNick, preview } from './preview.ts';
import { forgetPromises, purchase, wear } from './purchase.ts';
import { renderGrid, renderShop } from './view.ts';

/**
 * The slots that the doll can wear. The caption in stage() and the choice in mountLivePreview()
 * both rest on this test, so the hint to drag stands only where a doll is mounted.
 */
const isCharacters = (item: ItemDef) => item.slot.startsWith('c_');

/** Does nothing for an unknown id. */
export function openItem(id: string): void {
  const item = itemById(id);
  if (!item) return;
  forgetPromises();
  const { color } = RARITY[item.rarity];
  const body = sheet.open(html`${stage(item)}<div class="item-box">${itemBox(item)}</div>`, {
    style: `--c1:${color};--rarity:${color}`,
    onClose() {
      // `live` and `stopWatching` are constants set further down, so the sheet must not close
      // before openItem() has got past them.
      live?.dispose();
      stopWatching();
    },
  });
  // $$ gives document order, so the picture comes before the box. That holds while the stage has
  // exactly one child div: a second one would be taken for the box.
  const [picture, box] = $$('.item-stage > div, .item-box', body);
  const live = mountLivePreview(item, picture);

  // A purchase may be answered when another item's sheet is open, so only this sheet's own box is drawn into.
  const drawBox = () => {
    if (box.isConnected) redraw(box, itemBox(item));
  };
  const stopWatching = Wallet.onContent(drawBox);
  // A press here also changes the cards behind the sheet, so the grid is redrawn too; a mere
  // change in the wallet redraws the box alone.
  const onChange = () => {
    drawBox();
    renderGrid();
  };
  // The listener sits on the box and not on its buttons, because redraws replace the buttons while
  // the box stays.
  box.addEventListener('click', (e) => void onPress(e, item, onChange));
}

function stage(item: ItemDef) {
  if (item.slot === 'facility') {
    return html`<div class="item-stage">
      <div class="garden-box"></div><p class="caption">내 정원에 지으면 이런 모습이에요 · 끌어서 돌려 보기</p>
    </div>`;
  }
  return html`<div class="item-stage">
    <div class="item-large" data-slot="${item.slot}">${preview(item, true)}</div>
    ${isCharacters(item) && html`<p class="caption">입어 본 모습 · 끌어서 돌려 보기</p>`}
  </div>`;
}

/**
 * Fills the stage's div with a view that can be turned. Null leaves the still picture from
 * preview() in place, and then closing has nothing to dispose of.
 */
function mountLivePreview(item: ItemDef, box: HTMLElement): { dispose(): void } | null {
  // The copy lists this facility as the only one, so the view shows it before it is owned, and the
  // object from myGarden() keeps its own list.
  if (item.slot === 'facility') return mountGardenView(box, { ...myGarden(), fac: [item.data.kind] });
  // The item replaces what is worn in its slot for this picture only; nothing is equipped.
  return isCharacters(item) ? mountDoll(box, myLook(myNick(), { [item.slot]: item.id })) : null;
}

async function onPress(e: Event, item: ItemDef, onChange: () => void): Promise<void> {
  const buyButton = pressed(e, 'data-buy')?.el;
  if (buyButton) {
    // False covers a declined question, a lack of points and a failed request alike. In all of
    // them nothing has changed that needs drawing.
    if (await purchase(item, buyButton)) onChange();
  } else if (pressed(e, 'data-equip')) {
    wear(item);
    sfx.ui();
    haptic('light');
    toast(`${item.name} 착용!`);
    onChange();
  } else if (pressed(e, 'data-edit-garden')) {
    sheet.close(true);
    openGardenEditor(renderShop);
  } else if (pressed(e, 'data-enter3d')) {
    sheet.close(true);
    await enterGarden3D();
  } else if (pressed(e, 'data-farm')) openFarm();
  else if (pressed(e, 'data-land')) await buyLand(item.id, onChange);
}

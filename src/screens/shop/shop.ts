// The shop tab's entry, and what a press on it does.

import { host, pressed } from '../../base/dom.ts';
import { openGardenEditor } from '../../garden/editor.ts';
import { showSignup } from '../../signin/gate.ts';
import { sfx } from '../../ui/audio.ts';
import { checkIn } from '../../wallet/points.ts';
import { watchAd } from '../../wallet/watch-ad.ts';
import { setShopTab } from './choice.ts';
import { openItem } from './item-sheet.ts';
import { renderDaily, renderGrid, renderShop } from './view.ts';

export { openItem, renderShop };

const screen = host('screen-shop');

/** By the attribute that marks the button. */
const ACTS: Readonly<Record<string, (value: string, button: HTMLElement) => unknown>> = {
  'data-item': openItem,
  'data-edit-garden': () => openGardenEditor(renderShop),
  'data-ad': (_, button) => watchOneAd(button),
  'data-signup': () => showSignup(),
};

screen.addEventListener('click', (e) => {
  const chip = pressed(e, 'data-tab');
  if (chip?.el.matches('.chip')) return chooseTab(chip.value); // the app's root has this attribute too
  const reward = pressed(e, 'data-daily');
  if (reward) return void checkIn(reward.el).then(renderDaily);
  for (const [attribute, act] of Object.entries(ACTS)) {
    const press = pressed(e, attribute);
    if (!press) continue;
    sfx.ui();
    return void act(press.value, press.el);
  }
});

async function watchOneAd(button: HTMLElement): Promise<void> {
  button.toggleAttribute('disabled', true);
  await watchAd();
  button.toggleAttribute('disabled', false);
}

function chooseTab(id: string): void {
  sfx.tap();
  setShopTab(id);
  renderGrid();
  // The chips stick to the top, so the list may be scrolled far down: show the new one from its start.
  const covered = host('shopTabs').getBoundingClientRect().top - host('shopHead').getBoundingClientRect().bottom;
  screen.scrollTop -= Math.max(0, covered);
}

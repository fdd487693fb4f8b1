// The profile's garden card: the picture, the save-state line, and the rows for the farm and the visibility.

import { Auth } from '../../account/auth.ts';
import { $$, isRendered, put } from '../../base/dom.ts';
import { html, type Markup } from '../../base/html.ts';
import { enterGarden3D } from '../../garden/enter.ts';
import { Farm, type FarmSummary } from '../../garden/farm/farm.ts';
import { mins } from '../../garden/farm/texts.ts';
import { type GardenView, mountGardenView } from '../../garden/mini.ts';
import { watchGardenSync } from '../../garden/save-line.ts';
import { myGarden } from '../../garden/view-data.ts';
import type { User } from '../../net/routes.ts';
import { VIS_LABEL } from '../../social/visibility.ts';
import { icon } from '../../ui/icons.ts';
import { write } from '../../ui/write.ts';
import { nameHTML } from '../../wallet/cosmetics.ts';
import { Wallet } from '../../wallet/wallet.ts';

const CHEVRON = icon('chev', html`class="chev"`);

/** Builds the card's frame, and returns the function that draws it. `onResolved` runs after a conflict is resolved. */
export function mountGardenCard(card: HTMLElement, onResolved: () => void): (user: User) => void {
  put(
    card,
    html`<header></header>
      <div class="garden-stage">
        <div></div>
        <button type="button" class="garden-door" data-act="enter3d">${icon('play')}정원 들어가기</button>
      </div>
      <div class="profile-saved"></div>
      <button type="button" class="row" data-act="farm"></button>
      <button type="button" class="row" data-act="gvis"></button>`,
  );
  const [header, stage, saveLine, farmRow, visibilityRow] = $$(':scope > *', card);
  const showPicture = pictureIn($$('div', stage)[0]);

  watchGardenSync(saveLine, onResolved);
  // An invite may change the visibility without a redraw of the tab.
  Wallet.on(() => write(visibilityRow, visibilityHTML()));
  Farm.on((farm) => {
    if (!farm || !Auth.user || !isRendered(card)) return;
    write(farmRow, farmRowHTML(Auth.user));
    showPicture();
  });

  return (user) => {
    write(header, headerHTML(user));
    showPicture();
    write(farmRow, farmRowHTML(user));
    write(visibilityRow, visibilityHTML());
    visibilityRow.hidden = user.guest;
    void Farm.load();
  };
}

/**
 * Returns a function that shows the player's garden in `slot`. While the layout and the ground stay the same, the
 * picture is updated and not replaced: a new one starts in 2D again and builds its whole miniature anew.
 */
function pictureIn(slot: HTMLElement): () => void {
  let shown: { readonly key: string; readonly view: GardenView } | undefined;
  return () => {
    const data = myGarden();
    const key = JSON.stringify([Wallet.owner, data.garden, data.groundId]);
    if (key === shown?.key) return shown.view.update(data);
    shown?.view.dispose();
    const box = document.createElement('div');
    slot.replaceChildren(box);
    shown = { key, view: mountGardenView(box, data, { onTap: enterGarden3D }) };
  };
}

const headerHTML = ({ nick, guest }: User) => html`<h2>${nameHTML(nick)}의 정원</h2>
  ${!guest && html`<button type="button" class="btn small" data-act="invite">${icon('share')}초대하기</button>`}
  <button type="button" class="btn small" data-act="garden">${icon('edit')}꾸미기</button>`;

const visibilityHTML = () => html`${icon(Wallet.vis === 'public' ? 'globe' : 'lock')}<span>공개 범위</span>
  <b>${VIS_LABEL[Wallet.vis]}</b>${CHEVRON}`;

export function farmRowHTML({ guest }: User): Markup {
  const farm = Farm.summary();
  const label = farm ? `텃밭 ${farm.size}칸${farm.auto > 0 ? ` · 🤖 자동 ${mins(farm.auto)}` : ''}` : '텃밭';
  return html`<i aria-hidden="true">🌱</i><span>${label}</span>
    <b class="num ${farm?.ready ? 'ripe' : ''}">${guest ? '가입하면 쓸 수 있어요' : farmState(farm)}</b>${CHEVRON}`;
}

function farmState(farm: FarmSummary | null): string {
  if (!farm) return '열기';
  if (farm.ready) return `${farm.ready}칸 다 자람!`;
  return farm.empty === farm.size ? '빈 밭 · 심어 보세요' : `다음 수확 ${mins(farm.next)}`;
}

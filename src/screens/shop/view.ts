// Draws the shop tab. Each block is rewritten only when it has changed, which keeps the focus and the scroll positions.

import { Auth } from '../../account/auth.ts';
import { CHANNELS } from '../../ads/channels.ts';
import { $, $$, host, put } from '../../base/dom.ts';
import { html, type Markup } from '../../base/html.ts';
import { trAs } from '../../base/tr.ts';
import type { DollView } from '../../garden/3d/mini/doll-view.ts';
import { icon } from '../../ui/icons.ts';
import { write } from '../../ui/write.ts';
import { itemById, type ShopTab, TABS } from '../../wallet/items/index.ts';
import { myLook } from '../../wallet/look.ts';
import { dailyState, walletHTML } from '../../wallet/points.ts';
import { Wallet } from '../../wallet/wallet.ts';
import { attendanceBox } from './attendance.ts';
import { cards } from './cards.ts';
import { tab } from './choice.ts';
import { mountDoll } from './doll.ts';
import { myNick, preview } from './preview.ts';

/**
 * The frame is put in once, on the first call, and must be there before anything else since the
 * other hosts are inside it. Later calls only refill the blocks.
 */
export function renderShop(): void {
  const screen = host('screen-shop');
  if (!screen.firstElementChild) put(screen, frame());
  put(host('shopWallet'), walletHTML());
  write(host('shopEarn'), Auth.member ? html`${CHANNELS.rewarded && AD_CARD}` : GUEST_NOTE);
  renderDaily();
  renderGrid();
}

const frame = () => html`<div class="shop">
  <header class="title-bar"><h1>상점</h1><div id="shopWallet"></div></header>
  <div class="shop-top"><div id="shopDaily"></div><div id="shopEarn"></div></div>
  <header class="head" id="shopHead"><h2>${trAs('꾸미기', '꾸미기 아이템')}</h2><small>게임 결과에는 영향이 없어요</small></header>
  <div class="chips" id="shopTabs" role="group" aria-label="꾸미기">${TABS.map(
    ({ id, name }) => html`<button type="button" class="chip" data-tab="${id}">${name}</button>`,
  )}</div>
  <div class="shop-goods"><div id="shopExtra"></div><div id="shopGrid"></div></div>
  <footer class="caption">꾸미기 아이템은 모두 게임 포인트로 사요. 앱에는 유료 결제가 없어요.</footer>
</div>`;

const CHEVRON = icon('chev', html`class="chev"`);

const AD_CARD = html`<button type="button" class="row card" data-ad>
  ${icon('play')}<span><b>광고 보고 포인트 받기</b><small>짧은 광고 한 편 · 하루 몇 번까지</small></span>${CHEVRON}
</button>`;

const GUEST_NOTE = html`<div class="note-bar">
  ${icon('lock')}
  <div><small>꾸미기는 게임 포인트로 사요. 가입하면 포인트를 모을 수 있어요</small></div>
  <button type="button" class="link" data-signup>가입하기</button>
</div>`;

/**
 * Separate from renderShop() so that a check-in can refresh the attendance alone. Guests get an
 * empty block.
 */
export const renderDaily = (): void => write(host('shopDaily'), Auth.member ? attendanceBox(dailyState()) : html``);

/** The row above the cards of a tab. */
const EXTRA_ROWS: Partial<Record<ShopTab, Markup>> = {
  garden: html`<button type="button" class="row card" data-edit-garden>
    ${icon('edit')}<span><b>내 정원 꾸미기</b><small>산 아이템을 정원에 배치해 보세요</small></span>${CHEVRON}
  </button>`,
  char: html`<div class="row card shop-me">
    <div class="doll-box"></div>
    <span><b>내 캐릭터</b><small>3D 정원 · 프로필 미니어처 · 정원 구경에서 이 모습이에요 · 끌어서 돌려 보기</small></span>
  </div>`,
};

/** The doll of the character tab; null on the other tabs. */
let charView: DollView | null = null;

/**
 * Used for a change of tab as well as after a purchase, so it must leave alone what still fits.
 * The order matters: the old doll goes before its row is replaced, and the new one is mounted once
 * its row is there.
 */
export function renderGrid(): void {
  if (tab !== 'char') {
    charView?.dispose();
    // Cleared so that a return to the tab mounts a new doll in the new box and does not dress one
    // that is gone.
    charView = null;
  }
  markChip();
  // A tab's row is the same constant markup every time, so a redraw on the same tab leaves it, and
  // the canvas in it, untouched. A row with changing content would lose the doll.
  write(host('shopExtra'), EXTRA_ROWS[tab] ?? html``);
  write(host('shopGrid'), cards(tab));
  dressDoll();
}

function markChip(): void {
  const row = host('shopTabs');
  for (const chip of $$('.chip', row)) {
    const active = chip.dataset.tab === tab;
    // Read before the class is toggled. Only a chip that has just become active moves the row, so
    // a redraw does not undo the player's own scrolling.
    const isNew = active && !chip.classList.contains('active');
    chip.classList.toggle('active', active);
    chip.ariaPressed = String(active);
    // Centres the chip: at offset 500, 80 wide in a row of 360, it scrolls to 500 - 140 = 360. The
    // browser turns a negative result into 0.
    if (isNew) row.scrollLeft = chip.offsetLeft - (row.clientWidth - chip.offsetWidth) / 2;
  }
}

function dressDoll(): void {
  const box = $('.doll-box', host('shopExtra'));
  // Only the row of the character tab has this box, so on other tabs there is nothing to dress.
  if (!box) return;
  const hair = itemById(Wallet.equipped('c_hair'));
  // Put in only while there is no canvas, as it would replace the doll.
  if (hair && !$('canvas', box)) put(box, preview(hair, true)); // shown where there is no 3D
  const look = myLook(myNick());
  // An existing doll changes clothes in place, which spares building the 3D view again after each
  // purchase.
  if (charView) charView.setLook(look);
  else charView = mountDoll(box, look);
}

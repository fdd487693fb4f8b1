/*
 * Runs the sheet where a player places items, picks a ground and buys land. The layout lives in
 * the wallet: a press changes the wallet, and the `onContent` subscription then redraws the stage
 * and the trays from it. Only the selected item and the zoom belong to the open sheet. A single
 * click handler on the sheet's body serves all the parts, so they can be redrawn without new
 * listeners.
 */
import { $$, pressed } from '../base/dom.ts';
import { html, type Markup } from '../base/html.ts';
import { haptic } from '../base/native.ts';
import { fmtNum } from '../base/util.ts';
import { sfx } from '../ui/audio.ts';
import { icon } from '../ui/icons.ts';
import { redraw } from '../ui/redraw.ts';
import { sheet } from '../ui/sheet.ts';
import { toast } from '../ui/toast.ts';
import { pointIcon } from '../wallet/cosmetics.ts';
import { ITEMS } from '../wallet/items/index.ts';
import type { ItemOf } from '../wallet/items/item.ts';
import { GARDEN_MAX } from '../wallet/items/land.ts';
import { Wallet } from '../wallet/wallet.ts';
import { mountGarden } from './garden.ts';
import { goShop } from './gate.ts';
import { buyLand } from './land.ts';
import { watchGardenSync } from './save-line.ts';
import { spriteSVG } from './sprites.ts';
import { unzoomed } from './zoom.ts';

// The sheet in which the player arranges the garden. The wallet holds the layout and saves it.

const frame = () => html`<header class="garden-head">
    <h2>정원 꾸미기</h2>
    <p>아이템을 고르고 칸을 탭하면 놓여요. 놓인 아이템을 탭하면 다시 가방으로 돌아와요. 두 손가락으로 확대할 수 있어요.</p>
  </header>
  <div class="editor-stage"><div class="garden-box" data-part></div><div role="status" data-part></div></div>
  <section class="editor-section"><h3>정원 넓히기</h3><div class="editor-land card" data-part></div></section>
  <section class="editor-section"><h3>바닥</h3><div class="editor-tray" data-part></div></section>
  <section class="editor-section">
    <h3>내 아이템</h3>
    <button type="button" class="editor-more" data-shop>상점에서 더 사기${icon('chev')}</button>
    <div class="editor-tray" data-part></div>
  </section>
  <button type="button" class="btn primary wide" data-close>완료</button>`;

/** `onDone` runs whenever the sheet closes or is replaced. */
export function openGardenEditor(onDone?: () => void): void {
  // `onLeave` is wrapped in a function because `stopWatching` is declared further down; passing it
  // directly would read the constant before it is set and throw.
  const body = sheet.open(frame(), { onClose: onDone, onLeave: () => stopWatching() });
  // Matched by position to the `data-part` elements in `frame`, so a part added or moved there
  // must be added or moved here too.
  const [box, saveLine, land, grounds, items] = $$('[data-part]', body);
  // Created once for the sheet, so every draw hands `mountGarden` the same zoom object and not a
  // fresh one.
  const zoom = unzoomed();
  let selected: string | null = null;
  const stopWatching = Wallet.onContent(draw);

  function draw(): void {
    mountGarden(box, Wallet.garden(), Wallet.equipped('ground'), { edit: true, zoom });
    redraw(land, landTray());
    redraw(grounds, groundTray());
    redraw(items, itemTray(selected));
  }

  const presses: Readonly<Record<string, (value: string) => void>> = {
    'data-tile': (cell) => tapTile(Number(cell), selected),
    'data-land': (id) => void buyLand(id),
    'data-item'(id) {
      // Pressing the selected item again clears the selection. The wallet knows nothing of this
      // variable, so the handler has to call `draw` itself, unlike the one for grounds.
      selected = selected === id ? null : id;
      sfx.tap();
      draw();
    },
    'data-ground'(id) {
      Wallet.equip(id);
      sfx.tap();
    },
    'data-shop': () => goShop(),
  };
  body.onclick = (e) => {
    for (const [mark, act] of Object.entries(presses)) {
      const press = pressed(e, mark);
      if (press) return act(press.value);
    }
  };
  watchGardenSync(saveLine, () => openGardenEditor(onDone));
  draw();
}

/** Takes a tile's item back, or puts the selected one on an empty tile. */
function tapTile(cell: number, selected: string | null): void {
  // A taken tile wins over the selection: tapping it takes the item back and does not swap in the
  // selected one.
  const isTaken = Boolean(Wallet.garden().tiles[cell]);
  if (!isTaken && !selected) toast('아래에서 놓을 아이템을 먼저 골라 주세요');
  else if (!Wallet.place(cell, isTaken ? null : selected)) toast('남은 개수가 없어요. 상점에서 더 살 수 있어요');
  else {
    // Reached only when `Wallet.place` has accepted the change, so a refused placement gives no
    // sound or vibration.
    sfx[isTaken ? 'flip' : 'drop']();
    haptic('light');
  }
}

function landTray(): Markup {
  const side = Wallet.size();
  // The first unowned land in catalogue order, so the order of ITEMS decides what is offered. Once
  // all are owned this is undefined, and no button is offered.
  const next = ITEMS.filter((item) => item.slot === 'land').find(({ id }) => !Wallet.owns(id));
  const offer =
    next?.price &&
    html`<button type="button" class="btn num" data-land="${next.id}">
      <b>${next.data.n}×${next.data.n}</b>${pointIcon(12)}<span>${fmtNum(next.price.p)}</span>
    </button>`;
  return html`<div>
      <b class="num">지금 ${side}×${side}</b>
      <small class="caption">${side >= GARDEN_MAX ? '가장 넓은 정원이에요' : '넓힐수록 주민이 늘어나요'}</small>
    </div>${offer}`;
}

const groundTray = () =>
  html`${ITEMS.filter((item) => item.slot === 'ground').map((item) => Wallet.owns(item.id) && groundButton(item))}`;

/**
 * The ground colour starts at 55%, the same point where the sky ends, which gives the swatch a
 * sharp horizon instead of a blend.
 */
const groundButton = ({ id, name, data: { sky, top } }: ItemOf<'ground'>) =>
  html`<button type="button" data-ground="${id}" aria-pressed="${String(id === Wallet.equipped('ground'))}">
    <i class="editor-swatch" style="background:linear-gradient(${sky[0]}, ${sky[1]} 55%, ${top[0]} 55%)"></i>
    <span>${name}</span>
  </button>`;

function itemTray(selected: string | null): Markup {
  const owned = ITEMS.filter((item) => item.slot === 'garden').filter(({ id }) => Wallet.owns(id));
  if (!owned.length) return html`<p class="caption">아직 정원 아이템이 없어요. 상점에서 골라 보세요!</p>`;
  // `spare` is held at zero or above because a negative number is truthy and would lose the
  // `empty` class. An item with none left can still be selected; placing it is what fails.
  return html`${owned.map(({ id, name, data }) => {
    const spare = Math.max(0, Wallet.spare(id));
    return html`<button type="button" class="${!spare && 'empty'}" data-item="${id}" aria-pressed="${String(id === selected)}">
      ${spriteSVG(data.art, 44)}<span>${name}</span><small class="num">${spare}/${Wallet.count(id)}</small>
    </button>`;
  })}`;
}

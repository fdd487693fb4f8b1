/*
 * Shows how far the garden has been saved, and offers a choice when layouts conflict.
 * `watchGardenSync` draws the line at once and again on wallet changes; `gardenSyncHTML` picks
 * look and text by the wallet's state, with `refusalText` wording the `items` state from the
 * wallet's error.
 */
import { pressed } from '../base/dom.ts';
import { html, type Markup } from '../base/html.ts';
import { icon } from '../ui/icons.ts';
import { redraw } from '../ui/redraw.ts';
import type { GardenState } from '../wallet/garden-state.ts';
import { itemById } from '../wallet/items/index.ts';
import { Wallet } from '../wallet/wallet.ts';
import { openGardenConflict } from './conflict.ts';

// The line that says how far the garden has been saved.

const ICONS = { ok: 'check', wait: 'clock', bad: 'info' } as const;
type Line = readonly [look: keyof typeof ICONS, text: string];

/**
 * `items` is left out because its text depends on the error. The `Record` type makes the compiler
 * demand a line for each other state.
 */
const SYNC_TEXT: Readonly<Record<Exclude<GardenState, 'items'>, Line>> = {
  local: ['ok', '이 기기에 저장했어요 · 가입하면 다른 기기에서도 이어서 꾸밀 수 있어요'],
  saved: ['ok', '정원을 서버에 저장했어요'],
  waiting: ['wait', '이 기기에 저장했어요 · 서버와 맞춘 뒤 정원에 반영해요'],
  pending: ['wait', '이 기기에 저장했어요 · 곧 정원에 반영해요'],
  saving: ['wait', '정원을 서버에 저장하는 중…'],
  offline: ['wait', '이 기기에 저장했어요 · 연결되면 정원에 반영해요'],
  nostore: ['bad', '저장 공간이 부족해요 · 지금 편집 내용은 아직 저장되지 않았어요'],
  conflict: ['bad', '다른 기기에서 정원이 바뀌었어요 · 어느 배치를 쓸지 골라 주세요'],
};

function gardenSyncHTML(): Markup {
  const state = Wallet.gardenState();
  const [look, text]: Line =
    state === 'items' ? ['bad', `${refusalText()} · 이 기기 배치는 그대로 있어요`] : SYNC_TEXT[state];
  return html`<div class="garden-sync ${look}">
    ${icon(ICONS[look])}<p>${text}</p>
    ${state === 'conflict' && html`<button type="button" class="link" data-conflict>고르기</button>`}
  </div>`;
}

function refusalText(): string {
  const { code, items = [], msg } = Wallet.gardenErr ?? {};
  if (code !== 'items') return msg || '정원을 저장하지 못했어요';
  // An unknown id stands for itself, and an empty list drops the parentheses.
  const names = items.map((id) => itemById(id)?.name ?? id).join(', ');
  return `아직 확인되지 않은 아이템이 있어 서버에 저장하지 못했어요${names && ` (${names})`} · 그 아이템을 빼거나 잠시 뒤 다시 열어 주세요`;
}

/** Keeps the line in `box` up to date while the box is in the page. `onConflict` runs after a conflict is resolved. */
export function watchGardenSync(box: HTMLElement, onConflict?: () => void): void {
  // The first change after the box has left the page ends the subscription, so putting the box
  // back needs a new call.
  const off = Wallet.on(() => (box.isConnected ? redraw(box, gardenSyncHTML()) : off()));
  redraw(box, gardenSyncHTML());
  // The handler sits on the box, so it outlives redraws of the button, and a repeated call
  // replaces it instead of adding a second.
  box.onclick = (e) => {
    if (pressed(e, 'data-conflict')) openGardenConflict(onConflict);
  };
}

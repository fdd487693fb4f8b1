// The full-page layer of the walkable view: its markup, and the parts that the view writes to.

import { $$, put } from '../../../base/dom.ts';
import { html } from '../../../base/html.ts';
import { trAs } from '../../../base/tr.ts';

/**
 * The order counts: keys 1 to 4 pick by position, so 2 gives ❤️. A click passes on the button's
 * text content, so a button may hold nothing but its emoji.
 */
export const EMOTES = ['👋', '❤️', '😄', '👏'];

/**
 * The keys named here are handled in `onKeyDown`, so a change there has to be repeated in this
 * text.
 */
const HINT = html`
  <p><b>${trAs('이동', '정원에서 이동')}</b> 왼쪽 패드 · PC는 WASD/방향키</p>
  <p><b>둘러보기</b> 화면 끌기 · 두 손가락/휠 = 확대 · 축소</p>
  <p><b>3인칭</b>에서는 바닥을 누르면 그곳으로 걸어가요</p>
  <p><b>이용</b> 가까이 가면 뜨는 초록 버튼 · E 키</p>
  <p><b>점프</b> 오른쪽 아래 [점프] · 스페이스</p>
  <p><b>시점</b> 위 [1인칭] 버튼 · V 키</p>
  <small>꾸미기는 프로필의 [꾸미기]에서 · 친구와 같이 놀기는 다음 업데이트에서</small>
  <small>(눌러서 닫기)</small>`;

/**
 * `addOverlay` finds these elements by their `g3d-` class or `data-press` value, so a rename here
 * must be made there too. The hint carries `data-press` on its outer element, so a click anywhere
 * in its text closes it.
 */
const MARKUP = html`
  <canvas></canvas>
  <div class="g3d-top">
    <button data-press="back"></button>
    <h2 class="g3d-crumb"></h2>
    <button data-press="quality"></button>
    <button data-press="view"></button>
    <button data-press="reset" aria-label="시점 원위치">⟲</button>
  </div>
  <div class="g3d-pad"><i></i></div>
  <div class="g3d-side">
    <div class="g3d-emotes" hidden>${EMOTES.map((emoji) => html`<button data-press="emote">${emoji}</button>`)}</div>
    <button data-press="emotes" aria-label="감정 표현">😊</button>
    <button data-press="act" hidden></button>
    <button data-press="jump" aria-label="점프">점프</button>
  </div>
  <div class="g3d-panel" tabindex="-1" hidden>
    <button data-press="closePanel" aria-label="닫기">✕</button>
    <div class="g3d-farm"></div>
  </div>
  <div class="g3d-toast" role="status"></div>
  <div class="g3d-hint" data-press="hint">${HINT}</div>
  <div class="g3d-fade"></div>`;

/** The values of `data-press`. */
export type Press = 'back' | 'quality' | 'view' | 'reset' | 'emote' | 'emotes' | 'act' | 'jump' | 'closePanel' | 'hint';

/** Builds the layer at the end of the page. It stays transparent until it gets the class `show`. */
export function addOverlay() {
  const root = document.createElement('div');
  root.className = 'g3d';
  root.setAttribute('role', 'dialog');
  root.setAttribute('aria-modal', 'true');
  root.setAttribute('aria-label', '3D 정원');
  put(root, MARKUP);
  document.body.append(root);

  const part = (name: string) => $$(`.g3d-${name}`, root)[0];
  // The attribute must match in full, so 'emote' does not find the 'emotes' button. Only the first
  // match is returned, which is why the four emote buttons have no entry below.
  const control = (press: Press) => $$(`[data-press="${press}"]`, root)[0];
  return {
    root,
    canvas: $$<HTMLCanvasElement>('canvas', root)[0],
    crumb: part('crumb'),
    pad: part('pad'),
    emotes: part('emotes'),
    panel: part('panel'),
    farm: part('farm'),
    toast: part('toast'),
    fade: part('fade'),
    back: control('back'),
    quality: control('quality'),
    view: control('view'),
    act: control('act'),
    jump: control('jump'),
    hint: control('hint'),
  };
}
/**
 * Derived from the returned object, so a part added there is known to the rest of the view at
 * once.
 */
export type Overlay = ReturnType<typeof addOverlay>;

// One opening of the walkable garden: its spaces, the actions that they offer, and the frame loop.

import { put } from '../../../base/dom.ts';
import { type Content, html } from '../../../base/html.ts';
import { storage } from '../../../base/store.ts';
import { sleep } from '../../../base/util.ts';
import { guardSecondTap, TAP_REACH } from '../../../ui/second-tap.ts';
import { lookFrom } from '../../../wallet/look.ts';
import type { FarmPanel } from '../../farm/panel.ts';
import type { GardenViewData } from '../../view-data.ts';
import { type Doll, makeDoll } from '../doll/doll.ts';
import { poseDoll } from '../doll/pose.ts';
import { makeTextures } from '../kit.ts';
import { spriteTextures } from '../sprite-textures.ts';
import { BUILD } from '../world/build.ts';
import type { GardenSpace, SpaceContext, SpaceId } from '../world/space.ts';
import { groundAt, resetCamera, updateCamera } from './camera.ts';
import type { Overlay } from './overlay.ts';
import { arrive, HALF_BODY, lie, nearTrigger, type Offer, ride, sit, updateMe, walkTo } from './player.ts';
import { chooseNextQuality, LEVELS } from './quality.ts';
import type { Stage } from './stage.ts';
import { newState, VIEW_KEY } from './state.ts';

export interface OpenData extends GardenViewData {
  /** The garden's name in the breadcrumb. Default: "내 정원". */
  readonly title?: Content;
  /** Opens an item in the shop, after the view has closed. */
  readonly onShop?: (itemId: string) => void;
  readonly onClose?: () => void;
  /** The view has closed itself, because its WebGL context was lost and not restored. */
  readonly onFail?: () => void;
}

/** The longest step in seconds. A slower device plays in slow motion. */
const MAX_STEP = 0.05;
const TOAST_SECONDS = 2.6;
/** The screen has faded to black after this time. */
const FADE_MS = 300;
/** The garden's board and paths lie a little above the lawn, and the doll's soles would vanish in them. */
const GARDEN_FLOOR = 0.035;

function animate({ bob, upd, flows }: GardenSpace, dt: number, t: number): void {
  for (const { o, y, k } of bob) o.position.y = y + 0.12 * Math.sin(2.2 * t + k);
  for (const update of upd) update(dt, t);
  for (const { t: texture, x, y } of flows) {
    texture.offset.set((texture.offset.x + x * dt) % 1, (texture.offset.y + y * dt) % 1);
  }
}

export class View {
  readonly state = newState();
  readonly ui: Overlay;
  readonly stage: Stage;
  readonly doll: Doll;
  readonly ctx: SpaceContext;
  space: GardenSpace;

  readonly #data: OpenData;
  readonly #close: () => void;
  readonly #pictures = spriteTextures();
  #panel: FarmPanel | null = null;
  /** The view's time at which the toast hides. */
  #toastUntil = 0;
  /** The label last written to the action button, whose own text may have been translated since. */
  #offered = '';
  #disposed = false;

  /** Enters the garden. `close` is called when the player leaves the view. */
  constructor(data: OpenData, ui: Overlay, stage: Stage, close: () => void) {
    this.#data = data;
    this.#close = close;
    this.ui = ui;
    this.stage = stage;
    this.doll = makeDoll(data.look ?? lookFrom({}, data.nick), data.nick || '나');
    stage.scene.add(this.doll.g);
    this.ctx = this.#context();
    this.#applyQuality();
    this.#applyView();
    this.space = this.#enter('garden', 'start');
    if (matchMedia('(prefers-reduced-motion: reduce)').matches) this.state.intro = 0;
  }

  #context(): SpaceContext {
    const { garden, groundId, fac = [], farm } = this.#data;
    const { state, stage } = this;
    return {
      garden,
      groundId,
      fac,
      farm,
      q: state.q,
      aniso: stage.anisotropy,
      tx: makeTextures(stage.anisotropy, LEVELS[state.q].textures),
      tex: this.#pictures.tex,
      go: (id, from) => this.#go(id, from),
      shop: (itemId) => this.#shop(itemId),
      sit: (seat) => sit(state, seat),
      lie: (bed) => lie(state, bed),
      ride: (curve) => ride(state, curve),
      farmPanel: () => this.#openPanel(),
      farmHarvest: () => this.#harvest(),
    };
  }

  #enter(id: SpaceId, from: string): GardenSpace {
    const space = BUILD[id](this.ctx);
    this.stage.show(space);
    arrive(this.state, space, from);
    resetCamera(this.state, space);

    const home = this.#data.title ?? '내 정원';
    put(this.ui.crumb, id === 'garden' ? home : html`<span>${home}</span> › <span>${space.name}</span>`);
    this.ui.back.textContent = id === 'garden' ? '◀ 나가기' : '◀ 정원으로';
    return space;
  }

  /** Runs `work`, unless a change of space or a harvest is under way. */
  async #whenIdle(work: () => Promise<void>): Promise<void> {
    if (this.state.busy) return;
    this.state.busy = true;
    try {
      await work();
    } finally {
      this.state.busy = false;
    }
  }

  #go(id: SpaceId, from: string): void {
    void this.#whenIdle(async () => {
      this.ui.fade.classList.add('show');
      await sleep(FADE_MS);
      if (this.#disposed) return;
      this.space.off?.();
      this.stage.clear(this.#pictures.all());
      this.space = this.#enter(id, from);
      this.ui.fade.classList.remove('show');
      // A second press would lead straight back, as the way out lies beside the way in.
      guardSecondTap(TAP_REACH);
      await sleep(FADE_MS);
    });
  }

  #harvest(): void {
    void this.#whenIdle(async () => {
      // The app's toast lies below this layer, so errors go to the view's too.
      const reply = await this.#data.farm?.harvest(this.toast);
      if (reply) this.toast(reply.msg);
    });
  }

  #shop(itemId: string): void {
    const { onShop } = this.#data;
    if (onShop) {
      this.#close();
      onShop(itemId);
    } else {
      this.toast('상점 › 정원에서 지을 수 있어요');
    }
  }

  #openPanel(): void {
    const { farm } = this.#data;
    if (this.#panel || !farm) return;
    guardSecondTap(); // the panel appears where its button is
    this.ui.panel.hidden = false;
    this.#panel = farm.panel(this.ui.farm, { toast: this.toast, onShop: this.ctx.shop });
    this.ui.panel.focus();
  }

  closePanel(): void {
    guardSecondTap();
    if (this.ui.panel.contains(document.activeElement)) this.ui.root.focus();
    this.#panel?.dispose();
    this.#panel = null;
    this.ui.panel.hidden = true;
  }

  back(): void {
    if (this.#panel) this.closePanel();
    else if (this.space.id === 'garden') this.#close();
    else this.#go('garden', this.space.id);
  }

  readonly toast = (text: string): void => {
    this.ui.toast.textContent = text;
    this.ui.toast.classList.add('show');
    this.#toastUntil = this.state.t + TOAST_SECONDS;
  };

  offer(): Offer | null {
    return this.#panel ? null : nearTrigger(this.state, this.space.trig);
  }

  /** Walks to the ground that is seen at (x, y) of the picture, each from -1 to 1. */
  tapAt(x: number, y: number): void {
    const { state, stage, space } = this;
    if (state.view === '1p' || state.curve) return;
    const target = groundAt(stage.camera, x, y);
    if (target && !walkTo(state, space, target)) this.toast('그곳으로는 갈 수 없어요');
  }

  switchQuality(): void {
    this.state.q = chooseNextQuality(this.state.q);
    this.#applyQuality();
    const { name, shadows } = LEVELS[this.state.q];
    this.toast(shadows ? name : `${name} · 그림자 끔 (배터리 아낌)`);
  }

  #applyQuality(): void {
    this.stage.applyQuality(this.state.q);
    this.ui.quality.textContent = LEVELS[this.state.q].name;
    this.resize();
  }

  switchView(): void {
    this.state.view = this.state.view === '3p' ? '1p' : '3p';
    storage.write(VIEW_KEY, this.state.view);
    this.#applyView();
  }

  #applyView(): void {
    const isFirstPerson = this.state.view === '1p';
    this.doll.g.visible = !isFirstPerson;
    this.ui.view.textContent = isFirstPerson ? '3인칭' : '1인칭';
    this.ui.view.classList.toggle('active', isFirstPerson);
  }

  resize(): void {
    this.stage.resize(this.ui.root.clientWidth, this.ui.root.clientHeight);
  }

  /** Advances the view by the seconds since the last frame, and draws it. */
  frame(elapsed: number): void {
    const { state, space, stage, doll } = this;
    const dt = Math.min(elapsed, MAX_STEP);
    state.t += dt;

    const { moving, tangent, splashed } = updateMe(state, space, dt);
    if (splashed) this.toast('풍덩! 🌊');
    this.#placeDoll();
    poseDoll(doll, state.st, dt, moving, LEVELS[state.q].shadows);
    animate(space, dt, state.t);
    updateCamera(state, stage.camera, space, dt, tangent);
    this.#showOffer();
    if (state.t >= this.#toastUntil) this.ui.toast.classList.toggle('show', false);
    stage.draw();
  }

  #placeDoll(): void {
    const { pos, baseY, jy, ry, st } = this.state;
    const { g, blob } = this.doll;
    const lies = st === 'lie';
    const floor = this.space.id === 'garden' ? GARDEN_FLOOR : 0;
    g.position.set(pos.x, floor + baseY + jy, lies ? pos.z + HALF_BODY : pos.z);
    g.rotation.set(lies ? -Math.PI / 2 : 0, ry, 0);
    blob.position.y = -jy; // the shadow stays on the ground
  }

  #showOffer(): void {
    const text = this.offer()?.label() ?? '';
    if (text === this.#offered) return;
    this.#offered = this.ui.act.textContent = text;
    this.ui.act.hidden = !text;
  }

  dispose(): void {
    this.#disposed = true;
    this.space.off?.();
    this.closePanel();
    for (const picture of this.#pictures.all()) picture.dispose();
    this.ctx.tx.dispose();
  }
}

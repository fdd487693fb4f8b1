import { memberLogin } from '../../account/ask.ts';
import { $, $$, pressed, put } from '../../base/dom.ts';
import { html, type Markup } from '../../base/html.ts';
import { patch } from '../../base/util.ts';
import type { FarmState } from '../../net/routes.ts';
import { showSignup } from '../../signin/gate.ts';
import { keepFocus } from '../../ui/focus.ts';
import { guardSecondTap, TAP_REACH } from '../../ui/second-tap.ts';
import { sheet } from '../../ui/sheet.ts';
import { toast as appToast } from '../../ui/toast.ts';
import { goShop } from '../gate.ts';
import { boost, clear, harvest, plant, sell } from './actions.ts';
import { Farm, type Toast } from './farm.ts';
import { type Choice, countdowns, farmPanel, guestPanel, nextFarm, waitingPanel } from './panel-view.ts';
import { cropById, FARM } from './rules.ts';

// The farm panel's life: presses, redraws and the countdown. It stands in a sheet, or inside the 3D garden.

export interface PanelOptions {
  /** Called after each redraw that a change of the farm caused. */
  readonly onChange?: (farm: FarmState | null) => void;
  /** Opens an item in the shop. */
  readonly onShop?: (item: string) => void;
  readonly toast?: Toast;
}
export interface FarmPanel {
  dispose(): void;
}

interface Panel extends Choice, Required<Pick<PanelOptions, 'onShop' | 'toast'>> {
  readonly el: HTMLElement;
  /** An action is running. */
  busy: boolean;
  /** The number of ripe plots at the last full redraw. */
  ripe: number;
  disposed: boolean;
}

const TICK_MS = 1000;

export function openFarm(): void {
  let panel: FarmPanel | undefined;
  const body = sheet.open(html`<div></div>`, { style: '--c1:var(--mint)', onClose: () => panel?.dispose() });
  panel = mountFarm($$('div', body)[0]);
}

export function mountFarm(el: HTMLElement, { onChange, onShop = goShop, toast }: PanelOptions = {}): FarmPanel {
  const panel: Panel = {
    el,
    onShop,
    // A reply may come after the panel and its own toast have gone.
    toast: (text) => (toast && !panel.disposed ? toast(text) : appToast(text)),
    pick: null,
    grow: null,
    all: true,
    busy: false,
    ripe: -1,
    disposed: false,
  };
  const onClick = (e: Event) => {
    const [verb, value] = pressed(e, 'data-do')?.value.split(':') ?? [];
    if (verb && !panel.busy) PRESSES[verb](panel, value);
  };
  const timer = setInterval(() => (el.isConnected ? tick(panel) : dispose()), TICK_MS);
  const off = Farm.on((farm) => {
    draw(panel);
    onChange?.(farm);
  });
  function dispose(): void {
    panel.disposed = true;
    clearInterval(timer);
    off();
    el.removeEventListener('click', onClick);
  }

  el.addEventListener('click', onClick);
  draw(panel);
  void Farm.load();
  return { dispose };
}

function content(panel: Panel): Markup {
  if (!memberLogin()) return guestPanel();
  return Farm.data ? farmPanel(Farm.data, Farm.now(), panel) : waitingPanel(Farm.error);
}

/** Redraws everything, keeping the scroll position and the keyboard focus. */
function draw(panel: Panel): void {
  if (panel.disposed) return;
  const { el, busy } = panel;
  const { scrollTop } = el;
  panel.ripe = Farm.summary()?.ready ?? -1;
  keepFocus(el, () => {
    put(el, html`<div class="farm" aria-busy="${String(busy)}">${content(panel)}</div>`);
    drawCountdowns(el); // before the focus causes a layout: without these texts the panel is shorter, and scrolls
    el.scrollTop = scrollTop;
  });
}

function drawCountdowns(el: HTMLElement): void {
  if (!Farm.data) return;
  const texts = countdowns(Farm.data, Farm.now());
  for (const label of $$('[data-countdown]', el)) {
    const text = texts[label.dataset.countdown ?? ''];
    if (label.dataset.text === text) continue; // not `textContent`, which the English edition rewrites
    label.dataset.text = text;
    label.textContent = text;
  }
}

function tick(panel: Panel): void {
  const summary = Farm.summary();
  if (!summary) return;
  const hasAutoEnded = Farm.data?.auto.on && !summary.auto;
  // While automatic farming runs, the server has harvested what has just ripened.
  if (hasAutoEnded || (summary.auto && summary.ready > panel.ripe)) void Farm.load();
  if (hasAutoEnded || summary.ready !== panel.ripe) draw(panel);
  else drawCountdowns(panel.el);
}

function choose(panel: Panel, choice: Partial<Choice>): void {
  guardSecondTap(); // the choices appear or go, and what lies below moves
  patch(panel, { pick: null, grow: null, ...choice });
  draw(panel);
  $('.farm-choice', panel.el)?.scrollIntoView({ block: 'nearest', behavior: 'smooth' });
}

/** Runs one action at a time, with the panel dimmed meanwhile. */
async function run(panel: Panel, action: (toast: Toast) => Promise<void>): Promise<void> {
  guardSecondTap(); // the next crop may move under the finger
  panel.busy = true;
  draw(panel);
  try {
    await action(panel.toast);
  } finally {
    panel.busy = false;
    draw(panel);
    guardSecondTap(TAP_REACH);
  }
}

function slotsToPlant({ all, pick }: Choice, { size, plots }: FarmState): number[] {
  const empty = Array.from({ length: size }, (_, slot) => slot).filter((slot) => !plots.some((p) => p.slot === slot));
  return empty.filter((slot) => all || slot === pick);
}

/** By the verb of `data-do`. */
const PRESSES: Readonly<Record<string, (panel: Panel, value?: string) => unknown>> = {
  signup() {
    sheet.close();
    showSignup();
  },
  retry: () => Farm.load(),
  all: (panel) => patch(panel, { all: !panel.all }),
  pick: (panel, slot) => choose(panel, { pick: Number(slot) }),
  grow: (panel, slot) => choose(panel, { grow: Number(slot) }),
  cancel: (panel) => choose(panel, {}),
  expand(panel) {
    const next = nextFarm(Farm.data?.size ?? FARM.base);
    if (next) panel.onShop(next.id);
  },
  plant(panel, id) {
    const crop = cropById(id);
    if (!crop || !Farm.data) return;
    const slots = slotsToPlant(panel, Farm.data);
    panel.pick = null;
    return run(panel, (toast) => plant(crop, slots, toast));
  },
  clear(panel, slot) {
    panel.grow = null;
    return run(panel, (toast) => clear(Number(slot), toast));
  },
  harvest: (panel, slot) => run(panel, (toast) => harvest(slot ? Number(slot) : undefined, toast)),
  sell: (panel, crop) => run(panel, (toast) => sell(crop, toast)),
  boost: (panel) => run(panel, boost),
};

import { $, $$, put } from '../base/dom.ts';
import type { GardenLayout } from '../base/terms.ts';
import { NPCS } from './art/residents.ts';
import { tileXY } from './board.ts';
import { type Mover, moversOf } from './movers.ts';
import { standing } from './picture.ts';

// Brings a mounted 2D garden to life: adds its residents, moves the sprites, and keeps the nearer ones in front.

/** In seconds. */
const MAX_STEP = 0.05;
const SORT_EVERY = 0.25;

interface Figure {
  readonly el: SVGElement;
  /** The height of its tile's centre; a mover's own place counts instead. */
  readonly y: number;
  readonly mover?: Mover;
}

/** Runs until the picture leaves the page. */
export function wander(box: HTMLElement, garden: GardenLayout): void {
  const layer = $<SVGElement>('.garden-sprites', box);
  if (!layer || matchMedia('(prefers-reduced-motion: reduce)').matches) return;
  const movers = moversOf(garden);
  if (!movers.length) return;
  addResidents(layer, movers, garden.n);
  const figures = $$<SVGElement>('[data-cell]', layer).map((el): Figure => {
    const cell = Number(el.dataset.cell);
    return { el, y: tileXY(garden.n, cell)[1], mover: movers.find(({ home }) => home === cell) };
  });

  let last: number | undefined;
  let sortIn = 0;
  requestAnimationFrame(function frame(time) {
    if (!layer.isConnected) return;
    requestAnimationFrame(frame);
    const dt = Math.min((time - (last ?? time)) / 1000, MAX_STEP);
    last = time;
    if (document.hidden) return;
    for (const figure of figures) move(figure, dt);
    sortIn -= dt;
    if (sortIn > 0) return;
    sortIn = SORT_EVERY;
    sortByDepth(layer, figures);
  });
}

function addResidents(layer: SVGElement, movers: readonly Mover[], n: number): void {
  for (const { role, home } of movers) {
    if (!role) continue;
    const parsed = layer.cloneNode() as SVGElement;
    put(parsed, standing(NPCS[role], role, n, home));
    layer.append(...parsed.children);
  }
}

function move({ el, mover }: Figure, dt: number): void {
  if (!mover) return;
  mover.advance(dt);
  const transform = `translate(${mover.at.map((value) => value.toFixed(1)).join(' ')})${mover.mirrored ? ' scale(-1 1)' : ''}`;
  if (transform !== el.getAttribute('transform')) el.setAttribute('transform', transform);
}

/** Reinserts only the movers that are out of place. */
function sortByDepth(layer: SVGElement, figures: Figure[]): void {
  const depth = ({ y, mover }: Figure) => mover?.at[1] ?? y;
  figures.sort((a, b) => depth(a) - depth(b));
  let next: Element | null = null;
  for (const { el, mover } of figures.toReversed()) {
    if (mover && el.nextElementSibling !== next) reinsert(layer, el, next);
    next = el;
  }
}

/** Inserting an element restarts its CSS animation, which would show as a jump: the old start time is carried over. */
function reinsert(layer: SVGElement, el: SVGElement, before: Element | null): void {
  const startTime = el.getAnimations({ subtree: true })[0]?.startTime ?? null;
  layer.insertBefore(el, before);
  if (startTime !== null) for (const animation of el.getAnimations({ subtree: true })) animation.startTime = startTime;
}

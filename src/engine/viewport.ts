// Fits the game's frame onto the canvas. A game never gets less than the minimum playfield: in a smaller window, such as
// a phone on its side, the frame keeps that size in layout pixels and is drawn scaled down and centred.

import { patch } from '../base/util.ts';
import { measureStage, runtime, stage, turnMatch } from './runtime.ts';
import type { PointerAt } from './stage.ts';

/** The least `E.W`, and the least `E.bottom - E.top`. */
export const MIN_PLAYFIELD = { w: 300, h: 420 } as const;
/** Keeps the scale positive in a collapsed window, where the HUD alone takes all the height. */
const MIN_SCALE = 0.1;

// In pixels of the page.
const GAP_BELOW_HUD = 10;
const GAP_AT_BOTTOM = 12;
/** Stands in for the HUD's height while no game is open. */
const IDLE_HUD = 70;

/** Height taken from the playfield by the net bar of a turn match, in layout pixels. */
const NET_BAR = 44;

export const viewport = {
  /** Pixels of the page per layout pixel; 1 unless the window is too small. */
  scale: 1,
  /** The unused strip on each side of the frame, in layout pixels. */
  margin: 0,
};

/** Measures the page, then sets the canvas transform and the sizes that games read from `E`. */
export function fitViewport(): void {
  const page = measureStage();
  const above = (runtime.game ? page.hudBottom : page.safeTop + IDLE_HUD) + GAP_BELOW_HUD;
  const below = page.safeBottom + GAP_AT_BOTTOM;
  const netBar = turnMatch() ? NET_BAR : 0;
  const fitting = Math.min(page.w / MIN_PLAYFIELD.w, (page.h - above - below) / (MIN_PLAYFIELD.h + netBar));
  const scale = Math.max(MIN_SCALE, Math.min(1, fitting));

  // The frame does not grow wider as it shrinks: a wider field would be another game, and records must compare.
  const W = Math.max(page.w, MIN_PLAYFIELD.w);
  const dpr = page.dpr * scale;
  const marginPixels = Math.max(0, Math.round((page.w * page.dpr - W * dpr) / 2));
  patch(viewport, { scale, margin: marginPixels / dpr });
  stage.c.setTransform(dpr, 0, 0, dpr, marginPixels, 0);

  const top = Math.round(above / scale) + netBar;
  const bottom = Math.max(top + MIN_PLAYFIELD.h, (page.h - below) / scale);
  patch(runtime, {
    W,
    H: bottom + below / scale,
    dpr,
    top,
    bottom,
    netBarY: top - netBar + 2,
    safeTop: page.safeTop / scale,
    safeBottom: page.safeBottom / scale,
  });
}

/** A pointer's position in the layout pixels of the frame. */
export const inFrame = ({ x, y }: PointerAt): { x: number; y: number } => ({
  x: x / viewport.scale - viewport.margin,
  y: y / viewport.scale,
});

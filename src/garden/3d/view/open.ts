// Opens and closes the walkable 3D garden. At most one view exists at a time.

import { API } from '../../../base/config.ts';
import { onBack } from '../../../base/native.ts';
import { patch } from '../../../base/util.ts';
import { holdFocus } from '../../../ui/focus.ts';
import { webgl2 } from '../../webgl.ts';
import { followControls } from './controls.ts';
import { addOverlay, type Overlay } from './overlay.ts';
import { Stage } from './stage.ts';
import { type OpenData, View } from './view.ts';

/** The layer has faded out after this time. */
const FADE_OUT_MS = 250;
/** Without its WebGL context the view is black. It waits this long, on its own clock, for the browser to restore it. */
const RESTORE_SECONDS = 2;

/** Aborting it closes the view that is open. */
let opened: AbortController | null = null;

export function closeGarden3D(): void {
  const closing = opened;
  opened = null;
  closing?.abort();
}

/** Returns false when the device cannot draw the garden. A view that is already open stays as it is. */
export function openGarden3D(data: OpenData): boolean {
  if (opened) return true;
  if (!webgl2()) return false;
  const ui = addOverlay();
  let stage: Stage | undefined;
  try {
    stage = new Stage(ui.canvas);
    run(new View(data, ui, stage, closeGarden3D), data);
    return true;
  } catch (error) {
    ui.root.remove();
    if (!stage) return false;
    stage.dispose();
    throw error;
  }
}

function run(view: View, { onClose, onFail }: OpenData): void {
  const { ui, stage } = view;
  opened = new AbortController();
  const { signal } = opened;
  followControls(view, signal);
  const releaseFocus = holdFocus(ui.root);
  const releaseBack = onBack(() => {
    view.back();
    return true;
  });
  if (API.dev) Object.assign(globalThis, { __g3d: devHook(view) });
  loop(view, signal, () => {
    closeGarden3D();
    onFail?.();
  });

  signal.addEventListener('abort', () => {
    releaseBack();
    releaseFocus();
    view.dispose();
    stage.dispose();
    fadeOut(ui);
    onClose?.();
  });
}

function loop(view: View, signal: AbortSignal, giveUp: () => void): void {
  let last: number | undefined;
  let lastDrawn = 0;
  const tick = (now: number) => {
    if (signal.aborted) return;
    requestAnimationFrame(tick);
    if (last === undefined) view.ui.root.classList.add('show');
    if (!document.hidden) view.frame((now - (last ?? now)) / 1000);
    last = now;
    if (!view.stage.isContextLost) lastDrawn = view.state.t;
    else if (view.state.t - lastDrawn > RESTORE_SECONDS) giveUp();
  };
  requestAnimationFrame(tick);
}

function fadeOut({ root, canvas }: Overlay): void {
  canvas.remove(); // browsers paint a canvas without a context white
  root.classList.remove('show');
  root.inert = true;
  setTimeout(() => root.remove(), FADE_OUT_MS);
}

/** What browser tests and the bench can read and do, where a development server is chosen. */
function devHook(view: View) {
  const { state, stage, ctx } = view;
  const { memory, render } = stage.renderer.info;
  return {
    info: () => ({ ...memory, calls: render.calls, clones: ctx.tx.cloneCount(), space: view.space.id }),
    state: () => ({
      jy: state.jy,
      st: state.st,
      x: state.pos.x,
      z: state.pos.z,
      joy: { ...state.joy },
      dist: state.dist,
    }),
    go: ctx.go,
    standAt: (x: number, z: number) => patch(state, { pos: { x, z } }),
    frame: () => stage.draw(),
  };
}
export type DevHook = ReturnType<typeof devHook>;

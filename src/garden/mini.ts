import { put } from '../base/dom.ts';
import { html } from '../base/html.ts';
import type { Mini } from './3d/mini/miniature.ts';
import { mountGarden } from './garden.ts';
import type { GardenViewData } from './view-data.ts';
import { webgl2 } from './webgl.ts';

// Puts a garden's picture into a box: the 2D garden at once, then the 3D miniature where the device can draw it.

interface Options {
  /** A tap on the miniature. */
  readonly onTap?: () => void;
  /** Dragging turns the miniature. */
  readonly drag?: boolean;
  /** False when the box already holds a 2D picture. */
  readonly svg?: boolean;
  /** Awaited before each step of building the miniature. The steps block the page. */
  readonly beforeStep?: () => Promise<void>;
}

export interface GardenView {
  /** Reaches the miniature only; the 2D picture stays as it is. */
  update(data: GardenViewData): void;
  dispose(): void;
}

/** Never fails: whatever goes wrong on the way to the miniature leaves the 2D picture. */
export function mountGardenView(
  box: HTMLElement,
  first: GardenViewData,
  { onTap, drag = true, svg = true, beforeStep }: Options = {},
): GardenView {
  let data = first;
  let mini: Mini | null = null;
  let disposed = false;

  async function addMiniature(): Promise<void> {
    const { createMini } = await import('./3d/mini/miniature.ts');
    await beforeStep?.();
    if (disposed || !box.isConnected) return;
    const canvas = waitingCanvas();
    box.append(canvas);
    try {
      mini = createMini(canvas, data, { onTap, drag, beforeStep, onDrawn: () => reveal(box, canvas, drag) });
    } finally {
      if (!mini) canvas.remove();
    }
  }

  if (svg) mountGarden(box, data.garden, data.groundId);
  if (webgl2()) addMiniature().catch(() => {});
  return {
    update(next) {
      data = next;
      mini?.update(next);
    },
    dispose() {
      disposed = true;
      mini?.dispose();
      mini = null;
    },
  };
}

/** Has the box's size, but is not seen or touched until the miniature has been drawn. */
function waitingCanvas(): HTMLCanvasElement {
  const canvas = document.createElement('canvas');
  canvas.className = 'waiting';
  canvas.setAttribute('role', 'img');
  canvas.setAttribute('aria-label', '정원 미니어처 (끌어서 돌려 보기)');
  return canvas;
}

/** Replaces the 2D picture with the canvas. */
function reveal(box: HTMLElement, canvas: HTMLCanvasElement, withHint: boolean): void {
  if (!canvas.classList.contains('waiting')) return;
  canvas.classList.remove('waiting');
  put(box, html`${withHint && html`<span class="garden-hint">좌우로 끌어서 돌려 보기</span>`}`);
  box.prepend(canvas);
  box.classList.remove('zoomable', 'zoomed');
}

import { fields, storage } from '../base/store.ts';
import { clamp } from '../base/util.ts';

// Dragging the chat's button, bubble and panel off the board. Their positions are stored on the device.

export interface Spot {
  readonly x: number;
  readonly y: number;
}
type Piece = 'btn' | 'pop' | 'panel';

const KEY = 'qm.chatPos';
const MARGIN = 6;
/** A press that moves fewer pixels than this is a tap. */
const TAP_SLOP = 6;

const spots: Partial<Record<Piece, Spot>> = { ...fields(storage.read(KEY, null)) };

/** Where the player has put the piece, if anywhere. */
export function spotOf(piece: Piece): Spot | null {
  const { x, y } = fields(spots[piece]);
  return typeof x === 'number' && typeof y === 'number' ? { x, y } : null;
}

function screenSize(): { readonly w: number; readonly h: number } {
  const { clientWidth, clientHeight } = document.documentElement;
  return { w: clientWidth || innerWidth, h: clientHeight || innerHeight };
}

/** Moves `el` to the spot, clamped to the screen. */
export function place(el: HTMLElement, { x, y }: Spot, margin = MARGIN): void {
  const { w, h } = screenSize();
  const inside = (at: number, space: number) => `${clamp(at, margin, Math.max(margin, space - margin))}px`;
  el.style.left = inside(x, w - el.offsetWidth);
  el.style.top = inside(y, h - el.offsetHeight);
}

interface DragOptions {
  /** The drag handle. Defaults to the piece itself. */
  readonly grip?: HTMLElement;
  readonly onHold?: () => void;
  /** Runs before the first move, and may change the piece's shape. */
  readonly onStart?: (pointer: Spot) => void;
  readonly onDrop?: () => void;
}

/** Makes a piece draggable. Returns a check for its click handler: true if the click only ended a drag. */
export function makeDraggable(
  piece: Piece,
  el: HTMLElement,
  { grip = el, onHold, onStart, onDrop }: DragOptions = {},
): () => boolean {
  let pointer: Spot | null = null;
  let start: Spot = { x: 0, y: 0 };
  let moved = false;
  let droppedAt = 0;

  grip.addEventListener('pointerdown', (e) => {
    const control = e.target instanceof Element && e.target.closest('button, input, label, a');
    if (e.button !== 0 || (control && control !== grip)) return;
    pointer = { x: e.clientX, y: e.clientY };
    start = el.getBoundingClientRect();
    moved = false;
    grip.setPointerCapture(e.pointerId);
    el.classList.add('held');
    onHold?.();
  });
  grip.addEventListener('pointermove', (e) => {
    if (!pointer) return;
    const [dx, dy] = [e.clientX - pointer.x, e.clientY - pointer.y];
    if (!moved) {
      if (Math.abs(dx) + Math.abs(dy) < TAP_SLOP) return;
      moved = true;
      onStart?.(pointer);
      start = el.getBoundingClientRect();
    }
    place(el, { x: start.x + dx, y: start.y + dy });
  });
  const drop = () => {
    if (!pointer) return;
    pointer = null;
    el.classList.remove('held');
    if (moved) {
      const { x, y } = el.getBoundingClientRect();
      spots[piece] = { x, y };
      storage.write(KEY, spots);
      droppedAt = performance.now();
    }
    onDrop?.();
  };
  grip.addEventListener('pointerup', drop);
  grip.addEventListener('pointercancel', drop);

  return () => {
    const endsDrag = moved && performance.now() - droppedAt < 500;
    moved = false;
    return endsDrag;
  };
}

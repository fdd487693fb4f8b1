import { fields, storage } from '../base/store.ts';
import { clamp } from '../base/util.ts';

// The pieces of the chat lie over the board. The player drags them out of the way, and there they stay.

export interface Spot {
  readonly x: number;
  readonly y: number;
}
type Piece = 'btn' | 'pop' | 'panel';

const KEY = 'qm.chatPos';
const MARGIN = 6;
/** A finger that has moved less was a tap. */
const SLACK = 6;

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

/** Puts the piece there, or as near as the screen allows. */
export function place(el: HTMLElement, { x, y }: Spot, margin = MARGIN): void {
  const { w, h } = screenSize();
  const inside = (at: number, room: number) => `${clamp(at, margin, Math.max(margin, room - margin))}px`;
  el.style.left = inside(x, w - el.offsetWidth);
  el.style.top = inside(y, h - el.offsetHeight);
}

interface Hold {
  /** What the piece is held by; itself when absent. */
  readonly grip?: HTMLElement;
  readonly onHold?: () => void;
  /** Runs before the first move, and may change the piece's shape. */
  readonly onStart?: (pointer: Spot) => void;
  readonly onDrop?: () => void;
}

/** Answers whether a click on the piece is only the end of a drag. */
export function drags(piece: Piece, el: HTMLElement, { grip = el, onHold, onStart, onDrop }: Hold = {}): () => boolean {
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
      if (Math.abs(dx) + Math.abs(dy) < SLACK) return;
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

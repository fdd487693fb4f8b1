import { EdgeGuard } from '../base/edge-guard.ts';
import { measures, runtime } from './runtime.ts';
import { acted } from './score.ts';
import type { PointerAt, StageEvents } from './stage.ts';

// Presses, moves and keys reach the game only in play. Whatever else lets go of a press is a cancel, which no game may
// take for a move.

/** So near to the left, right and lower edge a drag may belong to the phone. */
const EDGE = 28;
const SCROLL_KEYS = new Set([' ', 'ArrowUp', 'ArrowDown', 'ArrowLeft', 'ArrowRight']);

const nearEdge = ({ clientX, clientY }: PointerAt): boolean =>
  clientX < EDGE || clientX > measures.windowW - EDGE || clientY > measures.windowH - EDGE;

let guardY: number | null = null;
/** Keeps the phone's back gesture away from the finger while an action game is played. */
export function guardEdges(): void {
  const on = runtime.state === 'play' && runtime.game?.cat === 'action';
  EdgeGuard.at(on ? (guardY ?? 0.75 * measures.windowH) : null);
}

/** A fresh round knows of no finger and no key. */
export function forgetInput(): void {
  guardY = null;
  runtime.touches.clear();
  releasePrimary();
  releaseKeys();
}

/** A pause: fingers stay known, but nothing that they began may happen. */
export function dropInput(): void {
  runtime.game?.cancel?.();
  releaseKeys();
}

function releaseKeys(): void {
  for (const name of Object.keys(runtime.keys)) runtime.keys[name] = false;
}
function releasePrimary(): void {
  runtime.pointer.down = false;
  runtime.pointer.id = null;
}

/** Takes a pointer out of the held ones; undefined when its press was never seen. */
function letGo(id: number) {
  const touch = runtime.touches.get(id);
  runtime.touches.delete(id);
  if (runtime.pointer.id === id) releasePrimary();
  return touch;
}

export const input: Omit<StageEvents, 'resize'> = {
  press(at, button) {
    const { id, x, y } = at;
    const edge = nearEdge(at);
    runtime.button = button;
    runtime.inputAt = at.time;
    runtime.touches.set(id, { x, y, edge });
    if (edge) runtime.edgeAt = performance.now();
    if (runtime.pointer.id === null) Object.assign(runtime.pointer, { x, y, down: true, id });
    if (runtime.state !== 'play') return;
    guardY = at.clientY;
    EdgeGuard.at(guardY, true);
    runtime.game?.down?.(x, y, id);
    if (runtime.game?.mode === 'versus') acted();
  },

  move(at) {
    const { id, x, y } = at;
    const touch = runtime.touches.get(id);
    if (!touch) return;
    const [dx, dy] = [x - touch.x, y - touch.y];
    touch.x = x;
    touch.y = y;
    if (runtime.pointer.id === id) {
      runtime.pointer.x = x;
      runtime.pointer.y = y;
      if (runtime.state === 'play') guardY = at.clientY; // the next frame moves the guard
    }
    if (runtime.state === 'play') runtime.game?.move?.(x, y, dx, dy, id);
  },

  release({ id, x, y }) {
    if (!letGo(id)) return;
    if (runtime.state === 'play') runtime.game?.up?.(x, y, id);
    else runtime.game?.cancel?.(id);
  },

  cancel(id) {
    const touch = letGo(id);
    if (!touch) return;
    if (touch.edge && runtime.state === 'play') runtime.onEdgeGesture?.();
    runtime.game?.cancel?.(id);
  },

  key(name, repeat, time) {
    const { game } = runtime;
    if (!game || runtime.state !== 'play') return false;
    runtime.inputAt = time;
    runtime.keys[name] = true;
    if (/^[A-Z]$/.test(name)) runtime.keys[name.toLowerCase()] = true; // Caps Lock is on
    if (!repeat || game.keyRepeat) game.key?.(name);
    if (game.mode === 'versus') acted();
    return SCROLL_KEYS.has(name);
  },

  keyUp(name) {
    // "w" pressed and Shift added: the release then names "W".
    for (const key of [name, name.toLowerCase(), name.toUpperCase()]) runtime.keys[key] = false;
  },

  blur: releaseKeys,
};

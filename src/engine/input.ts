import { EdgeGuard } from '../base/edge-guard.ts';
import { live, view } from './live.ts';
import { acted } from './score.ts';
import type { PointerAt, StageEvents } from './stage.ts';

// Presses, moves and keys reach the game only in play. Whatever else lets go of a press is a cancel, which no game may
// take for a move.

/** So near to the left, right and lower edge a drag may belong to the phone. */
const EDGE = 28;
const SCROLL_KEYS = new Set([' ', 'ArrowUp', 'ArrowDown', 'ArrowLeft', 'ArrowRight']);

const nearEdge = ({ clientX, clientY }: PointerAt): boolean =>
  clientX < EDGE || clientX > view.windowW - EDGE || clientY > view.windowH - EDGE;

let guardY: number | null = null;
/** Keeps the phone's back gesture away from the finger while an action game is played. */
export function guardEdges(): void {
  const on = live.state === 'play' && live.game?.cat === 'action';
  EdgeGuard.at(on ? (guardY ?? 0.75 * view.windowH) : null);
}

/** A fresh round knows of no finger and no key. */
export function forgetInput(): void {
  guardY = null;
  live.touches.clear();
  releasePrimary();
  releaseKeys();
}

/** A pause: fingers stay known, but nothing that they began may happen. */
export function dropInput(): void {
  live.game?.cancel?.();
  releaseKeys();
}

function releaseKeys(): void {
  for (const name of Object.keys(live.keys)) live.keys[name] = false;
}
function releasePrimary(): void {
  live.pointer.down = false;
  live.pointer.id = null;
}

/** Takes a pointer out of the held ones; undefined when its press was never seen. */
function letGo(id: number) {
  const touch = live.touches.get(id);
  live.touches.delete(id);
  if (live.pointer.id === id) releasePrimary();
  return touch;
}

export const input: Omit<StageEvents, 'resize'> = {
  press(at, button) {
    const { id, x, y } = at;
    const edge = nearEdge(at);
    live.button = button;
    live.inputAt = at.time;
    live.touches.set(id, { x, y, edge });
    if (edge) live.edgeAt = performance.now();
    if (live.pointer.id === null) Object.assign(live.pointer, { x, y, down: true, id });
    if (live.state !== 'play') return;
    guardY = at.clientY;
    EdgeGuard.at(guardY, true);
    live.game?.down?.(x, y, id);
    if (live.game?.mode === 'versus') acted();
  },

  move(at) {
    const { id, x, y } = at;
    const touch = live.touches.get(id);
    if (!touch) return;
    const [dx, dy] = [x - touch.x, y - touch.y];
    touch.x = x;
    touch.y = y;
    if (live.pointer.id === id) {
      live.pointer.x = x;
      live.pointer.y = y;
      if (live.state === 'play') guardY = at.clientY; // the next frame moves the guard
    }
    if (live.state === 'play') live.game?.move?.(x, y, dx, dy, id);
  },

  release({ id, x, y }) {
    if (!letGo(id)) return;
    if (live.state === 'play') live.game?.up?.(x, y, id);
    else live.game?.cancel?.(id);
  },

  cancel(id) {
    const touch = letGo(id);
    if (!touch) return;
    if (touch.edge && live.state === 'play') live.onEdgeGesture?.();
    live.game?.cancel?.(id);
  },

  key(name, repeat, time) {
    const { game } = live;
    if (!game || live.state !== 'play') return false;
    live.inputAt = time;
    live.keys[name] = true;
    if (/^[A-Z]$/.test(name)) live.keys[name.toLowerCase()] = true; // Caps Lock is on
    if (!repeat || game.keyRepeat) game.key?.(name);
    if (game.mode === 'versus') acted();
    return SCROLL_KEYS.has(name);
  },

  keyUp(name) {
    // "w" pressed and Shift added: the release then names "W".
    for (const key of [name, name.toLowerCase(), name.toUpperCase()]) live.keys[key] = false;
  },

  blur: releaseKeys,
};

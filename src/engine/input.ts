// Routes pointer and key events to the game's hooks. Presses, moves and keys reach a game only during play; a press that
// ends in any other way arrives as `cancel`, which a game must not treat as a move.

import { EdgeGuard } from '../base/edge-guard.ts';
import { patch } from '../base/util.ts';
import { measures, runtime } from './runtime.ts';
import { acted } from './score.ts';
import type { PointerAt, StageEvents } from './stage.ts';
import { inFrame, viewport } from './viewport.ts';

/** Within this many pixels of the left, right or bottom edge, a drag may be a system gesture. */
const EDGE = 28;
const SCROLL_KEYS = new Set([' ', 'ArrowUp', 'ArrowDown', 'ArrowLeft', 'ArrowRight']);

const nearSide = (x: number): boolean => x < EDGE || x > measures.windowW - EDGE;
const nearEdge = ({ clientX, clientY }: PointerAt): boolean => nearSide(clientX) || clientY > measures.windowH - EDGE;
/** Whether a game is being played that is steered in real time. */
export const inAction = (): boolean => runtime.state === 'play' && runtime.game?.cat === 'action';

let guardY: number | null = null;
/** Keeps the phone's back gesture away from the finger while an action game is played. */
export function guardEdges(): void {
  EdgeGuard.at(inAction() ? (guardY ?? 0.75 * measures.windowH) : null);
}

/** Forgets every held pointer and key, for a new round. */
export function resetInput(): void {
  guardY = null;
  runtime.touches.clear();
  releasePrimary();
  releaseKeys();
}

/** For a pause: cancels what the held pointers began and releases the keys. The pointers stay tracked. */
export function cancelInput(): void {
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

/** Stops tracking a pointer and returns its record; undefined when its press was never seen. */
function untrack(id: number) {
  const touch = runtime.touches.get(id);
  runtime.touches.delete(id);
  if (runtime.pointer.id === id) releasePrimary();
  return touch;
}

/** Letters reach games in lower case: Caps Lock must not disable them, and a Shift in between must not leave one held. */
const lowerLetter = (name: string): string => (/^[A-Z]$/.test(name) ? name.toLowerCase() : name);

export const input: Omit<StageEvents, 'resize'> = {
  press(at, button) {
    const { id } = at;
    const { x, y } = inFrame(at);
    if (viewport.margin && (x < 0 || x >= runtime.W)) return; // beside a scaled-down frame
    const edge = nearEdge(at);
    runtime.button = button;
    runtime.inputAt = at.time;
    runtime.touches.set(id, { x, y, edge });
    if (edge) runtime.edgeAt = performance.now();
    if (runtime.pointer.id === null) patch(runtime.pointer, { x, y, down: true, id });
    if (runtime.state !== 'play') return;
    guardY = at.clientY;
    EdgeGuard.at(guardY, true);
    runtime.game?.down?.(x, y, id);
    if (runtime.game?.mode === 'versus') acted();
  },

  move(at) {
    const { id } = at;
    const { x, y } = inFrame(at);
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

  release(at) {
    const { id } = at;
    const { x, y } = inFrame(at);
    if (!untrack(id)) return;
    if (runtime.state === 'play') runtime.game?.up?.(x, y, id);
    else runtime.game?.cancel?.(id);
  },

  cancel(id) {
    const touch = untrack(id);
    if (!touch) return;
    if (touch.edge && runtime.state === 'play') runtime.onEdgeGesture?.();
    runtime.game?.cancel?.(id);
  },

  bansSwipe: (clientX) => inAction() && nearSide(clientX),

  key(pressed, repeat, time) {
    const { game } = runtime;
    if (!game || runtime.state !== 'play') return false;
    const name = lowerLetter(pressed);
    runtime.inputAt = time;
    runtime.keys[name] = true;
    if (!repeat || game.keyRepeat) game.key?.(name);
    if (game.mode === 'versus') acted();
    return SCROLL_KEYS.has(name) || /^[a-z]$/.test(name); // what scrolls a page, or steers
  },

  keyUp(name) {
    runtime.keys[lowerLetter(name)] = false;
  },

  blur: releaseKeys,
};

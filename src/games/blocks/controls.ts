// Turns the five buttons, gestures anywhere else, and keys into actions.

import type { Point } from '../../base/geometry.ts';
import { E } from '../../engine/e.ts';
import { type CanvasButton, pressButton } from '../../kits/buttons.ts';
import { isSecondTap } from '../../kits/second-tap.ts';
import type { Action } from './moves.ts';
import { buttons, grid } from './picture.ts';

const KEYS = new Map<string, Action>([
  ['ArrowLeft', 'left'],
  ['ArrowRight', 'right'],
  ['ArrowDown', 'soft'],
  ['ArrowUp', 'rot'],
  ['x', 'rot'],
  [' ', 'hard'],
]);

const REPEATING: ReadonlySet<Action> = new Set(['left', 'right', 'soft']);
/** Seconds until a held button first repeats, and between repeats. */
const REPEAT = { first: 0.17, next: 0.045 };

/** Cells that a finger travels for one shift, and for one row down. */
const STEP = { across: 0.9, down: 1.08 };
/** A hard drop: further than `pixels` downwards, `steepness` times as far down as across, in under `ms`. */
const FLICK = { pixels: 70, steepness: 1.5, ms: 260 };
const TAP = { pixels: 12, ms: 300 };

interface Hold {
  readonly id: number;
  readonly button: CanvasButton<Action>;
  /** Seconds of play until the next repeat. */
  wait: number;
}
interface Gesture {
  readonly id: number;
  readonly from: Point;
  /** Monotonic milliseconds: a flick is judged by real time, however slow the frames are. */
  readonly began: number;
  /** Cells travelled that no step has used up yet. */
  across: number;
  down: number;
  stepped: boolean;
}

export type Controls = ReturnType<typeof newControls>;

/** The input of one round. One pointer can hold a button while another makes a gesture. */
export function newControls(act: (action: Action) => void) {
  let hold: Hold | null = null;
  let gesture: Gesture | null = null;

  function cancel(id?: number): void {
    if (id === undefined || hold?.id === id) hold = null;
    if (id === undefined || gesture?.id === id) gesture = null;
  }

  return {
    down(x: number, y: number, id: number): void {
      const button = pressButton(buttons, x, y);
      const isSecond = isSecondTap(button);
      if (!button) {
        gesture = { id, from: [x, y], began: performance.now(), across: 0, down: 0, stepped: false };
        return;
      }
      if (isSecond && button.id === 'hard') return; // it would drop the next piece, too
      if (REPEATING.has(button.id)) hold = { id, button, wait: REPEAT.first };
      act(button.id);
    },

    move(dx: number, dy: number, id: number): void {
      if (gesture?.id === id) stepsOf(gesture, dx, dy).forEach(act);
    },

    up(x: number, y: number, id: number): void {
      const action = gesture?.id === id ? releaseOf(gesture, x, y) : undefined;
      cancel(id);
      if (action) act(action);
    },

    cancel,

    key(name: string): void {
      const action = KEYS.get(name);
      if (action) act(action);
    },

    /** Repeats the held button, at most once in a frame. */
    update(dt: number): void {
      if (!hold) return;
      hold.button.pressedAt = E.clock;
      hold.wait -= dt;
      if (hold.wait > 0) return;
      hold.wait = REPEAT.next;
      act(hold.button.id);
    },
  };
}

/** Adds a finger's motion to its gesture, and returns the steps that it completes. */
function stepsOf(gesture: Gesture, dx: number, dy: number): Action[] {
  const steps: Action[] = [];
  gesture.across += dx / grid.cell;
  gesture.down = Math.max(gesture.down + dy / grid.cell, -STEP.across);
  for (; gesture.across > STEP.across; gesture.across -= STEP.across) steps.push('right');
  for (; gesture.across < -STEP.across; gesture.across += STEP.across) steps.push('left');
  for (; gesture.down > STEP.down; gesture.down -= STEP.down) steps.push('soft');
  gesture.stepped ||= steps.length > 0;
  return steps;
}

/** What a gesture does when it ends at a point: a flick drops the piece, a tap rotates it. */
function releaseOf({ from, began, stepped }: Gesture, x: number, y: number): Action | undefined {
  const [dx, dy, ms] = [x - from[0], y - from[1], performance.now() - began];
  if (dy > FLICK.pixels && dy > FLICK.steepness * Math.abs(dx) && ms < FLICK.ms) return 'hard';
  return !stepped && Math.hypot(dx, dy) < TAP.pixels && ms < TAP.ms ? 'rot' : undefined;
}

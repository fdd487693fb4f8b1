import type { Box } from '../base/geometry.ts';
import type { Rng } from '../base/seed.ts';
import { E } from '../engine/e.ts';
import type { StageEvents } from '../engine/stage.ts';

// A player's input, sent straight to the engine. Shared by the tests, the bench and the screenshots.

type Position = readonly [x: number, y: number];
export type Hands = ReturnType<typeof hands>;

export const centerOf = ({ x, y, w, h }: Box): Position => [x + w / 2, y + h / 2];

/** `events` returns the engine's listeners, `time` the timestamp for the next event. Positions are canvas pixels. */
export function hands(events: () => StageEvents, time = () => performance.now()) {
  const at = (x: number, y: number, id: number) => ({ id, x, y, clientX: x, clientY: y, time: time() });
  const self = {
    press: (x: number, y: number, id = 1, button = 0): void => events().press(at(x, y, id), button),
    move: (x: number, y: number, id = 1): void => events().move(at(x, y, id)),
    release: (x: number, y: number, id = 1): void => events().release(at(x, y, id)),
    /** The system takes the pointer away. */
    cancel: (id = 1): void => events().cancel(id),
    tap(x: number, y: number, button = 0): void {
      self.press(x, y, 1, button);
      self.release(x, y);
    },
    drag(from: Position, to: Position): void {
      self.press(...from);
      self.move((from[0] + to[0]) / 2, (from[1] + to[1]) / 2);
      self.move(...to);
      self.release(...to);
    },
    keyDown: (name: string, repeat = false): boolean => events().key(name, repeat, time()),
    keyUp: (name: string): void => events().keyUp(name),
    key(name: string): void {
      self.keyDown(name);
      self.keyUp(name);
    },
    blur: (): void => events().blur(),
  };
  return self;
}

const ARROWS = ['ArrowUp', 'ArrowDown', 'ArrowLeft', 'ArrowRight'];
const OTHER_KEYS = ['Enter', ' ', 'Backspace', 'Delete', 'Shift', ...'0123456789abcdefghijklmnopqrstuvwxyzAWZ'];
/** Fingers that stay down across frames. Taps and quick drags use pointer 1. */
const HELD_POINTERS = [2, 3];
/** How far outside the canvas a drag may end, in layout pixels. */
const OVERSHOOT = 40;

/** Does one random thing: a tap or two, a drag, a step of a held finger, or a key. */
export function actAtRandom(player: Hands, rand: Rng): void {
  const oneOf = <T>(list: readonly T[]): T => list[Math.floor(rand() * list.length)];
  const spot = (margin = 0): Position => [rand() * (E.W + 2 * margin) - margin, rand() * (E.H + 2 * margin) - margin];

  /** A spot and its neighbour one or two squares of a typical board away: a move, a short swipe, or a double tap. */
  function neighbours(): [Position, Position] {
    const [x, y] = [rand() * E.W, (E.top + E.bottom) / 2 + (rand() - 0.5) * Math.min(E.W, E.bottom - E.top)];
    const step = Math.min(E.W, E.bottom - E.top) / oneOf([4, 8, 8, 10]);
    return [
      [x, y],
      [x + step * oneOf([-1, 0, 0, 1]), y + step * oneOf([-1, -1, 0, 1, 1])],
    ];
  }
  function stepHeldFinger(): void {
    const id = oneOf(HELD_POINTERS);
    const roll = rand();
    if (!E.touches.has(id)) player.press(...spot(), id);
    else if (roll < 0.5) player.move(...spot(OVERSHOOT), id);
    else if (roll < 0.9) player.release(...spot(OVERSHOOT), id);
    else player.cancel(id);
  }
  function toggleHeldKey(): void {
    const name = oneOf([...ARROWS, ' ']);
    if (!E.keys[name]) player.keyDown(name);
    else if (rand() < 0.2) player.keyDown(name, true);
    else player.keyUp(name);
  }

  const roll = rand();
  if (roll < 0.25) player.tap(...spot(), rand() < 0.1 ? 2 : 0);
  else if (roll < 0.45) for (const [x, y] of neighbours()) player.tap(x, y);
  else if (roll < 0.5) player.drag(...neighbours());
  else if (roll < 0.55) player.drag(spot(), spot(OVERSHOOT));
  else if (roll < 0.7) stepHeldFinger();
  else if (roll < 0.8) toggleHeldKey();
  else if (roll < 0.92) player.key(oneOf([...ARROWS, 'Enter', ' ']));
  else player.key(oneOf(OTHER_KEYS));
}

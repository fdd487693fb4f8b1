import { html } from '../base/html.ts';
import { E, type RoundResult } from '../engine/e.ts';
import type { LoadedGame } from '../engine/game.ts';
import { mountEngine, type RoundOptions, startGame, stopGame } from '../engine/round.ts';
import type { StageEvents } from '../engine/stage.ts';

const FRAME = 1 / 60;

/**
 * A phone for tests, without a page: it plays the real engine frame by frame, as fast as the test runs.
 *
 *     const phone = fakeStage();
 *     phone.start(game, { level: 'easy' });
 *     phone.wait(3);
 *     phone.tap(100, 300);
 *     expect(phone.hud.center).toBe('0.1');
 *     expect(phone.result).toMatchObject({ score: 100 });
 */
export function fakeStage(w = 390, h = 844) {
  let events = {} as StageEvents;
  let draw: ((at: number) => void) | null = null;
  let now = 0;

  const phone = {
    /** What the player reads above the game. */
    hud: {
      label: '',
      center: '',
      right: '',
      done: false,
      bar: null as number | null,
      lives: null as readonly [number, number] | null,
      banner: null as string | null,
    },
    /** The texts on the canvas, in the order of drawing. */
    texts: [] as string[],
    result: null as RoundResult | null,
    /** Milliseconds by which the page hears late of what the player does. */
    lag: 0,

    start(game: LoadedGame, options?: RoundOptions): void {
      phone.result = null;
      E.onEnd = (result) => {
        phone.result = result;
      };
      startGame(game, options);
      phone.frame(0);
    },
    /** One frame, so many seconds after the last. */
    frame(seconds = FRAME): void {
      now += seconds * 1000;
      phone.texts.length = 0;
      const run = draw;
      draw = null;
      run?.(now);
    },
    wait(seconds: number): void {
      for (let left = seconds; left > 1e-9; left -= FRAME) phone.frame(Math.min(left, FRAME));
    },

    press: (x: number, y: number, id = 1, button = 0): void => events.press(at(x, y, id), button),
    move: (x: number, y: number, id = 1): void => events.move(at(x, y, id)),
    release: (x: number, y: number, id = 1): void => events.release(at(x, y, id)),
    /** The system takes the finger away. */
    cancel: (id = 1): void => events.cancel(id),
    tap(x: number, y: number, button = 0): void {
      phone.press(x, y, 1, button);
      phone.release(x, y);
    },
    drag(from: readonly [number, number], to: readonly [number, number]): void {
      phone.press(...from);
      phone.move((from[0] + to[0]) / 2, (from[1] + to[1]) / 2);
      phone.move(...to);
      phone.release(...to);
    },
    keyDown: (name: string, repeat = false): boolean => events.key(name, repeat, performance.now() - phone.lag),
    keyUp: (name: string): void => events.keyUp(name),
    key(name: string): void {
      phone.keyDown(name);
      phone.keyUp(name);
    },
    blur: (): void => events.blur(),
    resize(width: number, height: number): void {
      [w, h] = [width, height];
      events.resize();
    },
  };
  const at = (x: number, y: number, id: number) => ({
    id,
    x,
    y,
    clientX: x,
    clientY: y,
    time: performance.now() - phone.lag,
  });

  stopGame(); // whatever an earlier test left running
  mountEngine({
    c: fakeContext(phone.texts),
    layer: () => fakeContext([]),
    measure: () => ({
      w,
      h,
      dpr: 2,
      windowW: w,
      windowH: h,
      hudBottom: 58,
      safeTop: 0,
      safeBottom: 0,
      font: 'sans-serif',
      reducedMotion: false,
    }),
    listen: (to) => {
      events = to;
    },
    nextFrame: (fn) => {
      draw = fn;
    },
    hud({ right, ...parts }, done = false) {
      Object.assign(phone.hud, parts);
      if (right !== undefined) Object.assign(phone.hud, { right: textOf(html`${right}`), done });
    },
    bump() {},
    banner: (text) => {
      phone.hud.banner = text;
    },
  });
  return phone;
}

const textOf = (markup: unknown): string => String(markup).replace(/<[^>]*>/g, '');

/** Takes every drawing call, keeps what is set on it, and notes the texts. */
function fakeContext(texts: string[]): CanvasRenderingContext2D {
  const gradient = { addColorStop() {} };
  const known: Record<string | symbol, unknown> = {
    canvas: { width: 1, height: 1 },
    fillText: (text: string) => void texts.push(text),
    measureText: (text: string) => ({ width: text.length * 10 }),
    createLinearGradient: () => gradient,
    createRadialGradient: () => gradient,
  };
  return new Proxy(known, { get: (has, name) => has[name] ?? (() => {}) }) as unknown as CanvasRenderingContext2D;
}

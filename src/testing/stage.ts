import { html } from '../base/html.ts';
import { patch } from '../base/util.ts';
import { E, type HudParts, type RoundResult } from '../engine/e.ts';
import type { LoadedGame } from '../engine/game.ts';
import { mountEngine, type RoundOptions, startGame, stopGame } from '../engine/round.ts';
import type { StageEvents } from '../engine/stage.ts';
import { FakePath2D, fakeContext } from './canvas.ts';
import { hands } from './hands.ts';

const FRAME = 1 / 60;

// Node has no Path2D, and games make theirs as early as when they are imported.
globalThis.Path2D ??= FakePath2D as unknown as typeof Path2D;

/**
 * A phone for tests, without a page: it plays the real engine frame by frame, as fast as the test runs. Its canvas
 * throws on drawing calls that a browser would refuse.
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
  const texts: string[] = [];
  let resizes = 0;

  const phone = {
    ...hands(
      () => events,
      (): number => performance.now() - phone.lag,
    ),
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
    texts,
    context: fakeContext(w, h, texts),
    result: null as RoundResult | null,
    /** Milliseconds between an input and its delivery to the engine, as on a busy page. */
    lag: 0,

    start(game: LoadedGame, options?: RoundOptions): void {
      phone.result = null;
      E.onEnd = (result) => {
        phone.result = result;
      };
      startGame(game, options);
      phone.frame(0);
    },
    /** Runs one frame, `seconds` after the last. */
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

    /** Also empties every layer, as when the browser has lost its canvases. Drawing one of them again throws. */
    resize(width: number, height: number): void {
      [w, h] = [width, height];
      resizes++;
      events.resize();
    },
  };

  stopGame(); // whatever an earlier test left running
  mountEngine({
    c: phone.context,
    layer(width, height) {
      const c = fakeContext(width, height);
      const madeAt = resizes;
      Object.defineProperty(c.canvas, 'width', { get: () => (madeAt === resizes ? width : 0) });
      return c;
    },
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
      patch<HudParts>(phone.hud, parts);
      if (right !== undefined) patch(phone.hud, { right: textOf(html`${right}`), done });
    },
    bump() {},
    banner: (text) => {
      phone.hud.banner = text;
    },
  });
  return phone;
}

const textOf = (markup: unknown): string => String(markup).replace(/<[^>]*>/g, '');

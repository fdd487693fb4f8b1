import { GAMES } from '../src/catalogue/index.ts';
import { isPlayable, loadGame } from '../src/catalogue/load.ts';
import { E } from '../src/engine/e.ts';
import type { LoadedGame } from '../src/engine/game.ts';
import { pageStage } from '../src/engine/page-stage.ts';
import { mountEngine, startGame, stopGame } from '../src/engine/round.ts';

export interface FrameCost {
  readonly what: string;
  /** Milliseconds of script a frame, and what they may be. */
  readonly median: number;
  readonly p99: number;
  readonly budget: number;
}
const FRAMES = 240;

const bare: LoadedGame = {
  id: 'bare',
  name: '',
  tagline: '',
  cat: 'action',
  howto: [],
  color: '#5B7BFF',
  c2: '#5B7BFF',
  c3: '#5B7BFF',
  hudBar: true,
  init() {},
  update() {
    E.hud({ center: E.t.toFixed(1), bar: 1 - (E.t % 10) / 10, right: `${Math.floor(E.t)}수` });
  },
  draw() {},
};

/**
 * What a frame costs: the engine alone, with 500 particles, and under every game. It runs in the app page of the
 * development server, at the size of a phone: `import('/bench/engine.ts').then((bench) => bench.frameCosts())`.
 */
export async function frameCosts(): Promise<FrameCost[]> {
  let draw: (at: number) => void = () => {};
  document.getElementById('game')?.removeAttribute('hidden');
  mountEngine({
    ...pageStage(),
    nextFrame(fn) {
      draw = fn;
    },
  });

  async function measure(what: string, budget: number, game: LoadedGame, before?: (frame: number) => void) {
    startGame(game);
    const costs: number[] = [];
    for (let frame = 0; frame < FRAMES; frame++) {
      if (frame % 2 === 0) await new Promise(requestAnimationFrame); // what was drawn is painted now and then
      before?.(frame);
      const began = performance.now();
      draw((frame * 1000) / 60);
      costs.push(performance.now() - began);
    }
    stopGame();
    costs.sort((a, b) => a - b);
    return { what, median: costs[FRAMES / 2], p99: costs[Math.floor(FRAMES * 0.99)], budget };
  }

  const costs = [
    await measure('engine alone', 1, bare),
    // A particle lives 36 frames in the mean.
    await measure('500 particles', 4, bare, (frame) => {
      if (frame % 36 === 0) E.burst(E.W / 2, E.H / 2, '#FFCB57', 500, 400);
    }),
  ];
  for (const { id } of GAMES) if (isPlayable(id)) costs.push(await measure(id, 4, await loadGame(id)));
  return costs;
}

// What the bench and the screenshots run inside the page, once a round is open. See in-page.ts for the caller's side.
import { nextTask } from '../../src/base/dom.ts';
import { loadGame } from '../../src/catalogue/load.ts';
import { E } from '../../src/engine/e.ts';
import type { LoadedGame } from '../../src/engine/game.ts';
import { mountEngine } from '../../src/engine/round.ts';
import { stage } from '../../src/engine/runtime.ts';
import { fakeContext } from '../../src/testing/canvas.ts';
import { fakeStage } from '../../src/testing/stage.ts';
import type { Bot } from '../bot.ts';
import { botOf, FPS, takeOver } from './player.ts';

type Player = Awaited<ReturnType<typeof takeOver>>;

const MEASURED_SECONDS = 8;
const AGAINST_AI_SECONDS = 20;
const SECONDS_BEFORE_PICTURE = 10;
/** Frames without random input before a picture, in which presses and shakes settle. */
const SETTLE_FRAMES = 20;

/** Plays as fast as possible, round after round. Timers and workers get a turn once in a second of play. */
async function fastForward(player: Player, seconds: number): Promise<void> {
  for (let frame = 0; frame < seconds * FPS; frame++) {
    if (frame % FPS === 0) await nextTask();
    if (E.state === 'over') await player.restart();
    player.act();
    player.skipFrame();
  }
}

async function measure(game: LoadedGame, bot: Bot): Promise<number[]> {
  const player = await takeOver(game, bot);
  await fastForward(player, bot.warmUp ?? 1);
  const costs: number[] = [];
  for (let frame = 0; frame < MEASURED_SECONDS * FPS; frame++) {
    if (frame % 2 === 0) await new Promise(requestAnimationFrame); // lets the browser paint what was drawn
    if (E.state === 'over') await player.restart();
    player.act();
    const began = performance.now();
    player.frame();
    costs.push(performance.now() - began);
  }
  return costs;
}

/** Returns the milliseconds of script in each frame of the game. */
export const frameCosts = async (id: string): Promise<number[]> => measure(await loadGame(id), await botOf(id));

/** The same for the engine alone: a HUD that changes in every frame, and about that many particles. */
export async function engineCosts(id: string, particles: number): Promise<number[]> {
  const PARTICLE_LIFE_FRAMES = 36;
  let frame = 0;
  const empty: LoadedGame = {
    ...(await loadGame(id)),
    init() {},
    layout() {},
    update() {
      E.hud({ center: E.t.toFixed(1), bar: 1 - (E.t % 10) / 10, right: `${Math.floor(E.t)}수` });
      if (frame++ % PARTICLE_LIFE_FRAMES === 0) E.burst(E.W / 2, E.H / 2, '#FFCB57', particles, 400);
    },
    draw() {},
  };
  return measure(empty, { play() {} });
}

/**
 * Plays a round against the hard AI in real time, and returns the milliseconds of the page's longest task: 0 if none took
 * 50, as the browser reports no shorter ones.
 */
export async function longestTaskAgainstAi(id: string): Promise<number> {
  const bot = await botOf(id);
  const player = await takeOver(await loadGame(id), { ...bot, options: { ...bot.options, p2: false } });
  let longest = 0;
  const watch = new PerformanceObserver((tasks) => {
    longest = Math.max(longest, ...tasks.getEntries().map(({ duration }) => duration));
  });
  for (let frame = 0; frame < AGAINST_AI_SECONDS * FPS && E.state !== 'over'; frame++) {
    await new Promise(requestAnimationFrame);
    if (frame === FPS) watch.observe({ type: 'longtask' }); // the first second paints the board
    player.act();
    player.frame();
  }
  return longest;
}

let unseen: Player | undefined;
/** Plays on for so long on the tests' fake canvas, where ten minutes take seconds. */
export async function playUnseen(id: string, seconds: number): Promise<void> {
  if (!unseen) {
    fakeStage();
    mountEngine({ ...stage, c: fakeContext(E.W, E.H) }); // a canvas that does not collect its texts
    unseen = await takeOver(await loadGame(id), await botOf(id));
  }
  await fastForward(unseen, seconds);
}

/** Plays into the thick of a round and leaves that frame on the canvas. */
export async function playForPicture(id: string): Promise<void> {
  const [game, bot] = [await loadGame(id), await botOf(id)];

  /** Returns the frames played, which are fewer when the round ends first. */
  async function play(frames: number): Promise<number> {
    const player = await takeOver(game, bot);
    let frame = 0;
    for (; frame < frames && E.state === 'play'; frame++) {
      if (frame % 10 === 0) await nextTask();
      if (bot.play || frame < frames - SETTLE_FRAMES) player.act();
      player.skipFrame();
    }
    player.frame();
    return frame;
  }

  const lasted = await play((bot.warmUp ?? SECONDS_BEFORE_PICTURE) * FPS);
  if (E.state !== 'play') await play(Math.ceil(0.7 * lasted));
}

// Plays a game frame by frame with its bot, in place of the page's own frame loop and input.
import { type Rng, rng } from '../../src/base/seed.ts';
import { patch } from '../../src/base/util.ts';
import { defLevel, hasLevels, isVersus, levelsOf } from '../../src/catalogue/index.ts';
import { E } from '../../src/engine/e.ts';
import type { LoadedGame } from '../../src/engine/game.ts';
import { mountEngine, type RoundOptions, startGame } from '../../src/engine/round.ts';
import { stage } from '../../src/engine/runtime.ts';
import type { StageEvents } from '../../src/engine/stage.ts';
import { actAtRandom, type Hands, hands } from '../../src/testing/hands.ts';
import type { Bot } from '../bot.ts';

export const FPS = 60;
const SEED = 7;
/** The share of frames in which a game without a bot gets an input. */
const INPUT_RATE = 0.2;
const PUZZLE_TIMEOUT_MS = 60_000;

const BOTS = import.meta.glob<Bot>('../bots/*.ts', { import: 'default' });
export const botOf = async (id: string): Promise<Bot> => (await BOTS[`../bots/${id}.ts`]?.()) ?? {};

function defaultOptions(game: LoadedGame): RoundOptions {
  return {
    level: hasLevels(game) ? levelsOf(game).at(-1)?.id : defLevel(game),
    opts: Object.fromEntries((game.options ?? []).map(({ id, def }) => [id, def])),
    // An AI thinks in real time, so the board would stay empty in a fast-forwarded round.
    p2: isVersus(game) && game.online === 'turn' && !game.noP2,
    seed: SEED,
  };
}

function playAtRandom(player: Hands, rand: Rng): void {
  if (rand() < INPUT_RATE) actAtRandom(player, rand);
}

/** A puzzle game's `_s` is null while a worker makes its puzzle, which takes real time. */
async function puzzleMade(game: LoadedGame): Promise<void> {
  const deadline = performance.now() + PUZZLE_TIMEOUT_MS;
  while ('_s' in game && game._s === null) {
    if (performance.now() > deadline) throw new Error(`${game.id} got no puzzle`);
    await new Promise((resolve) => setTimeout(resolve, 20));
  }
}

/** Takes over the stage that is mounted and starts a round. Every call plays the same round, timers and workers aside. */
export async function takeOver(game: LoadedGame, bot: Bot) {
  let events = {} as StageEvents;
  let nextFrame = (_at: number): void => {};
  let now = 0;
  const rand = rng(SEED);
  const player = hands(() => events);
  Math.random = rng(SEED + 1);
  patch(E, { onEnd: null, onRevive: null });
  mountEngine({
    ...stage,
    listen: (to) => void (events = to),
    nextFrame: (draw) => void (nextFrame = draw),
  });

  async function restart(): Promise<void> {
    startGame(game, { ...defaultOptions(game), ...bot.options });
    await puzzleMade(game);
    bot.start?.(player);
  }
  await restart();

  const frame = (): void => nextFrame((now += 1000 / FPS));

  return {
    restart,
    /** Lets the bot give this frame's input. */
    act(): void {
      if (E.state === 'play') (bot.play ?? playAtRandom)(player, rand);
    },
    /** Runs one frame. */
    frame,
    /** Runs one frame under an empty clip, which spares the browser painting it. */
    skipFrame(): void {
      const { c } = stage;
      c.save();
      c.beginPath();
      c.clip();
      frame();
      c.restore();
    },
  };
}

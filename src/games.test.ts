// @vitest-environment happy-dom
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { hashStr, type Rng, rng } from './base/seed.ts';
import { tr } from './base/tr.ts';
import { patch } from './base/util.ts';
import { defLevel, GAMES, hasLevels, isVersus, levelsOf } from './catalogue/index.ts';
import { loadGame } from './catalogue/load.ts';
import { E } from './engine/e.ts';
import type { GameDef, LoadedGame } from './engine/game.ts';
import { pauseGame, type RoundOptions, resumeGame, stopGame } from './engine/round.ts';
import mahjong from './games/mahjong/game.ts';
import { missing } from './i18n/matcher.ts';
import { BROKEN_VALUE } from './testing/canvas.ts';
import { inEnglish } from './testing/english.ts';
import { actAtRandom } from './testing/hands.ts';
import { fakeStage } from './testing/stage.ts';
import { fakeStorage } from './testing/storage.ts';

// Plays every game of the catalogue at every level and with every option, with seeded random input, pauses and resizes.
// The rounds run in English, which adds the check that no text stays Korean; each game is also played once in Korean.
// One game: `npx vitest run src/games.test.ts -t '^chess '`. SEED=2 plays other rounds, FRAMES=20000 longer ones.

const SEED = process.env.SEED ?? '1';
const FRAMES = Number(process.env.FRAMES ?? 900);
/** Seconds: mostly slow frames, so that a test covers more of a round. */
const FRAME_LENGTHS = [0, 1 / 120, 1 / 60, 0.05, 0.05, 0.05, 0.05, 0.3];
const SIZES = [
  [390, 844],
  [360, 640],
  [320, 480],
  [820, 1180],
  [1440, 900],
  [844, 340],
  [844, 200],
] as const;

type Phone = ReturnType<typeof fakeStage>;

/** Each level with the default options; then each other option value, AI strength and two players once. */
function setups(game: GameDef): [name: string, options: RoundOptions][] {
  const levels = hasLevels(game) ? levelsOf(game).map(({ id }) => id) : [defLevel(game)];
  const options = game.options ?? [];
  const opts = Object.fromEntries(options.map(({ id, def }) => [id, def]));
  const variants = options.flatMap(({ id, def, items }) =>
    items
      .filter(([value]) => value !== def)
      .map(([value]): [string, RoundOptions] => [`${id}=${value}`, { opts: { ...opts, [id]: value } }]),
  );
  if (isVersus(game) && game.aiPower) variants.push(['weak AI', { power: 'easy' }]);
  if (isVersus(game) && !game.noP2) variants.push(['two players', { p2: true }]);
  return [
    ...levels.map((level): [string, RoundOptions] => [level, { level, opts }]),
    ...variants.map(([name, variant], i): [string, RoundOptions] => {
      const level = levels[i % levels.length];
      return [`${level} ${name}`, { level, opts, ...variant }];
    }),
  ];
}

/**
 * Fakes timers and clocks, and returns the function that advances them. Code that keeps reading the clock within one
 * frame is a search on a time budget: for it the clock races, so that its budget is spent after a few readings.
 */
function fakeClock(): (ms: number) => void {
  const [FREE_READINGS, RACING_STEP_MS] = [8, 400];
  const start = Date.UTC(2026, 10, 2, 3);
  let [elapsed, readings] = [0, 0];
  const now = () => (++readings > FREE_READINGS ? (elapsed += RACING_STEP_MS) : elapsed);
  vi.useFakeTimers({ now: start });
  performance.now = now;
  Date.now = () => start + Math.floor(now());
  return (ms) => {
    elapsed += ms;
    readings = 0;
    vi.advanceTimersByTime(ms);
  };
}

/** What happens to a round from outside: the revive question, a pause, a new window size. */
function interrupt(phone: Phone, rand: Rng): void {
  if (E.state === 'revive' && rand() < 0.1) (rand() < 0.7 ? E.reviveNow : E.giveUp)();
  if (E.state === 'paused' && rand() < 0.2) resumeGame();
  if (rand() < 0.008) pauseGame();
  if (rand() < 0.003) phone.blur();
  if (rand() < 0.006) {
    const [width, height] = SIZES[Math.floor(rand() * SIZES.length)];
    phone.resize(width, height);
  }
}

function checkFrame({ texts, hud, result, context }: Phone): void {
  const told = result ? [result.title ?? '', result.score ?? 0, result.duration, ...result.stats.flat()] : [];
  const shown = [...texts, hud.label, hud.center, hud.right, hud.banner ?? '', hud.bar ?? 0, E.score, ...told];
  const broken = shown.find((text) => BROKEN_VALUE.test(String(text)));
  if (broken !== undefined) throw new Error(`The player is shown "${broken}"`);
  for (const text of shown) tr(String(text)); // as the canvas and the page would
  if (context.saveDepth > 0) throw new Error('A frame calls save() more often than restore()');
}

/** A round that ends is followed by the next, as with the result's "again" button. */
async function play(game: LoadedGame, options: RoundOptions, seed: number): Promise<void> {
  const rand = rng(seed);
  Math.random = rng(seed + 1);
  const advance = fakeClock();
  const phone = fakeStage();
  patch(E, { onRevive() {} });
  phone.start(game, options);
  for (let frame = 0; frame < FRAMES; frame++) {
    if (phone.result && isVersus(game)) expect(phone.result.outcome).not.toBeNull();
    if (phone.result && rand() < 0.1) phone.start(game, options);
    interrupt(phone, rand);
    if (rand() < 0.7) actAtRandom(phone, rand);
    const seconds = FRAME_LENGTHS[Math.floor(rand() * FRAME_LENGTHS.length)];
    advance(seconds * 1000);
    await Promise.resolve(); // lets the game's promises settle
    phone.frame(seconds);
    checkFrame(phone);
  }
}

function playAll(about: GameDef, load: () => Promise<LoadedGame>): void {
  const all = setups(about);
  for (const [name, options] of all) {
    test(name, async () => {
      inEnglish();
      await play(await load(), options, hashStr(`${SEED} ${about.id} ${name}`));
      expect([...missing]).toEqual([]);
    });
  }
  const [[, firstOptions]] = all;
  test('in Korean', async () => play(await load(), firstOptions, hashStr(`${SEED} ${about.id}`)));
}

const realRandom = Math.random;
beforeEach(() => void fakeStorage());
afterEach(() => {
  stopGame();
  Math.random = realRandom;
  vi.useRealTimers();
});

for (const about of GAMES) describe(about.id, () => playAll(about, () => loadGame(about.id)));

describe('mahjong (not in the catalogue)', () => playAll(mahjong, async () => mahjong));

// Mounts the engine, and starts, pauses, resumes and stops a round.

import { rng } from '../base/seed.ts';
import type { Level } from '../base/terms.ts';
import { patch } from '../base/util.ts';
import type { Match } from '../net/match.ts';
import { clearTint } from './draw.ts';
import type { ParticleLook } from './e.ts';
import { clearEffects } from './effects.ts';
import { end } from './end.ts';
import type { LoadedGame } from './game.ts';
import { startHud } from './hud.ts';
import { cancelInput, input, resetInput } from './input.ts';
import { InputDev } from './inputdev.ts';
import { startLoop } from './loop.ts';
import { ROUND_DEFAULTS, runtime, setStage } from './runtime.ts';
import { clearSpriteCaches } from './sprite.ts';
import type { Stage } from './stage.ts';
import { fitViewport } from './viewport.ts';

export interface RoundOptions {
  readonly best?: number | null;
  readonly level?: Level;
  readonly fx?: ParticleLook | null;
  readonly p2?: boolean;
  readonly online?: Match | null;
  readonly power?: Level | null;
  readonly opts?: Readonly<Record<string, string>>;
  /** A positive integer; for anything else a random seed is used. */
  readonly seed?: number | null;
}

export function mountEngine(on: Stage): void {
  setStage(on);
  on.listen({
    ...input,
    resize() {
      measure();
      if (runtime.state !== 'idle') runtime.game?.layout?.();
    },
  });
  measure();
}

function measure(): void {
  fitViewport();
  clearTint();
  clearSpriteCaches();
}

/** Starts a round in any state: the first one, the next one, or a restart out of the pause menu. */
export function startGame(game: LoadedGame, options: RoundOptions = {}): void {
  const online = game.online || game.party ? (options.online ?? null) : null;
  const seed = seedOf(options.seed);
  patch(runtime, {
    ...ROUND_DEFAULTS,
    game,
    level: options.level ?? 'normal',
    power: options.power ?? null,
    opts: options.opts ?? {},
    fx: options.fx ?? { shape: 'circle' },
    best: options.best ?? null,
    online,
    p2: Boolean(options.p2 && !online && game.mode === 'versus'),
    seed,
    rand: rng(seed),
    _hideScore: Boolean(game.hideScore),
  });
  clearEffects();
  resetInput();
  startHud(game);
  measure(); // with the new HUD in place
  InputDev.begin();
  game.init();
  runtime.state = 'play';
  startLoop();
}

const seedOf = (given?: number | null): number =>
  given && Number.isInteger(given) && given > 0 ? given >>> 0 : 1 + Math.floor(Math.random() * 2147483646);

export function stopGame(): void {
  runtime.state = 'idle';
  runtime.game = runtime.online = runtime._pausedEnd = null;
}

export function pauseGame(): void {
  if (runtime.state !== 'play') return;
  runtime.state = 'paused';
  cancelInput();
}

export function resumeGame(): void {
  if (runtime.state !== 'paused') return;
  runtime.state = 'play';
  runtime.game?.resume?.();
  const held = runtime._pausedEnd;
  runtime._pausedEnd = null;
  if (held) end(...held);
}

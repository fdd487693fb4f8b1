import { rng } from '../base/seed.ts';
import type { Level } from '../base/terms.ts';
import type { Match } from '../net/match.ts';
import { dropTint } from './draw.ts';
import type { ParticleLook } from './e.ts';
import { clearEffects } from './effects.ts';
import { end } from './end.ts';
import type { LoadedGame } from './game.ts';
import { startHud } from './hud.ts';
import { dropInput, forgetInput, input } from './input.ts';
import { InputDev } from './inputdev.ts';
import { wake } from './loop.ts';
import { FRESH, measureStage, type Runtime, runtime, setStage, turnMatch } from './runtime.ts';
import { clearSpriteCaches } from './sprite.ts';
import type { Stage } from './stage.ts';

export interface RoundOptions {
  readonly best?: number | null;
  readonly level?: Level;
  readonly fx?: ParticleLook | null;
  readonly p2?: boolean;
  readonly online?: Match | null;
  readonly power?: Level | null;
  readonly opts?: Readonly<Record<string, string>>;
  /** A whole number above 0; anything else draws one. */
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

/** Room for the bar of a match by turns. */
const NET_BAR = 44;

function measure(): void {
  const at = measureStage();
  runtime.W = at.w;
  runtime.H = at.h;
  runtime.dpr = at.dpr;
  runtime.safeTop = at.safeTop;
  runtime.safeBottom = at.safeBottom;
  runtime.top = runtime.game ? Math.round(at.hudBottom + 10) : at.safeTop + 80;
  runtime.netBarY = runtime.top + 2;
  if (turnMatch()) runtime.top += NET_BAR;
  runtime.bottom = at.h - at.safeBottom - 12;
  dropTint();
  clearSpriteCaches();
}

/** Starts a round in any state: the first one, the next one, or a restart out of the pause menu. */
export function startGame(game: LoadedGame, o: RoundOptions = {}): void {
  const online = game.online || game.party ? (o.online ?? null) : null;
  const seed = seedOf(o.seed);
  Object.assign(runtime, FRESH, {
    game,
    level: o.level ?? 'normal',
    power: o.power ?? null,
    opts: o.opts ?? {},
    fx: o.fx ?? { shape: 'circle' },
    best: o.best ?? null,
    online,
    p2: Boolean(o.p2 && !online && game.mode === 'versus'),
    seed,
    rand: rng(seed),
    _hideScore: Boolean(game.hideScore),
  } satisfies Partial<Runtime>);
  clearEffects();
  forgetInput();
  startHud(game);
  measure(); // with the new HUD in place
  InputDev.begin();
  game.init();
  runtime.state = 'play';
  wake();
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
  dropInput();
}

export function resumeGame(): void {
  if (runtime.state !== 'paused') return;
  runtime.state = 'play';
  runtime.game?.resume?.();
  const held = runtime._pausedEnd;
  runtime._pausedEnd = null;
  if (held) end(...held);
}

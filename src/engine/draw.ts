import { applyShake, drawFlash, drawParticles, drawPopups, moveEffects } from './effects.ts';
import type { LoadedGame } from './game.ts';
import { runtime } from './runtime.ts';
import { drawNetBar } from './turn-watch.ts';

const MOVING = new Set(['play', 'revive', 'ending']);

/** The game between its background and the shared effects. */
export function drawFrame(game: LoadedGame, dt: number): void {
  const { c } = runtime;
  const moving = MOVING.has(runtime.state);
  if (moving) moveEffects(dt);
  drawBackground(c, game);
  c.save();
  try {
    if (moving) applyShake(c);
    game.draw(c);
    drawParticles(c);
    drawPopups(c);
  } finally {
    c.restore();
  }
  drawNetBar(c);
  drawFlash(c);
}

let tint: CanvasGradient | null = null;
/** Made once for a game and a canvas size. */
export function dropTint(): void {
  tint = null;
}

function drawBackground(c: CanvasRenderingContext2D, game: LoadedGame): void {
  const { W, H } = runtime;
  c.fillStyle = game.bg ?? '#0B0C1A';
  c.fillRect(0, 0, W, H);
  if (game.noTint) return;
  tint ??= tintOf(c, game.color);
  c.fillStyle = tint;
  c.fillRect(0, 0, W, H);
}

function tintOf(c: CanvasRenderingContext2D, color: string): CanvasGradient {
  const { W, H } = runtime;
  const light = c.createRadialGradient(W / 2, -0.1 * H, 0, W / 2, -0.1 * H, 0.9 * H);
  light.addColorStop(0, `${color}38`);
  light.addColorStop(1, `${color}00`);
  return light;
}

// Draws one frame: the background, the game, then the shared effects and the net bar.

import { applyShake, drawFlash, drawParticles, drawPopups, moveEffects } from './effects.ts';
import type { LoadedGame } from './game.ts';
import { drawNetBar } from './net-bar.ts';
import { runtime } from './runtime.ts';
import { viewport } from './viewport.ts';

/** The states in which particles, popups and the shake advance. */
const MOVING = new Set(['play', 'revive', 'ending']);

export function drawFrame(game: LoadedGame, dt: number): void {
  const { c } = runtime;
  const moving = MOVING.has(runtime.state);
  if (moving) moveEffects(dt);
  drawBackground(c, game);
  c.save();
  try {
    if (viewport.margin) clipToFrame(c);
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

function clipToFrame(c: CanvasRenderingContext2D): void {
  c.beginPath();
  c.rect(0, 0, runtime.W, runtime.H);
  c.clip();
}

/** The glow at the top of the background, cached for one game and one canvas size. */
let tint: CanvasGradient | null = null;
export function clearTint(): void {
  tint = null;
}

function drawBackground(c: CanvasRenderingContext2D, game: LoadedGame): void {
  const fillCanvas = () => c.fillRect(-viewport.margin, 0, runtime.W + 2 * viewport.margin, runtime.H);
  c.fillStyle = game.bg ?? '#0B0C1A';
  fillCanvas();
  if (game.noTint) return;
  tint ??= tintOf(c, game.color);
  c.fillStyle = tint;
  fillCanvas();
}

function tintOf(c: CanvasRenderingContext2D, color: string): CanvasGradient {
  const { W, H } = runtime;
  const light = c.createRadialGradient(W / 2, -0.1 * H, 0, W / 2, -0.1 * H, 0.9 * H);
  light.addColorStop(0, `${color}38`);
  light.addColorStop(1, `${color}00`);
  return light;
}

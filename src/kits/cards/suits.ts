// The four suit symbols as vector shapes. Font characters would turn into emoji on phones.

import type { Ctx } from '../draw.ts';
import { CLUB, DIAMOND, HEART, isRed, type Suit } from './deck.ts';

export const RED = '#E0334F';
export const BLACK = '#1B1E33';
export const inkOf = (s: Suit): string => (isRed(s) ? RED : BLACK);

/** Fills a suit of about `z` by `z` pixels, centred on a point, in the current fill colour. */
function suitPath(c: Ctx, s: Suit, cx: number, cy: number, z: number): void {
  c.save();
  c.translate(cx, cy);
  c.scale(z, z);
  c.beginPath();
  if (s === HEART) heart(c, 0.42, -0.18);
  else if (s === DIAMOND) diamond(c);
  else if (s === CLUB) club(c);
  else spade(c);
  c.fill();
  c.restore();
}

export function drawSuit(c: Ctx, s: Suit, cx: number, cy: number, z: number, color = inkOf(s)): void {
  c.fillStyle = color;
  suitPath(c, s, cx, cy, z);
}

/** A heart, upright or inverted. It always winds the same way as `stem`, so their overlap leaves no hole. */
function heart(c: Ctx, tip: number, notch: number): void {
  const y = (part: number) => tip + part * (notch - tip);
  const side = Math.sign(notch - tip);
  c.moveTo(0, tip);
  c.bezierCurveTo(0.12 * side, y(0.3), 0.46 * side, y(0.5), 0.46 * side, y(0.92));
  c.bezierCurveTo(0.46 * side, y(1.4), 0.1 * side, y(1.42), 0, notch);
  c.bezierCurveTo(-0.1 * side, y(1.42), -0.46 * side, y(1.4), -0.46 * side, y(0.92));
  c.bezierCurveTo(-0.46 * side, y(0.5), -0.12 * side, y(0.3), 0, tip);
}

function diamond(c: Ctx): void {
  c.moveTo(0, -0.5);
  c.quadraticCurveTo(0.12, -0.22, 0.36, 0);
  c.quadraticCurveTo(0.12, 0.22, 0, 0.5);
  c.quadraticCurveTo(-0.12, 0.22, -0.36, 0);
  c.quadraticCurveTo(-0.12, -0.22, 0, -0.5);
}

function spade(c: Ctx): void {
  heart(c, -0.48, 0.2);
  stem(c, 0.17);
}

function club(c: Ctx): void {
  for (const [x, y] of [
    [0, -0.22],
    [-0.23, 0.07],
    [0.23, 0.07],
  ]) {
    c.moveTo(x + 0.21, y);
    c.arc(x, y, 0.21, 0, 2 * Math.PI);
  }
  stem(c, 0.16);
}

function stem(c: Ctx, half: number): void {
  c.moveTo(-0.05, -0.1);
  c.lineTo(0.05, -0.1);
  c.quadraticCurveTo(0.05, 0.38, half, 0.5);
  c.lineTo(-half, 0.5);
  c.quadraticCurveTo(-0.05, 0.38, -0.05, -0.1);
}

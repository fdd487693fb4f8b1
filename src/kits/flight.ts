// The player's craft in a flying game: steering by drag and keys, the crash, and the safe seconds after a revive and
// after a resize.

import { clamp, keep, patch } from '../base/util.ts';
import { E } from '../engine/e.ts';
import { heldAxes } from './steer.ts';

// A drag that begins near the side or bottom edge is the system's back or home gesture. These margins keep a finger that
// follows the craft out of those bands.
const SIDE = 36;
const FLOOR = 60;
const SAFE_SECONDS = 2;
/** The sideways speed at which the craft banks fully, in px/s, and how fast it rolls, per second. */
const BANK = { speed: 420, rate: 12 };

export interface Craft {
  x: number;
  y: number;
  /** Seconds of safety left. */
  inv: number;
  /** From the crash until a revive. */
  dead: boolean;
  /** For the picture: the roll from -1 (left) to 1 (right), and `x` in the last frame. */
  bank: number;
  lastX: number;
}

/** How a game's craft answers the player. */
export interface Handling {
  /** Pixels moved for each pixel of a drag. */
  readonly dragGain: number;
  /** In px/s. */
  keySpeed(): number;
  /** The least y that the craft can reach. */
  ceiling(): number;
}

/** A craft in the middle, `height` pixels above the bottom of the playfield. */
export function newCraft(height: number): Craft {
  return { x: E.W / 2, y: E.bottom - height, inv: 0, dead: false, bank: 0, lastX: E.W / 2 };
}

export function keepInArea(craft: Craft, handling: Handling): void {
  craft.x = clamp(craft.x, SIDE, E.W - SIDE);
  craft.y = clamp(craft.y, handling.ceiling(), E.bottom - FLOOR);
}

/** Drags are relative, so the finger may be anywhere. Only the primary pointer steers. */
export function dragCraft(craft: Craft, handling: Handling, dx: number, dy: number, id: number): void {
  if (id !== E.pointer.id) return;
  craft.x += dx * handling.dragGain;
  craft.y += dy * handling.dragGain;
  keepInArea(craft, handling);
}

/** One frame: counts the safety down and applies the held keys. */
export function flyCraft(craft: Craft, handling: Handling, dt: number): void {
  const axes = heldAxes();
  craft.inv = Math.max(0, craft.inv - dt);
  craft.x += axes.x * handling.keySpeed() * dt;
  craft.y += axes.y * handling.keySpeed() * dt;
  keepInArea(craft, handling);
  if (dt === 0) return;
  const bank = clamp((craft.x - craft.lastX) / dt / BANK.speed, -1, 1);
  craft.bank += (bank - craft.bank) * Math.min(1, BANK.rate * dt);
  craft.lastX = craft.x;
}

/** The craft is hidden after its crash, and blinks while it is safe. */
export const isVisible = ({ dead, inv }: Pick<Craft, 'dead' | 'inv'>): boolean =>
  !dead && Math.floor(inv * 10) % 2 === 0;

/** Seconds of play before a resize makes the player safe again. Otherwise whoever keeps resizing could not die. */
const RESPITE_EVERY = 10;
/** Seconds over which a phone that is turned once may report several sizes. */
const TURN_SECONDS = 0.6;

export interface Resizable {
  /** Seconds of safety left. */
  inv: number;
  /** `E.t` when a resize last began to make the player safe; `-Infinity` at the start. */
  respiteAt: number;
}

/** For a resize that has moved the obstacles: makes the player safe for some seconds, but not again and again. */
export function spareAfterResize(player: Resizable, seconds: number): void {
  const since = E.t - player.respiteAt;
  if (since >= RESPITE_EVERY) player.respiteAt = E.t;
  else if (since > TURN_SECONDS) return;
  player.inv = Math.max(player.inv, seconds);
}

/** Marks the craft dead and plays the explosion. The caller ends the round. */
export function crashCraft(craft: Craft, color: string): void {
  craft.dead = true;
  E.burst(craft.x, craft.y, color, 40, 420, 5);
  E.burst(craft.x, craft.y, '#FFFFFF', 20, 260, 3);
  E.shake(16);
  E.flash('#FF5A79', 0.3);
  E.sfx.hit();
  E.haptic('heavy');
}

export function reviveCraft(craft: Craft, flashColor: string): void {
  patch(craft, { dead: false, inv: SAFE_SECONDS });
  E.flash(flashColor, 0.25);
  E.sfx.goal();
}

/** A short-lived part of the picture: a spark, an ember, a piece of a trail. */
export interface Mark {
  readonly x: number;
  y: number;
  /** In px/s, downwards. */
  readonly vy?: number;
  /** Falls from 1 to 0. */
  life: number;
}

/** Moves and ages marks that last `seconds`, and drops the expired ones. */
export function ageMarks(marks: Mark[], seconds: number, dt: number): void {
  keep(marks, (mark) => {
    mark.y += (mark.vy ?? 0) * dt;
    mark.life -= dt / seconds;
    return mark.life > 0;
  });
}

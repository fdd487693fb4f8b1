// The player's controls. By touch the left half of the screen is a stick and the right half aims and fires. Once a key
// has been used, the keys walk and any press fires at the point under it.

import { dist, patch } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { heldAxes } from '../../kits/steer.ts';
import { angleTo, distance, type Position } from './field.ts';
import { type FireMode, r2, type SplashInput } from './messages.ts';
import { onField, playerAim, type Round, SPECIAL_RADIUS, STICK_RADIUS } from './round.ts';
import { aimAuto, fire, moveUnit, special } from './rules.ts';

// In layout pixels.
const STICK_DEAD_ZONE = 6;
const AIM_DRAG = 14;
const BUTTON_SLACK = 6;
/** An aim press that is held longer than this many seconds keeps firing. */
const TAP_SECONDS = 0.14;

export function press(round: Round, x: number, y: number, id: number): void {
  const { me, keyboard } = round;
  const pointer = { id, x0: x, y0: y, x, y };
  const onStick = !keyboard && x < E.W / 2;
  if (me.dead) {
    if (onStick) round.idleStick ??= pointer;
    return;
  }
  const aim = { ...pointer, mouse: keyboard, moved: keyboard, ang: me.ang, t: 0, fired: false };
  if (distance(pointer, round.spBtn) < SPECIAL_RADIUS + BUTTON_SLACK) useSpecial(round);
  else if (keyboard) round.aim = { ...aim, ang: angleTo(me, onField(round, pointer)) };
  else if (onStick) round.stick ??= pointer;
  else round.aim ??= aim;
}

export function drag(round: Round, x: number, y: number, id: number): void {
  if (round.idleStick?.id === id && !round.me.dead && x < E.W / 2) {
    round.stick ??= round.idleStick;
    round.idleStick = null;
  }
  const { stick, aim } = round;
  if (stick?.id === id) patch(stick, { x, y });
  if (aim?.id !== id) return;
  patch(aim, { x, y });
  if (aim.mouse || dist(aim.x0, aim.y0, x, y) <= AIM_DRAG) return;
  patch(aim, { moved: true, ang: Math.atan2(y - aim.y0, x - aim.x0) });
}

export function release(round: Round, id: number): void {
  const { g, me, aim, link } = round;
  cancel(round, id);
  if (aim?.id !== id || aim.moved || aim.fired || me.dead) return;
  if (link) link.match.input({ tap: 1 } satisfies SplashInput);
  else fire(g, me, aimAuto(g, me));
}

/** Lets go of what a pointer holds, or without an id of everything. */
export function cancel(round: Round, id?: number): void {
  if (id === undefined || round.stick?.id === id) round.stick = null;
  if (id === undefined || round.idleStick?.id === id) round.idleStick = null;
  if (id === undefined || round.aim?.id === id) round.aim = null;
}

export function useSpecial(round: Round): void {
  const { g, me, aim, link } = round;
  if (me.dead || me.charge < 1) round.refusedAt = E.clock;
  else if (link) link.match.input({ sp: 1, ...(aim?.moved && { sa: r2(aim.ang) }) } satisfies SplashInput);
  else special(g, me, playerAim(round));
}

/** The direction in which the player wants to walk; its length is at most 1. */
export function moveDir(round: Round): Position {
  const { stick } = round;
  const keys = heldAxes();
  if (keys.x || keys.y) round.keyboard = true;
  const pulled = stick ? dist(stick.x0, stick.y0, stick.x, stick.y) : 0;
  if (stick && pulled > STICK_DEAD_ZONE) {
    const full = Math.max(pulled, STICK_RADIUS);
    return { x: (stick.x - stick.x0) / full, y: (stick.y - stick.y0) / full };
  }
  const length = Math.max(1, Math.hypot(keys.x, keys.y));
  return { x: keys.x / length, y: keys.y / length };
}

export function walk({ me }: Round, { x, y }: Position, dt: number): void {
  if (!x && !y) return;
  moveUnit(me, x, y, dt);
  E.acted();
}

/** Advances the aim press by a frame, and returns how it wants to fire. */
export function holdAim(round: Round, dt: number): FireMode {
  const { aim, me } = round;
  if (!aim) return 0;
  aim.t += dt;
  if (aim.mouse) aim.ang = angleTo(me, onField(round, aim)); // the unit may have walked while the mouse stood still
  if (aim.moved) return 2;
  return aim.t > TAP_SECONDS ? 1 : 0;
}

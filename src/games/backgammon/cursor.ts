// The keyboard cursor. It visits only what can be pressed now: the checkers that can move, or the chosen checker and its
// destinations, from left to right, and then the button.

import { topSpot } from './layout.ts';
import { buttons, offers, type Place, type Round, type Target } from './round.ts';

function stops(round: Round): Target[] {
  const { b, turn, phase, legal, sel } = round;
  const places = sel === null ? legal.map(({ from }) => from) : [sel, ...offers(round).map(({ to }) => to)];
  const xOf = (place: Place) => topSpot(b, place, turn)[0];
  const onBoard = phase === 'move' ? [...new Set(places)].sort((one, other) => xOf(one) - xOf(other)) : [];
  return [...onBoard, ...buttons(round).map(({ id }) => id)];
}

/** What Enter would press: the cursor's target while that can be pressed, else the first that can; null for none. */
export function focusOf(round: Round): Target | null {
  const all = stops(round);
  return all.find((stop) => stop === round.cursor) ?? all[0] ?? null;
}

/** The stop after (`by` 1) or before (-1) the focus. The last one is followed by the first. */
export function stopBeside(round: Round, by: number): Target | null {
  const all = stops(round);
  const focus = focusOf(round);
  return focus === null ? null : all[(all.indexOf(focus) + by + all.length) % all.length];
}

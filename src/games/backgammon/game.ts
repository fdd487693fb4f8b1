/*
 * Connects the engine's hooks to a single `Round`, which `init` replaces and all the other hooks
 * share. A pointer or a key is turned into a target, a button or a place on the board, and both
 * end in `press`, which rolls, undoes, moves or refuses. Time goes either to the local opponent's
 * logic or to the online match, depending on `net()`. The picture is drawn from the round alone.
 */
import { patch } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { defineGame } from '../../engine/game.ts';
import { pressButton } from '../../kits/buttons.ts';
import { arrowDirection } from '../../kits/steer.ts';
import { isConfirm } from '../../kits/turn/controls.ts';
import { net, serverPosition } from '../../kits/turn/net.ts';
import { modeName } from '../../kits/turn/screen.ts';
import about from './about.ts';
import { focusOf, stopBeside } from './cursor.ts';
import { placeAt } from './layout.ts';
import { localUpdate, startRoll } from './local.ts';
import { netStart, netUpdate } from './online.ts';
import { draw, layout } from './picture.ts';
import { buttons, colorName, newRound, offers, type Place, type Round, type Target } from './round.ts';
import type { BgState } from './rules.ts';
import { BAR_FIRST, doMove, undo } from './turn.ts';

let round: Round;

export default defineGame(about, {
  init() {
    round = newRound();
    layout(round);
    const st = serverPosition<BgState>();
    if (st) netStart(round, st);
    E.hud({ right: st ? `나: ${colorName(round.side)}` : modeName() });
  },

  update(dt) {
    round.t -= dt;
    if (net()) netUpdate(round);
    else localUpdate(round);
  },

  down(x, y) {
    round.cursor = null;
    press(pressButton(buttons(round), x, y)?.id ?? placeAt(x, y));
  },
  // Keys do nothing while there is no stop to focus. Adding the two parts of the direction lets
  // vertical and horizontal arrows walk the same row of stops.
  key(name) {
    const focus = focusOf(round);
    const direction = arrowDirection(name);
    if (focus === null || !(direction || isConfirm(name))) return;
    // The first key only shows the cursor, unless rolling is all that it could mean.
    if (round.cursor === null && focus !== 'roll') round.cursor = focus;
    else if (direction) round.cursor = stopBeside(round, direction[0] + direction[1]);
    else pressFocus(focus);
  },

  layout: () => layout(round),
  draw: (c) => draw(c, round),
  get _s() {
    return round;
  },
});

/**
 * Buttons come before the check of the phase, since rolling happens outside the move phase.
 * Without a match `myTurn` is undefined, not false, so local play passes.
 */
function press(target: Target | null): void {
  if (target === 'roll') {
    E.sfx.tap();
    startRoll(round);
  } else if (target === 'undo') undo(round);
  else if (round.phase !== 'move' || net()?.myTurn === false) round.refusedAt = E.clock;
  else tapPlace(target);
}

/** Enter on the chosen checker puts it back. Choosing one takes the cursor on to its first destination. */
function pressFocus(focus: Target): void {
  // `tapPlace` would only choose the same checker again, so putting it back needs its own branch.
  if (focus === round.sel) round.sel = null;
  else press(focus);
  // Falling back to the old focus keeps the cursor set when nothing can be pressed, so the next
  // Enter acts at once.
  round.cursor = offers(round)[0]?.to ?? focusOf(round) ?? focus;
}

function tapPlace(place: Place | null): void {
  const { b, turn, legal } = round;
  // Destinations are tried first: a point that is a destination and also holds a movable checker
  // receives the step.
  const step = offers(round).find(({ to }) => to === place);
  if (step) {
    E.haptic('light');
    doMove(round, step);
    return;
  }
  // Point 0 is a valid place, so the tests compare with null instead of relying on truthiness. Any
  // other place drops the choice.
  round.sel = legal.find(({ from }) => from === place)?.from ?? null;
  if (round.sel !== null) E.sfx.tap();
  else if (b.bar[turn] && place !== 'bar') patch(round, { msg: BAR_FIRST, refusedAt: E.clock });
  else if (place !== null) round.refusedAt = E.clock;
}

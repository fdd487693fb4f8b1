/*
 * Draws the whole round on each call from the round's state and `E.clock`, and changes nothing in
 * the round. `layout` has to run first, as it sets the board's picture and the height of the dice
 * that `draw` relies on. `draw` picks the latest flight that has started, paints the resting
 * checkers of the position after it, and lays the moving ones on top. Marks for choosing and the
 * cursor wait until the flights have landed.
 */
import type { Point } from '../../base/geometry.ts';
import { ease, lerp, patch } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { drawButtons } from '../../kits/buttons.ts';
import { type Ctx, disc, headshake, outline, plate, ring } from '../../kits/draw.ts';
import { drawFocus } from '../../kits/turn/controls.ts';
import { net } from '../../kits/turn/net.ts';
import { vsLocalAi } from '../../kits/turn/screen.ts';
import { SLAB_DEPTH } from '../../kits/turn/stones.ts';
import { bgPip } from './ai.ts';
import { boardArt, checker, checkerEdge, DIE_SIZE, die, inkOn, tracePoint } from './art.ts';
import { focusOf } from './cursor.ts';
import { countAt, fitBoard, RIM, spot, topSpot, trayBox, view } from './layout.ts';
import {
  buttons,
  colorName,
  FLIGHT_SEC,
  type Flight,
  isFlying,
  isHuman,
  offers,
  type Place,
  type Round,
  status,
} from './round.ts';
import { BLACK, CHECKERS, otherSide, POINTS, type Position, type Side, WHITE } from './rules.ts';

/**
 * White comes first, as in the opening roll: `drawDice` uses the index of a die to find its side.
 */
const SIDES = [WHITE, BLACK] as const;
const PLACES: readonly Place[] = [...Array(POINTS).keys(), 'bar', 'off'];
/** A stack of more checkers shows its count. */
const COUNTED_ABOVE = 6;
/** A hit checker leaves for the bar this long after its hitter has started, and flies this long. */
const KNOCK = { after: 0.14, sec: 0.18 };
const BUTTON = { w: 176, h: 48 };
const GOLD = '#FFD873';
const MUTED = '#C9BCA4';

let drawBoard: () => void;
/** The height of the dice's centres. */
let diceY: number;

export function layout({ btns }: Round): void {
  // Sets `view`, from which the heights below are worked out.
  fitBoard();
  drawBoard = boardArt();
  diceY = view.y + view.h + RIM + SLAB_DEPTH + 32;
  // Both buttons get the same box. They never show together, since one needs the phase `roll` and
  // the other `move`.
  for (const button of btns) patch(button, { ...BUTTON, x: (E.W - BUTTON.w) / 2, y: diceY + 58 });
}

export function draw(c: Ctx, round: Round): void {
  // A flight stays the latest after it has landed, so its `after` is shown until the next one
  // starts. `round.b` is the fallback when none has started.
  const flight = round.flights.findLast(({ at }) => at <= E.clock);
  const b = flight?.after ?? round.b;
  const choosing = round.phase === 'move' && !isFlying(round);
  drawBoard();
  if (choosing) drawTargets(c, round);
  drawCheckers(b, flight);
  if (!isFlying(round)) drawLastTurn(c, round);
  if (choosing) drawChoice(c, round);
  // Not tied to `isFlying`: a hit checker lands 0.14 + 0.18 = 0.32 s after the start, later than
  // the 0.28 s of `FLIGHT_SEC`.
  if (flight) drawFlight(flight);
  for (const side of SIDES) {
    if (b.off[side] === CHECKERS) lightTray(c, side, 0.1);
    drawPips(round, b, side);
  }
  drawDice(c, round);
  const color = isHuman(round, round.turn) || round.msg ? '#fff' : MUTED;
  E.text(status(round), E.W / 2 + headshake(round.refusedAt), diceY + 39, 16, color, 800, 'center', 'middle', E.W - 24);
  drawButtons(c, buttons(round));
  if (round.cursor !== null && !isFlying(round)) drawCursor(c, round);
}

// ── checkers ─────────────────────────────────────────────────────────────────────────────────────────────────────────

const flown = ({ at }: Flight): number => E.progress(at, FLIGHT_SEC);
/**
 * Without a hit this is 1, which counts as already landed.
 */
const knocked = ({ at, hit }: Flight): number => (hit ? E.progress(at + KNOCK.after, KNOCK.sec) : 1);

/** True while the side's last checker of a place is still on its way there. */
function isArriving(flight: Flight, place: Place, side: Side): boolean {
  // The mover is awaited at its destination, the other side's checker just on the bar.
  return side === flight.side ? place === flight.to && flown(flight) < 1 : place === 'bar' && knocked(flight) < 1;
}

function drawCheckers(b: Position, flight?: Flight): void {
  for (const side of SIDES) {
    const [face, edge] = [checker(side), checkerEdge(side)];
    for (const place of PLACES) {
      const n = countAt(b, place, side);
      // Leaves out the top checker while it is in the air. `spot` still gets the full `n`, so the
      // stack already has its final spacing and doesn't shift on landing.
      const shown = flight && isArriving(flight, place, side) ? n - 1 : n;
      for (let k = 0; k < shown; k++) (place === 'off' ? edge : face).drawCentered(...spot(place, side, k, n));
      if (shown <= COUNTED_ABOVE || place === 'off') continue;
      E.text(String(shown), ...spot(place, side, shown - 1, n), view.r, inkOn(side), 900);
    }
  }
}

function drawFlight(flight: Flight): void {
  const { from, to, side, before, after } = flight;
  const victim = otherSide(side);
  // The victim's start comes from `before`, as it is gone from that point in `after`.
  if (knocked(flight) < 1) fly(victim, topSpot(before, to, victim), topSpot(after, 'bar', victim), knocked(flight));
  if (flown(flight) < 1) fly(side, topSpot(before, from, side), topSpot(after, to, side), flown(flight));
}

function fly(side: Side, from: Point, to: Point, progress: number): void {
  const way = ease.outCubic(progress);
  // Zero at both ends and 1 halfway, where the checker is 0.6 of a column higher and 1.3 times its
  // size.
  const lift = Math.sin(Math.PI * way);
  const [x, y] = [lerp(from[0], to[0], way), lerp(from[1], to[1], way)];
  checker(side).drawCentered(x, y - 0.6 * view.u * lift, 1 + 0.3 * lift);
}

/** A dot on each checker that the latest turn has moved. */
function drawLastTurn(c: Ctx, { flights, b }: Round): void {
  const moved = new Map<Place, number>();
  for (const { from, to } of flights) {
    // Takes the mark off a place that a moved checker leaves again. For 10 to 7 and then 7 to 5,
    // point 7 goes from 1 back to 0 and just point 5 keeps a dot. The floor of 0 covers checkers
    // that had not moved before.
    moved.set(from, Math.max(0, (moved.get(from) ?? 0) - 1));
    moved.set(to, (moved.get(to) ?? 0) + 1);
  }
  for (const [place, count] of moved) {
    // One turn has one side, so the first flight's will do. Without flights `moved` is empty and
    // this isn't reached.
    const { side } = flights[0];
    const n = countAt(b, place, side);
    if (place === 'off' || n > COUNTED_ABOVE) continue;
    // The arrivals count as the top ones of the stack: with 4 checkers and a count of 2, `k` is 2
    // and 3.
    for (let k = n - count; k < n; k++) disc(c, ...spot(place, side, k, n), 0.26 * view.r, '#F08A24');
  }
}

// ── the player's choice ──────────────────────────────────────────────────────────────────────────────────────────────

const pulse = (): number => 0.5 + 0.5 * Math.sin(5 * E.clock);

function drawTargets(c: Ctx, round: Round): void {
  // Two dice can bear off the same checker, and the set keeps the tray from being lit twice. With
  // nothing chosen `offers` is empty.
  for (const to of new Set(offers(round).map((step) => step.to))) {
    if (to === 'off') lightTray(c, round.turn, 0.4);
    else {
      tracePoint(c, to);
      c.fillStyle = `rgba(255,244,190,${0.6 + 0.2 * pulse()})`;
      c.fill();
      outline(c, '#FFFFFF', 1.5);
    }
  }
}

function lightTray(c: Ctx, side: Side, alpha: number): void {
  const { x, y, w, h } = trayBox(side);
  plate(c, x, y, w, h, 3, `rgba(255,216,115,${alpha + 0.2 * pulse()})`);
  outline(c, GOLD, 2);
}

/** Rings the checkers that can move; once one is chosen, that one and the spots that it can reach. */
function drawChoice(c: Ctx, round: Round): void {
  const { b, turn, legal, sel } = round;
  const { r } = view;
  if (sel === null) {
    // Has to be set back to 1 below, or whatever is drawn next would be faded too.
    c.globalAlpha = 0.65 + 0.35 * pulse();
    for (const from of new Set(legal.map((step) => step.from))) halo(c, topSpot(b, from, turn), r, 2);
    c.globalAlpha = 1;
    return;
  }
  halo(c, topSpot(b, sel, turn), r + 1, 3.5);
  for (const { to, d } of offers(round)) {
    if (to === 'off') continue;
    const n = countAt(b, to, turn);
    // Where the checker would land, as the top of a stack one larger. A lone opposing checker
    // counts as 0 here, so the mark covers it.
    const at = spot(to, turn, n, n + 1);
    disc(c, ...at, 0.72 * r, GOLD);
    outline(c, '#5A3210', 1.5);
    E.text(String(d), at[0], at[1] + 0.5, 1.05 * r, '#2A1C10', 900);
  }
}

/** Frames the focused button or tray, or rings the focused checker or the spot that it would reach. */
function drawCursor(c: Ctx, round: Round): void {
  const { b, turn, sel } = round;
  const focus = focusOf(round);
  if (focus === 'roll' || focus === 'undo') drawFocus(c, buttons(round)[0]);
  else if (focus === 'off') drawFocus(c, trayBox(turn));
  else if (focus !== null) {
    // A destination gets one more for the checker that would arrive: with 2 there, `n` is 3 and
    // the ring is at `k` 2. The chosen checker's own place gets none.
    const n = countAt(b, focus, turn) + (sel === null || focus === sel ? 0 : 1);
    ring(c, ...spot(focus, turn, n - 1, n), view.r + 4, '#4A260A', 5);
    outline(c, '#FFFFFF', 3);
  }
}

/** A gold ring with a dark edge, which shows on light and dark ground alike. */
function halo(c: Ctx, at: Point, r: number, width: number): void {
  // The dark ring is 2 wider, so 1 pixel of it shows on each side of the gold.
  ring(c, ...at, r, '#4A260A', width + 2);
  outline(c, '#FFC233', width);
}

// ── under the board ──────────────────────────────────────────────────────────────────────────────────────────────────

function drawDice(c: Ctx, { phase, dice, left, turn, t }: Round): void {
  const tumbling = phase === 'openroll' || phase === 'rolling';
  const opening = phase.startsWith('open');
  const double = dice[0] === dice[1];
  // `dice` can be empty while they tumble, so two are drawn regardless.
  for (let i = 0; i < (tumbling ? 2 : dice.length); i++) {
    // Changes 16 times a second. The factor 5 makes the second die run through the faces
    // backwards: at count 17 they show 6 and 4, at 18 they show 1 and 3.
    const face = tumbling ? 1 + ((Math.floor(16 * E.clock) * (i ? 5 : 1) + 2 * i) % 6) : dice[i];
    // The seconds left of the tumble. Spread, bounce and rotation all shrink with it to zero, so
    // the dice come to rest in place.
    const unrest = tumbling ? Math.max(0, t) : 0;
    c.save();
    c.translate(
      E.W / 2 + (i - 0.5) * (DIE_SIZE + 6 + 30 * unrest),
      diceY - 24 * unrest * Math.abs(Math.sin(16 * unrest + i)),
    );
    c.rotate((i ? 22 : -18) * unrest ** 2);
    // Fades a die that has been played. Both dice of a double stay bright until `left` is empty,
    // as they share one value.
    if (!tumbling && !opening && (phase === 'pass' || !left.includes(face))) c.globalAlpha = 0.3;
    die(opening ? SIDES[i] : turn, face).drawCentered(0, 0);
    c.restore();
  }
  // `double` is also true for empty dice, so the length of `left` has to be checked as well.
  if (double && left.length && phase !== 'over') {
    E.text(`남은 이동 ${left.length}`, E.W / 2 + DIE_SIZE + 12, diceY + 14, 13, GOLD, 800, 'left', 'middle', 96);
  }
}

/** A side's pip count: white's on the left of the dice, black's on the right. */
function drawPips(round: Round, b: Position, side: Side): void {
  // Counted from the position on show, so the number changes along with the flights.
  const pips = bgPip(b, side);
  const label = vsLocalAi() ? (side === WHITE ? '남은 거리' : 'AI') : colorName(side);
  const text = `${label} ${pips}${net() && side === round.side ? ' (나)' : ''}`;
  // White's `side` of 1 gives the left edge, black's -1 the right. Adding `side` times a distance
  // then goes inwards for both.
  const edge = E.W / 2 - side * (view.w / 2);
  const y = diceY - 8;
  checker(side).drawCentered(edge + side * 7, y, 8 / view.r);
  const color = side === round.turn ? '#fff' : MUTED;
  // Ends the text `DIE_SIZE` + 9 from the middle, 6 pixels short of a die at rest.
  const room = view.w / 2 - DIE_SIZE - 30;
  E.text(text, edge + side * 21, y + 1, 14, color, 700, side === WHITE ? 'left' : 'right', 'middle', room);
}

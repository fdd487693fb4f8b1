// Draws the field and everything on it, from the ground up. `overlay.ts` draws the controls and notices over it.

import { clamp, lerp } from '../../base/util.ts';
import { playerName } from '../../engine/names.ts';
import { withAlpha } from '../../kits/color.ts';
import { type Ctx, disc, label, line, outline, oval, plate, ring } from '../../kits/draw.ts';
import { ahead, inBush, type Position, UR, Z } from './field.ts';
import { type FieldArt, fieldArt, type Piece } from './field-art.ts';
import { drawHero, type HeroPose, topOf } from './hero-art.ts';
import { BALLOON, GOLD, TEAM, WATER } from './paint.ts';
import { LASTS, LIFE } from './particles.ts';
import { isShown, onScreen, playerAim, type Round, type ShownBalloon, type ShownShot } from './round.ts';
import { aimAuto, type SplashUnit } from './rules.ts';

/**
 * Paints one frame of the field from the round's state. A single entry function fixes the order of
 * the layers: ground, marks and shadows, heroes and bushes, health bars, then water in flight and
 * labels. Positions are kept in field units and pass through the round's offset and scale to
 * become pixels, while heights are subtracted from y afterwards. Painters that change the opacity
 * or the dash pattern restore it, since the next one counts on the defaults. Nearly everything
 * here only reads the round; the flowers are the exception, as they remember when they last
 * changed hands.
 */
const PLAYER_HEALTH = '#7DFFB0';
const PUDDLE = ['#9FDCFF', '#FFB8AE'] as const;
const SPRAY = ['#CFF1FF', '#FFD3CC'] as const;
/** The player's hits rise on one side of a unit and its other hits on the other, so that two numbers never overlap. */
const NUMBER_LOOK = {
  me: { size: 18, color: GOLD, side: 1 },
  hurt: { size: 15, color: '#FF8A8A', side: 1 },
  plain: { size: 12, color: '#FFFFFF', side: -1 },
} as const;
/** The top of a balloon's arc, in field units. */
const LOB_HEIGHT = 70;

/** A hero's body size in pixels, a little larger than its hit circle. */
const heroSize = ({ k }: Round): number => Math.max(12, 1.32 * UR * k);

/** The centre of a hero's body on the screen. */
function bodyAt(round: Round, at: Position): Position {
  // The position is a point on the ground. Lifting the body above it leaves shadows and puddles,
  // which use the unlifted point, at its feet.
  const { x, y } = onScreen(round, at);
  return { x, y: y - 0.3 * heroSize(round) };
}

export function drawField(c: Ctx, round: Round): void {
  const art = fieldArt(round.k);
  const place = ({ sprite, x, y }: Piece) => sprite.draw(round.ox + x, round.oy + y);
  // Units further down the screen are drawn later and so stand in front. The filter makes a new
  // array, so the sort leaves g.units alone, where a unit's index is its seat.
  const shown = round.g.units.filter((unit) => isShown(round, unit)).sort((a, b) => a.y - b.y);
  // Holds for all lines of this frame, such as the water trails and beams, until it is reset at
  // the end.
  c.lineCap = 'round';

  place(art.ground);
  drawZoneRim(c, round);
  drawFlowers(round, art);
  drawPuddles(c, round);
  art.fences.forEach(place);
  // Shadows go below the heroes, although the balloons themselves are drawn above them.
  for (const balloon of round.balloons) drawBalloonShadow(c, round, balloon);
  drawRings(c, round);

  drawGhosts(c, round);
  // Units outside the bushes are covered by leaves that overlap them. Those inside are drawn after
  // the bushes and half transparent, so they can still be made out.
  for (const unit of shown) if (!inBush(unit)) drawUnit(c, round, unit, unit);
  art.bushes.forEach(place);
  for (const unit of shown) if (inBush(unit)) drawUnit(c, round, unit, unit, { alpha: 0.55 });
  // The player's bar and marker come last, or the names of a crowd would hide them.
  for (const unit of shown) if (unit !== round.me) drawHealth(c, round, unit);
  // The player's own unit may be missing from the list, and then it gets no bar.
  if (shown.includes(round.me)) drawHealth(c, round, round.me);

  for (const shot of round.shots) drawShot(c, round, shot);
  drawBeams(c, round);
  for (const balloon of round.balloons) drawBalloon(c, round, balloon);
  drawSpray(c, round);
  drawLabels(c, round);
  drawAimLine(c, round);
  drawHitMarker(c, round);
  c.lineCap = 'butt';
}

// ── on the ground ────────────────────────────────────────────────────────────────────────────────────────────────────

function drawZoneRim(c: Ctx, round: Round): void {
  const { g, k } = round;
  const { x, y } = onScreen(round, Z);
  const contested = g.count[0] > 0 && g.count[1] > 0;
  // With both teams inside, an unowned rim flickers in gold between 0.15 and 0.85; otherwise it is
  // a steady faint white. An owned zone keeps its owner's colour even while it is contested.
  const unheld = contested ? ([GOLD, 0.5 + 0.35 * Math.sin(12 * g.t)] as const) : (['#fff', 0.35] as const);
  const [color, alpha] = g.owner === -1 ? unheld : [TEAM[g.owner], 0.55 + 0.2 * Math.sin(5 * g.t)];
  c.globalAlpha = alpha;
  ring(c, x, y, (Z.r + 10) * k, color, Math.max(3, 6 * k));
  c.globalAlpha = 1;
}

function drawFlowers(round: Round, art: FieldArt): void {
  const { zone, t } = round.g;
  for (const flower of round.flowers) {
    // Team 0 takes flowers from the low thresholds up and team 1 from the high ones down. With a
    // zone of 30 and 20, thresholds below 0.3 go to team 0, those above 0.8 to team 1, and the
    // rest stay buds. Should the shares overlap, team 0 comes first.
    const team = flower.threshold < zone[0] / 100 ? 0 : 1 - flower.threshold < zone[1] / 100 ? 1 : null;
    // Must come before the new team is stored, or no change would be noticed and the opening would
    // not start.
    if (team !== flower.team) flower.openedAt = t;
    flower.team = team;
    const { x, y } = onScreen(round, flower);
    // Runs from 0 to 1 in 0.35 seconds. The sine term lets a bloom swell slightly past full size,
    // to about 1.03, before it settles at 1.
    const opened = Math.min(1, (t - flower.openedAt) / 0.35);
    if (team === null) art.bud.drawCentered(x, y, 0.8);
    else art.blooms[team].drawCentered(x, y, 0.4 + 0.6 * opened + 0.25 * Math.sin(opened * Math.PI));
  }
}

function drawPuddles(c: Ctx, round: Round): void {
  for (const puddle of round.vfx.puddles) {
    const { life, rot, team } = puddle;
    const { x, y } = onScreen(round, puddle);
    // Spreads to 1.3 times its radius within the first quarter of a second, then keeps that size
    // while it fades.
    const r = puddle.r * round.k * (1 + 0.3 * Math.min(1, 4 * life));
    c.globalAlpha = 0.5 * (1 - life / LIFE.puddle);
    oval(c, x, y, r, 0.62 * r, PUDDLE[team], rot);
    c.beginPath();
    // A short glint along the upper left, turned along with the puddle.
    c.ellipse(x, y, 0.7 * r, 0.4 * r, rot, 3.6, 4.9);
    outline(c, '#fff', 1);
  }
  c.globalAlpha = 1;
}

/** The point on the screen under a balloon, and its height from 0 to 1. */
function flightOf(round: Round, { x0, y0, x1, y1, t, dur }: ShownBalloon): Position & { height: number } {
  // The height is a half sine: 0 at the throw, 1 halfway and 0 at the landing. The path over the
  // ground is straight and even.
  const flown = t / dur;
  return { ...onScreen(round, { x: lerp(x0, x1, flown), y: lerp(y0, y1, flown) }), height: Math.sin(flown * Math.PI) };
}

/** Also marks where the player's own and the enemies' balloons will land. */
function drawBalloonShadow(c: Ctx, round: Round, balloon: ShownBalloon): void {
  const { k } = round;
  const { x, y, height } = flightOf(round, balloon);
  // The shadow narrows as the balloon climbs, from a half-width of 10 field units at the ground to
  // 6 at the top.
  oval(c, x, y, (6 + 4 * (1 - height)) * k, 4 * k, 'rgba(0,0,0,.22)');
  // Team-mates' balloons get a shadow but no landing mark.
  if (balloon.team === 0 && balloon.o !== round.me) return;
  const landing = onScreen(round, { x: balloon.x1, y: balloon.y1 });
  c.setLineDash([5, 5]);
  ring(c, landing.x, landing.y, balloon.r * k, balloon.team ? 'rgba(255,140,120,.6)' : 'rgba(255,255,255,.45)', 2);
  // Without this reset, every later ring and line would be dashed as well.
  c.setLineDash([]);
}

function drawRings(c: Ctx, round: Round): void {
  for (const mark of round.g.rings) {
    const { x, y } = onScreen(round, mark);
    c.globalAlpha = Math.min(1, 4 * mark.t);
    // The ring widens as its time runs out: 0.7 of the radius at half a second or more, 0.9 at a
    // quarter and 1.1 at the end. The opacity drops only during the last quarter second.
    ring(c, x, y, mark.r * round.k * (1.1 - 0.4 * Math.min(1, 2 * mark.t)), mark.c, 2.5);
  }
  c.globalAlpha = 1;
}

// ── the heroes ───────────────────────────────────────────────────────────────────────────────────────────────────────

function pose({ g: { t }, k, figures }: Round, { i, hp, H }: SplashUnit): HeroPose {
  const { fa, walk, stride, hurt, flash, sq, kx, ky, kt, rc, fireAt } = figures[i];
  // Turns the knock-back into pixels and scales it by the share of its time given by kt, so at 0
  // the body is back in place.
  const pushed = (k * kt) / LASTS.knockBack;
  // Blinks last 0.12 seconds in every 3.6, shifted by seat so that the heroes do not blink
  // together. Wetness and load are clamped, so health outside its range or a long pause between
  // shots cannot push them beyond 0 to 1.
  return {
    fa,
    walk,
    moving: stride > 0.3,
    hurt: hurt > 0,
    blink: (t + 1.37 * i) % 3.6 < 0.12,
    kx: kx * pushed,
    ky: ky * pushed,
    t,
    alpha: 1,
    flash,
    sq,
    wet: clamp(1 - hp / H.hp, 0, 1),
    rc,
    load: clamp((t - fireAt) / H.cd, 0, 1),
    ko: 0,
  };
}

/**
 * The place is separate from the unit, because a fallen hero is drawn where it went down.
 * Overrides are spread last and so win over the computed pose.
 */
function drawUnit(c: Ctx, round: Round, unit: SplashUnit, at: Position, overrides?: Partial<HeroPose>): void {
  const { x, y } = bodyAt(round, at);
  drawHero(c, unit, x, y, heroSize(round), { ...pose(round, unit), ...overrides });
}

/**
 * Replaces what the pose takes from the living unit, whose health or movement may already belong
 * to its next life.
 */
const LIMP = { wet: 1, moving: false, flash: 0, kx: 0, ky: 0, sq: 0 } as const;

function drawGhosts(c: Ctx, round: Round): void {
  for (const ghost of round.vfx.ghosts) {
    const { unit, fa, life } = ghost;
    if (round.figures[unit.i].gone) continue;
    // The fall takes 0.3 seconds. Fading starts at 0.25 and reaches 0 at 0.55, which equals
    // LIFE.ghost, so the two have to be changed together. At 0.4 the hero lies flat at half
    // opacity.
    const falling = { fa, ko: Math.min(1, life / 0.3), alpha: 1 - Math.max(0, life - 0.25) / 0.3 };
    drawUnit(c, round, unit, ghost, { ...LIMP, ...falling });
  }
}

/** The health bar, and over it the player's marker or another person's name. */
function drawHealth(c: Ctx, round: Round, unit: SplashUnit): void {
  const R = heroSize(round);
  const { x, y } = bodyAt(round, unit);
  const [w, h, top] = [2.3 * R, Math.max(4, 0.3 * R), y - topOf(unit.hero, R)];
  const own = unit === round.me;
  const { nick } = round.figures[unit.i];
  plate(c, x - w / 2 - 1, top - 1, w + 2, h + 2, h, 'rgba(0,0,0,.5)');
  // Never shorter than it is high, so a nearly soaked unit still shows a dot. For a body size of
  // 20 the bar is 46 by 6: half health gives 23, and 5 percent is raised from 2.3 to 6.
  plate(c, x - w / 2, top, Math.max(h, (w * unit.hp) / unit.H.hp), h, h, own ? PLAYER_HEALTH : TEAM[unit.team]);
  if (own) {
    c.beginPath();
    c.moveTo(x - 6, top - 11);
    c.lineTo(x + 6, top - 11);
    c.lineTo(x, top - 4);
    c.closePath();
    // Stroked before the fill, which then covers the inner half of the outline and keeps the small
    // triangle bright.
    outline(c, 'rgba(15,25,45,.6)', 2);
    c.fillStyle = '#fff';
    c.fill();
  } else if (nick) label(c, playerName(nick), x, top - 9, 10, 'rgba(255,255,255,.92)');
}

// ── in the air ───────────────────────────────────────────────────────────────────────────────────────────────────────

function drawShot(c: Ctx, round: Round, shot: ShownShot): void {
  const { k } = round;
  const { team } = shot;
  const head = onScreen(round, shot);
  const trail = (length: number, color: string, width: number) => {
    // The negative length puts the end behind the head, against the direction of flight.
    const end = ahead(head, Math.atan2(shot.vy, shot.vx), -length * k);
    line(c, [head.x, head.y], [end.x, end.y], color, width);
  };
  if (shot.kind === 'jet') {
    // The three strokes narrow and brighten towards the core, so the widest must come first. Their
    // minimum widths keep a jet visible on a small field.
    trail(34, withAlpha(TEAM[team], 0.5), Math.max(4, 9 * k));
    trail(30, WATER[team], Math.max(2.5, 5.5 * k));
    trail(20, '#fff', Math.max(1, 2 * k));
    return;
  }
  const r = Math.max(3, 6 * k);
  trail(18, withAlpha(WATER[team], 0.45), 1.3 * r);
  disc(c, head.x, head.y, r + 1, TEAM[team]);
  disc(c, head.x, head.y, r, WATER[team]);
  disc(c, head.x - 0.3 * r, head.y - 0.35 * r, 0.35 * r, '#fff');
}

function drawBeams(c: Ctx, round: Round): void {
  const { k } = round;
  for (const { x0, y0, x1, y1, t, team } of round.g.beams) {
    const [from, to] = [onScreen(round, { x: x0, y: y0 }), onScreen(round, { x: x1, y: y1 })];
    const stroke = (color: string, width: number) => line(c, [from.x, from.y], [to.x, to.y], color, width);
    // Full strength until 0.2 seconds remain, then a linear fade.
    c.globalAlpha = Math.min(1, 5 * t);
    stroke(withAlpha(TEAM[team], 0.45), Math.max(10, 26 * k));
    stroke(WATER[team], Math.max(6, 15 * k));
    stroke('#fff', Math.max(2, 5 * k));
  }
  c.globalAlpha = 1;
}

function drawBalloon(c: Ctx, round: Round, balloon: ShownBalloon): void {
  const { k, g } = round;
  const { skin, edge } = BALLOON[balloon.team];
  const { x, y: groundY, height } = flightOf(round, balloon);
  // At the top of the arc the balloon hangs 70 field units above its shadow, which is 35 pixels at
  // a scale of 0.5. The added 1.5 keeps it from getting too tiny at small scales.
  const [y, r] = [groundY - height * LOB_HEIGHT * k, 9 * k + 1.5];
  // Stretches one axis by the factor by which it squeezes the other, so the area stays the same.
  // The id shifts the phase, so balloons wobble out of step.
  const wobble = 1 + 0.08 * Math.sin(30 * g.t + balloon.id);
  // The knot comes first, so that the skin covers its upper part.
  oval(c, x, y + r / wobble + 1, 0.3 * r, 0.22 * r, edge);
  oval(c, x, y, r * wobble, r / wobble, skin);
  outline(c, edge, 1.2);
  oval(c, x - 0.35 * r, y - 0.4 * r, 0.28 * r, 0.18 * r, 'rgba(255,255,255,.8)', -0.6);
}

function drawSpray(c: Ctx, { vfx, k, ox, oy }: Round): void {
  for (const drop of vfx.drops) {
    // The height z is taken off y before scaling, so a drop with z at 0 lies on its ground point.
    const [x, y, r] = [ox + drop.x * k, oy + (drop.y - drop.z) * k, Math.max(1.2, drop.r * k)];
    c.globalAlpha = 1 - drop.life / LIFE.drop;
    disc(c, x, y, r, SPRAY[drop.team]);
    // Drops with a radius of 2 pixels or less go without the highlight.
    if (r > 2) disc(c, x - 0.3 * r, y - 0.3 * r, 0.35 * r, '#fff');
  }
  c.globalAlpha = 1;
}

// ── numbers, texts and aiming aids ───────────────────────────────────────────────────────────────────────────────────

/** Font sizes are rounded, as the browser lays out a font anew for every size that it has not seen. */
function drawLabels(c: Ctx, round: Round): void {
  const R = heroSize(round);
  for (const number of round.vfx.nums) {
    const { size, color, side } = NUMBER_LOOK[number.kind];
    const { x, y } = bodyAt(round, number);
    const age = number.life / LIFE.number;
    // A new number pops up at 1.5 times its size and shrinks back within a sixth of a second, for
    // example from 27 to 18. Merging another hit into it resets its age, so it pops again.
    const grown = Math.round(size * (1 + 0.5 * Math.max(0, 1 - 6 * number.life)));
    c.globalAlpha = Math.min(1, (1 - age) / 0.4);
    // Starts just above the hero's head and climbs 26 pixels over its lifetime.
    const height = topOf(number.unit.hero, R) + 6 + 26 * age;
    label(c, String(Math.round(number.n)), x + 0.9 * R * side, y - height, grown, color);
  }
  for (const floating of round.vfx.texts) {
    const { text, size, color, life } = floating;
    const { x, y } = onScreen(round, floating);
    const age = life / LIFE.text;
    c.globalAlpha = Math.min(1, (1 - age) / 0.3);
    // Texts stay at the place where they arose, rise by 18 pixels and shrink from 1.4 times their
    // size in the first 0.2 seconds.
    label(c, text, x, y - 18 * age, Math.round(size * (1 + 0.4 * Math.max(0, 1 - life / 0.2))), color);
  }
  c.globalAlpha = 1;
}

function drawAimLine(c: Ctx, round: Round): void {
  const { me, aim } = round;
  if (!aim || me.dead) return;
  const from = onScreen(round, me);
  // Takes its angle from playerAim, as the shot itself does in an online match, so line and shot
  // agree. The line spans the hero's full range.
  const to = onScreen(round, ahead(me, playerAim(round).ang, me.H.range));
  c.setLineDash([6, 6]);
  line(c, [from.x, from.y - 0.12 * heroSize(round)], [to.x, to.y], 'rgba(255,255,255,.6)', 2);
  c.setLineDash([]);
  ring(c, to.x, to.y, 6, 'rgba(255,255,255,.75)', 2);
}

function drawHitMarker(c: Ctx, round: Round): void {
  const { g, me, vfx } = round;
  // The target is looked up only while the marker runs, and without one nothing is drawn.
  const target = vfx.hitMarker > 0 && aimAuto(g, me).at;
  if (!target) return;
  const { x, y } = bodyAt(round, target);
  // The four strokes drift outwards as the time runs down, with their inner ends going from 6 to
  // 11.4 pixels off the centre.
  const inner = 6 + 30 * (LASTS.hitMarker - vfx.hitMarker);
  const outer = inner + 6;
  c.globalAlpha = vfx.hitMarker / LASTS.hitMarker;
  for (const sx of [-1, 1]) {
    for (const sy of [-1, 1]) line(c, [x + sx * inner, y + sy * inner], [x + sx * outer, y + sy * outer], '#fff', 2.5);
  }
  c.globalAlpha = 1;
}

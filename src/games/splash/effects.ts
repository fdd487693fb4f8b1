// The feel of a round: sound, vibration, spray and the heroes' animation, the same offline and online. Nothing is shown
// for a unit that the player may not see, as that would give away where it hides.

import { TAU } from '../../base/geometry.ts';
import { patch, rand } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { ahead, angleTo, distance, otherTeam, type Position, Z } from './field.ts';
import { GOLD, LETTERING } from './paint.ts';
import { addFeedRow, addNumber, LASTS, moveParticles, splash, spray } from './particles.ts';
import { isShown, onScreen, playerAim, type Round } from './round.ts';
import { nearestEnemy, type Owner, type SplashBeam, type SplashHooks, type SplashUnit } from './rules.ts';

/**
 * `as const` keeps the values as literal names, so that they can index `E.sfx` as methods. A new
 * kind of shot needs an entry here.
 */
const SHOT_SOUND = { balloon: 'lob', jet: 'spray', drop: 'squirt' } as const;
/** How far from the player a balloon, a knock-out and a beam are heard, in field units. */
const EARSHOT = { balloon: 260, knockOut: 320, beam: 400 };
/** Seconds for which an offline match stands still when the player knocks an enemy out. */
const HIT_STOP = 0.07;
/**
 * Goes into `vfx.zoneMessageT` with an announcement; until that is back at zero, further changes
 * of owner pass without message or sound.
 */
const ZONE_MESSAGE_GAP = 2.5;
/** A unit that moves this far in one frame has respawned, not walked. */
const TELEPORT = 40;

/**
 * False while the player is knocked out, whatever the distance, so the sounds that depend on it
 * fall silent then.
 */
const isNear = ({ me }: Round, at: Position, earshot: number): boolean => !me.dead && distance(me, at) < earshot;

// ── what happens in the match ────────────────────────────────────────────────────────────────────────────────────────

export const hooksFor = (round: Round): SplashHooks => ({
  fire(unit) {
    // `rc` wears off at 12 per second in `animate`, so this kick of 1 is gone after 1/12 s, and
    // the 0.6 of a burst after 1/20 s.
    patch(round.figures[unit.i], { rc: 1, fireAt: round.g.t });
    if (unit !== round.me) return;
    E.sfx[SHOT_SOUND[unit.H.shot]]();
    E.acted();
  },
  burst(unit) {
    round.figures[unit.i].rc = 0.6;
    if (unit === round.me) E.sfx.squirt();
  },
  special: (unit) => special(round, unit),
  beam: (fired) => beam(round, fired),
  hit: (victim, from, dmg) => hit(round, victim, from, dmg),
  kill: (victim, from) => knockOut(round, victim, from),
  owner: (owner) => zoneTaken(round, owner),
});

function special(round: Round, unit: SplashUnit): void {
  const own = unit === round.me;
  if (isShown(round, unit)) {
    const look = { color: LETTERING[unit.team], size: own ? 22 : 16 };
    round.vfx.texts.push({ text: '소나기!', x: unit.x, y: unit.y - 46, ...look, life: 0 });
  }
  // From here on it is feedback for the player's own special; another unit's special gets at most
  // the lettering above.
  if (!own) return;
  E.sfx.goal();
  E.haptic('medium');
  E.flash('#9FE3FF', 0.16);
  E.shake(3);
}

function beam(round: Round, { x0, y0, x1, y1, team }: SplashBeam): void {
  // Starts at 1, so the muzzle gets no splash and the last one lies on the end point: from x 100
  // to 400 they fall at 130, 160 and so on up to 400.
  for (let i = 1; i <= 10; i++) {
    splash(round.vfx, { x: x0 + ((x1 - x0) * i) / 10, y: y0 + ((y1 - y0) * i) / 10 }, team, 2, 0.7);
  }
  // Only the distance to the muzzle counts, so a beam that ends beside the player but starts 400
  // units away is not heard.
  if (isNear(round, { x: x0, y: y0 }, EARSHOT.beam)) E.sfx.spray();
}

function hit(round: Round, victim: SplashUnit, from: SplashUnit | undefined, dmg: number): void {
  const { me, vfx } = round;
  if (isShown(round, victim)) showHit(round, victim, from, dmg);
  if (victim === me) {
    E.sfx.hurt();
    E.haptic('light');
    // The shake grows with the damage up to a limit: 8 damage gives 3, and from 24 damage on it
    // stays at 5.
    E.shake(2 + Math.min(3, dmg / 8));
    vfx.hurtFlash = LASTS.hurtFlash;
  } else if (from === me) {
    if (!vfx.soundT) E.sfx.splash();
    if (!vfx.hapticT) E.haptic('light');
    // `||` leaves a running timer alone. Restarting it with every hit would let a steady stream of
    // drops hold the sound and vibration back for as long as it lasts. The hit marker, in
    // contrast, is renewed by each hit.
    patch(vfx, { soundT: vfx.soundT || 0.06, hapticT: vfx.hapticT || 0.15, hitMarker: LASTS.hitMarker });
  }
}

function showHit({ me, vfx, figures }: Round, victim: SplashUnit, from: SplashUnit | undefined, dmg: number): void {
  const force = Math.min(1, dmg / 20);
  // Measured from the origin, `ahead` yields a plain offset: away from the attacker, or in a
  // random direction if there is none. 10 damage gives force 0.5 and a push of 5.5 units.
  const { x: kx, y: ky } = ahead({ x: 0, y: 0 }, from ? angleTo(from, victim) : rand(0, TAU), 3 + 5 * force);
  patch(figures[victim.i], { kx, ky, kt: LASTS.knockBack, sq: 0.14 + 0.1 * force, hurt: 0.28, flash: 1 });
  // Light hits leave no puddle. At 15 damage its radius starts at 15, and 20 damage makes it 17.
  const puddleR = dmg >= 15 ? 9 + 0.4 * dmg : 0;
  const chest = { x: victim.x, y: victim.y - 6 };
  splash(vfx, chest, otherTeam(victim.team), 5 + Math.round(dmg / 3), 0.7 + 0.6 * force, puddleR);
  addNumber(vfx, victim, dmg, from === me ? 'me' : victim === me ? 'hurt' : 'plain');
}

function knockOut(round: Round, victim: SplashUnit, from: SplashUnit | undefined): void {
  const { me, vfx, figures } = round;
  // Position and facing are copied because the unit itself moves on to its spawn point while the
  // ghost stays behind.
  vfx.ghosts.push({ unit: victim, x: victim.x, y: victim.y, fa: figures[victim.i].fa, life: 0 });
  splash(vfx, victim, otherTeam(victim.team), 22, 1.6, 28);
  addFeedRow(vfx, victim, from);
  if (from === me) celebrateKnockOut(round, victim);
  else if (isNear(round, victim, EARSHOT.knockOut)) E.sfx.splash();
  if (victim !== me) return;
  E.sfx.wrong();
  E.shake(7);
  // A finger that stays on the stick is parked in `idleStick`, from where `drag` takes it back
  // once the player is in play again. Clearing the aim keeps the later release of that press from
  // firing a shot.
  patch(round, { stick: null, idleStick: round.stick ?? round.idleStick, aim: null });
}

function celebrateKnockOut(round: Round, victim: SplashUnit): void {
  const { x, y } = onScreen(round, victim);
  E.sfx.score();
  E.sfx.splashBig();
  E.haptic('medium');
  E.shake(4);
  E.clearPopups(x, y - 40, 100);
  E.popup('쓰러뜨렸어요!', x, y - 40, GOLD, 18);
  if (!round.link) round.vfx.stopT = HIT_STOP;
}

function zoneTaken({ vfx }: Round, owner: Owner): void {
  const { prevOwner } = vfx;
  // Recorded before the early return, so that a change that goes unannounced still counts as the
  // previous owner next time.
  vfx.prevOwner = owner;
  if (vfx.zoneMessageT) return;
  const announce = (text: string, color: string, size: number) => {
    vfx.texts.push({ text, x: Z.x, y: Z.y - Z.r - 22, color, size, life: 0 });
    vfx.zoneMessageT = ZONE_MESSAGE_GAP;
  };
  if (owner === 0) {
    E.sfx.point();
    announce('꽃밭 차지!', LETTERING[0], 17);
    // A loss is announced only when the zone passes straight from team 0 to team 1; if another
    // owner value lies between, nothing is said.
    for (let i = 0; i < 8; i++) splash(vfx, ahead(Z, (i * TAU) / 8, 0.6 * Z.r), 0, 2, 0.6);
  } else if (owner === 1 && prevOwner === 0) announce('꽃밭을 빼앗겼어요', LETTERING[1], 15);
}

// ── every frame ──────────────────────────────────────────────────────────────────────────────────────────────────────

export function updateEffects(round: Round, dt: number): void {
  watchShots(round);
  watchBalloons(round);
  moveParticles(round.vfx, dt);
  for (const unit of round.g.units) animate(round, unit, dt);
}

/**
 * Compares ids, not objects. Called with the current and the last list it finds what is new, and
 * with the two swapped what has ended.
 */
const missingFrom = <T extends { readonly id: number }>(list: readonly T[], other: readonly T[]): T[] =>
  list.filter(({ id }) => !other.some((one) => one.id === id));

/** A new shot sprays from its muzzle, and one that has ended splashes. */
function watchShots({ shots, vfx }: Round): void {
  for (const shot of missingFrom(shots, vfx.lastShots)) {
    const angle = Math.atan2(shot.vy, shot.vx);
    const jet = shot.kind === 'jet';
    spray(vfx, ahead(shot, angle, 16), shot.team, jet ? 4 : 2, jet ? 1.2 : 0.8, angle);
  }
  for (const shot of missingFrom(vfx.lastShots, shots))
    splash(vfx, shot, shot.team, 3, 0.5, Math.random() < 0.35 ? 5 : 0);
  // Keeps the array itself, not a copy. The comparison therefore needs a new array whenever shots
  // come or go; a list changed in place would equal its own past.
  vfx.lastShots = shots;
}

function watchBalloons(round: Round): void {
  const { balloons, vfx, me } = round;
  // The splash goes to the balloon's target point `x1`, `y1`, as the last position seen in flight
  // may lie short of it.
  for (const { x1: x, y1: y, team, r, o: thrower } of missingFrom(vfx.lastBalloons, balloons)) {
    splash(vfx, { x, y }, team, 16, 1.25, 0.55 * r);
    if (thrower === me) E.sfx.splashBig();
    else if (isNear(round, { x, y }, EARSHOT.balloon)) E.sfx.splash();
  }
  vfx.lastBalloons = balloons;
}

/** How fast each of a figure's reactions wears off, per second. */
const DECAY = [
  ['kt', 1],
  ['hurt', 1],
  ['sq', 1.4],
  ['flash', 7],
  ['rc', 12],
] as const;

function animate(round: Round, unit: SplashUnit, dt: number): void {
  const figure = round.figures[unit.i];
  // `last` describes the previous frame until it is overwritten at the end of this method, so
  // whatever compares the two frames has to come before that.
  const { last } = figure;
  for (const [field, rate] of DECAY) figure[field] = Math.max(0, figure[field] - rate * dt);
  if (last.resting && isShown(round, unit)) splash(round.vfx, unit, unit.team, 10, 0.7);
  const moved = distance(last, unit);
  if (moved < TELEPORT) {
    figure.walk += 0.16 * moved;
    // The threshold is a speed of 25 units per second, whatever the frame rate. The stride builds
    // up within 1/8 s and fades within 1/6 s.
    figure.stride = moved > 25 * dt ? Math.min(1, figure.stride + 8 * dt) : Math.max(0, figure.stride - 6 * dt);
  }
  // Steps of up to 0.4 units give no heading, as their direction would make the figure jitter; a
  // respawn jump gives none either.
  const wanted = wantedFacing(round, unit, moved > 0.4 && moved < TELEPORT ? angleTo(last, unit) : undefined);
  if (wanted !== undefined) {
    // Wraps the difference into half a turn either way. From a facing of 3 to a wanted -3 the
    // plain difference is -6, but this gives about 0.28, so the figure does not spin round the
    // long way.
    const shorterWay = Math.atan2(Math.sin(wanted - figure.fa), Math.cos(wanted - figure.fa));
    // The limit of 1 stops a frame longer than 1/14 s from turning the figure past its goal.
    figure.fa += shorterWay * Math.min(1, 14 * dt);
  }
  patch(last, { x: unit.x, y: unit.y, resting: unit.dead > 0 });
}

/** `heading`: the direction in which the unit walks, if it does. Undefined keeps the facing. */
function wantedFacing(round: Round, unit: SplashUnit, heading?: number): number | undefined {
  const { g, me, aim, link } = round;
  // The player's own aim comes first, so that the figure turns with the finger or mouse before any
  // shot is fired.
  if (unit === me && aim && !me.dead) return playerAim(round).ang;
  if (!link) return unit.shotT < 0.45 ? unit.ang : heading;
  // Online, a walking unit faces its way. The player's own unit keeps its facing when it stands
  // still, while others turn to the nearest enemy within 420 units, if there is one.
  if (heading !== undefined || unit === me) return heading;
  // Snapshots carry no angles.
  const enemy = nearestEnemy(g, unit, 420);
  return enemy && angleTo(unit, enemy);
}

// Draws what lies over the field: the zone gauge, the feed of knock-outs, the controls and the notices.

import { TAU } from '../../base/geometry.ts';
import { E } from '../../engine/e.ts';
import { playerName } from '../../engine/names.ts';
import { font } from '../../engine/paint.ts';
import { spriteCache } from '../../engine/sprite.ts';
import { type Ctx, disc, headshake, label, outline, plate, ring } from '../../kits/draw.ts';
import { WH } from './field.ts';
import { isAway } from './online.ts';
import { GOLD, LETTERING, TEAM } from './paint.ts';
import { LASTS, LIFE } from './particles.ts';
import { type Round, SPECIAL_RADIUS, STICK_RADIUS } from './round.ts';
import type { SplashUnit } from './rules.ts';

/**
 * Paints the screen-fixed layer of a round. One entry function calls a painter for each part, and
 * later parts cover earlier ones, so the blue edge glow tints the gauge and the feed but not the
 * button or the stick. The painters only read the round. Each that lowers the canvas opacity sets
 * it back to 1 before it returns, as the next painter relies on that.
 */
const MARGIN = 10;
const GAUGE_HEIGHT = 16;
const BACKING = 'rgba(0,0,0,.45)';
/** Below this share of health the screen's edge glows. */
const LOW_HEALTH = 0.35;
/** Seconds for which the controls are explained; online the countdown takes three of them. */
const HINT_SECONDS = { offline: 4, online: 7 };

/**
 * Notices are left out once the round is over, while the gauge, the feed and the controls stay.
 */
export function drawOverlay(c: Ctx, round: Round): void {
  drawGauge(c, round);
  drawFeed(c, round);
  drawWaterEdge(c, round);
  drawSpecialButton(c, round);
  drawStick(c, round);
  if (!round.g.over) drawNotices(c, round);
}

/**
 * Each team's bar grows from its own end and covers half the gauge at 100, so two full bars meet
 * at the middle mark. With a gauge 360 wide, a bloom of 50 gives 90 pixels.
 */
function drawGauge(c: Ctx, { g: { zone } }: Round): void {
  const [y, w, h] = [E.top + 4, E.W - 2 * MARGIN, GAUGE_HEIGHT];
  plate(c, MARGIN, y, w, h, h / 2, BACKING);
  for (const [team, bloom] of zone.entries()) {
    // A bar is at least as long as it is high, which keeps its rounded ends whole; at 0.5 or less
    // it is not drawn at all.
    const length = Math.max(h, ((w / 2) * bloom) / 100);
    if (bloom > 0.5) plate(c, team ? MARGIN + w - length : MARGIN, y, length, h, h / 2, TEAM[team]);
  }
  c.fillStyle = 'rgba(255,255,255,.7)';
  c.fillRect(E.W / 2 - 1, y, 2, h);
  label(c, `우리 ${Math.floor(zone[0])}%`, MARGIN + 8, y + h / 2, 11, '#fff', 'left');
  label(c, `${Math.floor(zone[1])}% 상대`, MARGIN + w - 8, y + h / 2, 11, '#fff', 'right');
}

function drawFeed(c: Ctx, round: Round): void {
  const nameOf = (unit?: SplashUnit) => {
    // A knock-out without a known source gets an empty name of no width, so its row begins with
    // the drops.
    if (!unit) return { text: '', color: '#fff' };
    const text = unit === round.me ? '나' : playerName(round.figures[unit.i].nick) || unit.H.name;
    return { text, color: LETTERING[unit.team] };
  };
  for (const [row, { from, victim, life }] of round.vfx.feed.entries()) {
    // The centre of the row. Plates are 16 high and rows 18 apart, which leaves a gap of 2 pixels.
    const y = E.top + 4 + GAUGE_HEIGHT + 14 + 18 * row;
    const words = [nameOf(from), { text: ' 💦 ', color: '#fff' }, nameOf(victim)];
    // The font has to be set before measuring, as measureText uses the context's current one.
    c.font = font(11);
    const widths = words.map(({ text }) => c.measureText(text).width);
    // Fades over the last half second: at an age of 3.25 of 3.5 seconds the opacity is 0.5.
    c.globalAlpha = Math.min(1, (LIFE.feed - life) / 0.5);
    plate(c, MARGIN, y - 8, widths[0] + widths[1] + widths[2] + 14, 16, 8, BACKING);
    let x = MARGIN + 7;
    for (const [i, { text, color }] of words.entries()) {
      E.text(text, x, y, 11, color, 800, 'left');
      x += widths[i];
    }
  }
  c.globalAlpha = 1;
}

/** The glow is so smooth that it is painted at this fraction of its size and stretched. */
const EDGE_SCALE = 1 / 4;
const waterEdge = spriteCache(() =>
  E.sprite(EDGE_SCALE * E.W, EDGE_SCALE * E.H, (c, w, h) => {
    const glow = c.createRadialGradient(w / 2, h / 2, 0.35 * Math.min(w, h), w / 2, h / 2, 0.7 * Math.max(w, h));
    // Both stops have the same colour, so only the opacity changes along the radius. The overall
    // strength comes from globalAlpha when the sprite is drawn.
    glow.addColorStop(0, 'rgba(60,150,255,0)');
    glow.addColorStop(1, 'rgb(60,150,255)');
    c.fillStyle = glow;
    c.fillRect(0, 0, w, h);
  }),
);

/** Water at the screen's edge while the player is hit or nearly soaked. */
function drawWaterEdge(c: Ctx, { g, me, vfx }: Round): void {
  // Pulses between 0.18 and 0.42. A knocked-out player gets no such pulse, but a hurt flash still
  // runs out.
  const low = !me.dead && me.hp < LOW_HEALTH * me.H.hp ? 0.3 + 0.12 * Math.sin(6 * g.t) : 0;
  // The stronger of the two wins; they are not added.
  const strength = Math.max(low, (0.55 * vfx.hurtFlash) / LASTS.hurtFlash);
  if (strength <= 0.02) return;
  c.globalAlpha = strength;
  c.drawImage(waterEdge(), -MARGIN, -MARGIN, E.W + 2 * MARGIN, E.H + 2 * MARGIN); // the frame shakes with a hit
  c.globalAlpha = 1;
}

function drawSpecialButton(c: Ctx, { g, me, spBtn, refusedAt }: Round): void {
  // The shake after a refusal moves only the drawing, not the stored button position.
  const [x, y, r] = [spBtn.x + headshake(refusedAt), spBtn.y, SPECIAL_RADIUS];
  const charged = me.charge >= 1;
  if (charged) {
    c.globalAlpha = 0.35 + 0.2 * Math.sin(6 * g.t);
    disc(c, x, y, r + 8, GOLD);
    c.globalAlpha = 1;
  }
  disc(c, x, y, r, charged ? 'rgba(255,226,122,.95)' : 'rgba(10,20,30,.55)');
  ring(c, x, y, r - 2, 'rgba(255,255,255,.14)', 4);
  c.beginPath();
  // The arc starts at the top and runs clockwise: a charge of 0.25 ends it at three o'clock, and 1
  // closes the circle.
  c.arc(x, y, r - 2, -TAU / 4, TAU * (me.charge - 1 / 4));
  outline(c, charged ? '#fff' : '#8FE3FF', 4);
  E.text('🌧\uFE0F', x, y - 8, 16);
  E.text('소나기', x, y + 12, 12, charged ? '#3A2A00' : 'rgba(255,255,255,.75)', 900, 'center', 'middle', 1.5 * r);
}

function drawStick(c: Ctx, { stick }: Round): void {
  if (!stick) return;
  const [dx, dy] = [stick.x - stick.x0, stick.y - stick.y0];
  // Keeps the knob within the ring: a finger two radii away gives 0.5, which puts the knob on the
  // rim. Without any drag the division yields Infinity, and the minimum makes it 1.
  const reined = Math.min(1, STICK_RADIUS / Math.hypot(dx, dy));
  ring(c, stick.x0, stick.y0, STICK_RADIUS, 'rgba(255,255,255,.35)', 3);
  disc(c, stick.x0 + reined * dx, stick.y0 + reined * dy, 18, 'rgba(255,255,255,.5)');
}

// ── notices ──────────────────────────────────────────────────────────────────────────────────────────────────────────

/** A band across the screen, whose middle is at the share `at` of its height. */
interface Band {
  readonly at: number;
  readonly height: number;
  readonly darkness: number;
  readonly size: number;
  readonly color: string;
  readonly weight?: number;
}
const RESTING: Band = { at: 0.42, height: 56, darkness: 0.35, size: 16, color: '#fff' };
const COUNTDOWN: Band = { at: 0.42, height: 96, darkness: 0.28, size: 58, color: '#fff', weight: 900 };
/**
 * Sits higher than the other two bands because it can appear together with them. It clears the
 * countdown band on screens at least 567 high.
 */
const WARNING: Band = { at: 0.3, height: 40, darkness: 0.5, size: 13, color: GOLD };

function drawNotices(c: Ctx, round: Round): void {
  const { me, link } = round;
  // Rounding up means that the text never shows 0 while the player is still out.
  if (me.dead) drawBand(c, RESTING, `젖었어요… ${Math.ceil(me.dead)}초 뒤 다시 나가요`);
  if (E.t < HINT_SECONDS[link ? 'online' : 'offline']) drawHint(c, round);
  if (!link) return;
  if (link.cd > 0) drawBand(c, COUNTDOWN, String(Math.ceil(link.cd)));
  // A lost connection takes precedence over the notice about the AI, so the two never share the
  // band.
  if (link.match.lost) drawBand(c, WARNING, '연결이 끊겼어요 · 다시 연결하는 중…');
  else if (isAway(link)) drawBand(c, WARNING, '자리를 비워 AI가 대신해요 · 움직이면 돌아와요');
}

function drawBand(c: Ctx, { at, height, darkness, size, color, weight }: Band, text: string): void {
  c.fillStyle = `rgba(0,0,0,${darkness})`;
  c.fillRect(0, at * E.H - height / 2, E.W, height);
  E.text(text, E.W / 2, at * E.H, size, color, weight, 'center', 'middle', E.W - 2 * MARGIN);
}

function drawHint(c: Ctx, { k, oy, spBtn }: Round): void {
  const text = '왼쪽을 끌어 이동 · 오른쪽을 눌러 물 쏘기';
  // The plate reaches 15 below this, so it ends 9 above the button's rim, just clear of the 8 wide
  // halo of a charged button.
  const y = Math.min(oy + (WH - 110) * k, spBtn.y - SPECIAL_RADIUS - 24); // clear of the button
  c.font = font(14);
  // With 14 added on either side, the widest plate still leaves 10 pixels free at each screen
  // edge.
  const w = Math.min(c.measureText(text).width, E.W - 48);
  plate(c, (E.W - w) / 2 - 14, y - 15, w + 28, 30, 15, BACKING);
  E.text(text, E.W / 2, y, 14, 'rgba(255,255,255,.9)', 800, 'center', 'middle', w);
}

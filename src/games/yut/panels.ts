/*
 * Draws the parts around the yut board from the current round: the seat panels with their dots,
 * the mat with the throws, and the player's tray and button. drawSeats, drawThrows and
 * drawControls are called on each frame and only read the round. The selection, the chosen throw
 * and the times of notices and refusals are set in game.ts. Sizes come from view, and whether a
 * control is lit follows from mayMove, mine and optionsNow.
 */
import { clamp } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { button } from '../../kits/buttons.ts';
import { type Ctx, disc, headshake, outline, plate, ring } from '../../kits/draw.ts';
import { drawPanels, nameOf } from '../../kits/party/seats.ts';
import { col, hint, mayMove, mine, optionsNow, RINGED, type Round, SIDES } from './round.ts';
import { YUT_HOME, YUT_NAMES, YUT_OUT, yutSide } from './rules.ts';
import { drawMat, drawSticks } from './sticks.ts';
import { chipsOf, view } from './view.ts';

// Draws everything but the board: the seats, the throws, and the player's controls.

// ── the seats ────────────────────────────────────────────────────────────────────────────────────────────────────────

export function drawSeats(c: Ctx, round: Round): void {
  // drawPanels calls back with a side and a position, so the dots land wherever it puts the score.
  const score = (side: number, x: number, y: number) => drawDots(c, round, side, x, y);
  drawPanels(c, round, { box: view.panel, colors: SIDES, letters: 8, turnMark: '', score });
}

/** A dot for every piece: white when it is out, faint while it is on the board. */
function drawDots(c: Ctx, { g }: Round, side: number, x: number, y: number): void {
  // toSorted leaves the state's own array alone, whose order matters because moves refer to pieces
  // by index. Pieces that are out come first, then those on the board, then those at home.
  for (const [i, { at }] of g.pc[side].toSorted((a, b) => rank(b.at) - rank(a.at)).entries()) {
    // Indexed by rank: home 0.55, on the board 0.2, out 1.
    c.globalAlpha = [0.55, 0.2, 1][rank(at)];
    // Centres the row with 14 px between dots; four pieces sit at -21, -7, 7 and 21.
    dot(c, x + (i - (g.P - 1) / 2) * 14, y, side, at === YUT_OUT ? '#fff' : SIDES[side]);
  }
  c.globalAlpha = 1;
}
function dot(c: Ctx, x: number, y: number, side: number, color: string): void {
  if (side === RINGED) ring(c, x, y, 3.5, color, 3);
  else disc(c, x, y, 5, color);
}
const rank = (at: number): number => (at === YUT_OUT ? 2 : at === YUT_HOME ? 0 : 1);

// ── the throws ───────────────────────────────────────────────────────────────────────────────────────────────────────

const INK = '#2A1206';
const NOTICE_SECONDS = 1.8;

export function drawThrows(c: Ctx, round: Round): void {
  const { g, toss, sticks } = round;
  const { x, y, w, h } = view.mat;
  const color = col(g, g.turn);
  drawMat();
  E.rr(x, y, w, h, 18);
  // The appended 99 is a hex alpha of 60%, which needs a colour written as #RRGGBB.
  outline(c, g.over ? 'rgba(255,255,255,.15)' : `${color}99`, 1.5);
  // The name stays hidden while the sticks are in the air, so it doesn't show an older throw, and
  // on compact layouts.
  if (sticks && !toss && !view.compact) drawName(round, sticks);
  drawChips(c, round);
  drawNotice(round);
  drawSticks(c, toss, sticks);
}

/** The name of the throw, and whose it was. */
function drawName(round: Round, { r, seat, at }: NonNullable<Round['sticks']>): void {
  const { mat } = view;
  const size = clamp(0.3 * mat.h, 22, 42);
  // Starts at 1.5 times the size and settles to 1 within 0.22 s; halfway through it is 1.125.
  const pop = 1 + 0.5 * (1 - E.progress(at, 0.22)) ** 2;
  const [x, y] = [mat.x + 56, mat.y + mat.h / 2];
  E.text(YUT_NAMES[r], x, y + 0.24 * size, (r < 0 ? 0.8 : 1) * size * pop, '#fff', 900);
  E.text(nameOf(round, seat, 8), x, y - 0.66 * size, 13, col(round.g, seat), 800, 'center', 'middle', 90);
}

function drawChips(c: Ctx, round: Round): void {
  const { g, ri } = round;
  if (g.over) return;
  const can = mayMove(round);
  for (const [i, { x, y, w, h }] of chipsOf(g.pend.length).entries()) {
    // A chip is highlighted only while the player may move, since `ri` is the player's own choice
    // and means nothing in another seat's turn.
    const chosen = can && i === ri;
    plate(c, x, y, w, h, 12, chosen ? col(g, g.turn) : 'rgba(255,255,255,.14)');
    E.text(YUT_NAMES[g.pend[i]], x + w / 2, y + h / 2 + 1, 17, chosen ? INK : '#fff', 900, 'center', 'middle', w - 4);
  }
}

/** Says that a throw could not be used. */
function drawNotice({ g, notice }: Round): void {
  // Hidden while throws are waiting, when the chips are shown instead, and gone after
  // NOTICE_SECONDS.
  if (!notice || g.pend.length || E.progress(notice.at, NOTICE_SECONDS) === 1) return;
  E.text(notice.text, E.W / 2, view.chipY + 17, 14, '#FFD9A0', 700, 'center', 'middle', E.W - 24);
}

// ── the controls ─────────────────────────────────────────────────────────────────────────────────────────────────────

export function drawControls(c: Ctx, round: Round): void {
  const { g, me, sel } = round;
  const { x, y, w, h } = view.tray;
  const color = col(g, me);
  const atHome = g.pc[yutSide(g, me)].filter(({ at }) => at === YUT_HOME).length;
  // The tray lights up only if the chosen throw can bring a piece in from home, not merely because
  // pieces are left there.
  const canEnter = mayMove(round) && optionsNow(round).some(({ from }) => from === YUT_HOME);
  const chosen = canEnter && sel?.from === YUT_HOME;
  plate(c, x, y, w, h, 14, chosen ? `${color}66` : `rgba(255,255,255,${canEnter ? 0.2 : 0.07})`);
  if (canEnter) {
    E.rr(x + 1, y + 1, w - 2, h - 2, 13);
    outline(c, chosen ? '#fff' : color, 2);
  }
  c.globalAlpha = canEnter ? 1 : 0.65;
  // The text moves up 7 px to make room for the dots, and is centred when no piece is at home.
  E.text(`새 말 ${atHome}개`, x + w / 2, y + h / 2 - (atHome ? 7 : 0), 13.5, '#fff', 800, 'center', 'middle', w - 8);
  for (let i = 0; i < atHome; i++)
    dot(c, x + w / 2 + (i - (atHome - 1) / 2) * 15, y + h / 2 + 10, yutSide(g, me), color);
  // Restores full opacity, or the button and whatever is drawn next would stay faded.
  c.globalAlpha = 1;
  // Throws still waiting while another is due mean that the player has earned an extra one.
  const label = g.pend.length ? '한 번 더 던지기' : '윷 던지기';
  // The button appears only in the player's own turn with a throw due; at other times the same
  // space holds the hint.
  if (!mine(round) || !g.bonus) drawHint(round);
  else button(c, view.btn, label, { primary: true, color, size: 18, refusedAt: round.refusedAt });
}

function drawHint(round: Round): void {
  const { g, over, refusedAt } = round;
  const { x, y, w, h } = view.btn;
  const color = over ? '#fff' : col(g, g.turn);
  E.text(
    hint(round),
    x + w / 2 + headshake(refusedAt),
    y + h / 2,
    view.compact ? 14 : 16,
    color,
    800,
    'center',
    'middle',
    w,
  );
}

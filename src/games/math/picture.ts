/*
 * Lays out and draws the quiz: a slate with the problem above two rows of two answer buttons.
 * `layout` turns the screen size into boxes and has to run before anything is drawn or tapped,
 * because the game also finds the picked button by these boxes. The slate and the button caps come
 * from cached sprites, while the texts, the fade of a new question, the feedback frame and the
 * shake are worked out in each `draw` from the round and the clock.
 */
import type { Box } from '../../base/geometry.ts';
import { clamp, ease } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { spriteCache } from '../../engine/sprite.ts';
import { buttonRow } from '../../kits/buttons.ts';
import { darken, lighten, withAlpha } from '../../kits/color.ts';
import { type Ctx, headshake, line, linear, outline, plate } from '../../kits/draw.ts';
import type { Round } from './round.ts';

export const MINT = '#6BF0C2';
export const RED = '#FF5A79';
const GREEN = '#20C997';

/** The colours of a button: `missed` is the right answer after a wrong pick. */
const LOOKS = {
  plain: { face: '#2A3560', ink: '#FFFFFF' },
  right: { face: GREEN, ink: '#04281E' },
  wrong: { face: '#E8385C', ink: '#FFFFFF' },
  missed: { face: '#14574A', ink: MINT },
};
type Look = keyof typeof LOOKS;

const GAP = 12;
const RADIUS = 20;
/** Pixels that a button stands out, and sinks when it is picked. */
const DEPTH = 6;
/** Seconds in which a new question fades in. */
const FADE_IN = 0.2;

/** The four choices, row by row. */
export let buttons: readonly Box[];
/** The slate behind the problem, and the problem's centre line. */
let slate: Box;
let problemY: number;

export function layout(): void {
  const height = E.bottom - E.top;
  // On a screen 390 wide a button gets 173, so the row is 358 wide with 16 free on either side.
  // Wide screens stop at 200 a button.
  const w = 2 * Math.min((E.W - 44) / 2, 200) + GAP;
  const [x, y, h] = [(E.W - w) / 2, E.top + 0.46 * height, Math.min(96, 0.14 * height)];
  buttons = [y, y + h + GAP].flatMap((rowY) => buttonRow({ x, y: rowY, w, h }, 2, GAP));
  problemY = E.top + 0.24 * height;
  // The slate ends at least 24 above the buttons. With a height of 600 that limit decides: 132 -
  // 24 = 108, less than the 114 of the first term.
  const below = Math.min(0.19 * height, y - problemY - 24);
  const above = clamp(below, 82, 150);
  slate = { x, y: problemY - above, w, h: above + below };
}

/**
 * Sizes are read when a sprite is painted, not when the module loads, since the boxes are unset
 * until `layout` has run.
 */
const slateSprite = spriteCache(() => E.sprite(slate.w, slate.h, paintSlate));
const cap = spriteCache((look: Look) =>
  E.sprite(buttons[0].w, buttons[0].h - DEPTH, (c, w, h) => paintCap(c, w, h, look)),
);

function paintSlate(c: Ctx, w: number, h: number): void {
  plate(c, 0.75, 0.75, w - 1.5, h - 1.5, 24, linear(c, [0, 0], [w / 3, h], '#0E4539', '#0B2634'));
  outline(c, linear(c, [0, 0], [0, h], withAlpha(GREEN, 0.6), '#1C7ED644'), 1.5);
  // Keeps the grid inside the rounded corners of the slate.
  c.clip();
  const [square, rule] = [24, withAlpha(MINT, 0.055)];
  // Starting from half the width modulo 24 puts a line through the centre, so the grid is
  // symmetrical: a slate 358 wide starts at 11.
  for (let x = (w / 2) % square; x < w; x += square) line(c, [x, 0], [x, h], rule, 1);
  for (let y = (h / 2) % square; y < h; y += square) line(c, [0, y], [w, y], rule, 1);
}

function paintCap(c: Ctx, w: number, h: number, look: Look): void {
  const { face } = LOOKS[look];
  plate(c, 0, 0, w, h, RADIUS, lighten(face, 0.3));
  plate(c, 0, 1.5, w, h - 1.5, RADIUS, linear(c, [0, 0], [0, h], lighten(face, 0.08), darken(face, 0.1)));
  if (look !== 'missed') return;
  // Inset by half the line width, so that the 3 pixel frame stays within the cap.
  E.rr(1.5, 1.5, w - 3, h - 3, RADIUS - 1.5);
  outline(c, GREEN, 3);
}

// ── every frame ──────────────────────────────────────────────────────────────────────────────────────────────────────

export function draw(c: Ctx, round: Round): void {
  // The fade hangs on the question's own `at`, so each new question starts it again without a
  // reset.
  const shown = ease.outCubic(E.progress(round.question.at, FADE_IN));
  drawProblem(c, round, shown);
  for (const i of buttons.keys()) drawButton(c, round, i, shown);
}

function drawProblem(c: Ctx, { question, feedback }: Round, shown: number): void {
  slateSprite().draw(slate.x, slate.y);
  if (feedback) {
    const color = feedback.right ? GREEN : RED;
    plate(c, slate.x + 1, slate.y + 1, slate.w - 2, slate.h - 2, 24, withAlpha(color, 0.1));
    outline(c, color, 2);
  }
  E.text(`LEVEL ${question.stage + 1}`, E.W / 2, problemY - 58, 12, withAlpha(MINT, 0.8));
  // The problem rises the last 12 pixels into place as it fades in.
  const [y, size] = [problemY + 12 * (1 - shown), Math.min(52, 0.12 * E.W)];
  E.text(`${question.text} = ?`, E.W / 2, y, size, withAlpha('#FFFFFF', shown), 900, 'center', 'middle', slate.w - 28);
}

function lookOf({ question, feedback }: Round, button: number): Look {
  if (!feedback) return 'plain';
  // The picked button is settled first, so `missed` can only fall on another button, which means
  // that the pick was wrong.
  if (feedback.button === button) return feedback.right ? 'right' : 'wrong';
  return question.choices[button] === question.answer ? 'missed' : 'plain';
}

function drawButton(c: Ctx, round: Round, button: number, shown: number): void {
  const { question, feedback } = round;
  const look = lookOf(round, button);
  const { face, ink } = LOOKS[look];
  const { w, h } = buttons[button];
  const x = buttons[button].x + (feedback && look === 'wrong' ? headshake(feedback.at) : 0);
  // A picked cap sinks 4 of its 6 pixels. The side below is shortened by as much, so the bottom
  // edge of the button stays where it was.
  const sunk = feedback?.button === button ? DEPTH - 2 : 0;
  const y = buttons[button].y + sunk;
  plate(c, x, y + 2, w, h - sunk - 2, RADIUS, darken(face, 0.55));
  cap(look).draw(x, y);
  const label = String(question.choices[button]);
  E.text(label, x + w / 2, y + (h - DEPTH) / 2 + 2, Math.min(34, 0.4 * h), withAlpha(ink, 0.4 + 0.6 * shown), 900);
}

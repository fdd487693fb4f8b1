// Buttons on the game canvas. `button` draws one; most games keep a list of `CanvasButton`s, draw it with `drawButtons`
// and pass each press to `pressButton`.

import type { Box } from '../base/geometry.ts';
import { E } from '../engine/e.ts';
import { headshake, plate } from './draw.ts';

/** Edges count as inside. A missing rectangle contains nothing. */
export const inRect = (b: Box | null | undefined, x: number, y: number): boolean =>
  Boolean(b && x >= b.x && x <= b.x + b.w && y >= b.y && y <= b.y + b.h);

/** Splits a rectangle into `count` equal ones side by side, `gap` pixels apart. */
export function buttonRow({ x, y, w, h }: Box, count: number, gap = 8): Box[] {
  const each = (w - gap * (count - 1)) / count;
  return Array.from({ length: count }, (_, i) => ({ x: x + i * (each + gap), y, w: each, h }));
}

// ── one button ───────────────────────────────────────────────────────────────────────────────────────────────────────

interface ButtonLook {
  /** Switched on: filled with `color`. */
  readonly on?: boolean;
  /** The action that the game is waiting for: glossy, in a light `color`, with a dark label and a pulsing halo. */
  readonly primary?: boolean;
  /** Fades the label. */
  readonly dim?: boolean;
  /** "#RRGGBB" for a primary button, otherwise any CSS colour. */
  readonly color?: string;
  /** Font size of the label. A label that is too long is squeezed to fit. */
  readonly size?: number;
  /** SVG path data of a line icon in a 24 × 24 box, drawn above the label, or centred when the label is empty. */
  readonly icon?: string;
  /** `E.clock` at the last press: the button lights up and fades. */
  readonly pressedAt?: number;
  /** `E.clock` at the last refused press: the button shakes. */
  readonly refusedAt?: number;
}

const BLUE = '#5B7BFF';
const DARK_INK = '#1A1208';
const PRESS_FADE_SEC = 0.25;
const ICON_SIZE = 22;

export function button(c: CanvasRenderingContext2D, box: Box, label: string, look: ButtonLook = {}): void {
  const { on, primary, dim, color = BLUE, size = 15, icon, pressedAt, refusedAt } = look;
  const { y, w, h } = box;
  const x = box.x + (refusedAt === undefined ? 0 : headshake(refusedAt));
  const radius = Math.min(14, h / 2);
  const fill = (style: string) => plate(c, x, y, w, h, radius, style);
  if (primary) drawPrimaryFace(c, { x, y, w, h }, radius, color);
  else fill(on ? color : 'rgba(255,255,255,.08)');
  const light = pressedAt === undefined ? 0 : 1 - E.progress(pressedAt, PRESS_FADE_SEC);
  if (light) fill(`rgba(255,255,255,${0.18 * light})`);

  const ink = primary ? DARK_INK : `rgba(255,255,255,${dim ? 0.35 : 1})`;
  const labelY = y + h * (icon ? 0.74 : 0.5) + 1;
  if (label) E.text(label, x + w / 2, labelY, size, ink, primary ? 900 : 800, 'center', 'middle', w - 8);
  if (icon) drawIcon(c, icon, x + w / 2, y + h * (label ? 0.34 : 0.5), ink);
}

function drawPrimaryFace(c: CanvasRenderingContext2D, { x, y, w, h }: Box, radius: number, color: string): void {
  const halo = 3 + 2 * Math.sin(E.clock / 0.25);
  plate(c, x - halo, y - halo, w + 2 * halo, h + 2 * halo, radius + halo, `${color}40`);
  plate(c, x, y, w, h, radius, color);
  plate(c, x + 3, y + 2.5, w - 6, 0.42 * h, 0.8 * radius, 'rgba(255,255,255,.28)');
}

const iconPaths = new Map<string, Path2D>();

function drawIcon(c: CanvasRenderingContext2D, icon: string, centerX: number, centerY: number, ink: string): void {
  const path = iconPaths.get(icon) ?? new Path2D(icon);
  iconPaths.set(icon, path);
  c.save();
  c.translate(centerX - ICON_SIZE / 2, centerY - ICON_SIZE / 2);
  c.scale(ICON_SIZE / 24, ICON_SIZE / 24);
  c.strokeStyle = ink;
  c.lineWidth = 2;
  c.lineCap = c.lineJoin = 'round';
  c.stroke(path);
  c.restore();
}

// ── a list of buttons ────────────────────────────────────────────────────────────────────────────────────────────────

/** A button that a game keeps in its layout. The game decides what a press does, also on a disabled button. */
export interface CanvasButton<Id extends string = string> {
  readonly id: Id;
  label: string;
  x: number;
  y: number;
  w: number;
  h: number;
  /** Highlighted for as long as it is set: a held button, or a mode that is switched on. */
  on?: boolean;
  disabled?: boolean;
  /** Neither drawn nor hit. */
  hidden?: boolean;
  /** Set by `pressButton`. */
  pressedAt?: number;
  /** For a button that differs from the plain grey one. */
  look?: ButtonLook;
}

export function drawButtons(c: CanvasRenderingContext2D, buttons: readonly CanvasButton[]): void {
  for (const each of buttons) {
    const { label, on, disabled, hidden, pressedAt, look } = each;
    if (hidden) continue;
    const color = look?.primary ? BLUE : 'rgba(255,255,255,.2)';
    button(c, each, label, { on, dim: disabled, pressedAt, color, size: 13.5, ...look });
  }
}

/** Returns the first visible button under a point, disabled or not. */
export const btnAt = <B extends CanvasButton>(buttons: readonly B[], x: number, y: number): B | undefined =>
  buttons.find((each) => !each.hidden && inRect(each, x, y));

/** Like `btnAt`, and lights the button up for a moment unless it is disabled. */
export function pressButton<B extends CanvasButton>(buttons: readonly B[], x: number, y: number): B | undefined {
  const pressed = btnAt(buttons, x, y);
  if (pressed && !pressed.disabled) pressed.pressedAt = E.clock;
  return pressed;
}

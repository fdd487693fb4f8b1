import { E } from '../engine/e.ts';

/** A button on the canvas. The game decides what a press on it does, also on a disabled one. */
export interface CanvasButton {
  readonly id: string;
  label: string;
  x: number;
  y: number;
  w: number;
  h: number;
  /** Lit, as an answer to a press. */
  on?: boolean;
  disabled?: boolean;
  /** Neither seen nor hit. */
  hidden?: boolean;
}

export function drawButtons(c: CanvasRenderingContext2D, buttons: readonly CanvasButton[]): void {
  for (const { label, x, y, w, h, on, disabled, hidden } of buttons) {
    if (hidden) continue;
    c.fillStyle = `rgba(255,255,255,${on ? 0.2 : 0.08})`;
    E.rr(x, y, w, h, 14);
    c.fill();
    E.text(label, x + w / 2, y + h / 2 + 1, 13.5, `rgba(255,255,255,${disabled ? 0.35 : 1})`, 700);
  }
}

export const btnAt = <B extends CanvasButton>(buttons: readonly B[], px: number, py: number): B | undefined =>
  buttons.find(({ x, y, w, h, hidden }) => !hidden && px >= x && px <= x + w && py >= y && py <= y + h);

// Reads texts off a game's canvas.

import type { Page } from '@playwright/test';

declare global {
  /** Where on the page each watched text was last drawn. */
  var seenTexts: Record<string, [x: number, y: number]>;
}

/** Fills `seenTexts` with the texts that match. It takes effect with the page's next load. */
export const watchTexts = (page: Page, pattern: RegExp): Promise<unknown> =>
  page.addInitScript((source) => {
    const draw = CanvasRenderingContext2D.prototype.fillText;
    const watched = new RegExp(source);
    globalThis.seenTexts = {};
    CanvasRenderingContext2D.prototype.fillText = function (text, x, y, width) {
      const at = this.getTransform().transformPoint({ x, y });
      const box = this.canvas.getBoundingClientRect();
      const scale = box.width / this.canvas.width;
      if (watched.test(text)) seenTexts[text] = [box.x + at.x * scale, box.y + at.y * scale];
      draw.call(this, text, x, y, width);
    };
  }, pattern.source);

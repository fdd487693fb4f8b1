// Reads a canvas, and takes its pixels away.

import type { Locator, Page } from '@playwright/test';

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

/** Ends the browser's graphics process, as a phone does that needs memory, and waits until the canvas can be drawn on. */
export async function loseGraphics(canvas: Locator): Promise<void> {
  const watch = await canvas.evaluateHandle((el) => ({
    restored: new Promise((done) => el.addEventListener('contextrestored', done)),
  }));
  const browser = await canvas.page().context().browser()?.newBrowserCDPSession();
  browser?.send('Browser.crashGpuProcess').catch(() => {}); // gets no reply
  await watch.evaluate(({ restored }) => restored.then(() => {}));
}

/** The mean of the canvas's pixels: red, green, blue and opacity, each from 0 to 255. */
export const meanColor = (canvas: Locator): Promise<number[]> =>
  canvas.evaluate((el: HTMLCanvasElement) => {
    const mean = [0, 0, 0, 0];
    const pixels = el.getContext('2d')?.getImageData(0, 0, el.width, el.height).data;
    pixels?.forEach((value, i) => {
      mean[i % 4] += (4 * value) / pixels.length;
    });
    return mean;
  });

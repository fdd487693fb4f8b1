import { translate } from './matcher.ts';

let patched = false;

/** Makes every 2D context draw English, and measure it too, so that a game lays out the text that it will draw. */
export function patchCanvas(): void {
  if (patched || typeof CanvasRenderingContext2D === 'undefined') return;
  patched = true;
  const context = CanvasRenderingContext2D.prototype;
  context.fillText = inEnglish(context.fillText);
  context.strokeText = inEnglish(context.strokeText);
  context.measureText = inEnglish(context.measureText);
}

const inEnglish = <Rest extends unknown[], Result>(native: (text: string, ...rest: Rest) => Result) =>
  function (this: CanvasRenderingContext2D, text: string, ...rest: Rest): Result {
    return native.call(this, translate(text), ...rest);
  };

import { expect, type Page, test } from '@playwright/test';
import { join } from './signup.ts';

// Home shows the garden card only in a wide window.
test.use({ viewport: { width: 1024, height: 600 }, isMobile: false });

const miniature = (page: Page) => page.locator('.home-garden canvas');
const flatPicture = (page: Page) => page.locator('.home-garden .garden-box > svg');

/** The share of the miniature's pixels that something was drawn on. */
const coverage = (page: Page) =>
  miniature(page).evaluate((canvas: HTMLCanvasElement) => {
    const pixels = canvas.getContext('2d')?.getImageData(0, 0, canvas.width, canvas.height).data ?? [];
    return pixels.filter((value, i) => i % 4 === 3 && value === 255).length / (canvas.width * canvas.height);
  });

/** Lets `loseContext()` in the page take away the context that drew last; with `atOnce`, at its first draw call. */
function interceptDrawing(atOnce: boolean): void {
  const { drawElements } = WebGL2RenderingContext.prototype;
  WebGL2RenderingContext.prototype.drawElements = function (...args) {
    const loseContext = () => this.getExtension('WEBGL_lose_context')?.loseContext();
    Object.assign(window, { loseContext });
    if (atOnce) loseContext();
    drawElements.apply(this, args);
  };
}

let errors: Error[];
test.beforeEach(({ page }) => {
  errors = [];
  page.on('pageerror', (error) => errors.push(error));
});
test.afterEach(() => expect(errors).toEqual([]));

test('the miniature replaces the 2D garden, and keeps its picture after a lost context', async ({ page }) => {
  await page.addInitScript(interceptDrawing, false);
  await join(page);
  await expect(flatPicture(page)).toBeVisible();
  await expect(flatPicture(page)).toHaveCount(0, { timeout: 60_000 });
  const drawn = await coverage(page);
  expect(drawn).toBeGreaterThan(0.1);

  await page.evaluate('loseContext()');
  await miniature(page).evaluate(async (canvas) => {
    canvas.style.width = '90%'; // asks for a drawing
    for (let frame = 0; frame < 3; frame++) await new Promise(requestAnimationFrame);
  });
  expect(await coverage(page)).toBe(drawn);
});

test('the 2D garden stays when the context is lost while the miniature is being built', async ({ page }) => {
  await page.addInitScript(interceptDrawing, true);
  await join(page);
  await page.waitForFunction(() => 'loseContext' in window);
  await page.waitForTimeout(1000); // the rest of the build would fail or finish in this time
  await expect(flatPicture(page)).toBeVisible();
});

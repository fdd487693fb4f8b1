import { expect, type Page, test } from '@playwright/test';
import { loseGraphics, meanColor } from './canvas.ts';
import { prepare3D, skipDrawing } from './garden3d.ts';
import { button, join, tab } from './signup.ts';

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
  await page.clock.install();
  await join(page);
  await page.waitForFunction(() => 'loseContext' in window);
  // Without a context the rest of the build waits only for timers and frames. This runs them all, however long it takes.
  await page.clock.runFor(10_000);
  await expect(flatPicture(page)).toBeVisible();
});

test.describe('on a phone', () => {
  test.use({ viewport: { width: 360, height: 640 }, isMobile: true });

  /** Opens the profile, and scrolls its miniature to the top of the screen. */
  async function profileMiniature(page: Page) {
    await page.goto('/');
    await tab(page, 'profile').tap();
    const canvas = page.locator('#screen-profile .garden-box canvas');
    await canvas.waitFor();
    await canvas.evaluate((el) => el.scrollIntoView());
    return canvas;
  }

  test('the miniature is built again after the phone has ended the graphics process', async ({ page }) => {
    const canvas = await profileMiniature(page);
    await expect(canvas).not.toHaveClass('waiting', { timeout: 60_000 });
    await loseGraphics(canvas);
    const green = async () => (await meanColor(canvas))[1];
    await expect.poll(green).toBeGreaterThan(45); // 30 without the textures, 57 with them
  });

  /** A finger that goes down on the first point and lifts at the last, in no time however slow the machine is. */
  async function stroke(page: Page, ...points: { x: number; y: number }[]): Promise<void> {
    const [touch, timestamp] = [await page.context().newCDPSession(page), Date.now() / 1000];
    for (const [i, point] of points.entries()) {
      const type = i ? 'touchMove' : 'touchStart';
      await touch.send('Input.dispatchTouchEvent', { type, touchPoints: [point], timestamp });
    }
    await touch.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [], timestamp });
  }

  test('a finger that drags the miniature sideways keeps it to the end', async ({ page }) => {
    await skipDrawing(page);
    const canvas = await profileMiniature(page);
    await canvas.evaluate((el) => {
      for (const type of ['pointerup', 'pointercancel']) el.addEventListener(type, () => (el.dataset.end = type));
    });
    await stroke(page, ...[80, 120, 160, 200].map((x) => ({ x, y: 120 })));
    await expect(canvas).toHaveAttribute('data-end', 'pointerup');
  });

  test('the tap that opens the 3D garden presses nothing in it', async ({ page }) => {
    await prepare3D(page, 'low');
    await skipDrawing(page);
    await profileMiniature(page);
    const overQualityButton = { x: 200, y: 32 };
    // The second time the code is loaded, and the garden opens while the tap is still being delivered.
    for (let time = 0; time < 2; time++) {
      await stroke(page, overQualityButton);
      await page.locator('.g3d.show').waitFor();
      await expect(button(page, '화질 낮음')).toBeVisible();
      await button(page, '◀ 나가기').tap();
      await expect(page.locator('.g3d')).toHaveCount(0);
    }
  });
});

// Opens the walkable garden and reads it through its developer hook, for the browser tests, the bench and the shots.

import type { Page } from '@playwright/test';
import type { DevHook } from '../src/garden/3d/view/open.ts';
import type { Quality } from '../src/garden/3d/world/space.ts';

declare global {
  const __g3d: DevHook;
}

/** Call it before the first page loads. Choosing the page's own origin as development server switches the hook on. */
export const prepare3D = (page: Page, quality: Quality) =>
  page.addInitScript((q) => {
    sessionStorage.setItem('qm.dev.server', location.origin);
    localStorage.setItem('qm.g3d.q', JSON.stringify(q));
  }, quality);

/**
 * Drops WebGL's draw calls, for tests that read no pixels. In software on a busy machine a frame takes seconds, and the
 * view then plays in slow motion. Scenes are still built, uploaded and compiled. Call it before the first page loads.
 */
export const skipDrawing = (page: Page) =>
  page.addInitScript(() => {
    const draws = ['drawArrays', 'drawElements', 'drawArraysInstanced', 'drawElementsInstanced'];
    for (const draw of draws) Reflect.set(WebGL2RenderingContext.prototype, draw, () => {});
  });

/** Enters by home's garden card, which only wide windows show, and then gives the window `size`. */
export async function enter3D(page: Page, size: { width: number; height: number }): Promise<void> {
  await page.setViewportSize({ width: 1024, height: 320 });
  await page.getByRole('button', { name: '3D 정원 들어가기' }).click();
  await page.locator('.g3d.show').waitFor();
  await page.setViewportSize(size);
}

/** Waits until the view has drawn the space. */
export async function arrivedIn(page: Page, space: string): Promise<void> {
  await page.waitForFunction((id) => __g3d.info().space === id, space);
  await page.evaluate(() => new Promise((drawn) => requestAnimationFrame(() => requestAnimationFrame(drawn))));
}

// A full 12 × 12 garden in 3D: the draw calls of the walkable view, and what its miniature costs the page.
import { onPhone, sourceApp } from '../app.ts';
import type * as FullGarden from '../page/full-garden.ts';
import { row, type Section } from '../section.ts';

const measure = <K extends keyof typeof FullGarden>(name: K) =>
  onPhone(async (page) => {
    // Wide enough to see the whole board, and small because the browser may draw in software.
    await page.setViewportSize({ width: 320, height: 200 });
    await page.goto(await sourceApp());
    await page.locator('.game-card').first().waitFor();
    const script = `import('/bench/page/full-garden.ts').then((garden) => garden.${name}())`;
    return page.evaluate(script) as ReturnType<(typeof FullGarden)[K]>;
  });

export default {
  async run() {
    row('a full garden at high quality, shadows included', await measure('drawCalls'), 'draw calls', 400);
    const { longestTask, growth } = await measure('miniature');
    row('its miniature: longest task while it is built and drawn', longestTask, 'ms');
    row('its miniature: graphics memory gained in ten rebuilds', growth, 'objects', 0);
  },
} satisfies Section;

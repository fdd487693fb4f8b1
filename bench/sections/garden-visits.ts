// Whether the walkable garden's graphics memory stays level while the player goes in and out of its spaces.
import { arrivedIn, enter3D, prepare3D } from '../../e2e/garden3d.ts';
import { builtApp, onPhone } from '../app.ts';
import { row, type Section } from '../section.ts';

const VISITS = 10;
/** Small, because the browser may draw in software. */
const SIZE = { width: 160, height: 160 };
const TIMEOUT_MS = 120_000;

export default {
  async run() {
    const origin = await builtApp();
    await onPhone(async (page) => {
      page.setDefaultTimeout(TIMEOUT_MS);
      await prepare3D(page, 'mid'); // the lowest quality with a shadow map
      await page.goto(origin);
      await enter3D(page, SIZE);

      const visit = async (space: 'house' | 'water') => {
        await page.evaluate((id) => __g3d.go(id, 'fromGarden'), space);
        await arrivedIn(page, space);
        await page.evaluate(() => __g3d.go('garden', 'start'));
        await arrivedIn(page, 'garden');
        return page.evaluate(() => __g3d.info());
      };
      // Memory is counted at one place and camera, as only what has been drawn is uploaded.
      // A first visit to each space is left out: the water park's adds one texture that later visits do not add again.
      await visit('water');
      const first = await visit('house');
      let last = first;
      for (let i = 0; i < VISITS; i++) last = await visit(i % 2 ? 'house' : 'water');
      for (const kind of ['geometries', 'textures', 'clones'] as const) {
        row(`${kind} gained in ten visits, from ${first[kind]}`, last[kind] - first[kind], 'objects', 0);
      }
    });
  },
} satisfies Section;

// What the engine itself adds to every game's frame.
import { onPhone, sourceApp } from '../app.ts';
import { inPage, openRound } from '../in-page.ts';
import { median, row, type Section } from '../section.ts';

/** Any game opens the layer; none of its code runs in the measured frames. */
const HOST_GAME = 'slide';

export default {
  run: () =>
    onPhone(async (page) => {
      await openRound(page, await sourceApp(), HOST_GAME);
      row('frame of an empty game: median', median(await inPage(page, 'engineCosts', HOST_GAME, 0)), 'ms');
      row('frame with 500 particles: median', median(await inPage(page, 'engineCosts', HOST_GAME, 500)), 'ms');
    }),
} satisfies Section;

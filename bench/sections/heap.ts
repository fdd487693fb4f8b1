// Whether a game's memory stays level: the growth of the script heap over ten minutes of game time.
import { inEachGame } from '../app.ts';
import { inPage } from '../in-page.ts';
import { row, type Section } from '../section.ts';

/** Caches fill and code is compiled in this time, which is not counted. */
const WARM_UP_SECONDS = 120;
const MEASURED_SECONDS = 600;
/** A level heap still moves by a few hundred kB, with the compiler's work and the state of the round. */
const LEVEL_KB = 1000;

export default {
  perGame: true,
  run: (games) =>
    inEachGame(games, async (page, id) => {
      const devtools = await page.context().newCDPSession(page);
      const heapAfter = async (seconds: number) => {
        await inPage(page, 'playUnseen', id, seconds);
        await devtools.send('HeapProfiler.collectGarbage');
        return (await devtools.send('Runtime.getHeapUsage')).usedSize / 1000;
      };
      const before = await heapAfter(WARM_UP_SECONDS);
      row(`${id}: growth in ten minutes`, (await heapAfter(MEASURED_SECONDS)) - before, 'kB', LEVEL_KB);
    }),
} satisfies Section;

// Milliseconds of script in a frame, at phone size and pixel ratio 2.
import { inEachGame } from '../app.ts';
import { inPage } from '../in-page.ts';
import { median, percentile, row, type Section } from '../section.ts';

const STRETCH_FRAMES = 120;

/** The median is that of the costliest stretch of two seconds; the percentile is over all frames. */
function report(what: string, costs: readonly number[]): void {
  const stretches = Array.from({ length: Math.floor(costs.length / STRETCH_FRAMES) }, (_, i) =>
    costs.slice(i * STRETCH_FRAMES, (i + 1) * STRETCH_FRAMES),
  );
  row(`${what}: median at its busiest`, Math.max(...stretches.map(median)), 'ms', 2);
  row(`${what}: 99th percentile`, percentile(costs, 0.99), 'ms', 6);
}

export default {
  perGame: true,
  run: (games) =>
    inEachGame(games, async (page, id) => {
      report(id, await inPage(page, 'frameCosts', id));
    }),
} satisfies Section;

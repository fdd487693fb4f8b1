// Each game's own code, gzipped: the chunks that hold files of its folder, and the workers that these start.
import { gzipSync } from 'node:zlib';
import { builtFiles } from '../app.ts';
import { row, type Section } from '../section.ts';

const BUDGET_KB = 25;
const LARGER_BUDGETS_KB: Readonly<Partial<Record<string, number>>> = { racing: 40, splash: 40 };

export default {
  perGame: true,
  async run(games) {
    const files = await builtFiles();
    const chunks = files.filter((file) => file.type === 'chunk');
    const assets = files.filter((file) => file.type === 'asset');
    for (const id of games) {
      // about.ts belongs to the catalogue, which is in the first script.
      const isOwn = (module: string) => module.includes(`/src/games/${id}/`) && !module.endsWith('/about.ts');
      const code = chunks.filter((chunk) => chunk.moduleIds.some(isOwn)).map((chunk) => chunk.code);
      const workers = assets.filter(({ fileName }) => code.some((text) => text.includes(`/${fileName}`)));
      const bytes = [...code, ...workers.map(({ source }) => source)].map((text) => gzipSync(text).length);
      const what = workers.length ? `${id}, with its worker` : id;
      row(what, bytes.reduce((sum, n) => sum + n, 0) / 1000, 'kB', LARGER_BUDGETS_KB[id] ?? BUDGET_KB);
    }
  },
} satisfies Section;

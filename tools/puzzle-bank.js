// Fills the banks of spare puzzles (src/games/*/bank.ts) up to six per level, with the games' own makers. It keeps the
// entries that are there, because a daily puzzle may come from them. Run by hand: node tools/puzzle-bank.js
import { execFileSync } from 'node:child_process';
import { readFileSync, writeFileSync } from 'node:fs';
import { runnerImport } from 'vite';

const PER_LEVEL = 6;
const SUDOKU_CLUES = { easy: [36, 37], normal: [28, 32], hard: [26, 28] };
const MAX_ISLAND_NUMBER = 6;

const hex = (masks) => masks.map((mask) => mask.toString(16)).join('');
const within = (n, [min, max]) => n >= min && n <= max;

/** Per game: the file with its solution counter, what that counter takes, which puzzles qualify, and their notation. */
const GAMES = {
  sudoku: {
    counter: 'solve',
    board: ({ puzzle }) => puzzle,
    qualifies: ({ clues }, level) => within(clues, SUDOKU_CLUES[level]),
    entry: ({ puzzle }) => puzzle.map((digit) => digit || '.').join(''),
  },
  hashi: {
    qualifies: ({ islands }) => islands.every(({ n }) => n <= MAX_ISLAND_NUMBER),
    entry: ({ islands }) => islands.map(({ x, y, n }) => `${x},${y},${n}`).join(';'),
  },
  circuit: {
    entry: ({ solution, masks }) => ({ sol: hex(solution), start: hex(masks) }),
  },
};

const pathOf = (game, file) => `./src/games/${game}/${file}.ts`;
const load = async (game, file) =>
  (await runnerImport(pathOf(game, file), { configFile: false, logLevel: 'error' })).module;

async function fill(game, { counter = 'count', board = (made) => made, qualifies = () => true, entry }) {
  const { BANK } = await load(game, 'bank');
  const { generate } = await load(game, 'make');
  const { countSolutions } = await load(game, counter);
  for (const [level, list] of Object.entries(BANK)) {
    for (let seed = 1; list.length < PER_LEVEL; seed++) {
      const made = generate(seed, level);
      const isNew = !JSON.stringify(list).includes(JSON.stringify(entry(made)));
      if (isNew && qualifies(made, level) && countSolutions(board(made)) === 1) list.push(entry(made));
    }
  }
  const file = pathOf(game, 'bank');
  const data = JSON.stringify(BANK).replace('{', '{\n');
  writeFileSync(file, readFileSync(file, 'utf8').replace(/ = \{.*/s, ` = ${data};\n`));
  execFileSync('npx', ['biome', 'format', '--write', file]);
}

for (const [game, rules] of Object.entries(GAMES)) await fill(game, rules);

import { readFileSync } from 'node:fs';
import type { Plugin, Rollup } from 'vite';

const STYLES = ['app', 'game', 'rank', 'shop', 'online'].map((name) => `src/ui/styles/${name}.css`);
export const PAGES = ['index.html', 'auth.html', ...STYLES];

/** The documents: what they share, and what only the build knows. */
export function pages(): Plugin[] {
  return [
    {
      name: 'template',
      transformIndexHtml: {
        order: 'pre',
        // The sign-in page is the app page with style sheets that block.
        handler: (html, page) =>
          page.path === '/auth.html'
            ? readFileSync('index.html', 'utf8').replaceAll(/ media="print" onload="[^"]*"/g, '')
            : html,
      },
    },
    {
      name: 'built-names',
      apply: 'build',
      transformIndexHtml(html, { bundle = {} }) {
        const files = Object.values(bundle);
        return html
          .replaceAll(/\/src\/ui\/styles\/(\w+\.css)/g, (_, name) => `/${files.find(isAsset(name))?.fileName}`)
          .replace('<!-- modules -->', startModules(files).map(hint).join('\n'));
      },
    },
  ];
}

type File = Rollup.OutputAsset | Rollup.OutputChunk;
const isAsset = (name: string) => (file: File) => file.type === 'asset' && file.names.includes(name);
const hint = (file: string) => `<link rel="modulepreload" crossorigin href="/${file}">`;

/** The start-up's own chunk, then what it imports, level by level: the browser fetches all of them at once. */
function startModules(files: File[]): string[] {
  const chunks = files.filter((file) => file.type === 'chunk');
  const found = new Set<string>();
  let level = chunks.filter((chunk) => chunk.name === 'start').map((chunk) => chunk.fileName);
  while (level.length) {
    for (const file of level) found.add(file);
    level = chunks
      .filter((chunk) => level.includes(chunk.fileName))
      .flatMap((chunk) => chunk.imports)
      .filter((file) => !found.has(file))
      .sort();
  }
  return [...found];
}

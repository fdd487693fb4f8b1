import { createHash } from 'node:crypto';
import { readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { build, type Plugin } from 'vite';
import { SECURITY_HEADERS } from '../../server/http/headers.ts';
import type { OfflineList } from '../../src/offline/versions.ts';

/** What the app needs without a network: its page and all that the page may load. Never a file that changes by itself. */
const LISTED = /^(index\.html|manifest\.webmanifest|(assets|icons)\/.+\.\w+)$/;

const sha256 = (data: string | Buffer) => createHash('sha256').update(data).digest('hex');

/** Writes the list of the built files and the worker that keeps them. */
export function offline(): Plugin {
  return {
    name: 'offline',
    apply: 'build',
    async writeBundle({ dir = 'dist' }) {
      const list = listOf(dir);
      writeFileSync(join(dir, 'offline.json'), JSON.stringify(list));
      await build({
        configFile: false,
        logLevel: 'warn',
        define: { VERSION: JSON.stringify(list.version) },
        build: {
          outDir: dir,
          emptyOutDir: false,
          copyPublicDir: false,
          target: 'es2022',
          rolldownOptions: { input: 'src/offline/sw.ts', output: { format: 'iife', entryFileNames: 'sw.js' } },
        },
      });
    },
  };
}

function listOf(dir: string): OfflineList {
  const files = readdirSync(dir, { recursive: true, encoding: 'utf8' })
    .filter((path) => LISTED.test(path))
    .sort()
    .map((path) => {
      const data = readFileSync(join(dir, path));
      return { path, hash: sha256(data), bytes: data.length };
    });
  const policy = sha256(JSON.stringify(SECURITY_HEADERS)).slice(0, 16);
  // New headers are a new version too: what is stored carries the old ones.
  const version = sha256(JSON.stringify({ policy, files })).slice(0, 12);
  return { version, policy, bytes: files.reduce((sum, file) => sum + file.bytes, 0), files };
}

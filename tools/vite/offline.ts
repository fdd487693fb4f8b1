import { createHash } from 'node:crypto';
import { readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { build, type Plugin } from 'vite';
import { SECURITY_HEADERS } from '../../server/http/headers.ts';
import { type Deployment, readDeployment } from '../../src/base/deployment.ts';
import type { OfflineList } from '../../src/offline/versions.ts';
import { BROWSERS } from './browsers.ts';

/** What the app needs offline: its documents and all that they may load. */
const LISTED = /^(index\.html|auth\.html|manifest\.webmanifest|(assets|icons)\/.+\.\w+)$/;

const sha256 = (data: string | Buffer) => createHash('sha256').update(data).digest('hex');

/** Writes offline.json, the list of the built files, and sw.js, the service worker that caches them. */
export function offline(): Plugin {
  let deployment = readDeployment({});
  return {
    name: 'offline',
    apply: 'build',
    configResolved({ env }) {
      deployment = readDeployment(env);
    },
    async writeBundle({ dir = 'dist' }) {
      const list = listOf(dir, deployment);
      writeFileSync(join(dir, 'offline.json'), JSON.stringify(list));
      await build({
        configFile: false,
        logLevel: 'warn',
        define: { VERSION: JSON.stringify(list.version) },
        build: {
          outDir: dir,
          emptyOutDir: false,
          copyPublicDir: false,
          target: BROWSERS,
          rolldownOptions: { input: 'src/offline/sw.ts', output: { format: 'iife', entryFileNames: 'sw.js' } },
        },
      });
    },
  };
}

function listOf(dir: string, deployment: Deployment): OfflineList {
  const files = readdirSync(dir, { recursive: true, encoding: 'utf8' })
    .map((path) => path.replaceAll('\\', '/')) // Windows lists them with backslashes
    .filter((path) => LISTED.test(path))
    .sort()
    .map((path) => {
      const data = readFileSync(join(dir, path));
      return { path, hash: sha256(data), bytes: data.length };
    });
  // The settings count as part of the headers, as the server's content policy may depend on them.
  const policy = sha256(JSON.stringify([SECURITY_HEADERS, deployment])).slice(0, 16);
  // New headers make a new version too, because cached responses carry the old ones.
  const version = sha256(JSON.stringify({ policy, files })).slice(0, 12);
  return { version, policy, bytes: files.reduce((sum, file) => sum + file.bytes, 0), files };
}

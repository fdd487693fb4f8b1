import { extname } from 'node:path';
import { build, createServer, type Plugin, type Rollup, type ViteDevServer } from 'vite';
import { TYPES } from '../../server/http/files.ts';
import type * as Site from '../../site/files.ts';
import { BROWSERS } from './browsers.ts';

/** Adds the static site of site/ to the build. The development server makes each of its files on request. */
export function site(): Plugin {
  let mode = '';
  return {
    name: 'site',
    configResolved(config) {
      mode = config.mode;
    },

    async generateBundle() {
      // The generator needs Vite's globs and the build's settings, so a server without a port loads it.
      const loader = await createServer({
        configFile: false,
        mode,
        logLevel: 'warn',
        server: { middlewareMode: true, ws: false, watch: null },
        optimizeDeps: { noDiscovery: true },
      });
      try {
        for (const [path, make] of await filesOf(loader, mode)) {
          this.emitFile({ type: 'asset', fileName: path.slice(1), source: await make() });
        }
      } finally {
        await loader.close();
      }
    },

    configureServer(server) {
      server.middlewares.use(async (req, res, next) => {
        const path = (req.url ?? '').replace(/\?.*/, '').replace(/\/$/, '/index.html');
        if (NEVER_SITE.test(path)) return next();
        try {
          const body = await (await filesOf(server, mode)).get(path)?.();
          if (body === undefined) return next();
          res.setHeader('content-type', TYPES[extname(path)]).end(body);
        } catch (error) {
          next(error);
        }
      });
    },
  };
}

/** The app's own requests, which must not wait for the generator. */
const NEVER_SITE = /^\/(index\.html|(@|src\/|node_modules\/|api\/|play\/).*)$/;

/** Each file of the site by its path, with the function that makes it. */
async function filesOf(loader: ViteDevServer, mode: string) {
  const { FILES, SCRIPTS } = (await loader.ssrLoadModule('/site/files.ts')) as typeof Site;
  const scripts = SCRIPTS.map(({ path, entry }) => [path, () => plainScript(entry, mode)] as const);
  return new Map<string, () => string | Uint8Array | Promise<string>>([...FILES, ...scripts]);
}

/** Bundles an entry into one script without imports. */
async function plainScript(input: string, mode: string): Promise<string> {
  const { output } = (await build({
    configFile: false,
    mode,
    logLevel: 'warn',
    build: { write: false, target: BROWSERS, rolldownOptions: { input, output: { format: 'iife' } } },
  })) as Rollup.RollupOutput;
  return output[0].code;
}

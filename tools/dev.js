// Runs the client on port 5173 and the game server on PORT (8799). Both reload after every save.
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { build, createServer } from 'vite';

const PORT = process.env.PORT || '8799';
const client = await createServer();
await client.listen();
// The page calls port 8799 unless its address names another server.
const address = client.resolvedUrls.local[0] + (PORT === '8799' ? '' : `?server=http://127.0.0.1:${PORT}`);

let server;
function startServer() {
  server = spawn('node', ['out/main.js'], { stdio: ['ignore', 'pipe', 'inherit'] });
  const { stdout } = server;
  // The server's first line names its own address, where only a built client would be.
  stdout.once('data', () => {
    console.log(`모라솔 is ready to play: ${address}`);
    stdout.pipe(process.stdout);
  });
}

// The mode keeps the settings of `.env.production` out, as in `npm run build:local`.
const watcher = await build({
  configFile: 'server/vite.config.ts',
  mode: 'loopback',
  logLevel: 'warn',
  build: { watch: {} },
});
watcher.on('event', async ({ code }) => {
  if (code !== 'END') return;
  if (server?.kill()) await once(server, 'exit'); // only then is the port free
  startServer();
});

process.on('exit', () => server?.kill());
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => process.exit());

// The client on port 5173 and the game server on 8799, each fresh after every save.
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { build, createServer } from 'vite';

const client = await createServer();
await client.listen();
client.printUrls();

let server;
const watcher = await build({ configFile: 'server/vite.config.ts', logLevel: 'warn', build: { watch: {} } });
watcher.on('event', async ({ code }) => {
  if (code !== 'END') return;
  if (server?.kill()) await once(server, 'exit'); // only then is the port free
  server = spawn('node', ['out/main.js'], { stdio: 'inherit' });
});

process.on('exit', () => server?.kill());
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => process.exit());

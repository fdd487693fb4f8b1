/*
 * Builds the server once into a new folder, runs it as a child process and checks what survives
 * when it is killed without warning. All launches share one data folder, so a second launch finds
 * what the first one stored. `running` holds the latest process, which the cleanup after a test
 * kills even if the test has already done so. Two more tests use the same build to check the AI's
 * worker thread and the folder of the client.
 */
import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdirSync, symlinkSync, writeFileSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { build } from 'vite';
import { afterEach, beforeAll, expect, test, vi } from 'vitest';
import { connectBot, signUp, signupForm } from './testing/bot.ts';
import { apiClient, bearer, newFolder } from './testing/server.ts';
import { matchedBots } from './testing/sockets.ts';

// Builds and starts are slow on a busy machine.
vi.setConfig({ testTimeout: 60_000, hookTimeout: 60_000 });

const folder = newFolder();
let running: ChildProcess;
beforeAll(async () => {
  // Node looks for packages from the folder of the built file upwards, so `out/main.js` finds them
  // through this link.
  symlinkSync(resolve('node_modules'), join(folder, 'node_modules'), 'junction');
  await build({
    configFile: 'server/vite.config.ts',
    mode: 'loopback',
    logLevel: 'error',
    build: { outDir: join(folder, 'out'), emptyOutDir: true },
  });
});
afterEach(() => running.kill('SIGKILL'));

async function launch() {
  const env = { ...process.env, PORT: '0', DATA: join(folder, 'data'), SPEED: '' }; // an empty setting is none
  running = spawn('node', [join(folder, 'out/main.js')], { env, stdio: ['ignore', 'pipe', 'inherit'] });
  // Port 0 lets the system choose, so the address has to be read from the first output.
  const [line] = running.stdout ? await once(running.stdout, 'data') : [];
  const url = /http:\/\/localhost:\d+/.exec(String(line))?.[0] ?? '';
  return { url, request: apiClient(url) };
}

test('a killed server keeps every request that it has replied to', async () => {
  let { request } = await launch();
  const login = bearer((await request('POST /signup', signupForm('지우'))).body.token);

  for (const repliesBeforeKill of [1, 20, 100]) {
    let answered = 0;
    const rename = async (): Promise<void> => {
      const { status } = await request('POST /nick', { nick: `nick${answered + 1}` }, login);
      expect(status).toBe(200);
      // `rename` sends its next request before this callback runs, so the kill can hit the server
      // in the middle of one. The recursion ends when `fetch` fails.
      if (++answered === repliesBeforeKill) setImmediate(() => running.kill('SIGKILL'));
      return rename();
    };
    await expect(rename()).rejects.toThrow('fetch failed');
    ({ request } = await launch());
    const { nick } = (await request('GET /me', {}, login)).body.user;
    // The last request may have been committed and its reply lost.
    expect([`nick${answered}`, `nick${answered + 1}`]).toContain(nick);
  }
});

test('a server killed during a match refunds the stakes when it starts again', async () => {
  const { url } = await launch();
  const people = await Promise.all(['민준', '서연'].map((nick) => signUp(url, nick)));
  const [first] = await matchedBots(url, { stake: 100 }, people);
  // Both start with 500 points, so 400 shows that the stake was taken before the kill.
  expect((await first.waitFor('me')).points).toBe(400);
  running.kill('SIGKILL');

  const again = await launch();
  const ledgers = await Promise.all(people.map(({ tok }) => again.request('GET /ledger', {}, bearer(tok))));
  expect(ledgers.map(({ body }) => [body.bal, body.list[0].why])).toEqual(Array(2).fill([500, 'bet-refund']));
});

test('the AI searches on a worker thread', async () => {
  const { url } = await launch();
  const player = await connectBot(url, await signUp(url, '하은'));
  const other = await connectBot(url);
  player.send({ t: 'ai', game: 'chess', lv: 'normal', opt: { first: 'ai' } });
  await player.waitFor('start');
  const move = player.waitFor('mv');
  // A search on the main thread would hold up this pong until the move was made.
  other.send({ t: 'ping', c: 0 });
  expect((await Promise.race([other.waitFor('pong'), move])).t).toBe('pong');
  expect(await move).toMatchObject({ seat: 0, n: 1 });
});

test('a server started from another folder serves the client that was built beside it', async () => {
  // `dist` lies beside `out`, not in the working folder that the process inherits from the test.
  mkdirSync(join(folder, 'dist'));
  writeFileSync(join(folder, 'dist/index.html'), 'beside the server');
  const { url } = await launch();
  expect(await (await fetch(url)).text()).toBe('beside the server');
});

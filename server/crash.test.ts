import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import { symlinkSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { build } from 'vite';
import { afterEach, expect, test } from 'vitest';
import { asker, bearer, newcomer, newFolder } from './testing.ts';

const folder = newFolder();
let running: ChildProcess;
afterEach(() => running.kill('SIGKILL'));

async function launch() {
  const env = { ...process.env, PORT: '0', DATA: join(folder, 'data') };
  running = spawn('node', [join(folder, 'out/main.js')], { env, stdio: ['ignore', 'pipe', 'inherit'] });
  const [line] = running.stdout ? await once(running.stdout, 'data') : [];
  return asker(/http:\/\/localhost:\d+/.exec(String(line))?.[0] ?? '');
}

test('killed at any moment, the server has kept every answered request', async () => {
  symlinkSync(resolve('node_modules'), join(folder, 'node_modules'));
  await build({
    configFile: 'server/vite.config.ts',
    logLevel: 'error',
    build: { outDir: join(folder, 'out'), emptyOutDir: true },
  });
  let ask = await launch();
  const login = bearer((await ask('POST /signup', newcomer('지우'))).body.token);

  for (const answersBeforeTheEnd of [1, 20, 100]) {
    let answered = 0;
    const rename = async (): Promise<void> => {
      const { status } = await ask('POST /nick', { nick: `nick${answered + 1}` }, login);
      expect(status).toBe(200);
      if (++answered === answersBeforeTheEnd) setImmediate(() => running.kill('SIGKILL'));
      return rename();
    };
    await expect(rename()).rejects.toThrow('fetch failed');
    ask = await launch();
    const { nick } = (await ask('GET /me', {}, login)).body.user;
    // The last request may have been done and its answer lost.
    expect([`nick${answered}`, `nick${answered + 1}`]).toContain(nick);
  }
});

/*
 * Checks that a start which cannot succeed is refused with a message naming the setting to change.
 * `serve` hands its settings to `start`, so they take the real start-up path, and a staked match
 * is left running across two failed starts.
 */
import { writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { StartError } from './start.ts';
import { signUp } from './testing/bot.ts';
import { newFolder, serve } from './testing/server.ts';
import { matchedBots } from './testing/sockets.ts';

test('a second server on the same port or data says so, and leaves the stakes of the first one alone', async () => {
  const data = newFolder();
  const server = await serve({ data });
  const members = [await signUp(server.url, '지우'), await signUp(server.url, '민준')];
  const [winner, loser] = await matchedBots(server.url, { stake: 100 }, members);
  // Port and folder are both taken here; the port is reported because it is tried first.
  await expect(serve({ data, port: server.port })).rejects.toThrow(
    new StartError(`Port ${server.port} is already in use: set PORT to another one.`),
  );
  await expect(serve({ data })).rejects.toThrow(
    new StartError(`Another server is using "${data}": stop it first, or set DATA to another folder.`),
  );
  loser.send({ t: 'resign' });
  // Each member signed up with 500 points, so winning the stake of 100 makes 600.
  expect((await winner.waitFor('end')).pts?.bal).toBe(600);
  await server.stop();
});

test('a data folder that cannot be written is named', async () => {
  const data = join(newFolder(), 'a-file');
  writeFileSync(data, '');
  await expect(serve({ data })).rejects.toThrow(/^Cannot write the database in ".*a-file" .*: set DATA/);
});

// `Number('http')` and `Number('fast')` are NaN.
test.each([
  [{ port: Number('http') }, /^PORT must be/],
  [{ speed: Number('fast') }, /^SPEED must be/],
  [{ speed: 0 }, /^SPEED must be/],
])('the setting %j is refused', async (settings, message) => {
  await expect(serve(settings)).rejects.toThrow(message);
});

import type { ClientMessage } from '../../src/net/wire.ts';
import { type Bot, connectBot, type Identity } from './bot.ts';

type Terms = Partial<Omit<Extract<ClientMessage, { t: 'queue' }>, 't'>>;

/** Connects two bots and pairs them by the quick-match queue. Returns them in seat order. */
export async function matchedBots(
  url: string,
  terms: Terms = {},
  people: readonly Identity[] = [{}, {}],
): Promise<Bot[]> {
  const bots = await Promise.all(people.map((who) => connectBot(url, who)));
  for (const one of bots) one.send({ t: 'queue', game: 'tictactoe', stake: 0, opt: {}, ...terms });
  const starts = await Promise.all(bots.map((one) => one.waitFor('start')));
  await Promise.all(bots.map((one) => one.settle()));
  return starts[0].you === 0 ? bots : bots.reverse();
}

/** Drops the bots, and waits until the server has noticed. Nobody else may connect or drop meanwhile. */
export async function dropAll(url: string, bots: readonly Bot[]): Promise<void> {
  const watcher = await connectBot(url);
  let asked = 0;
  const connected = async () => {
    watcher.send({ t: 'lobby', game: `${asked++}` }); // another game each time: the next list of the same one takes a while
    return (await watcher.waitFor('rooms')).players;
  };
  const remaining = (await connected()) - bots.length;
  await Promise.all(bots.map((bot) => bot.drop()));
  while ((await connected()) > remaining);
}

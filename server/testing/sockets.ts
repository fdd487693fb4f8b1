import type { ClientMessage } from '../../src/net/wire.ts';
import { type Friend, friend, type Who } from './bot.ts';

type Terms = Partial<Omit<Extract<ClientMessage, { t: 'queue' }>, 't'>>;

/** Two friends whom quick matching has brought together, in the order of their seats. */
export async function matched(url: string, terms: Terms = {}, people: readonly Who[] = [{}, {}]): Promise<Friend[]> {
  const friends = await Promise.all(people.map((who) => friend(url, who)));
  for (const one of friends) one.say({ t: 'queue', game: 'tictactoe', stake: 0, opt: {}, ...terms });
  const starts = await Promise.all(friends.map((one) => one.hear('start')));
  return starts[0].you === 0 ? friends : friends.reverse();
}

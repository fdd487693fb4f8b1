import { byId, levelsOf } from '../../../src/catalogue/index.ts';
import { AI_GAMES } from '../../../src/catalogue/tables/ai.ts';
import type { Hall } from '../hall/hall.ts';
import type { EntryHandlers } from '../hall/handlers.ts';
import { type Player, quit } from '../hall/player.ts';
import { TEXT } from '../hall/texts.ts';
import { aiPlayer } from './ai-player.ts';
import { duel } from './duel.ts';
import { choicesOf, optionsAt } from './options.ts';

/** A match outlives its socket by minutes. Without a limit, one account could queue AI moves from socket after socket. */
const MAX_MATCHES_PER_ACCOUNT = 5;

/** Starts ranked matches: a member against the server's AI. */
export function ranked(hall: Hall): Pick<EntryHandlers, 'ai'> {
  /** The AI player of each running match, and the account that it plays against. */
  const running = new Map<Player, string>();
  const matchesOf = (account: string) => [...running.values()].filter((one) => one === account).length;

  return {
    ai(player, { game, lv, opt }) {
      const about = byId(game);
      if (!player.account) return TEXT.members;
      if (!about || !AI_GAMES.includes(game) || !levelsOf(about).some(({ id }) => id === lv)) return TEXT.game;
      quit(player);
      if (matchesOf(player.account) >= MAX_MATCHES_PER_ACCOUNT) return TEXT.slow;

      const ai: Player = aiPlayer(hall, game, lv, () => running.delete(ai));
      // `first` decides the seats and does not reach the rules: gomoku's would swap the opener a second time.
      const aiOpens = choicesOf(about, opt).first === 'ai';
      duel(hall, { game, stake: 0, opt: optionsAt(about, lv, opt), ai: lv }, aiOpens ? [ai, player] : [player, ai]);
      running.set(ai, player.account);
      return null;
    },
  };
}

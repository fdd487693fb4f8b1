import { byId, levelsOf } from '../../../src/catalogue/index.ts';
import { AI_GAMES } from '../../../src/catalogue/tables/ai.ts';
import type { Hall } from '../hall/hall.ts';
import type { EntryHandlers } from '../hall/handlers.ts';
import { quit } from '../hall/player.ts';
import { TEXT } from '../hall/texts.ts';
import { aiPlayer } from './ai-player.ts';
import { duel } from './duel.ts';

/** Matches against the server's AI, which count. */
export const ranked = (hall: Hall): Pick<EntryHandlers, 'ai'> => ({
  ai(player, { game, lv, opt }) {
    const about = byId(game);
    const offered = about && AI_GAMES.includes(game) && levelsOf(about).some(({ id }) => id === lv);
    if (!player.account) return TEXT.members;
    if (!offered) return TEXT.game;
    // Who begins is a matter of seats; some rules would take the same option for one of their own.
    const { first, ...rest } = opt;
    const ai = aiPlayer(hall, game, lv);
    quit(player);
    duel(hall, { game, stake: 0, opt: rest, ai: lv }, first === 'ai' ? [ai, player] : [player, ai]);
    return null;
  },
});

import { byId, levelsOf } from '../../../src/catalogue/index.ts';
import { AI_GAMES } from '../../../src/catalogue/tables/ai.ts';
import type { Hall } from '../hall/hall.ts';
import type { Doors } from '../hall/handlers.ts';
import { quit } from '../hall/player.ts';
import { SAY } from '../hall/texts.ts';
import { duel } from './duel.ts';
import { robot } from './robot.ts';

/** Matches against the server's AI, which count. */
export const ranked = (hall: Hall): Pick<Doors, 'ai'> => ({
  ai(player, { game, lv, opt }) {
    const about = byId(game);
    const offered = about && AI_GAMES.includes(game) && levelsOf(about).some(({ id }) => id === lv);
    if (!player.account) return SAY.members;
    if (!offered) return SAY.game;
    // Who begins is a matter of seats; some rules would take the same option for one of their own.
    const { first, ...rest } = opt;
    const ai = robot(hall, game, lv);
    quit(player);
    duel(hall, { game, stake: 0, opt: rest, ai: lv }, first === 'ai' ? [ai, player] : [player, ai]);
    return null;
  },
});

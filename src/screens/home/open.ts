import { Stats } from '../../account/stats.ts';
import { openGame } from '../../play/gate.ts';

/** Opens a game. With `known`, a game that was played before starts at once, without its sheet. */
export const open = (id: string, known = false): void => void openGame(id, { auto: known && Stats.game(id).plays > 0 });

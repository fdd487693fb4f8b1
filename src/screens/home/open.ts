import { Stats } from '../../account/stats.ts';
import { openGame } from '../../play/gate.ts';

/** `known`: a game that was played before starts at once, without its how-to. */
export const open = (id: string, known = false): void => void openGame(id, { auto: known && Stats.game(id).plays > 0 });

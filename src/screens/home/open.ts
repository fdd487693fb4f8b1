import { Stats } from '../../account/stats.ts';
import { isPlayable } from '../../games/load.ts';
import { openGame } from '../../play/gate.ts';
import { toast } from '../../ui/toast.ts';

/** `known`: a game that was played before starts at once, without its how-to. */
export function open(id: string, known = false): void {
  if (isPlayable(id)) void openGame(id, { auto: known && Stats.game(id).plays > 0 });
  else toast('열심히 만들고 있는 게임이에요');
}

import type { BoardLevel, Dev } from '../../base/terms.ts';
import { patch } from '../../base/util.ts';
import { byId } from '../../catalogue/index.ts';
import type { Week } from '../../net/routes.ts';

interface Choice {
  game: string | null;
  /** Null: the level that the player last chose for the game. */
  lv: BoardLevel | null;
  week: Week;
  /** Null: this device's input class. */
  dev: Dev | null;
}
/** The board that the ranking tab shows. It is kept while other tabs are open. */
export const choice: Choice = { game: null, lv: null, week: 'cur', dev: null };

/** Chooses this week's board for when the tab next opens: that of a game, or else of the game last shown. */
export function selectRankGame(id?: string, lv?: BoardLevel, dev?: Dev): void {
  choice.week = 'cur';
  if (id && byId(id)) patch(choice, { game: id, lv: lv ?? null, dev: dev ?? null });
}

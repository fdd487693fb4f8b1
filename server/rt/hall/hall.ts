import type { Db } from '../../base/db.ts';
import type { Settings } from '../../base/settings.ts';
import type { ThreadPool } from '../../jobs/threads.ts';
import type { RoomDirectory } from './directory.ts';
import type { Player } from './player.ts';
import type { RejoinKeys } from './rejoin-keys.ts';
import type { MatchTime } from './timers.ts';

/** The services that all queues, rooms and matches share. */
export interface Hall {
  readonly db: Db;
  readonly settings: Settings;
  readonly threads: ThreadPool;
  readonly timers: MatchTime['timers'];
  /** All connected players, oldest socket first. */
  readonly players: ReadonlySet<Player>;
  readonly rooms: RoomDirectory;
  readonly rejoinKeys: RejoinKeys;
  /** Sends the balance to each of the account's sockets that does not have the current one. */
  sendBalance(account: string): void;
}

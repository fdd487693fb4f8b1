import type { Db } from '../../base/db.ts';
import type { Settings } from '../../base/settings.ts';
import type { ThreadPool } from '../../jobs/threads.ts';
import type { RoomDirectory } from './directory.ts';
import type { Player } from './player.ts';
import type { RejoinKeys } from './rejoin-keys.ts';
import type { MatchTime } from './timers.ts';

/** What everybody who plays over sockets shares. */
export interface Hall {
  readonly db: Db;
  readonly settings: Settings;
  readonly threads: ThreadPool;
  readonly timers: MatchTime['timers'];
  /** Everybody connected, the longest first. */
  readonly players: ReadonlySet<Player>;
  readonly rooms: RoomDirectory;
  readonly rejoinKeys: RejoinKeys;
  /** Tells a member the new balance. */
  sendBalance(account: string): void;
}

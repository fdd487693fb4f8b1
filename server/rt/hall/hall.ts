import type { Db } from '../../base/db.ts';
import type { Settings } from '../../base/settings.ts';
import type { Threads } from '../../jobs/threads.ts';
import type { Player } from './player.ts';
import type { Comebacks } from './rejoin-keys.ts';
import type { Rooms } from './rooms.ts';
import type { MatchTime } from './timers.ts';

/** What everybody who plays over sockets shares. */
export interface Hall {
  readonly db: Db;
  readonly settings: Settings;
  readonly threads: Threads;
  readonly timers: MatchTime['timers'];
  /** Everybody connected, the longest first. */
  readonly players: ReadonlySet<Player>;
  readonly rooms: Rooms;
  readonly comebacks: Comebacks;
  /** Tells a member the new balance. */
  tellBalance(account: string): void;
}

import { availableParallelism } from 'node:os';

export interface Settings {
  /** 0 takes any free port. */
  readonly port: number;
  /** The folder of the database. */
  readonly data: string;
  /** The folder of the built client. */
  readonly files: string;
  now(): number;
  /** From this instant on a record needs its start ticket. */
  readonly ticketFrom: number;
  /** Games that a versus player needs in a week to be listed. */
  readonly listedFrom: number;
  /** A factor on the time of matches: clocks, pauses and simulations. Tests raise it. */
  readonly speed: number;
  /** Worker threads for AI moves and puzzles. With 0 these run on the main thread and block it. */
  readonly threads: number;
  /** The secret of the hook that confirms ad views. Without one the hook does not exist. */
  readonly adHookKey: string;
  /** Every peer is a proxy that names the client in `X-Forwarded-For`. Otherwise only the loopback is. */
  readonly trustProxy: boolean;
}
export const DEFAULTS: Settings = {
  port: 8799,
  data: 'data',
  files: 'dist',
  now: Date.now,
  ticketFrom: 0,
  listedFrom: 10,
  speed: 1,
  threads: Math.max(1, availableParallelism() - 1),
  adHookKey: '',
  trustProxy: false,
};

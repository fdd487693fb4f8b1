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
  /** How many times as fast as usual matches run: their clocks, pauses and simulations. */
  readonly speed: number;
  /** Worker threads for what takes long. Without any, everything waits for it. */
  readonly threads: number;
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
};

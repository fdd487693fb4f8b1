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
}
export const DEFAULTS: Settings = { port: 8799, data: 'data', files: 'dist', now: Date.now, ticketFrom: 0 };

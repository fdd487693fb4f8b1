// The admin's report, the reply of GET /admin/live. Days are dates in Korea time. A run is one load of the app.

interface ByPlatform {
  readonly app: number;
  readonly web: number;
  /** The static pages. */
  readonly guide: number;
}
/** Visitors are devices. Each counts for the platform of its first page of the day. */
export interface DayFigures extends ByPlatform {
  readonly visitors: number;
  readonly members: number;
  readonly guests: number;
  /** The most pages online at once, and the instant of it; 0 before the first visit. */
  readonly peak: number;
  readonly peakAt: number;
  readonly joined: number;
  /** Members' recorded rounds, matches included. */
  readonly plays: number;
}
/** The devices that came from a source, each once a day. */
export interface SourceCount {
  readonly src: string;
  readonly n: number;
}
export interface Funnel {
  /** The runs that reached each step. */
  readonly today: { readonly visit: number; readonly open: number; readonly start: number; readonly end: number };
  /** Today's steps by game, counted for every round. */
  readonly games: readonly { game: string; opens: number; starts: number; ends: number }[];
  /** The runs that started a game. */
  readonly days: readonly { readonly day: string; readonly start: number }[];
}
export type PromoStep = 'open' | 'start' | 'valid' | 'play30' | 'ended' | 'again' | 'valid2';
/** The runs that reached each step, for one source, content tag and game. */
export interface PromoSteps extends Readonly<Record<PromoStep, number>> {
  readonly src: string;
  readonly cid: string;
  readonly game: string;
}
/** Unfinished rounds of one kind. `bucket` (0 to 4) is how long they lasted; `inp` is 0 for those without any input. */
export interface QuitCount {
  readonly game: string;
  readonly stage: string;
  readonly bucket: number;
  readonly inp: 0 | 1;
  readonly n: number;
}

export interface AdminLiveRecord {
  /** The pages on screen now. */
  readonly online: number;
  readonly onlineBy: ByPlatform;
  readonly onlineMembers: number;
  readonly today: DayFigures;
  readonly users: number;
  readonly sources?: { readonly today: readonly SourceCount[]; readonly week: readonly SourceCount[] };
  readonly funnel?: Funnel;
  /** The last seven days. */
  readonly promo?: readonly PromoSteps[];
  readonly quits?: { readonly week: readonly QuitCount[] };
  readonly days: readonly { readonly day: string; readonly visitors: number; readonly peak: number }[];
  /** The devices that admins have used. They are left out of every figure above that comes from presence signals. */
  readonly adminDevs?: number;
}

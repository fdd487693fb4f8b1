import { trAs } from '../../base/tr.ts';
import { serverNote, turnLabel } from '../../kits/party/seats.ts';
import { hasTurn, party, type Table } from '../../kits/party/table.ts';
import { YUT_OUT, type YutOption, type YutState, yutOptions, yutSide } from './rules.ts';
import type { Thrown, Toss } from './sticks.ts';

/** An event's action is read from `last` of its state. Times ("at") are those of `E.clock`. */
export interface Round extends Table<YutState> {
  /** The sticks in the air. */
  toss: Toss | null;
  /** The throw that lies on the mat. */
  sticks: (Thrown & { readonly seat: number }) | null;
  /** The stack that is moving. `st`: the state after the move. `heard`: the hops whose sound has been played. */
  anim: { readonly st: YutState; readonly at: number; heard: number } | null;
  /** Pieces that fly from the board to their side's panel, because they were caught or went out. */
  leaving: { readonly side: number; readonly n: number; readonly from: number; readonly at: number }[];
  /** The selected stack, with the route that a second press on it takes. */
  sel: YutOption | null;
  /** The index of the selected throw in `pend`. */
  ri: number;
  /** Until this time the last action stays on show: other seats' actions wait, the player's own do not. */
  restUntil: number;
  notice: { readonly text: string; readonly at: number } | null;
  refusedAt: number;
  /** The status line once the round is over. */
  msg: string;
}

// ── sides ────────────────────────────────────────────────────────────────────────────────────────────────────────────

export const SIDES = ['#FF5A79', '#35C8FF', '#3DDC97', '#FFC43D'] as const;
/** The green side. Its pieces have a ring as well: to some players they look like the red ones. */
export const RINGED = 2;

export const col = (g: YutState, seat: number): string => SIDES[yutSide(g, seat)];
export const outOf = (g: YutState, seat: number): number =>
  g.pc[yutSide(g, seat)].filter(({ at }) => at === YUT_OUT).length;

// ── the player at this device ────────────────────────────────────────────────────────────────────────────────────────

/** True when the player may act: it is the player's turn, and nothing is in motion. */
export const mine = (round: Round): boolean => hasTurn(round) && !round.toss && !round.anim;

export const mayMove = (round: Round): boolean => mine(round) && !round.g.bonus;

/** The player's options with the selected throw. */
export const optionsNow = ({ g, me, ri }: Round): YutOption[] => (g.pend[ri] ? yutOptions(g, me, g.pend[ri]) : []);
/** The routes of the selected stack; from a corner there are two. */
export const waysOf = (round: Round): YutOption[] => optionsNow(round).filter(({ from }) => from === round.sel?.from);

/** The line under the board. */
export function hint(round: Round): string {
  const { g, me, over, msg, sel } = round;
  if (over) return msg;
  if (mayMove(round))
    return sel === null ? trAs('움직일 말을 탭하세요', '움직일 윷말을 탭하세요') : '빛나는 칸을 탭하면 움직여요';
  const note = serverNote(round);
  // The line is narrow, so English takes shorter notes than the other party games.
  if (note) return trAs(note, party()?.lost ? '다시 연결하는 중…' : '서버 확인하는 중…');
  return g.turn === me ? '' : turnLabel(round);
}

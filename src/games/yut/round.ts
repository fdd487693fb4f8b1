import { E } from '../../engine/e.ts';
import type { PartyMatch } from '../../net/match.ts';
import type { YutAction } from './ai.ts';
import { YUT_OUT, type YutOption, type YutState, yutOptions, yutSide } from './rules.ts';
import type { Thrown, Toss } from './sticks.ts';

/** What is noted as "at" is a moment of `E.clock`. */
export interface Round {
  /** The game as it is shown. Online it never changes but by what the server tells. */
  g: YutState;
  readonly me: number;
  /** What is still to be shown, in order: the action of each is its state's `last`. `load`: show no action, just take it over. */
  evq: { readonly st: YutState; readonly load: boolean }[];
  toss: Toss | null;
  /** The throw that lies on the mat. */
  sticks: (Thrown & { readonly seat: number }) | null;
  /** A stack on its way to what `st` says. `heard`: the hops that have sounded. */
  anim: { readonly st: YutState; readonly at: number; heard: number } | null;
  /** Pieces that leave the board for their side's panel: caught, or out. */
  sent: { readonly side: number; readonly n: number; readonly from: number; readonly at: number }[];
  /** The chosen stack, with the way that a second press on it takes, and the chosen throw among `pend`. */
  sel: YutOption | null;
  ri: number;
  /** The server was asked for something that it has not confirmed yet. */
  waiting: boolean;
  /** Until then the last action is looked at: nobody but the player at this device goes on. */
  restUntil: number;
  notice: { readonly text: string; readonly at: number } | null;
  refusedAt: number;
  over: boolean;
  /** The verdict. */
  msg: string;
}

type Party = PartyMatch<YutState, YutAction>;
export const party = (): Party | null => (E.online?.kind === 'party' ? (E.online as Party) : null);

// ── sides ────────────────────────────────────────────────────────────────────────────────────────────────────────────

export const SIDES = ['#FF5A79', '#35C8FF', '#3DDC97', '#FFC43D'] as const;

export const col = (g: YutState, seat: number): string => SIDES[yutSide(g, seat)];
export const outOf = (g: YutState, seat: number): number =>
  g.pc[yutSide(g, seat)].filter(({ at }) => at === YUT_OUT).length;

export function nameOf({ g, me }: Pick<Round, 'g' | 'me'>, seat: number): string {
  if (seat === me) return '나';
  const match = party();
  if (match) {
    const player = match.players[seat];
    if (!player) return `${seat + 1}번`;
    return player.ai && !player.bot ? `${player.nick} (AI)` : player.nick;
  }
  if (!g.tm) return `AI ${seat}`;
  return seat === 2 ? '팀원 AI' : `상대 AI ${seat === 1 ? 1 : 2}`;
}

// ── the player at this device ────────────────────────────────────────────────────────────────────────────────────────

/** He may act: it is his turn, and he has seen all that has happened. */
export function mine({ g, me, over, toss, anim, waiting, evq }: Round): boolean {
  return !over && !g.over && g.turn === me && !toss && !anim && !waiting && !evq.length && !party()?.lost;
}

export const mayMove = (round: Round): boolean => mine(round) && !round.g.bonus;

/** What he can do with the chosen throw. */
export const optionsNow = ({ g, me, ri }: Round): YutOption[] => (g.pend[ri] ? yutOptions(g, me, g.pend[ri]) : []);
/** Where the chosen stack can go: from a corner there are two ways. */
export const waysOf = (round: Round): YutOption[] => optionsNow(round).filter(({ from }) => from === round.sel?.from);

/** The line under the board. */
export function hint(round: Round): string {
  const { g, me, over, msg, waiting, sel } = round;
  if (over) return msg;
  if (party()?.lost) return '연결이 끊겼어요 · 다시 연결하는 중…';
  if (waiting) return '서버 확인 중…';
  if (mayMove(round)) return sel === null ? '움직일 말을 탭하세요' : '빛나는 칸을 탭하면 움직여요';
  return g.turn === me ? '' : `${nameOf(round, g.turn)} 차례`;
}

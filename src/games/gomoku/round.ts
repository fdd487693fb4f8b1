import { withI } from '../../base/korean.ts';
import type { Seat } from '../../base/terms.ts';
import { E } from '../../engine/e.ts';
import type { CanvasButton } from '../../kits/buttons.ts';
import { type Board, hasTurn } from '../../kits/turn/board.ts';
import { whoPlays } from '../../kits/turn/screen.ts';
import type { BoardSkin } from '../../kits/turn/stones.ts';
import { BLACK, WHITE } from './renju.ts';
import { type GomokuMove, type GomokuState, gmColor, nextColor, type Phase } from './rules.ts';

export interface Round extends Board<GomokuState, GomokuMove> {
  readonly skin: BoardSkin;
  /** The previewed cell, or -1. A second tap on it places the stone. */
  pre: number;
  /** The fifth-move points chosen so far, oldest first. */
  sel: readonly number[];
  /** Black's forbidden points, while a person has to play black. */
  ban: readonly number[];
  /** Per cell, `E.clock` when its stone appeared; null while it is empty. */
  placedAt: readonly (number | null)[];
  /** The colour choice has been announced. */
  announced: boolean;
  /** The keyboard focus is under the board, and there on the first or the second button. */
  onButton: boolean;
  buttonIndex: number;
  readonly btns: readonly [swap: CanvasButton<'swap'>, keep: CanvasButton<'keep'>, offer: CanvasButton<'offer'>];
}

const COLOR_NAME = { [BLACK]: '흑', [WHITE]: '백' } as const;

export const colorName = ({ pos }: Round, seat: Seat): string => COLOR_NAME[gmColor(pos, seat)];
/** The seats' colours, which the swap opening may exchange. */
export const sides = (round: Round): [string, string] => [colorName(round, 0), colorName(round, 1)];
export const nameOf = (round: Round, seat: Seat): string => whoPlays(seat, round.own, sides(round));

/** True if a person at this device plays the seat. */
export const isMine = ({ own }: Round, seat: Seat): boolean => E.p2 || seat === own;

/** The buttons that show now. */
export function buttons(round: Round): Round['btns'][number][] {
  const [swap, keep, offer] = round.btns;
  if (!hasTurn(round)) return [];
  if (round.pos.phase === 'swap') return [swap, keep];
  return round.sel.length === 2 ? [offer] : [];
}

export const focusedButton = (round: Round): Round['btns'][number] | undefined =>
  round.onButton ? buttons(round)[round.buttonIndex] : undefined;

/** The line under the board. */
export function guide(round: Round): string {
  const { over, turn, phase } = round.pos;
  if (over) return endLine(round, over.winner);
  return isMine(round, turn) ? PROMPTS[phase](round) : WAITING[phase](nameOf(round, turn));
}

const PROMPTS: Readonly<Record<Phase, (round: Round) => string>> = {
  open: ({ pos }) => `개시 ${pos.stones + 1}수 (${COLOR_NAME[nextColor(pos)]}) — 빛나는 칸에 둬요`,
  swap: () => '흑과 백 중 어느 쪽을 할까요?',
  four: () => '백 4수: 아무 데나 둬요',
  five: ({ sel }) => `흑 5수 자리 두 곳을 골라요 (${sel.length}/2) — 상대가 하나를 골라요`,
  pick: () => '흑 5수 두 곳 중 하나를 골라요 (그 자리에 흑이 놓여요)',
  play(round) {
    const color = colorName(round, round.pos.turn);
    if (round.pre >= 0) return '한 번 더 탭하면 착수';
    return E.p2 ? `${color} 차례` : `내 차례 (${color})`;
  },
};
const WAITING: Readonly<Record<Phase, (name: string) => string>> = {
  open: (name) => `${withI(name)} 개시 3수를 두는 중…`,
  swap: (name) => `${withI(name)} 흑·백을 고르는 중…`,
  four: (name) => `${withI(name)} 백 4수를 두는 중…`,
  five: (name) => `${withI(name)} 흑 5수 자리 두 곳을 고르는 중…`,
  pick: (name) => `${withI(name)} 둘 중 하나를 고르는 중…`,
  play: (name) => `${name} 차례…`,
};

function endLine(round: Round, winner: Seat | null): string {
  if (winner === null) return '무승부';
  if (E.p2) return `${colorName(round, winner)} 오목 완성!`;
  return winner === round.own ? '오목 완성! 이겼어요' : `${withI(nameOf(round, winner))} 오목을 만들었어요`;
}

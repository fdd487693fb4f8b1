import { E } from '../../engine/e.ts';
import type { CanvasButton } from '../../kits/buttons.ts';
import { net, seatName } from '../../kits/turn/net.ts';
import { ownSeat } from '../../kits/turn/screen.ts';
import about from './about.ts';
import {
  type BgState,
  BLACK,
  bgStart,
  type Dice,
  type PlayedStep,
  type Position,
  type Side,
  type Step,
  seatOf,
  sideOf,
  WHITE,
} from './rules.ts';

export type Phase =
  // The opening roll: before it, while the dice tumble, and while its result shows.
  | 'open'
  | 'openroll'
  | 'openwait'
  // A person has to roll; the dice tumble; a person moves.
  | 'roll'
  | 'rolling'
  | 'move'
  // The AI is about to choose; its steps, or an online opponent's, are shown one by one.
  | 'ai'
  | 'aimove'
  // The turn is over, or the dice allowed no move.
  | 'end'
  | 'pass'
  // Online: waiting for the opponent's turn, or for the server to confirm the player's.
  | 'opp'
  | 'wait'
  | 'over';

/** Where a checker can be. */
export type Place = Step['from'] | Step['to'];

type ButtonId = 'roll' | 'undo';
/** What can be pressed. */
export type Target = Place | ButtonId;

/** A step as the picture shows it, starting when `E.clock` is `at`. */
export interface Flight extends PlayedStep {
  readonly side: Side;
  readonly before: Position;
  readonly after: Position;
  readonly at: number;
}
type Hits = Readonly<Record<Side, number>>;

export interface Round {
  /** The player's side; white in a local round. */
  readonly side: Side;
  b: Position;
  turn: Side;
  phase: Phase;
  /** Seconds until the next automatic step. */
  t: number;
  /** Empty before a roll. */
  dice: Dice;
  /** The die values still to be played. */
  left: Dice;
  legal: readonly Step[];
  /** The steps made in this turn. */
  seq: readonly Step[];
  /** What undo restores. */
  start: { readonly b: Position; readonly hits: Hits };
  /** The chosen checker's place. */
  sel: Step['from'] | null;
  /** Where the keys were last used; null while the cursor is hidden. `focusOf` tells where it stands now. */
  cursor: Target | null;
  /** Replaces the status line while set. */
  msg: string;
  /** `E.clock` at the last refused tap. */
  refusedAt: number;
  /** Checkers that each side has hit. */
  hits: Hits;
  /** The steps of the latest turn in which a checker moved. */
  flights: readonly Flight[];
  /** Steps of the AI or the online opponent that are still to be shown. */
  aiQueue: Step[];
  /** Online: the server's state after the turn being shown. */
  pendSt: BgState | null;
  readonly btns: readonly CanvasButton<ButtonId>[];
}

export const FLIGHT_SEC = 0.28;

export function newRound(): Round {
  const [b, hits] = [bgStart(), { [WHITE]: 0, [BLACK]: 0 }];
  const box = { x: 0, y: 0, w: 0, h: 0 };
  return {
    side: sideOf(ownSeat()),
    b,
    turn: WHITE,
    phase: 'open',
    t: 0.4,
    dice: [],
    left: [],
    legal: [],
    seq: [],
    start: { b, hits },
    sel: null,
    cursor: null,
    msg: '',
    refusedAt: Number.NEGATIVE_INFINITY,
    hits,
    flights: [],
    aiQueue: [],
    pendSt: null,
    btns: [
      { id: 'roll', label: '주사위 굴리기', ...box, look: { size: 16, primary: true, color: '#F0B56B' } },
      { id: 'undo', label: '되돌리기', ...box, look: { size: 16 } },
    ],
  };
}

/** True if a person at this device plays the side. */
export const isHuman = (round: Round, side: Side): boolean => E.p2 || side === round.side;

/** When, by `E.clock`, the last checker lands. */
export const landsAt = ({ flights }: Round): number => (flights.at(-1)?.at ?? Number.NEGATIVE_INFINITY) + FLIGHT_SEC;
export const isFlying = (round: Round): boolean => E.clock < landsAt(round);

/** The steps of the chosen checker, smaller die first: where both dice bear it off, the first found spares the larger. */
export const offers = ({ legal, sel }: Round): Step[] =>
  legal.filter(({ from }) => from === sel).sort((a, b) => a.d - b.d);

/** The button that shows in this phase, if any. */
export const buttons = ({ btns, phase, seq }: Round): CanvasButton<ButtonId>[] =>
  btns.filter(({ id }) => (id === 'roll' ? phase === 'roll' : phase === 'move' && seq.length));

export const colorName = (side: Side): string => about.seatNames[seatOf(side)];

export function nameOf(round: Round, side: Side): string {
  if (E.p2) return colorName(side);
  if (side === round.side) return '당신';
  return net() ? seatName(seatOf(side)) : 'AI';
}

/** The line under the dice. */
export function status(round: Round): string {
  const { msg, phase, sel, turn } = round;
  const name = nameOf(round, turn);
  if (msg) return msg;
  if (phase === 'roll') return E.p2 ? `${name} 차례 · 주사위를 굴리세요` : '주사위를 굴리세요';
  if (phase === 'move') return sel === null ? '움직일 말을 탭하세요' : '갈 칸을 탭하세요';
  if (phase === 'ai' || phase === 'aimove') return net() ? `${name}님이 움직이는 중` : 'AI 차례';
  if (phase === 'opp') return `${name}님 차례`;
  return phase === 'wait' ? '서버 확인 중…' : '';
}

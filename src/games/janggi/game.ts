/*
 * Turns taps and keys into janggi actions and shows what came of them. Input first asks whether
 * the player may move, then leads to an arrangement, a pass or a selected piece, and ends in
 * `playOwn`; the AI's answer enters through the `play` that `think` is given. Once an action is in
 * `round.pos`, `moved` drops the selection, plays the sounds and banners and returns the length of
 * the animation. All of these work on the one module variable `round`, so `init` has to fill it
 * first.
 */
import { clamp, dist, patch } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { defineGame } from '../../engine/game.ts';
import { lvPick } from '../../engine/levels.ts';
import { workerClient } from '../../engine/worker-client.ts';
import { type CanvasButton, pressButton } from '../../kits/buttons.ts';
import { middle, nearestSquare } from '../../kits/grid.ts';
import { isSecondTap } from '../../kits/second-tap.ts';
import { arrowDirection } from '../../kits/steer.ts';
import { type BoardGame, mayMove, newBoard, type PlayedMove, playOwn, updateBoard } from '../../kits/turn/board.ts';
import { cursorOrButtonKey, isConfirm, refuse } from '../../kits/turn/controls.ts';
import { aiLabel, modeName, vsAnyAi } from '../../kits/turn/screen.ts';
import about from './about.ts';
import { answer, JANGGI_LV } from './ai.ts';
import { inCheck, type JanggiMove, kingSq } from './board.ts';
import { type JanggiAction, type JanggiState, legal, SETUPS, score } from './core.ts';
import { draw, layout, view } from './picture.ts';
import { INK, sideOfPiece } from './pieces.ts';
import { MOVE_SECONDS, type Round } from './round.ts';
import { type JanggiTurn, janggi } from './rules.ts';

/** A tap belongs to a point up to this many grid steps from it. */
const TAP_REACH = 0.55;
/**
 * Says "a fourth time" because `REP_MAX` in core.ts lets a position arise three times. Change the
 * two together.
 */
const REPEATED = '같은 국면을 네 번째로 만드는 수는 둘 수 없어요';
/**
 * The keys are the `why` values that core.ts gives to an ended game. The 200 repeats `MOVE_CAP`
 * there.
 */
const END_WORDS: Readonly<Record<string, string>> = { mate: '외통', bik: '빅', pass: '서로 한수쉼', cap: '200수' };

let round: Round;

export default defineGame(about, {
  init() {
    const button = (id: string, label: string) => ({ id, label, x: 0, y: 0, w: 0, h: 0, look: { size: 15 } });
    // `BOARD_GAME` and `lastMove` are constants declared further down, so this must not run before
    // the whole module has been evaluated.
    round = {
      ...newBoard(BOARD_GAME),
      sel: -1,
      legal: [],
      pick: 2,
      last: null,
      msg: '',
      setups: SETUPS.map((name) => button('setup', name)),
      confirm: button('confirm', '이대로 차리기'),
      pass: button('pass', '한수쉼'),
      onButton: false,
    };
    round.last = lastMove(round.pos.st);
    if (vsAnyAi()) E.hud({ label: aiLabel(round.own, about.seatNames) });
    E.hud({ right: modeName() });
    layout(round);
  },

  update: () => updateBoard(round),

  down(x, y) {
    patch(round, { cursor: -1, onButton: false });
    if (!mayMove(round)) refuse(round);
    else if (round.pos.st.phase === 'setup') pressSetup(x, y);
    else if (pressButton([round.pass], x, y)) useButton(round.pass, { pass: true });
    else press(sqAt(x, y));
  },
  key(name) {
    const { b, turn, phase } = round.pos.st;
    if (phase === 'setup') return setupKey(name);
    const pressed = cursorOrButtonKey(round, view, name, round.sel, kingSq(b, turn));
    if (!pressed) return;
    // Three cases meet here. A pressed square is played if the player may move; otherwise the
    // press means the pass button. It is refused when the player may not move or the rules forbid
    // the pass, but a second tap counts as handled and brings no refusal.
    if (pressed === 'square' && mayMove(round)) press(round.cursor);
    else if (!mayMove(round) || !useButton(round.pass, { pass: true })) refuse(round);
  },

  layout: () => layout(round),
  draw: (c) => draw(c, round),
  get _s() {
    return round;
  },
});

// ── input ────────────────────────────────────────────────────────────────────────────────────────────────────────────

function highlight(pick: number): void {
  round.pick = pick;
  E.sfx.tap();
}

/** Returns false if the rules forbid it. With two players on one device, a second tap would act for the other one. */
const useButton = (button: CanvasButton, action: JanggiAction): boolean =>
  isSecondTap(button) || playOwn(round, action);

function pressSetup(x: number, y: number): void {
  const pressed = pressButton([...round.setups, round.confirm], x, y);
  if (pressed === round.confirm) useButton(pressed, { setup: round.pick });
  else if (pressed) highlight(round.setups.indexOf(pressed));
}

function setupKey(name: string): void {
  if (!mayMove(round)) return;
  // A key that is no arrow falls back to dx 0 and so gets as far as the confirm test. At either
  // end `clamp` holds the choice: from 3, another step right stays at 3.
  const [dx] = arrowDirection(name) ?? [0];
  if (dx) highlight(clamp(round.pick + dx, 0, SETUPS.length - 1));
  else if (isConfirm(name)) useButton(round.confirm, { setup: round.pick });
}

/** The point under a tap, or -1. */
function sqAt(x: number, y: number): number {
  const point = nearestSquare(view, x, y);
  // Neighbouring points are one cell apart, so 0.55 covers the midpoint between two of them. The
  // spot amid four points is about 0.71 cells from each and gives -1, which `press` treats as a
  // tap on nothing: it deselects.
  return dist(x, y, ...middle(view, point)) <= TAP_REACH * view.cell ? point : -1;
}

function press(point: number): void {
  const { st } = round.pos;
  // `round.legal` holds just the moves of the selected piece, so a hit can be played from
  // `round.sel`. Next comes a piece of the side to move, whose code has the sign of `turn`. With
  // nothing selected, `sel` is -1, no move starts there, and the tap ends in `deselect`.
  if (round.legal.some(({ to }) => to === point)) playOwn(round, { from: round.sel, to: point });
  else if (st.b[point] * st.turn > 0) select(point);
  else if (isRepetition(round.sel, point)) refuseRepetition();
  else deselect();
}

function select(point: number): void {
  // The piece stays selected even if it cannot move. `refuseRepetition` relies on that, as it
  // reads `round.sel`.
  patch(round, { sel: point, legal: legal(round.pos.st).filter(({ from }) => from === point) });
  if (round.legal.length) E.sfx.tap();
  else if (isRepetition(point)) refuseRepetition();
  else refuse(round, point);
}

/** Whether a move that is not legal would be so without the repetition limit. Without `to`: any move of that piece. */
const isRepetition = (from: number, to?: number): boolean =>
  legal(round.pos.st, false).some((move) => move.from === from && (to ?? move.to) === move.to);

function refuseRepetition(): void {
  refuse(round, round.sel);
  E.banner(REPEATED, 'info', 1600);
}

function deselect(): void {
  patch(round, { sel: -1, legal: [] });
}

// ── showing an action ────────────────────────────────────────────────────────────────────────────────────────────────

const lastMove = ({ last }: JanggiState): JanggiMove | null => (last && 'from' in last ? last : null);

/** Plays an action's sounds and effects, and returns the seconds that its animation takes. */
function showAction({ seat, local }: PlayedMove<JanggiTurn, JanggiAction>): number {
  const { st, last: action } = round.pos;
  const side = about.seatNames[seat];
  const move = lastMove(st);
  // Arrangements have to be told apart by the action itself: `st.last` is still null after one, so
  // it would otherwise be announced as a pass.
  if (action && 'setup' in action) {
    E.sfx.drop();
    E.banner(`${side} 상차림: ${SETUPS[action.setup]}`, 'grid', 1100);
  } else if (move) showMove(move, local);
  else {
    E.sfx.tap();
    E.banner(local && !E.p2 ? '한수쉼' : `${side} 한수쉼`, 'clock', 900);
  }
  return move ? MOVE_SECONDS : 0;
}

function showMove(move: JanggiMove, local: boolean): void {
  // A pass does not come through here, so the mark of the move before it stays on the board.
  round.last = move;
  if (move.cap) {
    E.sfx.hit();
    E.burst(...middle(view, move.to), INK[sideOfPiece(move.cap)], 14);
  } else E.sfx.drop();
  if (local) E.haptic('light');
}

/** Calls a check (장군), its answer (멍군) and a bikjang. */
function announce(before: JanggiState, st: JanggiState): void {
  // `before.turn` is the side that has just acted. No legal move leaves its own king in check and
  // a pass in check is refused, so having been in check means that it has now been answered.
  const answered = inCheck(before.b, before.turn);
  if (inCheck(st.b, st.turn)) {
    E.banner(answered ? '멍군! 장군!' : '장군!', 'bolt', 1000);
    E.sfx.wrong();
    E.haptic('medium');
  } else if (answered) E.banner('멍군!', 'shield', 800);
  if (st.bik) E.banner('빅장! 응수하지 않으면 점수로 승패', 'alert', 1500);
}

function endTitle(why: string, winner: number, scores: string): string {
  // `winner` is a seat number, unlike the `Side` in core.ts. A mate is decided without the score,
  // so its title leaves the points out.
  const won = winner === round.own;
  if (E.p2) return `${about.seatNames[winner]} 승리 (${END_WORDS[why]})`;
  if (why === 'mate') return won ? '외통! 승리' : '외통으로 졌어요';
  return `${END_WORDS[why]}${won ? ' · 점수승 ' : ' · 점수패 '}(${scores})`;
}

const ask = workerClient({
  start: () => new Worker(new URL('./worker.ts', import.meta.url), { type: 'module' }),
  work: answer,
  pause: 30,
});

/** What the AI does when its search gave nothing that can be played. */
const anyAction = (st: JanggiState): JanggiAction =>
  st.phase === 'setup' ? { setup: 0 } : (legal(st)[0] ?? { pass: true });

const BOARD_GAME: BoardGame<JanggiTurn, JanggiAction> = {
  rules: janggi,

  moved(move) {
    // The selection belongs to the position before the action. Left in place, it would offer old
    // targets and draw the piece on a point that may now be empty.
    deselect();
    const seconds = showAction(move);
    // After a mate the loser is still in check, and without this test the call of check would be
    // added to the result.
    if (!round.pos.over) announce(move.before.st, round.pos.st);
    return seconds;
  },

  loaded() {
    deselect();
    round.last = lastMove(round.pos.st);
  },

  result({ why, winner }) {
    const { st } = round.pos;
    const { cho, han } = score(st.b);
    const scores = `초 ${cho} : 한 ${han}`;
    round.msg = endTitle(why, winner ?? 0, scores);
    return {
      title: round.msg,
      delay: 1.6,
      eitherWins: true,
      rows: [
        ['수', `${st.moves}수`],
        ['점수', scores],
      ],
    };
  },

  aiDelay: [0.5, 0.35],
  think({ wanted, play }) {
    const { st } = round.pos;
    const o = lvPick(JANGGI_LV, E.level);
    // If the search gives no action, or `play` refuses it, `anyAction` steps in. The wait is the
    // search time plus 8000, so a slow answer is not given up at once.
    ask({ st, o }, { patience: o.ms + 8000, wanted, take: ({ m }) => (m && play(m)) || play(anyAction(st)) });
  },
};

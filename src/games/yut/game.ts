/*
 * Runs a yut round: turns presses, keys and AI choices into actions, and plays the resulting
 * events back one at a time. Actions go through perform to the table, and their results come back
 * in the queue `round.evq`, which update empties as animations and pauses allow. `round.g` is the
 * state on the screen and may lag behind the newest one; show replaces it once a throw or move has
 * been played out. Throws and moves share the single `round`, which init builds anew, and finish
 * closes it.
 */
import type { Point } from '../../base/geometry.ts';
import { withI } from '../../base/korean.ts';
import { clamp, dist, patch } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { defineGame } from '../../engine/game.ts';
import { inRect } from '../../kits/buttons.ts';
import { playEndSound } from '../../kits/end-sound.ts';
import { nameOf, teamLabel, turnLabel } from '../../kits/party/seats.ts';
import {
  act,
  BROKEN_OFF,
  collectEvents,
  endBrokenOff,
  finalResult,
  isAiTurn,
  newTable,
  nextEvent,
  party,
} from '../../kits/party/table.ts';
import about from './about.ts';
import { type YutAction, yutAi } from './ai.ts';
import { CORNERS, drawBoard, HOP, LEAVING, moveOf, paintBoard } from './board.ts';
import { drawControls, drawSeats, drawThrows } from './panels.ts';
import { yut } from './party.ts';
import { col, mayMove, mine, optionsNow, outOf, type Round, waysOf } from './round.ts';
import {
  YUT_HOME,
  YUT_NAMES,
  YUT_OUT,
  type YutMove,
  type YutOption,
  type YutState,
  yutNew,
  yutOptions,
  yutSide,
} from './rules.ts';
import { hasFallen, paintSticks, scattered, throwUp } from './sticks.ts';
import { chipsOf, fit, pos, touchArea, view } from './view.ts';

/**
 * The chosen level stands for the number of seats, matching the level names in about.ts.
 */
const SEATS = { easy: 2, normal: 3, hard: 4 } as const;
/** With more events waiting, the screen jumps to the newest state. */
const MAX_QUEUED = 4;

/**
 * Unset until init runs, which also replaces it for a new round.
 */
let round: Round;

export default defineGame(about, {
  init() {
    round = {
      ...newTable(yutNew(SEATS[E.level], E.opts.team === 'team')),
      toss: null,
      sticks: null,
      anim: null,
      leaving: [],
      sel: null,
      ri: 0,
      restUntil: 0.5,
      notice: null,
      refusedAt: -1,
      msg: '',
    };
    layout();
    if (round.g.tm) E.hud({ label: teamLabel(about.name) });
    // Shows the opening state the same way as a later jump, so the HUD and the selection start out
    // consistent.
    jumpTo(round.g);
  },

  update() {
    if (round.over) return;
    const newest = collectEvents(round, MAX_QUEUED);
    if (newest) jumpTo(newest);
    // While sticks or a stack are moving, nothing else advances. If the sticks still fly, the
    // stack isn't even checked.
    if (sticksFly() || stackFlies()) return;
    const { evq, restUntil } = round;
    if (E.clock < restUntil && evq.length < 2) return; // with a backlog the pause is skipped, to catch up
    // The order matters: a final result ends the round first, queued events come next, and the AI
    // acts only on an empty queue, so it decides on the state being shown.
    const result = finalResult(round);
    if (result) finish(result.winner);
    else if (evq.length) showNext();
    else if (isAiTurn(round)) perform(yutAi(round.g));
  },

  down(x, y) {
    // When a move is possible the press picks a chip, piece or target. Otherwise it has to hit the
    // throw button in the player's own turn.
    if (mayMove(round)) choose([x, y]);
    else if (!mine(round) || !inRect(view.btn, x, y)) refuse();
    else throwSticks();
  },
  key(name) {
    const { g, sel } = round;
    if (!mine(round)) return;
    if (name === ' ' || name === 'Enter') {
      // A due throw comes before moving, so Enter throws even if other throws are still waiting to
      // be used.
      if (g.bonus) throwSticks();
      else if (sel) moveMine(sel);
    } else if (!g.bonus) {
      if (name === 'ArrowRight' || name === 'ArrowDown') chooseNext(1);
      if (name === 'ArrowLeft' || name === 'ArrowUp') chooseNext(-1);
    }
  },

  layout,
  settle() {
    // The newest state may still be queued or being animated.
    const st = round.evq.at(-1)?.st ?? round.anim?.st ?? round.g;
    if (!st.over) return;
    // finish takes its figures from `round.g`, so the final state has to be in place first.
    jumpTo(st);
    finish(st.over.winner);
  },
  draw(c) {
    drawSeats(c, round);
    drawBoard(c, round);
    drawControls(c, round);
    drawThrows(c, round);
  },

  partyScore: (st, seat) => outOf(st as YutState, seat),
  partyLine(st, seat) {
    const { tm, P } = st as YutState;
    // Reads for example "난 말 2/4" for two of four pieces out.
    return `${tm ? '팀 ' : ''}난 말 ${outOf(st as YutState, seat)}/${P}`;
  },
  // Hands out the live round, so changes made through it affect the game.
  get _s() {
    return round;
  },
});

/**
 * fit goes first, since paintBoard takes its sizes from view.
 */
function layout(): void {
  fit();
  paintBoard();
  paintSticks();
}

// ── the player ───────────────────────────────────────────────────────────────────────────────────────────────────────

function throwSticks(): void {
  // The sticks go up before the result is known. When the throw's event arrives, showNext finds
  // this toss and doesn't start a second one.
  round.toss = throwUp(party() ? 0.6 : 0.7);
  E.haptic('light');
  perform({ a: 'throw' });
}

function choose(at: Point): void {
  const { g, sel } = round;
  // Chips are tested first, then destinations, then pieces. Changing the throw drops the
  // selection, because the options depend on the throw.
  const chip = chipsOf(g.pend.length).findIndex((box) => inRect(touchArea(box), ...at));
  if (chip >= 0) {
    round.ri = chip;
    round.sel = null;
    E.sfx.tap();
    return;
  }
  // A press near both a destination and one of the player's pieces counts as the destination.
  const way = nearest(waysOf(round), at, 2.2, ({ dest }) => dest);
  if (way) {
    moveMine(way);
    return;
  }

  const options = optionsNow(round);
  const onBoard = options.filter(({ from }) => from !== YUT_HOME);
  // Pieces still at home are picked through the tray, so they are kept out of the search by
  // distance.
  const picked = inRect(view.tray, ...at)
    ? options.find(({ from }) => from === YUT_HOME)
    : nearest(onBoard, at, 2, ({ from }) => from);
  // A second press on the selected stack plays the selected route, the one whose tag is drawn
  // brighter.
  if (sel && picked?.from === sel.from) {
    moveMine(sel);
    return;
  }
  // A press on nothing clears the selection quietly; it is refused only if nothing was selected.
  round.sel = picked ?? null;
  if (picked) E.sfx.tap();
  else if (sel === null) refuse();
}

/** The option whose station is nearest to a press, if one is within `reach` piece radii. */
function nearest(
  options: readonly YutOption[],
  [x, y]: Point,
  reach: number,
  stationOf: (option: YutOption) => number,
): YutOption | undefined {
  const far = (option: YutOption) => dist(x, y, ...pos(stationOf(option)));
  // filter returns a new array, so the sort leaves the caller's list in its order. With nothing in
  // reach, the result is undefined.
  return options.filter((option) => far(option) <= reach * view.pr).sort((a, b) => far(a) - far(b))[0];
}

/** For the arrow keys: cycles through the options of all waiting throws. */
function chooseNext(by: 1 | -1): void {
  const { g, me, ri, sel } = round;
  const all = g.pend.flatMap((r, i) => yutOptions(g, me, r).map((way) => ({ ri: i, sel: way })));
  // The route is compared too, because two options can start from the same station.
  const now = all.findIndex((one) => one.ri === ri && one.sel.from === sel?.from && one.sel.alt === sel.alt);
  // With no selection `now` is -1. Among three options, forward gives (-1 + 1 + 3) % 3 = 0, the
  // first, and backward (0 - 1 + 3) % 3 = 2, the last. The patch sets both the throw and the
  // option.
  patch(round, all[(Math.max(now, by < 0 ? 0 : -1) + by + all.length) % all.length]);
  E.sfx.tap();
}

function moveMine({ from, alt }: YutOption): void {
  // Clears the selection at once rather than when the move's event comes back.
  round.sel = null;
  perform({ a: 'move', ri: round.ri, from, alt: alt === true });
}

function refuse(): void {
  if (round.over) return;
  // The time starts the head shake of the button or hint; the sound is kept for the player's own
  // turn.
  round.refusedAt = E.clock;
  if (mine(round)) E.sfx.wrong();
}

// ── events ───────────────────────────────────────────────────────────────────────────────────────────────────────────

function perform(action: YutAction | null): void {
  // Drops what is left of the pause, so the action's result can be shown as soon as it arrives.
  round.restUntil = 0;
  if (action) act(round, yut, action);
}

/** Shows a state without animating what led to it. */
function jumpTo(st: YutState): void {
  // Toss and animation are cleared, or update would go on waiting for them and land an outdated
  // move. A start time of -1 makes the throw's name appear without its pop.
  const { last } = st;
  round.toss = null;
  round.anim = null;
  round.sticks = last?.a === 'throw' ? { r: last.r, seat: last.seat, lies: scattered(), at: -1 } : null;
  show(st);
}

/** The result of the next event, if it is a throw. */
const nextThrow = (): number | null => {
  const next = round.evq[0];
  return next?.type === 'ev' && next.st.last?.a === 'throw' ? next.st.last.r : null;
};

/** Advances the throw in the air. Returns true while it lasts. */
function sticksFly(): boolean {
  const { toss, evq } = round;
  // Null means that the next event is not a throw or that none has arrived yet; the test below
  // tells these apart by the queue's length.
  const r = nextThrow();
  // The server refused the player's throw, or will never answer it.
  if (toss && r === null && (evq.length || party()?.result)) round.toss = null;
  return round.toss !== null && !hasFallen(round.toss, r);
}

/** Advances the moving stack. Returns true while it moves. */
function stackFlies(): boolean {
  const { anim } = round;
  const move = anim && moveOf(anim);
  if (!move) return false;
  const hops = (E.clock - anim.at) / HOP;
  // `heard` counts the taps already played, so a slow frame catches up. At 0.33 s hops is 2.06,
  // and three taps have sounded by then.
  for (; anim.heard <= Math.min(Math.floor(hops), move.path.length - 1); anim.heard++) E.sfx.tap();
  // The move lasts one HOP per station, for example 0.48 s for three.
  if (hops < move.path.length) return true;
  round.anim = null;
  landed(anim.st, move);
  return false;
}

function showNext(): void {
  // A throw that isn't in the air yet, such as the AI's, gets its sticks thrown first. Its event
  // stays in the queue and is taken by a later call, after they have fallen.
  if (nextThrow() !== null && !round.toss) {
    round.toss = throwUp(party() ? 0.5 : 0.6);
    return;
  }
  const event = nextEvent(round);
  if (!event) return;
  const { type, st } = event;
  // A load is shown without animation and a throw right away. A move goes into `anim`, and its
  // state reaches the screen in landed.
  if (type === 'load') jumpTo(st);
  else if (st.last?.a === 'throw') shown(st, st.last);
  else round.anim = { st, at: E.clock, heard: 0 };
}

function shown(st: YutState, { r, seat }: { r: number; seat: number }): void {
  const { toss, me } = round;
  // Takes over the toss's lies before the toss is cleared, so the sticks stay where they fell.
  round.sticks = { r, seat, lies: toss?.lies ?? scattered(), at: E.clock };
  round.toss = null;
  // Preselects the newest throw. With none waiting this is -1, which show raises to 0.
  round.ri = st.pend.length - 1;
  round.restUntil = E.clock + 0.35;
  const name = YUT_NAMES[r];
  // If the turn has already passed on after the throw, the thrower had no move for it.
  if (st.turn !== seat) showNotice(`${name} — 움직일 말이 없어요`);
  if (r >= 4) {
    E.banner(`${seat === me ? '' : `${nameOf(round, seat)} `}${name}! 한 번 더`, 'sparkle', 900);
    E.sfx.goal();
    E.burst(E.W / 2, view.mat.y + view.mat.h / 2, col(st, seat), 26, 320);
  } else E.sfx.drop();
  show(st);
}

function landed(st: YutState, move: YutMove & { readonly seat: number }): void {
  const { pieces, dest, got, seat } = move;
  const color = col(st, seat);
  const [x, y] = pos(dest);
  // The effects come before show, because caught has to find the taken pieces in the old
  // `round.g`.
  if (dest === YUT_OUT) {
    flyToPanel(yutSide(st, seat), pieces.length, dest);
    E.sfx.score();
    E.haptic('medium');
    E.popup(pieces.length > 1 ? `${pieces.length}동 났다!` : '났다!', x, y - 5 * view.pr, color, 18);
  } else if (got) {
    caught(move, color);
  } else E.sfx.pop();
  // `dropped` is left over from an earlier action while the mover still has a throw due.
  if (st.dropped && (st.turn !== seat || !st.bonus)) showNotice('쓸 수 없는 결과는 버렸어요');
  round.restUntil = E.clock + 0.45;
  show(st);
}

function caught({ dest, got, seat }: YutMove & { readonly seat: number }, color: string): void {
  const { g, me } = round;
  for (const [side, all] of g.pc.entries()) {
    // Counts the other sides' pieces that still stand on the destination in the state before the
    // move.
    const n = side === yutSide(g, seat) ? 0 : all.filter(({ at }) => at === dest).length;
    if (n) flyToPanel(side, n, dest);
    if (n && side === yutSide(g, me)) E.flash('#FF5A79', 0.25);
  }
  E.burst(...pos(dest), color, 22);
  E.shake(6);
  E.sfx.hit();
  E.haptic('heavy');
  E.banner(`${seat === me ? '' : `${withI(nameOf(round, seat))} `}${got}개 잡았어요! 한 번 더`, 'bolt', 1000);
}

function flyToPanel(side: number, n: number, from: number): void {
  // Removes finished flights before adding one, which keeps the list short.
  round.leaving = round.leaving.filter(({ at }) => E.progress(at, LEAVING) < 1);
  round.leaving.push({ side, n, from, at: E.clock });
}
function showNotice(text: string): void {
  round.notice = { text, at: E.clock };
}

/** Puts a state on the screen. */
function show(st: YutState): void {
  const { me } = round;
  // Has to be set before optionsNow below, which reads the round.
  round.g = st;
  round.ri = clamp(round.ri, 0, Math.max(0, st.pend.length - 1));
  // Finds the first waiting throw the player can use. It replaces the chosen one only if that has
  // no options, so a valid choice is kept.
  const usable = st.pend.findIndex((r) => yutOptions(st, me, r).length);
  if (usable >= 0 && !optionsNow(round).length) round.ri = usable;
  round.sel = null;
  E.hud({
    center: `${outOf(st, me)}/${st.P}`,
    right: turnLabel(round),
  });
}

// ── the end ──────────────────────────────────────────────────────────────────────────────────────────────────────────

function finish(winner: number | null): void {
  const { g, me } = round;
  // Stops update and silences refused presses from here on.
  round.over = true;
  // Without a winning seat the round was broken off and ends with no win or loss.
  if (winner === null || winner < 0) {
    round.msg = BROKEN_OFF;
    endBrokenOff(['인원', `${g.n}인`]);
    return;
  }
  // Compares sides rather than seats, so a team mate's win counts as the player's own.
  const won = yutSide(g, winner) === yutSide(g, me);
  const alone = won ? '승리! 1등' : `${nameOf(round, winner)} 승리`;
  const team = won ? '우리 팀 승리!' : '상대 팀 승리';
  const title = g.tm ? team : alone;
  round.msg = won && !g.tm ? '승리!' : title;
  playEndSound(won ? 'win' : 'loss');
  if (won) for (const station of CORNERS) E.burst(...pos(station), col(g, me), 18, 300);
  const out = `${outOf(g, me)}/${g.P}`;
  // Captures are counted by seat, so in a team game this is the player's own share.
  const got = `${g.caught[me]}개`;
  E.end(won ? 'win' : 'loss', {
    delay: 1.6,
    title,
    stats: g.tm
      ? [
          ['방식', '팀전 2:2'],
          ['우리 팀 난 말', out],
          ['내가 잡은 말', got],
        ]
      : [
          ['인원', `${g.n}인`],
          ['난 말', out],
          ['잡은 말', got],
        ],
  });
}

import { clamp, dist } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { defineGame } from '../../engine/game.ts';
import { btnAt } from '../../kits/buttons.ts';
import about from './about.ts';
import { type YutAction, yutAi } from './ai.ts';
import { drawBoard, HOP, LEAVING, moveOf, paintBoard } from './board.ts';
import { drawControls, drawPanels, drawThrows } from './panels.ts';
import { col, mayMove, mine, nameOf, optionsNow, outOf, party, type Round, waysOf } from './round.ts';
import {
  YUT_HOME,
  YUT_NAMES,
  YUT_OUT,
  type YutMove,
  type YutOption,
  type YutState,
  yutMoveIn,
  yutNew,
  yutOptions,
  yutSide,
  yutThrowIn,
} from './rules.ts';
import { hasFallen, paintSticks, scattered, throwUp } from './sticks.ts';
import { chipsOf, fit, inBox, type Point, pos, view } from './view.ts';

const SEATS = { easy: 2, normal: 3, hard: 4 } as const;
/** More than these are not shown one by one: the page was in the background. */
const MOST_WAITING = 4;

let round: Round;

export default defineGame(about, {
  init() {
    const match = party();
    const g = match?.st ?? yutNew(SEATS[E.level], E.opts.team === 'team');
    round = {
      g,
      me: match?.you ?? 0,
      evq: [],
      toss: null,
      sticks: null,
      anim: null,
      sent: [],
      sel: null,
      ri: 0,
      waiting: false,
      restUntil: 0.5,
      notice: null,
      refusedAt: -1,
      over: false,
      msg: '',
    };
    layout();
    if (g.tm) E.hud({ label: `윷놀이 · ${match ? '온라인 ' : ''}팀전 2:2` });
    match?.take(); // what led to this state
    takeOver(g);
  },

  update() {
    if (round.over) return;
    listen();
    if (sticksFly() || stackFlies()) return;
    const { evq, restUntil } = round;
    if (E.clock < restUntil && evq.length < 2) return; // else the picture would fall behind
    if (evq.length) showNext();
    else rest();
  },

  down(x, y) {
    if (mayMove(round)) choose([x, y]);
    else if (!mine(round) || !btnAt([view.btn], x, y)) refuse();
    else throwSticks();
  },
  key(name) {
    const { g, sel } = round;
    if (!mine(round)) return;
    if (name === ' ' || name === 'Enter') {
      if (g.bonus) throwSticks();
      else if (sel) moveMine(sel);
    } else if (!g.bonus) {
      if (name === 'ArrowRight' || name === 'ArrowDown') chooseNext(1);
      if (name === 'ArrowLeft' || name === 'ArrowUp') chooseNext(-1);
    }
  },

  layout,
  draw(c) {
    drawPanels(c, round);
    drawBoard(c, round);
    drawControls(c, round);
    drawThrows(c, round);
  },

  partyScore: (st, seat) => outOf(st as YutState, seat),
  partyLine(st, seat) {
    const { tm, P } = st as YutState;
    return `${tm ? '팀 ' : ''}난 말 ${outOf(st as YutState, seat)}/${P}`;
  },
  get _s() {
    return round;
  },
});

function layout(): void {
  fit();
  paintBoard();
  paintSticks();
}

// ── the player ───────────────────────────────────────────────────────────────────────────────────────────────────────

function throwSticks(): void {
  round.toss = throwUp(party() ? 0.6 : 0.7);
  E.haptic('light');
  act({ a: 'throw' });
}

function choose(at: Point): void {
  const { g, sel } = round;
  const chip = chipsOf(g.pend.length).findIndex((box) => inBox(box, at, 4));
  if (chip >= 0) {
    round.ri = chip;
    round.sel = null;
    E.sfx.tap();
    return;
  }
  const way = nearest(waysOf(round), at, 2.2, ({ dest }) => dest);
  if (way) {
    moveMine(way);
    return;
  }

  const options = optionsNow(round);
  const onBoard = options.filter(({ from }) => from !== YUT_HOME);
  const picked = inBox(view.tray, at)
    ? options.find(({ from }) => from === YUT_HOME)
    : nearest(onBoard, at, 2, ({ from }) => from);
  if (sel && picked?.from === sel.from) {
    moveMine(sel);
    return;
  }
  round.sel = picked ?? null;
  if (picked) E.sfx.tap();
  else if (sel === null) refuse();
}

/** The option whose station is nearest to a press, if one is within so many radii of a piece. */
function nearest(
  options: readonly YutOption[],
  [x, y]: Point,
  reach: number,
  stationOf: (option: YutOption) => number,
): YutOption | undefined {
  const far = (option: YutOption) => dist(x, y, ...pos(stationOf(option)));
  return options.filter((option) => far(option) <= reach * view.pr).sort((a, b) => far(a) - far(b))[0];
}

/** By keys: through all that can be done, throw by throw. */
function chooseNext(by: 1 | -1): void {
  const { g, me, ri, sel } = round;
  const all = g.pend.flatMap((r, i) => yutOptions(g, me, r).map((way) => ({ ri: i, sel: way })));
  const now = all.findIndex((one) => one.ri === ri && one.sel.from === sel?.from && one.sel.alt === sel.alt);
  Object.assign(round, all[(Math.max(now, by < 0 ? 0 : -1) + by + all.length) % all.length]);
  E.sfx.tap();
}

function moveMine({ from, alt }: YutOption): void {
  round.sel = null;
  act({ a: 'move', ri: round.ri, from, alt: alt === true });
}

function refuse(): void {
  if (round.over) return;
  round.refusedAt = E.clock;
  if (mine(round)) E.sfx.wrong();
}

// ── what happens ─────────────────────────────────────────────────────────────────────────────────────────────────────

/** Online the server throws and judges, and everybody hears of it. Here the same rules answer at once. */
function act(action: YutAction): void {
  const match = party();
  round.restUntil = 0;
  if (match) {
    round.waiting = true;
    match.act(action);
    return;
  }
  const st = structuredClone(round.g);
  if (action.a === 'throw') yutThrowIn(st);
  else yutMoveIn(st, action.ri, action.from, action.alt);
  round.evq.push({ st, load: false });
}

function listen(): void {
  const { evq } = round;
  for (const { type, st } of party()?.take() ?? []) evq.push({ st, load: type === 'load' });
  const newest = evq.length > MOST_WAITING && evq.splice(0).at(-1);
  if (newest) takeOver(newest.st);
}

/** Without showing how it came to this. */
function takeOver(st: YutState): void {
  const { last } = st;
  round.toss = null;
  round.anim = null;
  round.waiting = false;
  round.sticks = last?.a === 'throw' ? { r: last.r, seat: last.seat, lies: scattered(), at: -1 } : null;
  show(st);
}

/** The throw that the next state begins with. */
const nextThrow = (): number | null => {
  const next = round.evq[0];
  return next && !next.load && next.st.last?.a === 'throw' ? next.st.last.r : null;
};

function sticksFly(): boolean {
  const { toss, evq } = round;
  const r = nextThrow();
  // The own throw was refused, or will never be answered.
  if (toss && r === null && (evq.length || party()?.result)) round.toss = null;
  return round.toss !== null && !hasFallen(round.toss, r);
}

function stackFlies(): boolean {
  const { anim } = round;
  const move = anim && moveOf(anim);
  if (!move) return false;
  const hops = (E.clock - anim.at) / HOP;
  for (; anim.heard <= Math.min(Math.floor(hops), move.path.length - 1); anim.heard++) E.sfx.tap();
  if (hops < move.path.length) return true;
  round.anim = null;
  landed(anim.st, move);
  return false;
}

function showNext(): void {
  if (nextThrow() !== null && !round.toss) {
    round.toss = throwUp(party() ? 0.5 : 0.6);
    return;
  }
  const [{ st, load }] = round.evq.splice(0, 1);
  round.waiting = false;
  if (load) takeOver(st);
  else if (st.last?.a === 'throw') shown(st, st.last);
  else round.anim = { st, at: E.clock, heard: 0 };
}

function shown(st: YutState, { r, seat }: { r: number; seat: number }): void {
  const { toss, me } = round;
  round.sticks = { r, seat, lies: toss?.lies ?? scattered(), at: E.clock };
  round.toss = null;
  round.ri = st.pend.length - 1;
  round.restUntil = E.clock + 0.35;
  const name = YUT_NAMES[r];
  if (st.turn !== seat) tell(`${name} — 움직일 말이 없어요`);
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
  if (dest === YUT_OUT) {
    send(yutSide(st, seat), pieces.length, dest);
    E.sfx.score();
    E.haptic('medium');
    E.popup(pieces.length > 1 ? `${pieces.length}동 났다!` : '났다!', x, y - 5 * view.pr, color, 18);
  } else if (got) {
    caught(move, color);
  } else E.sfx.pop();
  // Only what was looked at after this very move.
  if (st.dropped && (st.turn !== seat || !st.bonus)) tell('쓸 수 없는 결과는 버렸어요');
  round.restUntil = E.clock + 0.45;
  show(st);
}

function caught({ dest, got, seat }: YutMove & { readonly seat: number }, color: string): void {
  const { g, me } = round;
  for (const [side, all] of g.pc.entries()) {
    const n = side === yutSide(g, seat) ? 0 : all.filter(({ at }) => at === dest).length;
    if (n) send(side, n, dest);
    if (n && side === yutSide(g, me)) E.flash('#FF5A79', 0.25);
  }
  E.burst(...pos(dest), color, 22);
  E.shake(6);
  E.sfx.hit();
  E.haptic('heavy');
  E.banner(`${seat === me ? '' : `${nameOf(round, seat)}이 `}${got}개 잡았어요! 한 번 더`, 'bolt', 1000);
}

function send(side: number, n: number, from: number): void {
  round.sent = round.sent.filter(({ at }) => E.progress(at, LEAVING) < 1);
  round.sent.push({ side, n, from, at: E.clock });
}
function tell(text: string): void {
  round.notice = { text, at: E.clock };
}

/** Puts a state on the screen. */
function show(st: YutState): void {
  const { me } = round;
  round.g = st;
  round.ri = clamp(round.ri, 0, Math.max(0, st.pend.length - 1));
  const usable = st.pend.findIndex((r) => yutOptions(st, me, r).length);
  if (usable >= 0 && !optionsNow(round).length) round.ri = usable;
  round.sel = null;
  E.hud({
    center: `${outOf(st, me)}/${st.P}`,
    right: st.turn === me ? '내 차례' : `${nameOf(round, st.turn)} 차례`,
  });
}

/** All is shown. */
function rest(): void {
  const match = party();
  const { g, me } = round;
  if (match) {
    if (match.result) finish(match.result.winner);
  } else if (g.over) {
    finish(g.over.winner);
  } else if (g.turn !== me) {
    const action = yutAi(g);
    if (action) act(action);
  }
}

// ── the end ──────────────────────────────────────────────────────────────────────────────────────────────────────────

function finish(winner?: number | null): void {
  const { g, me } = round;
  round.over = true;
  if (winner == null || winner < 0) {
    round.msg = '판이 끝났어요';
    E.end('loss', { delay: 0.6, title: round.msg, stats: [['인원', `${g.n}인`]] });
    return;
  }
  const won = yutSide(g, winner) === yutSide(g, me);
  const alone = won ? '승리! 1등' : `${nameOf(round, winner)} 승리`;
  const team = won ? '우리 팀 승리!' : '상대 팀 승리';
  const title = g.tm ? team : alone;
  round.msg = won && !g.tm ? '승리!' : title;
  if (won) {
    E.sfx.win();
    E.haptic('success');
    for (const station of [5, 10, 15, 20, 23]) E.burst(...pos(station), col(g, me), 18, 300);
  } else {
    E.sfx.lose();
    E.haptic('error');
  }
  const out = `${outOf(g, me)}/${g.P}`;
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

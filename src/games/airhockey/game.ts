import { E } from '../../engine/e.ts';
import { defineGame } from '../../engine/game.ts';
import { lvName, lvPick } from '../../engine/levels.ts';
import about from './about.ts';
import { AI_LV, aiThink, newMind } from './ai.ts';
import { follow, place } from './online.ts';
import { type Body, newRink, type RinkEvent, step, type Target } from './physics.ts';
import { draw, paint } from './picture.ts';
import { bounced, goldenGoal, hud, online, type Round, scored, steer, struck, tableIn } from './round.ts';

const TRAIL = 10;
let round: Round;

export default defineGame(about, {
  init() {
    round = {
      ...newRink(tableIn(E)),
      hits: 0,
      trail: [],
      mind: newMind(),
      upper: new Map(),
      sparks: [],
      goalAt: null,
      metAt: { me: -1, ai: -1, wall: -1 },
      k: 1,
      meA: { x: 0, y: 0 },
      phase: 'count',
      cd: 4,
      snaps: [],
      newest: -1,
    };
    if (online()) place(round, true);
    paint(round);
    hud(round);
  },

  update(dt) {
    if (online()) follow(round, dt);
    else play(dt);
    if (!round.wait) round.trail = [...round.trail, { x: round.p.x, y: round.p.y }].slice(-TRAIL);
    hud(round);
  },

  down(_x, y, id) {
    round.upper.set(id, y < round.mid);
  },

  layout() {
    if (online()) place(round, false);
    else refit();
    paint(round);
  },
  draw: (c) => draw(c, round),
  get _s() {
    return round;
  },
});

/** Everything keeps its place on the table: a phone that shows its address bar must not move the puck into a goal. */
function refit(): void {
  const { l, r, t, b } = round;
  const to = tableIn(E);
  const [kx, ky] = [(to.r - to.l) / (r - l), (to.b - to.t) / (b - t)];
  const moved = ({ x, y, vx, vy }: Body): Body => ({ x: to.l + (x - l) * kx, y: to.t + (y - t) * ky, vx, vy });
  const { p, me_, ai_ } = round;
  Object.assign(round, to, { p: moved(p), me_: moved(me_), ai_: moved(ai_), trail: [] } satisfies Partial<Round>);
}

// ── a match on this device ───────────────────────────────────────────────────────────────────────────────────────────

function play(dt: number): void {
  if (round.done) return;
  const opponent = E.p2 ? held(true) : aiThink(round, round.mind, dt, lvPick(AI_LV, E.level));
  for (const event of step(round, dt, steer(held(false), dt), opponent)) happen(event);
  if (round.done) finish();
}

/** The mallet keeps ahead of the finger that holds it, so that it is seen. */
function held(top: boolean): Target {
  const mallet = top ? round.ai_ : round.me_;
  const finger = E.p2 ? touchIn(top) : E.pointer.down && E.pointer;
  return finger ? { x: finger.x, y: finger.y + (top ? 0.6 : -0.6) * round.mr } : mallet;
}
const touchIn = (top: boolean) =>
  [...E.touches].find(([id, { y }]) => (round.upper.get(id) ?? y < round.mid) === top)?.[1];

function happen(event: RinkEvent): void {
  if (event.type === 'hit') struck(round, event.me, event);
  else if (event.type === 'wall') bounced(round);
  else if (event.type === 'golden') goldenGoal();
  else {
    scored(round, event.me);
    Object.assign(round, { trail: [], mind: newMind(round.mind.back) } satisfies Partial<Round>);
  }
}

function finish(): void {
  const { me, ai, hits } = round;
  const won = me > ai;
  if (won || E.p2) E.sfx.win();
  else E.sfx.lose();
  const ends = won ? '1P(아래) 승리!' : '2P(위) 승리!';
  E.end(won ? 'win' : 'loss', {
    title: E.p2 ? ends : won ? '승리!' : '패배',
    delay: 1,
    stats: [['점수', `${me} : ${ai}`], ['타격', `${hits}회`], E.p2 ? ['모드', '둘이 하기'] : ['AI', lvName(E.level)]],
  });
}

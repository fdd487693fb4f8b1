// @vitest-environment happy-dom
import { describe, expect, test, vi } from 'vitest';
import { patch } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { fakePartyServer } from '../../testing/party-match.ts';
import { fakeStage } from '../../testing/stage.ts';
import game from './game.ts';
import { yut } from './party.ts';
import { YUT_OUT, type YutState, yutNew, yutOptions } from './rules.ts';
import { chipsOf, pos, view } from './view.ts';

const phone = fakeStage();

/** A random source that makes the sticks show this result. */
const throwing = (r: number) => {
  // For 2 this gives [0, 0, 1, 1], for 4 all flat, for 5 none. A 1 lays only the last stick flat,
  // because the first one alone would count as a step back.
  const flat = r === -1 ? [1, 0, 0, 0] : [0, 1, 2, 3].map((i) => Number(r < 5 && i >= 4 - r));
  return () => (flat.shift() ? 0 : 0.9);
};
/** A state in which the player has these throws to use, with each side's pieces on these stations. */
function turn(pend: number[], ...sides: number[][]): YutState {
  // A new state owes a throw, and no move is legal while one is due, so `bonus` has to be 0 here.
  const g = { ...yutNew(2), pend, bonus: 0 };
  sides.forEach((stations, side) => {
    // The trail ends with the station itself, so a step back from any of these stations leads to
    // 20.
    g.pc[side] = stations.map((at) => ({ at, tr: [20, at] }));
  });
  return g;
}
function begin(g: YutState): void {
  phone.start(game, { level: 'easy' });
  patch(game._s, { g, sel: null });
}
const tap = (station: number) => phone.tap(...pos(station));
const press = ({ x, y, w, h }: typeof view.tray) => phone.tap(x + w / 2, y + h / 2);
const stations = (side = 0) => game._s.g.pc[side].map(({ at }) => at);

describe('on this device', () => {
  test('one press throws once, and a mo earns another', () => {
    const chance = vi.spyOn(Math, 'random').mockReturnValue(0.6); // no stick falls flat
    phone.start(game, { level: 'easy' });
    press(view.btn);
    press(view.btn);
    phone.key(' ');
    phone.wait(0.6);
    // Still in the air: the state takes the throw only when the sticks land, at some point in the
    // next 0.15 seconds.
    expect([game._s.g.pend, phone.texts.includes('모')]).toEqual([[], false]);
    phone.wait(0.15);
    // A single 5, although the throw was asked for three times.
    expect([game._s.g.pend, phone.hud.banner]).toEqual([[5], '모! 한 번 더']);
    expect(phone.texts).toContain('한 번 더 던지기');
    chance.mockRestore();
  });

  test('a stack on a corner shows both its ways, and goes the one that is pressed', () => {
    // From corner 5 a 2 leads to 22 by the shortcut and to 7 round the ring, where an opposing
    // piece stands to be caught.
    begin(turn([2], [5, 5, 8, -1], [7, -1, -1, -1]));
    tap(5);
    phone.frame();
    expect(phone.texts).toEqual(expect.arrayContaining(['지름길', '바깥길']));
    tap(7);
    phone.wait(0.25);
    expect(stations()).toEqual([5, 5, 8, -1]); // on its way
    phone.wait(0.15);
    expect([stations(), stations(1)]).toEqual([
      [7, 7, 8, -1],
      [-1, -1, -1, -1],
    ]);
    // The catch raises `bonus` from 0 to 1, which also keeps the turn with the player although no
    // throw is left.
    expect([phone.hud.banner, game._s.g.bonus]).toEqual(['1개 잡았어요! 한 번 더', 1]);
  });

  test('keys choose among all ways, and go the chosen one', () => {
    // The ways are listed by stack: 5 by the shortcut, 5 round the ring, 8, then a new piece. The
    // second arrow press therefore reaches the outer road.
    begin(turn([2], [5, 8, -1, -1], [3, -1, -1, -1]));
    for (const key of ['ArrowRight', 'ArrowRight', 'Enter']) phone.key(key);
    phone.wait(0.6);
    expect(stations()).toEqual([7, 8, -1, -1]); // round the outer road
  });

  test('a way back that nothing can go gives its place to a throw of use', () => {
    begin(turn([], [-1, -1, -1, -1]));
    // With all pieces at home the -1 has no option, but it is kept because the 3 can still bring a
    // piece onto the board. The selection must therefore rest on index 0.
    game._s.evq.push({ st: { ...turn([3, -1]), last: { seat: 0, a: 'throw', r: -1 } }, type: 'ev', seat: 0 });
    phone.wait(1.2);
    expect(game._s.ri).toBe(0);
    press(view.tray);
    tap(3);
    phone.wait(0.6);
    expect(stations()).toEqual([3, -1, -1, -1]);
  });

  test('the last piece is seen leaving before the result', () => {
    // From 20 the only step left leads out, so the 5 is cut to one station and takes both pieces
    // along.
    begin(turn([5], [20, 20, YUT_OUT, YUT_OUT], [3, -1, -1, -1]));
    tap(20);
    tap(20);
    phone.wait(0.1);
    // The rules have already set `over` by now, yet the game must go on until the pieces have
    // flown off.
    expect(E.state).toBe('play');
    phone.wait(3);
    expect(phone.result).toMatchObject({ outcome: 'win', title: '승리! 1등' });
    expect(phone.result?.stats).toEqual([
      ['인원', '2인'],
      ['난 말', '4/4'],
      ['잡은 말', '0개'],
    ]);
  });

  test.each([
    ['hard', 'solo', '4인'],
    ['easy', 'team', '팀전 2:2'],
  ] as const)('the computer plays all other seats to the end: %s, %s', (level, team, mode) => {
    phone.start(game, { level, opts: { team } });
    // The limit is 9000 frames of 0.05 seconds, or 450 seconds of play, so a game that gets stuck
    // fails instead of looping forever.
    for (let i = 0; i < 9000 && !phone.result; i++) {
      const { g, ri } = game._s;
      // Undefined if the selected throw has no option; the comparison below is then false and the
      // tray is pressed. A stack needs two presses, which come in successive frames.
      const at = yutOptions(g, 0, g.pend[ri])[0]?.from;
      if (g.turn === 0 && g.bonus) press(view.btn);
      else if (g.turn === 0) at > 0 ? tap(at) : press(view.tray);
      phone.frame(0.05);
    }
    // Either side may win, and the title has this word in both cases.
    expect(phone.result?.title).toMatch(/승리/);
    expect(phone.result?.stats[0][1]).toBe(mode);
  });
});

test.each([
  [375, 553, 260],
  [360, 640, 310],
  [390, 844, 340],
  [844, 340, 210],
])('at %i × %i the board has at least %i pixels, and the controls and eight chips are on the screen', (w, h, least) => {
  phone.resize(w, h);
  phone.start(game, { level: 'easy' });
  const boxes = [view.mat, view.tray, view.btn, ...chipsOf(8)];
  const outside = boxes.filter((box) => box.x < 0 || box.x + box.w > E.W || box.y + box.h > E.bottom + 0.01);
  // Taken before the screen returns to its usual size, since `view` is shared and is laid out
  // anew. The checks come last, so a failure does not leave the odd size to later tests.
  const { size } = view;
  phone.resize(390, 844);
  expect(outside).toEqual([]);
  expect(size).toBeGreaterThanOrEqual(least);
});

describe('in a room', () => {
  function enter(you = 0) {
    const server = fakePartyServer(yut, you);
    phone.start(game, { online: server.match });
    return {
      ...server,
      // The server runs the real rules, and only its random source is fixed.
      throws: (r: number) => server.act({ a: 'throw' }, throwing(r)),
      moves: (from: number) => server.act({ a: 'move', ri: 0, from }),
    };
  }

  test('the server throws: the sticks stay up until it has answered, and nothing is sent twice', () => {
    const room = enter();
    const flip = vi.spyOn(E.sfx, 'flip');
    press(view.btn);
    // Far longer than a flight, so only the missing answer can be holding the sticks up.
    phone.wait(2);
    press(view.btn);
    phone.frame();
    expect(phone.texts).toContain('서버 확인 중…');
    expect(room.sent).toEqual([{ a: 'throw', t: 'pact', n: 0 }]);
    room.throws(3);
    phone.wait(0.4);
    // The fall takes 0.26 seconds once the result is known. One flip sound shows that the same
    // toss came down and no second one began.
    expect([game._s.g.pend, flip.mock.calls.length]).toEqual([[3], 1]);
    press(view.tray);
    press(view.tray);
    phone.wait(1);
    expect(room.sent.at(-1)).toEqual({ a: 'move', ri: 0, from: -1, alt: false, t: 'pact', n: 1 });
    // The move has been sent but not answered, so the pieces must not have moved.
    expect(stations()).toEqual([-1, -1, -1, -1]);
    room.moves(-1);
    phone.wait(1);
    expect(stations()).toEqual([3, -1, -1, -1]);
  });

  test('what others do is shown one by one, and the verdict waits for it', () => {
    const room = enter(1);
    // All three events arrive before a frame is drawn, so the waits below pass through them in
    // turn.
    room.throws(2);
    room.moves(-1);
    room.end(0);
    phone.wait(0.4);
    expect([game._s.g.pend, E.state]).toEqual([[], 'play']);
    phone.wait(0.4);
    expect(game._s.g.pend).toEqual([2]);
    phone.wait(1.5);
    expect(stations()).toEqual([2, -1, -1, -1]);
    phone.wait(2);
    expect(phone.result).toMatchObject({ outcome: 'loss', title: '하늘고래 승리' });
  });

  test('after a time in the background the newest state stands at once', () => {
    const room = enter(1);
    // Each 4 or 5 earns another throw and only the 1 uses up the bonus, so all five are legal and
    // stay in `pend`.
    for (const r of [4, 4, 4, 5, 1]) room.throws(r);
    phone.frame();
    expect(game._s).toMatchObject({ g: { pend: [4, 4, 4, 5, 1] }, toss: null });
  });

  test('a refused throw comes down again, and a round without a winner still ends', () => {
    const room = enter();
    press(view.btn);
    // The state is sent again without a throw in it, which has to end the toss and let the player
    // act again.
    room.sync();
    phone.frame();
    expect(game._s).toMatchObject({ toss: null, waiting: false });
    room.end(null);
    phone.wait(1);
    expect(phone.result).toMatchObject({ outcome: 'loss', title: '판이 끝났어요' });
  });
});

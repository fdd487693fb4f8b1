// @vitest-environment happy-dom
import { expect, test } from 'vitest';
import tictactoe from '../../games/tictactoe/about.ts';
import { createTurnMatch } from '../../net/turn-match.ts';
import { fakeStage } from '../../testing/stage.ts';
import { isMe, net, netStat, pump, seatName } from './net.ts';

const phone = fakeStage();
/**
 * With an empty `init` and `update`, the screen takes no events from the match, so they are still
 * queued when the test calls `pump`.
 */
const screen = { ...tictactoe, init() {}, update() {}, draw() {} };
/**
 * The player holds seat 1, so a move of seat 0 is the opponent's. Passing `ai` makes `vsAi` return
 * a level.
 */
const start = (ai?: 'hard') =>
  createTurnMatch({
    t: 'start',
    kind: 'turn',
    game: 'tictactoe',
    you: 1,
    opp: { nick: '하늘고래', cos: {} },
    ai,
    time: 30,
    rk: 'k',
    st: { moves: 0 },
    turn: 0,
    left: 30_000,
  });

test('pump tells the two seats apart, and loads what the server corrects', () => {
  const match = start();
  phone.start(screen, { online: match });
  const heard: unknown[] = [];
  const listen = () =>
    pump<{ moves: number }, number>(
      (seat, m) => heard.push(['move', seat, m]),
      (st) => heard.push(['load', st.moves]),
      (seat, m) => heard.push(['mine', seat, m]),
    );
  match.onMessage({ t: 'mv', seat: 0, m: 4, st: { moves: 1 }, turn: 1, n: 1 });
  match.onMessage({ t: 'mv', seat: 1, m: 8, st: { moves: 2 }, turn: 0, n: 2 });
  match.onMessage({ t: 'sync', st: { moves: 2 }, turn: 0 });
  // No `busy` is passed, so one call drains the queue in order. The sync has no `bad` flag and
  // therefore loads without a banner.
  listen();
  expect(phone.hud.banner).toBeNull();
  match.onMessage({ t: 'sync', st: { moves: 1 }, turn: 0, bad: true });
  match.onMessage({ t: 'end', r: 'win', why: 'left', st: { moves: 1 } });
  listen();
  // The queue is empty by now, so this call must add nothing. The end event leaves no entry
  // either: `pump` skips it.
  listen();
  expect(heard).toEqual([
    ['move', 0, 4],
    ['mine', 1, 8],
    ['load', 2],
    ['load', 1],
  ]);
  expect(phone.hud.banner).toBe('서버와 판을 다시 맞췄어요');
});

test('the names of the seats', () => {
  phone.start(screen, { online: start() });
  expect([isMe(1), seatName(1), seatName(0), netStat()]).toEqual([true, '나', '하늘고래', ['대결', '온라인']]);
  phone.start(screen, { online: start('hard') });
  expect([seatName(0), netStat()]).toEqual(['AI', ['AI', '어려움']]);
  // Without a match, `isMe` compares undefined with the seat, and `seatName` falls through to its
  // last text.
  phone.start(screen);
  expect([net(), isMe(0), seatName(0)]).toEqual([null, false, '상대']);
});

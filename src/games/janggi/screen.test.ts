// @vitest-environment happy-dom
import { afterEach, expect, test, vi } from 'vitest';
import type { Box } from '../../base/geometry.ts';
import { patch } from '../../base/util.ts';
import { middle } from '../../kits/grid.ts';
import { fakeStage } from '../../testing/stage.ts';
import { fakeTurnServer } from '../../testing/turn-match.ts';
import { CHO, HAN } from './board.ts';
import game from './game.ts';
import { point, position } from './notation.ts';
import { view } from './picture.ts';
import { janggi } from './rules.ts';

afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

const phone = fakeStage();
function press({ x, y }: Box): void {
  phone.tap(x + 10, y + 10);
  phone.frame();
}
/** Plays moves such as "e5d5" by tapping, and returns the banner after each. */
const play = (moves: string) =>
  moves.split(' ').map((move) => {
    for (const name of [move, move.slice(2)]) phone.tap(...middle(view, point(name)));
    phone.wait(0.25);
    return phone.hud.banner;
  });
function twoPlayers(pieces: string): void {
  phone.start(game, { p2: true });
  patch(game._s.pos, { st: position(pieces), turn: 0 });
}

test('playing Han: the board is turned, I arrange first, then the AI arranges and opens', () => {
  vi.useFakeTimers();
  phone.start(game, { level: 'easy', opts: { first: 'ai' } });
  expect(phone.hud).toMatchObject({ label: 'AI(초) vs 나(한)', right: '쉬움' });
  expect(middle(view, point('e1'))[1]).toBeGreaterThan(middle(view, point('e8'))[1]);
  press(game._s.setups[1]);
  press(game._s.confirm);
  expect([phone.hud.banner, phone.texts.at(-1)]).toEqual(['한 상차림: 상마상마', 'AI 상차림 중…']);
  for (const _action of ['arrangement', 'move']) {
    phone.wait(0.4);
    vi.advanceTimersByTime(30);
  }
  phone.wait(0.25);
  expect(phone.texts).toEqual(expect.arrayContaining(['초 72점', '1수', '한 73.5점', '내 차례 (한)', '한수쉼']));
});

test('with two players, a double tap on a button acts for one of them', () => {
  phone.start(game, { p2: true });
  const actions = ['confirm', 'confirm', 'pass'] as const;
  const after = actions.map((button) => {
    press(game._s[button]);
    phone.wait(0.3);
    press(game._s[button]);
    phone.wait(0.2);
    const { phase, passes } = game._s.pos.st;
    return [phase, passes];
  });
  expect(after).toEqual([
    ['setup', 0],
    ['play', 0],
    ['play', 1],
  ]);
});

test('the keyboard arranges, moves and passes', () => {
  phone.start(game, { p2: true });
  for (const key of 'Left Enter Right Right Enter Up Enter Left Enter Down Down Enter'.split(' ')) {
    phone.key(key === 'Enter' ? key : `Arrow${key}`);
    phone.wait(0.25);
  }
  expect(game._s.pos.st).toMatchObject({ sets: { [HAN]: 1, [CHO]: 3 }, moves: 1, passes: 1 });
  expect(phone.hud.banner).toBe('한 한수쉼');
});

test.each([
  ['장군!', 'Kd8 ke1 Ra5', 'a5a1'],
  ['멍군!', 'Kd8 ke1 Ra5 rd4', 'a5d5'],
  ['멍군! 장군!', 'Kd8 ke1 Ra1 rd1', 'a1d1'],
])('%s is called', (call, pieces, move) => {
  twoPlayers(pieces);
  expect(play(move)).toEqual([call]);
  expect(phone.texts.includes('한수쉼'), 'a pass is offered unless in check').toBe(!call.includes('장군'));
});

test('a move that would repeat a position a fourth time is refused with its reason, and another may be chosen', () => {
  twoPlayers('Kd8 kf1 Ra5 ri4');
  play(Array(3).fill('a5a6 i4i5 a6a5 i5i4').join(' '));
  expect(play('a5a6')).toEqual(['같은 국면을 네 번째로 만드는 수는 둘 수 없어요']);
  phone.tap(...middle(view, point('a7')));
  expect(game._s.pos.st.moves).toBe(13);
});

test('a pass in answer to a bikjang ends the game on points', () => {
  twoPlayers('Ke8 ke1 Pe5 pa3');
  expect(play('e5d5')).toEqual(['빅장! 응수하지 않으면 점수로 승패']);
  press(game._s.pass);
  phone.wait(1.7);
  expect(phone.result).toMatchObject({ outcome: 'win', title: '한 승리 (빅)' });
  expect(phone.result?.stats[1]).toEqual(['점수', '초 2 : 한 3.5']);
});

test('online my actions are sent as they are, and the last one is shown before the verdict', () => {
  const server = fakeTurnServer(janggi, { you: 0 });
  phone.start(game, { online: server.match });
  expect(phone.texts).toContain('하늘고래 상차림 중…');
  server.play({ setup: 0 });
  phone.frame();
  press(game._s.confirm);
  server.confirm();
  phone.frame();
  play('a6b6');
  server.confirm();
  server.play({ pass: true });
  phone.wait(0.1);
  press(game._s.pass);
  server.confirm();
  phone.wait(1.7);
  expect(server.sent).toEqual([{ setup: 2 }, { from: 54, to: 55 }, { pass: true }]);
  expect(phone.result).toMatchObject({ outcome: 'loss', title: '서로 한수쉼 · 점수패 (초 72 : 한 73.5)' });
});

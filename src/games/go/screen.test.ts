// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { middle } from '../../kits/grid.ts';
import { fakeStage } from '../../testing/stage.ts';
import { fakeTurnServer } from '../../testing/turn-match.ts';
import { BLACK, PASS, WHITE } from './core.ts';
import game from './game.ts';
import { view } from './picture.ts';
import { go } from './rules.ts';

beforeEach(() => vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] }));
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

const phone = fakeStage();
/** Lets animations end, and the page do the missing worker's job. */
function settle(): void {
  phone.wait(0.4);
  vi.advanceTimersByTime(50);
  phone.frame();
}
function tap(...points: number[]): void {
  for (const point of points) phone.tap(...middle(view, point));
  phone.frame();
}
function tapButton(): void {
  const [{ x, y }] = game._s.btns;
  phone.tap(x + 10, y + 10);
  settle();
}

/** Both sides are alive; the white stone in the corner is dead. */
const SETTLED = [
  ...`O.XXXXXXX ..XX.X.XX XXXXXXXXX X.X.X.X.X XXXXXXXXX X.X.X.X.X XXXXXXXXX OOOOOOOOO O.O.O.O.O`.replaceAll(' ', ''),
].map((mark) => '.XO'.indexOf(mark));

test('the first tap previews, a drag moves the preview, and a tap on it places the stone', () => {
  phone.start(game, { p2: true, level: 'easy' });
  phone.press(...middle(view, 40));
  phone.move(...middle(view, 41));
  phone.release(...middle(view, 41));
  phone.frame();
  expect([game._s.pos.moves, phone.texts]).toEqual([0, expect.arrayContaining(['한 번 더 탭하면 착수'])]);
  tap(41);
  expect([game._s.pos.g.b[41], phone.texts]).toEqual([BLACK, expect.arrayContaining(['백 차례'])]);
});

test('a capture is counted in the HUD, and a suicide is refused with its reason', () => {
  phone.start(game, { p2: true, level: 'easy' });
  tap(1, 1, 0, 0, 9, 9, 0, 0);
  expect([phone.hud.center, game._s.pos.moves]).toEqual(['1 : 0', 3]);
  expect(phone.texts).toContain('그곳에는 둘 수 없어요 (자충수 또는 패)');
});

test('the keyboard places a stone and reaches the pass button', () => {
  phone.start(game, { p2: true, level: 'easy' });
  for (const key of ['ArrowUp', 'Enter', ...Array(5).fill('ArrowDown'), 'Enter', 'Enter']) phone.key(key);
  expect([game._s.pos.g.b[40], phone.hud.banner]).toEqual([BLACK, '백 통과']);
});

test("Enter on the pass button during the AI's move does not swallow the next one", () => {
  phone.start(game, { level: 'easy', power: 'easy', opts: { first: 'ai' } });
  for (const key of [...Array(6).fill('ArrowDown'), 'Enter']) phone.key(key);
  phone.frame();
  vi.advanceTimersByTime(50);
  phone.frame();
  phone.key('Enter');
  expect(phone.hud.banner).toBe('백 통과');
});

test('a double tap on the button passes for one player, and then does not confirm the count unread', () => {
  phone.start(game, { p2: true, level: 'easy' });
  const [{ x, y }] = game._s.btns;
  for (const counting of [false, true]) {
    phone.tap(x + 10, y + 10);
    phone.wait(0.35);
    tapButton();
    expect([Boolean(game._s.pos.counting), game._s.pos.over]).toEqual([counting, null]);
  }
});

test('two players correct the dead stones, also across a resize, and confirm the count', () => {
  phone.start(game, { p2: true, level: 'easy' });
  game._s.pos.g.b = [...SETTLED];
  tapButton();
  tapButton();
  expect(game._s.count?.result).toMatchObject({ black: 15, white: 10.5 });
  tap(0);
  expect(game._s.count?.result.black).toBe(10);
  phone.resize(360, 640);
  phone.frame();
  expect(phone.texts).toContain('계가 확인');
  tapButton();
  expect(phone.texts).toContain('흑 10 : 백 10.5 → 백 0.5집 승');
  phone.wait(2.2);
  expect(phone.result).toMatchObject({ outcome: 'loss', title: '백 0.5집 승!' });
});

test('the AI answers a pass with a pass when it is ahead, and plays on when it is not', () => {
  phone.start(game, { level: 'easy', power: 'easy', opts: { first: 'ai' } });
  settle();
  expect([phone.hud.label, game._s.pos.moves]).toEqual(['AI(흑) vs 나(백)', 1]);
  game._s.pos.g.b = [...SETTLED];
  tapButton();
  settle();
  phone.wait(2.2);
  expect(phone.result).toMatchObject({ outcome: 'loss', title: '패배 · 4.5집 차' });

  phone.start(game, { level: 'easy', power: 'easy' });
  game._s.pos.g.caps[BLACK] = 99;
  tapButton();
  settle();
  expect(game._s.pos.g.b).toContain(WHITE);
});

test("the captures stand in the order of the HUD's label", () => {
  const online = (you: 0 | 1) => ({ online: fakeTurnServer(go, { you, st: go.init({ size: 9 }) }).match });
  const shown = [online(0), online(1), { opts: { first: 'ai' } }].map((options) => {
    phone.start(game, { level: 'easy', ...options });
    game._s.pos.g.caps[BLACK] = 3;
    phone.frame();
    return [phone.hud.label, phone.hud.center];
  });
  expect(shown).toEqual([
    ['나 : 하늘고래 · 온라인', '3 : 0'],
    ['나 : 하늘고래 · 온라인', '0 : 3'],
    ['AI(흑) vs 나(백)', '3 : 0'],
  ]);
});

test("online the board waits for the server's count and shows it, also when no stone is dead", () => {
  const server = fakeTurnServer(go, { you: 1, st: { ...go.init({ size: 9 }), defer: true } });
  phone.start(game, { online: server.match });
  server.play(PASS);
  settle();
  expect(phone.hud.banner).toBe('하늘고래 통과');
  tapButton();
  server.confirm();
  settle();
  expect([server.sent, phone.texts]).toEqual([[PASS], expect.arrayContaining(['집을 세는 중…'])]);
  go.finish?.(server.st, []);
  server.end();
  phone.wait(2.5);
  expect(phone.result).toMatchObject({ outcome: 'win', title: '승리! 6.5집 승' });
});

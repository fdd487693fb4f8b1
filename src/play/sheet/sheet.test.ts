// @vitest-environment happy-dom
import { readFileSync } from 'node:fs';
import { beforeEach, expect, test, vi } from 'vitest';
import { player } from '../../account/player.ts';
import { Stats } from '../../account/stats.ts';
import { storage } from '../../base/store.ts';
import { patch } from '../../base/util.ts';
import { byId, isVersus } from '../../catalogue/index.ts';
import type { GameDef } from '../../engine/game.ts';
import { Api } from '../../net/api.ts';
import { Conn } from '../../net/conn.ts';
import type { BoardReply } from '../../net/routes.ts';
import { setUpdateGuard } from '../../offline/pwa.ts';
import { rankMeta } from '../../ranking/boards.ts';
import { Rank } from '../../ranking/rank.ts';
import { Presence } from '../../social/presence.ts';
import { sheet } from '../../ui/sheet.ts';
import { levelOf } from '../session/choices.ts';
import { type Opponent, state } from '../session/state.ts';
import { onlineBox } from './online-box.ts';
import { openGame, startByEnter } from './sheet.ts';
import { SAY } from './sheet-view.ts';

// The code under test looks up elements of the real page, such as `#sheetBody` and `#toast`. The
// pattern cuts from a script or link tag to the end of its line, so the page loads nothing by
// itself.
document.write(readFileSync('index.html', 'utf8').replace(/<script.*|<link.*/g, ''));
const at = (selector: string) => document.querySelector(selector) as HTMLElement;

/** Pending downloads of game code, which the test resolves or rejects. */
const code = vi.hoisted(() => new Map<string, { come(): void; fail(): void }>());
// Vitest moves this call above the imports, which is why `code` has to come from `vi.hoisted`.
vi.mock('../../catalogue/load.ts', () => ({
  // A test that gives a game an `init` skips the download, and its sheet opens synchronously.
  hasCode: (g: GameDef) => Boolean(g.init),
  // Each call replaces the entry for its id, so `code.get(id)` controls the latest download.
  // `come` adds no `init`, so opening the game again downloads it again.
  loadGame: (id: string) =>
    new Promise((come, fail) => code.set(id, { come: () => come(byId(id)), fail: () => fail(new Error()) })),
}));
const board = vi.spyOn(Rank, 'board');

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(Presence, 'ev').mockReturnValue();
  vi.spyOn(console, 'error').mockReturnValue();
  // Requests fail by default, as without a network. Tests that need a server that answers replace
  // this stub.
  vi.stubGlobal('fetch', () => Promise.reject(new TypeError('offline')));
  // A board that never arrives keeps late answers out of the tests that are not about it.
  board.mockReset().mockReturnValue(new Promise(() => {}));
  // Storage is cleared here but the shared `state` object is not, so a test that sets a stake has
  // to put it back.
  localStorage.clear();
  sheet.close(true);
  at('#toast').textContent = '';
  player.user = { id: 'umint01', email: '', nick: '민트', points: 0, guest: false, admin: false };
});
/**
 * Advancing by 0 ms lets waiting promise callbacks run without moving the clock.
 */
const settle = () => vi.advanceTimersByTimeAsync(0);
const title = () => at('#sheetBody h2')?.textContent;

test('of two games that were asked for, only the later one opens', async () => {
  openGame('snake');
  openGame('stack');
  // The downloads finish in reverse order. The sheet for 'stack' opens first, and the late 'snake'
  // must replace neither it nor the address.
  code.get('stack')?.come();
  await settle();
  code.get('snake')?.come();
  await settle();
  expect([title(), location.pathname]).toEqual(['스택', '/play/stack']);
});

test('a slow or failed download shows a toast, and a change of account cancels the wait', async () => {
  const said = () => at('#toast').textContent;
  openGame('snake');
  // The loading toast is due at 400 ms: nothing shows at 399, and one more millisecond brings it
  // up.
  await vi.advanceTimersByTimeAsync(399);
  expect(said()).toBe('');
  await vi.advanceTimersByTimeAsync(1);
  expect(said()).toBe('게임을 불러오는 중…');
  // While `fetch` rejects, one failure is enough for the message. With a `fetch` that answers, the
  // tests below see a second attempt first.
  code.get('snake')?.fail();
  await settle();
  expect(said()).toContain('게임을 불러오지 못했어요');

  openGame('snake');
  player.user = null;
  code.get('snake')?.come();
  await settle();
  expect(sheet.isOpen()).toBe(false);
});

test('Enter starts the game only while its sheet is open, stakes no points, and is not the first move too', async () => {
  // `started` stops the click at the button, so the sheet's own listener never gets it and no real
  // round begins. `heard` listens on the window for a key that was let through.
  const [started, heard] = [vi.fn((e: Event) => e.stopPropagation()), vi.fn()];
  openGame('snake');
  code.get('snake')?.come();
  await settle();
  at('[data-start]').addEventListener('click', started);
  at('#sheetBody').addEventListener('keydown', startByEnter);
  // The event goes to `#sheetBody` itself, because `startByEnter` ignores a key whose target is
  // another element.
  const pressEnter = () =>
    at('#sheetBody').dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', bubbles: true }));
  pressEnter(); // the second press of a double one that has opened the sheet
  expect(started).toHaveBeenCalledTimes(0);
  // By now the sheet has lost the `guarded` class that made the first press do nothing.
  await vi.advanceTimersByTimeAsync(1000);
  window.addEventListener('keydown', heard);
  pressEnter();
  expect([started.mock.calls.length, heard.mock.calls.length]).toEqual([1, 0]);
  // The stake blocks Enter only while a lobby is open, so both fields are needed.
  patch(state, { lobbyG: 'chess', stakeSel: 100 });
  pressEnter();
  // With the stake gone, the closed sheet alone has to stop the last press.
  patch(state, { lobbyG: null, stakeSel: 0 });
  sheet.close();
  pressEnter();
  expect(started).toHaveBeenCalledTimes(1);
});

test('a single lost request is repeated unseen', async () => {
  // An empty reply is enough to show that the server can be reached, which makes a failed download
  // worth repeating.
  vi.stubGlobal('fetch', async () => new Response());
  openGame('snake');
  code.get('snake')?.fail();
  await settle();
  // The repeated request has put a new entry into the map, so this resolves the second download,
  // not the failed one.
  code.get('snake')?.come();
  await settle();
  expect([title(), at('#dialog').hidden]).toEqual(['스네이크', true]);
});

test('a download that fails twice while the server answers offers one reload, once that would lose nothing', async () => {
  vi.stubGlobal('fetch', async () => new Response());
  const reload = vi.spyOn(location, 'reload').mockReturnValue();
  // Here a reload counts as harmless only while neither a sheet nor a dialog is open.
  setUpdateGuard(() => !sheet.isOpen() && at('#dialog').hidden === true);
  const askFor = async (id: string) => {
    openGame(id, { auto: true });
    // The two letters only make the loop run twice: once for the first download and once for its
    // repetition.
    for (const _ of 'ab') {
      code.get(id)?.fail();
      await settle();
    }
  };
  // The open sheet makes the guard refuse, so the failure ends in a toast and no dialog appears,
  // even after five seconds.
  sheet.open('busy');
  await askFor('snake');
  await vi.advanceTimersByTimeAsync(5000);
  expect([at('#dialog').hidden, at('#toast').textContent]).toEqual([true, expect.stringContaining('다시 열어')]);

  sheet.close(true);
  await vi.advanceTimersByTimeAsync(5000);
  await askFor('stack'); // by a second tap, say
  // The second failure only offers the reload; it happens after the OK button is pressed.
  expect(reload).not.toHaveBeenCalled();
  at('#dlgOk').click();
  await vi.advanceTimersByTimeAsync(5000);
  // There is one reload in all, at the address of the later game. `go=1` carries the `auto`
  // request across it.
  expect([reload.mock.calls.length, location.pathname + location.search]).toEqual([1, '/play/stack?go=1']);
  expect(at('#dialog').hidden).toBe(true);
});

test('a board that arrives for a level chosen before is dropped', async () => {
  // The resolvers are kept in order of request: index 0 is the board for 'normal' asked for on
  // opening, index 1 the one for 'hard'. They are answered in reverse.
  const answers: ((reply: BoardReply) => void)[] = [];
  board.mockImplementation(() => new Promise((answer) => answers.push(answer)));
  const reply = (nick: string): BoardReply => ({
    top: [{ uid: 'u1', nick, cos: {}, v: 1000, rank: 1 }],
    total: 1,
    me: null,
    paid: true,
    week: 'cur',
    ends: 0,
  });
  Object.assign(byId('slide') ?? {}, { init() {} });
  openGame('slide');
  at('[data-v="hard"]').click();
  answers[1](reply('나중'));
  answers[0](reply('먼저'));
  await settle();
  expect(at('[data-board]').textContent).toContain('나중');
  expect(board.mock.calls.map(([, , level]) => level)).toEqual(['normal', 'hard']);
});

test('the offline note follows the connection', () => {
  const note = () => at('.off-note')?.textContent;
  Object.assign(byId('slide') ?? {}, { init() {} });
  // The connection is lost before the sheet opens, so the first note comes from rendering. The
  // later changes reach the same open sheet through the `qm:conn` event.
  Conn.fail();
  openGame('slide');
  expect(note()).toContain('오프라인');
  Conn.ok();
  expect(note()).toBeUndefined();
  Conn.fail();
  expect(note()).toContain('오프라인');
});

test('offline a member reads that records are sent later only if the server asks for no start ticket', async () => {
  Object.assign(byId('slide') ?? {}, { init() {} });
  const note = () => {
    Conn.fail();
    openGame('slide');
    return at('.off-note').textContent;
  };
  expect(note()).toContain('이 기기에만 기록돼요');
  // A `ticketFrom` of infinity is never reached, so no start ticket is asked for. `rankMeta` has
  // to load it before the note is read again.
  vi.spyOn(Api, 'get').mockResolvedValue({ ticketFrom: Number.POSITIVE_INFINITY });
  await rankMeta();
  expect(note()).toContain('연결되면 랭킹에 보내요');
});

type Stored = Readonly<Record<string, unknown>>;
// The rows write raw storage keys. A stored free mode must not affect the two-player or online
// labels, and unknown values such as 'gone' and 'godlike' must fall back to the default. The row
// for the random match relies on `stakeSel` being 0.
test.each<[label: string, game: string, opponent: Opponent, stored: Stored]>([
  ['게임 시작', 'snake', 'ai', {}],
  ['게임 시작', 'chess', 'ai', {}],
  ['빠른 입장 (자리가 남은 방)', 'yut', 'on', { 'qm.opt.yut': { team: 'team' } }],
  ['둘이서 시작', 'chess', 'p2', { 'qm.free.chess': true }],
  ['빠른 매칭 (랜덤 상대)', 'chess', 'on', { 'qm.free.chess': true }],
  ['팀전 시작 (친선)', 'yut', 'ai', { 'qm.opt.yut': { team: 'team' } }],
  ['게임 시작', 'yut', 'ai', { 'qm.opt.yut': { team: 'gone' } }],
  ['연습 대결 시작', 'chess', 'ai', { 'qm.free.chess': true }],
  ['연습 대결 시작', 'go', 'ai', { 'qm.pow.go': 'easy' }],
  ['게임 시작', 'go', 'ai', { 'qm.pow.go': 'godlike' }],
  ['게임 시작', 'sudoku', 'ai', {}],
  ['새 문제 시작 (연습)', 'sudoku', 'ai', { 'qm.opt.sudoku': { mode: 'random' } }],
])('the start button says "%s": %s, %s, %j', (label, id, opponent, stored) => {
  for (const [key, value] of Object.entries(stored)) storage.write(key, value);
  const g = byId(id);
  expect(g && SAY.start({ g, opponent, level: 'normal' })).toBe(label);
});

test.each(['chess', 'go'])('a guest of %s is not told that the server plays the AI', (id) => {
  // The user is replaced before the sheet opens, because the texts are chosen while it is
  // rendered. The word '서버가' occurs in both `SAY.free` and `SAY.power`, so its absence covers
  // both.
  const toldBy = (guest: boolean) => {
    player.user = { id: guest ? 'guest' : 'umint01', email: '', nick: '민트', points: 0, guest, admin: false };
    Object.assign(byId(id) ?? {}, { init() {} });
    openGame(id);
    return at('#sheetBody').textContent?.includes('서버가');
  };
  expect([toldBy(false), toldBy(true)]).toEqual([true, false]);
});

test('a stake chosen in one game stands on the start button of the next', () => {
  for (const id of ['gomoku', 'chess']) {
    Object.assign(byId(id) ?? {}, { init() {} });
    openGame(id, { opponent: 'on' });
    // Only gomoku gets the click; chess has to show the 300 left in `state.stakeSel`.
    if (id === 'gomoku') at('[data-v="300"]').click();
    expect(at('[data-start]').textContent).toBe('빠른 매칭 (300P 걸기)');
  }
  state.stakeSel = 0;
});

test("a friend's link starts at its level, and leaves the player's own as it was", () => {
  const g = byId('slide') as GameDef;
  Object.assign(g, { init() {} });
  Stats.setLevel('slide', 'easy');
  const levelShown = () => at('[data-seg="level"] .active').dataset.v;
  openGame('slide', { level: 'hard' });
  expect([levelShown(), levelOf(g)]).toEqual(['hard', 'hard']);
  // Opening without a level clears `state.linkLv`, which brings back the stored 'easy'.
  openGame('slide');
  expect([levelShown(), levelOf(g)]).toEqual(['easy', 'easy']);
  openGame('slide', { level: 'hard' });
  // A choice by hand ends the link's level and is saved as the player's own.
  at('[data-v="normal"]').click();
  expect(levelOf(g)).toBe('normal');
});

test('a challenge needs a game whose board comes from the seed', () => {
  for (const id of ['apple10', 'slide']) {
    Object.assign(byId(id) ?? {}, { init() {} });
    openGame(id, { challenge: { game: id, seed: 7, score: 90, by: '도토리' } });
    // Only `apple10` is in `SEEDED`; for `slide` the challenge is dropped, although its id matches
    // the game.
    expect(state.chal?.game).toBe(id === 'apple10' ? id : undefined);
  }
});

test('the online record shows a draw even in a game that normally has none', () => {
  const g = byId('airhockey');
  // Both results are stored under the level 'online', the record that the online box shows apart
  // from those against the AI.
  for (const outcome of ['win', 'draw'] as const)
    Stats.record('airhockey', { outcome, score: null, duration: 9, level: 'online' });
  expect(g && isVersus(g) && String(onlineBox(g))).toContain('1승 1무 0패');
});

// @vitest-environment happy-dom
import { readFileSync } from 'node:fs';
import { beforeEach, expect, test, vi } from 'vitest';
import { Auth } from '../../account/auth.ts';
import { player } from '../../account/player.ts';
import { initNative } from '../../base/native.ts';
import { storage } from '../../base/store.ts';
import { byId } from '../../catalogue/index.ts';
import { defineGame } from '../../engine/game.ts';
import { Net } from '../../net/net.ts';
import type { ClientMessage, NetMessage, TurnStart } from '../../net/wire.ts';
import { Rank } from '../../ranking/rank.ts';
import { Presence } from '../../social/presence.ts';
import { fakeStage } from '../../testing/stage.ts';
import { withdrawDialog } from '../../ui/dialog.ts';
import { sheet } from '../../ui/sheet.ts';
import { abortPlay, exit } from '../round/round.ts';
import { kept, placesKey } from '../session/kept-match.ts';
import { above, state } from '../session/state.ts';
import { openRoomLink, reopenRoom } from './lobby.ts';
import { openMatching } from './matching.ts';
import type { MatchMode } from './matching-view.ts';
import { keep, keepPlace } from './rejoin.ts';
import { stakeOk } from './stake.ts';

document.write(readFileSync('index.html', 'utf8').replace(/<script.*|<link.*/g, ''));
const at = (selector: string) => document.querySelector(selector) as HTMLElement;
const chess = defineGame(byId('chess') ?? never(), { init() {}, update() {}, draw() {} });
function never(): never {
  throw new Error();
}
const start: TurnStart = {
  t: 'start',
  kind: 'turn',
  game: 'chess',
  you: 0,
  time: 90,
  rk: 'key',
  turn: 0,
  left: 90_000,
  opp: { nick: '도토리', cos: {} },
  st: { moves: 0 },
};
const code: NetMessage = { t: 'code', code: '1234', key: 'secret', lock: false };

/** The types of the messages sent to the server. */
let sent: ClientMessage['t'][];
let receive: (msg: NetMessage) => void;
let open: boolean;
let isReachable: boolean;
vi.spyOn(Net, 'ready', 'get').mockImplementation(() => open);
vi.spyOn(Net, 'connect').mockImplementation(async () => {
  if (!isReachable) throw new Error('connect');
  open = true;
});
vi.spyOn(Net, 'close').mockImplementation(() => {
  open = false;
});
vi.spyOn(Net, 'send').mockImplementation(({ t }) => void (open && sent.push(t)));
vi.spyOn(Net, 'handle').mockImplementation((fn) => {
  receive = fn;
});
initNative();
keepPlace();

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(Presence, 'ev').mockReturnValue();
  vi.spyOn(Rank, 'board').mockReturnValue(new Promise(() => {}));
  fakeStage();
  player.user = { id: 'guest', email: '', nick: '게스트', points: 0, guest: true, admin: false };
  above.openGame = () => sheet.open('the sheet of the game');
  sheet.close(true);
  sent = [];
  open = false;
  isReachable = true;
});
const begin = async (mode: MatchMode) => {
  openMatching(chess, mode);
  await vi.advanceTimersByTimeAsync(0);
};
const show = (visible: boolean) => {
  vi.spyOn(document, 'hidden', 'get').mockReturnValue(!visible);
  document.dispatchEvent(new Event('visibilitychange'));
};
const drop = () => {
  open = false;
  receive({ t: 'closed' });
};

test.each([
  [100, true],
  [99, false],
])('%i points cover a stake of 100: %s', async (points, covered) => {
  vi.spyOn(Auth, 'refresh').mockResolvedValue(null);
  player.user = { id: 'umint01', email: '', nick: '민트', points, guest: false, admin: false };
  expect(await stakeOk(100)).toBe(covered);
});

test('a cancelled wait enters no match found at the same moment', async () => {
  await begin({ quick: true });
  at('[data-leave]').click();
  expect([sent, open]).toEqual([['queue', 'cancel'], false]);
  receive(start);
  await vi.advanceTimersByTimeAsync(2000);
  expect([state.inPlay, sheet.isOpen(), sent]).toEqual([false, false, ['queue', 'cancel']]);
});

test('a stray press closes a room that awaits a friend only after a question, which ends when the friend comes in', async () => {
  const back = () => document.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape' }));
  const question = () => at('#dialog').textContent?.includes('방을 닫을까요?');
  await begin({ make: true, pw: '2580' });
  receive({ ...code, lock: true });
  for (const press of [back, () => at('.sheet-backdrop').click(), () => at('.sheet-x').click()]) {
    press();
    expect(question()).toBe(true);
    back();
    await vi.advanceTimersByTimeAsync(0);
  }
  expect([question(), sent]).toEqual([false, ['room']]);
  back();
  receive(start);
  back(); // was to cancel the question
  await vi.advanceTimersByTimeAsync(1100);
  expect([question(), state.inPlay, sent]).toEqual([false, true, ['room']]);
  exit();

  await begin({ make: true, pw: null });
  receive(code);
  at('[data-copy]').click();
  sheet.close(true);
  await begin({ make: true, pw: null, room: { code: '1234', key: 'secret' } }); // after a reload
  back();
  at('#dlgOk').click();
  await vi.advanceTimersByTimeAsync(0);
  expect([open, sent]).toEqual([false, ['room', 'room', 'cancel', 'reclaim', 'cancel']]);

  await begin({ make: true, pw: null });
  receive({ ...code, code: '5678' });
  back();
  expect([question(), open]).toEqual([false, false]);
});

test('an offer to practise that a change of account has withdrawn opens no sheet, which would cover the sign-in', async () => {
  isReachable = false;
  await begin({ ai: 'normal' });
  expect(at('#dialog').textContent).toContain('대신 연습 대결을 할까요?');
  abortPlay();
  withdrawDialog();
  await vi.advanceTimersByTimeAsync(0);
  expect(sheet.isOpen()).toBe(false);
});

test('a match that was found can be left until it opens, but not by a press that was to cancel the wait', async () => {
  await begin({ quick: true });
  receive(start);
  const tap = async (selector: string) => {
    at(selector).dispatchEvent(new PointerEvent('pointerdown', { isPrimary: true, bubbles: true }));
    await vi.advanceTimersByTimeAsync(120);
    at(selector).click();
  };
  document.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true }));
  await vi.advanceTimersByTimeAsync(200);
  for (const late of ['.sheet-x', '[data-leave]', '[data-leave]']) await tap(late);
  expect(sent).toEqual(['queue']);
  await vi.advanceTimersByTimeAsync(320);
  await tap('[data-leave]');
  await vi.advanceTimersByTimeAsync(2000);
  expect([state.inPlay, sent]).toEqual([false, ['queue', 'leave']]);

  await begin({ quick: true });
  receive(start);
  await vi.advanceTimersByTimeAsync(1100);
  expect([state.inPlay, sheet.isOpen(), sent]).toEqual([true, false, ['queue', 'leave', 'queue']]);
  exit();
});

test('a room is reclaimed after a switch to another app, whether the socket closes before or after the return', async () => {
  const own = { make: true, pw: null } as const;
  await begin(own);
  receive(code);
  show(false);
  drop();
  show(true);
  await vi.advanceTimersByTimeAsync(0);
  expect(sent).toEqual(['room', 'away', 'reclaim']);

  receive({ ...code, back: true });
  show(false);
  show(true);
  drop();
  await vi.advanceTimersByTimeAsync(1000);
  expect(sent.slice(3)).toEqual(['away', 'away', 'reclaim']);
});

test('a room whose socket drops on the screen is reclaimed, for as long as the server keeps it', async () => {
  await begin({ make: true, pw: null });
  receive(code);
  isReachable = false;
  drop();
  await vi.advanceTimersByTimeAsync(1500);
  expect(at('#sheetBody').textContent).toContain('다시 연결하는 중…');
  isReachable = true;
  show(false); // a room reclaimed now would start the match with a friend on hold
  await vi.advanceTimersByTimeAsync(5000);
  expect(sent).toEqual(['room']);
  show(true);
  show(false);
  show(true);
  await vi.advanceTimersByTimeAsync(5000);
  expect(sent).toEqual(['room', 'reclaim']);

  isReachable = false;
  drop();
  await vi.advanceTimersByTimeAsync(170_000);
  expect(at('#sheetBody').textContent).toContain('다시 연결하는 중…');
  await vi.advanceTimersByTimeAsync(20_000);
  expect(at('#sheetBody').textContent).toBe('the sheet of the game');
  expect(at('#toast').textContent).toContain('방이 닫혔어요');
});

test('a room is reclaimed after a reload, unless its host has closed it', async () => {
  const roomAtReload = () => {
    dispatchEvent(new Event('pagehide'));
    return kept().room;
  };
  await begin({ make: true, pw: '2580', stake: 100 });
  receive({ ...code, lock: true });
  const room = roomAtReload();
  at('[data-leave]').click();
  expect(roomAtReload()).toBeUndefined();

  reopenRoom(room ?? never());
  await vi.advanceTimersByTimeAsync(0);
  expect(sent).toEqual(['room', 'cancel', 'reclaim']);
  expect(at('#sheetBody').textContent).toMatch(/비번방 · 100P.*비밀번호\s+2580/s);
  expect(roomAtReload()).toEqual(room);
});

test('a host who tries the link to the own room stays its host, also after a reload or in a new tab', async () => {
  const link = { game: 'chess', room: '1234' };
  await begin({ make: true, pw: null });
  receive(code);
  openRoomLink(link);
  expect(sent).toEqual(['room']);

  for (const isNewTab of [false, true]) {
    dispatchEvent(new Event('pagehide'));
    at('[data-leave]').click();
    if (isNewTab) sessionStorage.clear();
    sent = [];
    openRoomLink(link);
    await vi.advanceTimersByTimeAsync(0);
    expect(sent).toEqual(['reclaim']);
    receive({ ...code, back: true });
  }
});

test('a match ends the way back to the room that the last page was in', async () => {
  keep({ uid: 'guest', at: Date.now(), room: { game: 'chess', pw: null } });
  await begin({ join: '5678', pw: null });
  receive(start);
  expect(kept().room).toBeUndefined();
  sheet.close(true);
});

test('a room that a copy of the tab has taken is left to it', async () => {
  await begin({ make: true, pw: null });
  receive(code);
  receive({ t: 'resume-fail' });
  drop();
  await vi.advanceTimersByTimeAsync(5000);
  expect(sent).not.toContain('reclaim');
});

test.each([false, true])(
  'a host who tried the own link in another tab has the room again here, unless it was closed there: %s',
  async (isOver) => {
    await begin({ make: true, pw: null });
    receive(code);
    show(false);
    storage.write(placesKey(), [{ id: 'secret', page: 'other', isOver }]);
    receive({ t: 'resume-fail' });
    drop();
    show(true);
    await vi.advanceTimersByTimeAsync(1000);
    expect(sent.includes('reclaim')).toBe(!isOver);
  },
);

test('a room without a reclaim key can still be shared', async () => {
  const copied = vi.spyOn(navigator.clipboard, 'writeText').mockResolvedValue();
  await begin({ make: true, pw: null });
  receive({ ...code, key: undefined });
  at('[data-copy]').click();
  await vi.waitFor(() => expect(copied).toHaveBeenCalledWith(expect.stringContaining('#room=1234')));
});

test('any other wait ends when the player leaves the app', async () => {
  await begin({ quick: true });
  show(false);
  show(true);
  expect([sent, sheet.isOpen(), at('#toast').textContent]).toEqual([
    ['queue', 'cancel'],
    false,
    '앱을 벗어나서 매칭을 취소했어요',
  ]);
});

// @vitest-environment happy-dom
import { readFileSync } from 'node:fs';
import { beforeEach, expect, test, vi } from 'vitest';
import { player } from '../../account/player.ts';
import { Net } from '../../net/net.ts';
import type { NetMessage, PartyRoom } from '../../net/wire.ts';
import { bareGame } from '../../testing/games.ts';
import { kept } from '../session/kept-match.ts';
import { state } from '../session/state.ts';
import { partyBoxWire } from '../sheet/party-box.ts';
import { reopenRoom } from './lobby.ts';
import { openParty } from './party.ts';
import { keepPlace } from './rejoin.ts';

// No game's code ever arrives.
vi.mock('../session/loading.ts', () => ({ FOR_MATCH: {}, whenLoaded() {} }));

document.write(readFileSync('index.html', 'utf8').replace(/<script.*|<link.*/g, ''));
const at = (selector: string) => document.querySelector(selector) as HTMLElement;

const [mint, acorn] = ['민트', '도토리'].map((nick) => ({ nick, cos: {} }));
const room: PartyRoom = {
  t: 'pstate',
  code: '1234',
  key: 'secret',
  max: 4,
  members: [mint, { ...acorn, side: 1 }],
  you: 0,
  host: 0,
  lock: false,
  opt: { team: true, fill: true },
};

let receive: (msg: NetMessage) => void;
const send = vi.spyOn(Net, 'send').mockReturnValue();
const connect = vi.spyOn(Net, 'connect').mockResolvedValue();
vi.spyOn(Net, 'handle').mockImplementation((handler) => {
  receive = handler;
});

beforeEach(async () => {
  vi.useFakeTimers();
  player.user = { id: 'guest', email: '', nick: '민트', points: 0, guest: true, admin: false };
  openParty(bareGame('yut'), { join: '1234', pw: null });
  await vi.advanceTimersByTimeAsync(0);
  receive(room);
  send.mockClear();
});

test('a choice is sent for a press on one of its items, not on its rim', () => {
  at('[data-seg="team"]').click();
  expect(send).not.toHaveBeenCalled();
  at('[data-seg="team"] [data-v="0"]').click();
  expect(send.mock.calls).toEqual([[{ t: 'popt', team: false, fill: true }]]);
});

test('the second tap of a double tap does not press what a change of the teams has moved there', () => {
  const tap = (selector: string) => at(selector).dispatchEvent(new MouseEvent('click', { bubbles: true, detail: 1 }));
  tap('[data-seg="team"] [data-v="0"]');
  receive({ ...room, opt: { team: false, fill: true } });
  tap('[data-seg="fill"] [data-v="0"]');
  expect(send).toBeCalledTimes(1);
});

test('a member without a side is on team A', () => {
  expect(at('.team.t0').textContent).toContain('민트');
  expect([at('.team.t0 [data-ask]'), at('.split[aria-pressed="true"]').dataset.v]).toEqual([null, '01']);
});

test('in teams of three, only who has no friend on their side is said to be with the AI', async () => {
  openParty(bareGame('splash'), { join: '1234', pw: null });
  await vi.advanceTimersByTimeAsync(0);
  receive({ ...room, members: [mint, acorn, { nick: '호두', cos: {}, side: 1 }] });
  expect(at('.meet-tip b').textContent).toBe('호두님은 AI와 한 팀이에요');
});

test.each([
  ['a free seat', [1], true],
  ['no free seat', [1, 1], false],
] as const)('a guest reads how to change to a team with %s', (_, others, isTold) => {
  const members = [mint, ...others.map((side) => ({ ...acorn, side }))];
  receive({ ...room, host: 1, members });
  expect(at('.meet-tip').textContent?.includes('이 팀으로')).toBe(isTold);
});

test('the host cannot start while the others finish a round', () => {
  receive({ ...room, playing: true });
  expect(at('[data-ask="start"]')).toBeNull();
  receive({ ...room, playing: false });
  expect(at('[data-ask="start"]')).not.toBeNull();
});

test('a room is entered by its number only once the player has said whether it has a password', async () => {
  const button = document.createElement('button');
  button.dataset.partyCode = '';
  partyBoxWire(bareGame('yut'), button);
  const answer = async (selector: string) => {
    state.lobbyG = 'yut';
    button.click();
    (at('#dlgIn') as HTMLInputElement).value = '5678';
    at('#dlgOk').click();
    await vi.advanceTimersByTimeAsync(0);
    at(selector).click();
    await vi.advanceTimersByTimeAsync(0);
  };
  await answer('#dialog'); // a tap beside the question, as going back does, closes it
  expect(send).not.toHaveBeenCalled();
  await answer('.dialog-acts .btn');
  expect(send).toHaveBeenLastCalledWith({ t: 'pjoin', code: '5678', pw: null });
});

test('a lost socket leads back to the room, unless the player leaves', async () => {
  connect.mockRejectedValueOnce(new Error('connect'));
  receive({ t: 'closed' });
  await vi.advanceTimersByTimeAsync(2000);
  expect(send.mock.calls).toEqual([[{ t: 'pjoin', code: '1234', pw: null, key: 'secret' }]]);
  expect(at('.party').textContent).toContain('다시 연결하는 중…');
  receive(room);
  expect(at('.party').textContent).not.toContain('다시 연결하는 중…');

  receive({ t: 'closed' });
  at('[data-leave]').click();
  send.mockClear();
  await vi.advanceTimersByTimeAsync(5000);
  expect(send).not.toHaveBeenCalled();
});

test('a page that is reloaded leads back to the room, with its password', async () => {
  keepPlace();
  openParty(bareGame('yut'), { join: '1234', pw: '2580' });
  receive({ ...room, lock: true });
  dispatchEvent(new Event('pagehide'));
  const { room: left } = kept();
  at('[data-leave]').click();
  send.mockClear();
  if (left) reopenRoom(left);
  await vi.advanceTimersByTimeAsync(1000);
  expect(send.mock.calls).toEqual([[{ t: 'pjoin', code: '1234', pw: '2580', key: 'secret' }]]);
  expect(at('.digits').textContent).toBe('2580');
});

test('a room whose place a copy of the tab has taken is left to it', async () => {
  receive({ t: 'resume-fail' });
  receive({ t: 'closed' });
  await vi.advanceTimersByTimeAsync(2000);
  expect(send.mock.calls.map(([{ t }]) => t)).not.toContain('pjoin');
});

test("the number of another game's room opens that game's sheet, in the same room", () => {
  receive({ ...room, game: 'splash' });
  expect(at('.party').textContent).toContain('물총 꽃밭전');
  expect(send.mock.calls.map(([{ t }]) => t)).toEqual(['ppick']);
});

test('a round of another game keeps the messages that arrive while its code loads', () => {
  const clock = { time: 30, left: 30_000 };
  receive({
    t: 'pstart',
    code: '1234',
    game: 'dots',
    you: 0,
    rk: 'key',
    st: 'new',
    n: 0,
    players: [mint, acorn],
    ...clock,
  });
  receive({ t: 'pev', seat: 1, n: 1, st: 'moved', left: 30_000 });
  expect(state.playOnline).toMatchObject({ game: 'dots', st: 'moved' });
});

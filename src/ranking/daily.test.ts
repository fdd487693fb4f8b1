import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { DAY } from '../base/util.ts';
import { fakeStorage } from '../testing/storage.ts';
import { Daily } from './daily.ts';

const { post, setPoints } = vi.hoisted(() => ({ post: vi.fn(), setPoints: vi.fn() }));
vi.mock('../account/auth.ts', () => ({ Auth: { user: { id: 'umint1' }, setPoints } }));
vi.mock('../net/api.ts', () => ({ Api: { post }, deviceId: () => 'd1' }));

const noon = (day: string) => vi.setSystemTime(new Date(`${day}T12:00:00+09:00`));
const play = (score: number) => Daily.submit(Daily.today(), score, 2.4);

beforeEach(() => {
  fakeStorage();
  vi.useFakeTimers({ toFake: ['Date'] });
  noon('2026-11-07');
  post.mockReset().mockRejectedValue(new Error('offline'));
});
afterEach(() => vi.useRealTimers());

test('the first play of a day counts, also without a connection, and is sent once', async () => {
  expect(await play(1234)).toMatchObject({ ok: false, entry: { score: 1234, dv: 't' } });
  expect(await play(5000)).toMatchObject({ ok: true, dup: true, entry: { score: 1234 } });
  expect(post).toHaveBeenCalledOnce();
  expect(post.mock.calls[0][1]).toMatchObject({ score: 1234, dur: 3, dev: 'd1' });
});

test('the place on the list comes from the server', async () => {
  post.mockResolvedValue({ me: { score: 1200, rank: 3 }, total: 50, dv: 'p', pts: { got: 30, bal: 530 } });
  expect(await play(1234)).toMatchObject({ ok: true, pts: { got: 30 } });
  expect(Daily.mine()).toMatchObject({ score: 1200, rank: 3, total: 50, dv: 'p' });
  expect(setPoints).toHaveBeenCalledWith(530, 'umint1');
});

test('days in a row count back from yesterday while today is open; 60 days are kept', async () => {
  for (let day = 0; day < 62; day++) {
    vi.setSystemTime(Date.parse('2026-11-07T12:00:00+09:00') + day * DAY);
    await play(1);
  }
  expect(Daily.streak()).toBe(60);
  expect(Daily.mine('2026-11-08')).toBeUndefined();
  noon('2027-01-08');
  expect(Daily.streak()).toBe(60);
  noon('2027-01-09');
  expect(Daily.streak()).toBe(0);
});

test.each([
  null,
  5,
  { game: 'apple10', dv: 't' },
  { game: 'apple10', score: 9, dv: 'constructor' },
  { game: 'apple10', score: 9, dv: 't', rank: {} },
])('a damaged entry counts as a day not played: %j', async (entry) => {
  localStorage.setItem('qm.daily', JSON.stringify({ '2026-11-07': entry }));
  expect([Daily.mine(), Daily.streak()]).toEqual([undefined, 0]);
  expect(await play(1234)).toMatchObject({ entry: { score: 1234 } });
});

test('the text to share gives the place, and nothing about the board', () => {
  const info = { ...Daily.today(), no: 12, game: 'apple10' };
  const entry = { game: 'apple10', score: 1234, dv: 'p', at: 0 } as const;
  expect(Daily.shareText(info, { ...entry, rank: 3, total: 50 }, 2).split('\n')).toEqual([
    '모라솔 오늘의 한판 #12 🍎',
    '사과 게임 1,234점 · PC 50명 중 3위 (상위 6%)',
    '🟩'.repeat(10),
    '🔥 2일 연속',
    '누구나 똑같은 판 · 나도 도전 👉',
  ]);
  expect(Daily.shareText(info, { ...entry, rank: 50, total: 50 }, 1)).toContain(`🟩${'⬜'.repeat(9)}`);
  expect(Daily.shareText(info, entry, 1).split('\n')[1]).toBe('사과 게임 1,234점');
});

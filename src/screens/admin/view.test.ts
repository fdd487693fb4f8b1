// @vitest-environment happy-dom
import { expect, test } from 'vitest';
import { $$, put } from '../../base/dom.ts';
import type { AdminLiveRecord } from '../../net/admin.ts';
import { adminHTML } from './view.ts';

const PLATFORMS = { app: 0, web: 0, guide: 0 };
const EMPTY: AdminLiveRecord = {
  online: 0,
  onlineBy: PLATFORMS,
  onlineMembers: 0,
  today: { ...PLATFORMS, visitors: 0, members: 0, guests: 0, peak: 0, peakAt: 0, joined: 0, plays: 0 },
  users: 0,
  days: [],
};

/** Draws the report, and returns the texts of the elements that match `selector`. */
function shown(changes: Partial<AdminLiveRecord>, selector: string): string[] {
  // Only 'snake' gets a name, so every other id exercises the fallback to the id itself.
  put(
    document.body,
    adminHTML({ ...EMPTY, ...changes }, (id) => (id === 'snake' ? '뱀' : undefined)),
  );
  return $$(selector).map((el) => el.textContent?.replace(/\s+/g, ' ').trim() ?? '');
}

test("the peak's time is Korea's", () => {
  // 15:07:59 UTC plus nine hours is 00:07:59 on the next day in Korea: the hour wraps past
  // midnight and the seconds are dropped.
  const today = { ...EMPTY.today, peak: 1234, peakAt: Date.parse('2026-10-26T15:07:59Z') };
  expect(shown({ today }, '.adm-cards li:nth-child(3) > *')).toEqual(['오늘 최고 동시 접속', '1,234명', '00:07 무렵']);
});

test('each step is a share of the one before, and none of nothing', () => {
  // Opened is 0 of 8, so 0%. Started is 3 of 0, which has no share and shows '-'. Ended is 2 of 3,
  // so 67%. The first step has nothing before it and stays empty.
  const funnel = { today: { visit: 8, open: 0, start: 3, end: 2 }, games: [], days: [] };
  expect(shown({ funnel }, '.adm-steps li > small')).toEqual(['', '0%', '-', '67%']);
});

test('unfinished rounds are summed by game, stage and time; unknown labels stay text', () => {
  // 'snake' sums to 1 + 3 + 1 = 5 and comes before 'gone' with 2, although 'gone' is first in the
  // list. Bucket 7 has no label, so it adds to the total but not to the times.
  const week = [
    { game: 'gone', stage: '<i>', bucket: 7, inp: 1, n: 2 },
    { game: 'snake', stage: 'exit', bucket: 4, inp: 1, n: 1 },
    { game: 'snake', stage: 'revive', bucket: 0, inp: 0, n: 3 },
    { game: 'snake', stage: 'exit', bucket: 0, inp: 1, n: 1 },
  ] as const;
  expect(shown({ quits: { week } }, 'section:nth-of-type(4) .row span > *')).toEqual([
    '뱀 5번',
    '이어하기 창 3 · 나가기 2 | 10초 안 4 · 2분 넘게 1 | 화면을 한 번도 안 누름 3',
    'gone 2번',
    '<i> 2',
  ]);
});

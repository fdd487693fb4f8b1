import { expect, test } from 'vitest';
import type { Side } from '../../base/terms.ts';
import { partyPlan, teamSplits } from './party-teams.ts';

const room = (...sides: Side[]) => ({ members: sides.map((side, i) => ({ nick: `${i}`, cos: {}, side })) });

test('every way to split the members is offered once, and the current one is marked', () => {
  const offered = (size: number, ...sides: Side[]) =>
    teamSplits(room(...sides), size).map(({ sides, current }) => sides.join('') + (current ? '*' : ''));
  expect(offered(2, 1, 0)).toEqual(['00', '01*']);
  expect(offered(2, 0, 1, 1)).toEqual(['010', '001', '011*']);
  expect(offered(2, 0, 1, 0, 1)).toHaveLength(3);
  expect(offered(3, 0, 1, 0)).toHaveLength(4);
});

test.each<[plan: string, max: number, size: number, team: boolean, fill: boolean, ...sides: Side[]]>([
  ['A팀 2명 · B팀 1명 · 빈자리는 AI가 채워요', 4, 2, true, true, 0, 1, 0],
  ['4명이 두 팀으로 겨뤄요', 4, 2, true, true, 0, 1, 0, 1],
  ['6명이 두 팀으로 겨뤄요', 6, 3, true, true, 0, 0, 0, 1, 1, 1],
  ['2명 + AI 1명으로 시작해요', 3, 2, false, true, 0, 0],
  ['모두 모였어요. 시작하기를 누르세요', 2, 2, false, true, 0, 0],
  ['3명이 다 모이지 않아도 지금 시작할 수 있어요', 3, 2, false, false, 0, 0],
])('the host reads: %s', (plan, max, size, team, fill, ...sides) => {
  expect(partyPlan(sides.length, max, { ...room(...sides), opt: { team, fill } }, size)).toBe(plan);
});

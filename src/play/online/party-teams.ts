import type { Side } from '../../base/terms.ts';
import type { PartyRoom } from '../../net/wire.ts';

// Team arithmetic for party rooms. AI players fill a side that is short of people.

type Members = Pick<PartyRoom, 'members'>;
export interface Split {
  readonly sides: readonly Side[];
  /** The names on either side. */
  readonly teams: readonly [readonly string[], readonly string[]];
  readonly current: boolean;
}

/** A member without a side is on team A. */
export const sideOf = (member?: { readonly side?: Side }): Side => member?.side ?? 0;

/** Every way to split the members into two teams. The first member is always on side A, so no split repeats. */
export function teamSplits({ members }: Members, size = 2): Split[] {
  const ways = Array.from({ length: 2 ** (members.length - 1) }, (_, way) =>
    members.map((_, i): Side => (i > 0 && (way >> (i - 1)) & 1 ? 1 : 0)),
  );
  const on = (sides: readonly Side[], side: Side) =>
    members.filter((_, i) => sides[i] === side).map(({ nick }) => nick);
  return ways
    .map((sides) => ({ sides, teams: [on(sides, 0), on(sides, 1)] as const }))
    .filter(({ teams }) => teams.every((team) => team.length <= size))
    .map((split) => ({ ...split, current: isCurrent(members, split.sides) }));
}

/** True if `sides` is the current split or its mirror image. */
function isCurrent(members: Members['members'], sides: readonly Side[]): boolean {
  const same = members.filter((member, i) => sideOf(member) === sides[i]).length;
  return same === members.length || same === 0;
}

/** The line that tells the host how the round would start now. */
export function partyPlan(
  n: number,
  max: number,
  { members, opt }: Members & Pick<PartyRoom, 'opt'>,
  size = 2,
): string {
  if (opt.team) {
    const a = members.filter((member) => sideOf(member) === 0).length;
    if (n < 2 * size) return `A팀 ${a}명 · B팀 ${n - a}명 · 빈자리는 AI가 채워요`;
    return `${size > 2 ? 6 : 4}명이 두 팀으로 겨뤄요`;
  }
  if (opt.fill && n < max) return `${n}명 + AI ${max - n}명으로 시작해요`;
  return n >= max ? '모두 모였어요. 시작하기를 누르세요' : `${max}명이 다 모이지 않아도 지금 시작할 수 있어요`;
}

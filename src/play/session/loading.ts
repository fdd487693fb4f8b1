import { Auth } from '../../account/auth.ts';
import { challengeQuery } from '../../base/route.ts';
import { type Demand, demand } from '../../offline/demand.ts';
import type { OpenOptions } from './state.ts';

const TEXTS = { slow: '게임을 불러오는 중…', offline: '게임을 불러오지 못했어요. 인터넷 연결을 확인해 주세요' };

/**
 * For the code of an online match. Against a person the server keeps a dropped player's seat for 60 s, so nothing else may
 * take its place.
 */
export const FOR_MATCH: Demand = { outlivesTab: true, blocksFor: 60_000, patience: 45_000 };

/** Runs `fn` once `load` has fetched the code, unless the demand was dropped or the account changed meanwhile. */
export async function whenLoaded<T>(load: () => Promise<T>, options: Demand, fn: (loaded: T) => void): Promise<void> {
  const uid = Auth.user?.id;
  const loaded = await demand(load, { ...TEXTS, ...options });
  if (loaded !== null && uid === Auth.user?.id) fn(loaded);
}

/** The address that opens a game with these options. */
export function gameAddress(id: string, { auto, challenge, daily, level }: OpenOptions): string {
  if (daily) return '/play/daily';
  const query = challenge ? challengeQuery(challenge) : level ? `&lv=${level}` : '';
  return `/play/${id}${auto ? `?go=1${query}` : ''}`;
}

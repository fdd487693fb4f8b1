import { dots } from '../../games/dots/party.ts';
import { splash } from '../../games/splash/party.ts';
import { yut } from '../../games/yut/party.ts';
import type { PartyRules, RealtimePartyRules } from '../../kits/party/rules.ts';

/** The rules of every turn-based party game, by game id. */
export const PARTY: Readonly<Partial<Record<string, PartyRules>>> = {
  dots,
  yut,
};

/** The rules of every real-time party game, by game id. */
export const REALTIME_PARTY: Readonly<Partial<Record<string, RealtimePartyRules>>> = {
  splash,
};

import { airhockey } from '../../games/airhockey/realtime.ts';
import { pong } from '../../games/pong/realtime.ts';
import type { RealtimeRules } from '../../kits/realtime/rules.ts';

/** The rules of every real-time 1:1 game, by game id. The server simulates online matches with them. */
export const REALTIME: Readonly<Partial<Record<string, RealtimeRules>>> = {
  airhockey,
  pong,
};

import { airhockey } from '../../games/airhockey/duel.ts';
import type { DuelRules } from '../../kits/realtime/rules.ts';

export const DUEL: Readonly<Partial<Record<string, DuelRules>>> = { airhockey };

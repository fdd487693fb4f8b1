import type { RoundResult } from '../engine/e.ts';
import { exit } from './round.ts';

/** The result of a 1:1 match with a person. */
export function showOnlineResult(_result: RoundResult): void {
  exit();
}

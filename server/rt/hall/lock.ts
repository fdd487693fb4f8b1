import type { Player } from './player.ts';
import { TEXT } from './texts.ts';

const MAX_FAILURES = 5;
const BLOCK_MS = 60_000;

/** A room's password check. Failures count per address, so a new socket does not lift the block. */
export function roomLock(pw: string | null, now: () => number) {
  const failures = new Map<string, { readonly times: number; readonly at: number }>();
  return {
    locked: pw !== null,
    /** Returns why the player cannot enter, or null. */
    refusal({ address }: Player, tried: string | null): string | null {
      if (pw === null) return null;
      const last = failures.get(address);
      const recent = last && now() - last.at < BLOCK_MS ? last.times : 0;
      if (recent >= MAX_FAILURES) return TEXT.slow;
      if (tried === pw) return null;
      failures.set(address, { times: recent + 1, at: now() });
      return TEXT.password;
    },
  };
}

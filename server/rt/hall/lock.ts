import type { Player } from './player.ts';
import { TEXT } from './texts.ts';

const MAX_FAILURES = 5;
const BLOCK_MS = 60_000;

/** The password of a room. Who gets it wrong several times has to wait, also on another socket. */
export function roomLock(pw: string | null, now: () => number) {
  const failures = new Map<string, { readonly times: number; readonly at: number }>();
  return {
    locked: pw !== null,
    /** Why the player can't come in; null: he can. */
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

import type { Player } from './player.ts';
import { SAY } from './texts.ts';

const TRIES = 5;
const PAUSE = 60_000;

/** The password of a room. Who gets it wrong several times has to wait, also on another socket. */
export function lock(pw: string | null, now: () => number) {
  const wrong = new Map<string, { readonly times: number; readonly at: number }>();
  return {
    locked: pw !== null,
    /** Why the player can't come in; null: he can. */
    refusal({ address }: Player, tried: string | null): string | null {
      if (pw === null) return null;
      const last = wrong.get(address);
      const recent = last && now() - last.at < PAUSE ? last.times : 0;
      if (recent >= TRIES) return SAY.slow;
      if (tried === pw) return null;
      wrong.set(address, { times: recent + 1, at: now() });
      return SAY.password;
    },
  };
}
export type Lock = ReturnType<typeof lock>;

import { vi } from 'vitest';
import { Net } from '../net/net.ts';
import { createMatch } from '../net/realtime-match.ts';
import type { RealtimeStart } from '../net/wire.ts';

/** A real-time match against 하늘고래 without a socket. Feed it snapshots through `onMessage`, under fake timers. */
export function fakeRealtimeMatch(arena: RealtimeStart['arena']) {
  vi.spyOn(Net, 'send').mockReturnValue();
  return createMatch({ t: 'start', game: 'any', you: 0, opp: { nick: '하늘고래', cos: {} }, arena });
}

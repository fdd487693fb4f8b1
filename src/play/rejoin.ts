import { E } from '../engine/e.ts';
import { LOST, type Match, type PartyMatch, type TurnMatch } from '../net/match.ts';
import { Net } from '../net/net.ts';
import { myself } from './people.ts';
import { netRoute } from './router.ts';
import { state } from './state.ts';

const FIRST_WAIT = 400;
const WAIT = 2500;
/** With these the player has about as long as the server keeps the seat. */
const ATTEMPTS = 21;

let waiting: ReturnType<typeof setTimeout> | undefined;

const isOpen = (match: Match | null): match is TurnMatch | PartyMatch =>
  Boolean(match?.kind && match === E.online && !match.result);

/** Brings a turn or party match back whose socket dropped. */
export function reconnect(failed = 0): void {
  clearTimeout(waiting);
  const match = state.playOnline;
  if (!isOpen(match)) return;
  if (failed === ATTEMPTS) {
    match.result = LOST;
    return;
  }
  waiting = setTimeout(
    () => {
      if (!isOpen(match)) return;
      Net.handle(netRoute);
      Net.connect({ ...myself(), rk: match.rk }).catch(() => reconnect(failed + 1));
    },
    failed ? WAIT : FIRST_WAIT,
  );
}

import { $, host } from '../../base/dom.ts';
import { E } from '../../engine/e.ts';
import { LOST, type Match } from '../../net/match.ts';
import { createPartyMatch } from '../../net/party-match.ts';
import { createMatch } from '../../net/realtime-match.ts';
import { createTurnMatch } from '../../net/turn-match.ts';
import type { NetMessage, PartyStart, RealtimeStart, TurnStart } from '../../net/wire.ts';
import { toast } from '../../ui/toast.ts';
import { begin } from '../round/round.ts';
import { above, clearPartyNext, state } from '../session/state.ts';
import { startPartyNext } from './party-next.ts';

export const matchOf = (start: TurnStart | RealtimeStart): Match =>
  start.kind === 'turn' ? createTurnMatch(start) : createMatch(start);

/** Hears the server from the start of a match until its result is left. */
export function netRoute(msg: NetMessage): void {
  if (msg.t === 'pstate') state.partyRoom = msg;
  else if (msg.t === 'pstart') takeNext(msg);
  else if (!toNext(msg)) hear(msg);
}

// ── the next round of a party, which may begin while the last one is still shown ─────────────────────────────────────

function takeNext(start: PartyStart): void {
  const after = E.online;
  if (after?.kind !== 'party' || after.code !== start.code || after.game !== start.game || after.rk === start.rk)
    return;
  clearPartyNext();
  state.partyNext = { start, after, match: createPartyMatch(start) };
  if (E.state === 'over') startPartyNext(); // else the result does, once it was seen
}

const OF_PARTY: ReadonlySet<NetMessage['t']> = new Set([
  ...(['ps', 'pev', 'psync', 'presume', 'pplayers', 'pend', 'resume-fail', 'closed'] as const),
]);

/** The last round's picture stands still. Both rounds have lost a socket that closed. */
function toNext(msg: NetMessage): boolean {
  if (!state.partyNext || !OF_PARTY.has(msg.t)) return false;
  state.partyNext.match.onMessage(msg);
  return msg.t !== 'closed';
}

// ── the match, and what comes after it ───────────────────────────────────────────────────────────────────────────────

function hear(msg: NetMessage): void {
  const match = state.playOnline;
  switch (msg.t) {
    case 'start':
      if (E.state !== 'over' || !match) return;
      state.playOnline = matchOf(msg);
      begin();
      break;
    case 'rematch':
      askedAgain({ asked: true });
      break;
    case 'oppgone':
      askedAgain({ gone: '상대가 나갔어요' });
      break;
    case 'err':
      if (E.state === 'over') askedAgain({ gone: msg.m });
      else toast(msg.m, 2400);
      // Whoever is turned away at the door would come back for ever.
      if (match?.kind && match.lost) match.result = LOST;
      break;
    case 'closed':
      match?.onMessage(msg);
      if (match?.kind && !match.result && E.state === 'play') above.reconnect();
      else askedAgain({ gone: '연결이 끊겼어요' });
      break;
    default:
      match?.onMessage(msg);
  }
}

function askedAgain(news: Partial<typeof state.rm>): void {
  Object.assign(state.rm, news);
  syncRematch();
}

/** Shows the state of the rematch question on its button. */
export function syncRematch(): void {
  const button = $<HTMLButtonElement>('[data-r="rematch"]', host('result'));
  if (!button) return;
  const { asked, sent, gone } = state.rm;
  button.disabled = sent || gone !== '';
  button.classList.toggle('asked', asked && !button.disabled);
  const label = $('span', button);
  if (label) label.textContent = gone || rematchLabel(asked, sent);
}

function rematchLabel(asked: boolean, sent: boolean): string {
  if (sent) return '상대를 기다리는 중…';
  return asked ? '상대가 한 판 더 원해요! 수락' : '같은 상대와 한 판 더';
}

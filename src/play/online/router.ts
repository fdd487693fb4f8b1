import { $, host } from '../../base/dom.ts';
import { patch } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { LOST, type Match } from '../../net/match.ts';
import { createPartyMatch } from '../../net/party-match.ts';
import { createMatch } from '../../net/realtime-match.ts';
import { createTurnMatch } from '../../net/turn-match.ts';
import type { NetMessage, PartyStart, RealtimeStart, TurnStart } from '../../net/wire.ts';
import { keepFocus } from '../../ui/focus.ts';
import { toast } from '../../ui/toast.ts';
import { begin } from '../round/round.ts';
import { above, clearPartyNext, state } from '../session/state.ts';
import { startPartyNext } from './party-next.ts';

// Routes socket messages to the running match, the next party round and the rematch button.

export const matchOf = (start: TurnStart | RealtimeStart, code?: string): Match =>
  start.kind === 'turn' ? createTurnMatch(start, code) : createMatch(start);

/** The socket's handler from the start of a match until its result is closed. */
export function netRoute(msg: NetMessage): void {
  if (msg.t === 'pstate') state.partyRoom = msg;
  else if (msg.t === 'pstart') prepareNextRound(msg);
  else if (!routeToNextRound(msg)) routeToMatch(msg);
}

// ── the next round of a party, which may begin while the last one is still shown ─────────────────────────────────────

function prepareNextRound(start: PartyStart): void {
  const after = E.online;
  if (after?.kind !== 'party' || after.code !== start.code || after.game !== start.game || after.rk === start.rk)
    return;
  clearPartyNext();
  state.partyNext = { start, after, match: createPartyMatch(start) };
  if (E.state === 'over') startPartyNext(); // otherwise the result panel starts it
}

const PARTY_MESSAGES: ReadonlySet<NetMessage['t']> = new Set([
  ...(['ps', 'pev', 'psync', 'presume', 'pplayers', 'pend', 'resume-fail', 'closed'] as const),
]);

/**
 * Routes party messages to the next round while the last is still shown. Returns false for `closed`, which both rounds
 * must get.
 */
function routeToNextRound(msg: NetMessage): boolean {
  if (!state.partyNext || !PARTY_MESSAGES.has(msg.t)) return false;
  state.partyNext.match.onMessage(msg);
  return msg.t !== 'closed';
}

// ── the match, and what comes after it ───────────────────────────────────────────────────────────────────────────────

function routeToMatch(msg: NetMessage): void {
  const match = state.playOnline;
  switch (msg.t) {
    case 'start':
      if (E.state !== 'over' || !match) return;
      state.playOnline = matchOf(msg, match.kind && match.code);
      begin();
      break;
    case 'rematch':
      updateRematch({ asked: true });
      break;
    case 'oppgone':
      updateRematch({ gone: '상대가 나갔어요' });
      break;
    case 'err':
      if (E.state === 'over') updateRematch({ gone: msg.m });
      else toast(msg.m, 2400);
      // A refused rejoin ends the match here; otherwise the client would retry for ever.
      if (match?.kind && match.lost) match.result = LOST;
      break;
    case 'closed':
      match?.onMessage(msg);
      if (match?.kind && !match.result && E.state === 'play') above.reconnect();
      else updateRematch({ gone: '연결이 끊겼어요' });
      break;
    default:
      match?.onMessage(msg);
  }
}

function updateRematch(changes: Partial<typeof state.rm>): void {
  patch(state.rm, changes);
  syncRematch();
}

/** Updates the rematch button from `state.rm`. */
export function syncRematch(): void {
  const button = $<HTMLButtonElement>('[data-r="rematch"]', host('result'));
  if (!button) return;
  const { asked, sent, gone } = state.rm;
  keepFocus(button, () => {
    button.disabled = sent || gone !== '';
  });
  button.classList.toggle('asked', asked && !button.disabled);
  const label = $('span', button);
  if (label) label.textContent = gone || rematchLabel(asked, sent);
}

function rematchLabel(asked: boolean, sent: boolean): string {
  if (sent) return '상대를 기다리는 중…';
  return asked ? '상대가 한 판 더 원해요! 수락' : '같은 상대와 한 판 더';
}

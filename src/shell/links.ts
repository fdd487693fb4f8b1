// Opens what an address or a link from the Android shell names: a game, a challenge, a room or a garden invite.
import { Auth } from '../account/auth.ts';
import { keepRef, refFromUrl } from '../account/referral.ts';
import { AUTH_MODE } from '../base/auth-mode.ts';
import { $, host } from '../base/dom.ts';
import { onAppEvent } from '../base/events.ts';
import { isWeb } from '../base/native.ts';
import { challengeFrom, clearGameUrl, linkFrom, playIdFromUrl, type RoomLink } from '../base/route.ts';
import { byId, levelsOf } from '../catalogue/index.ts';
import { close3D } from '../garden/gate.ts';
import type { Demand } from '../offline/demand.ts';
import { openDaily, openGame, openRoomLink, reopenMatch, reopenRoom } from '../play/gate.ts';
import { hideAuth } from '../signin/gate.ts';
import { INVITE_MARK, inviteFrom, inviteUrl } from '../social/invite-link.ts';
import { showInviteWhenSafe } from './notify.ts';

/** A link that arrived while nobody was signed in. A later link replaces it. */
let waiting: RoomLink | null = null;

/** A stored login that has run out is noticed within this time after a link has been followed. */
const RECENT_MS = 30_000;
let recent: { readonly url: string; readonly at: number } | null = null;
function remember(url: string): void {
  recent = { url, at: Date.now() };
}

export function followLinks(): void {
  if (AUTH_MODE) return; // the fragment belongs to the address that the sign-in returns to
  onAppEvent('qm:openurl', (url) => {
    if (Auth.user) remember(url);
    takeUrl(url);
  });
  onAppEvent('qm:lang', keepRecentLink);
  hashInvite();
  addEventListener('hashchange', () => {
    hashInvite();
    const link = hashRoom();
    if (link) openLink(link);
  });
  Auth.onChange((user) => {
    if (!user || !waiting) return;
    const link = waiting;
    waiting = null;
    setTimeout(() => openLink(link), 400);
  });
}

/**
 * Called when the login is gone, and before a reload in another language. A link that has just been followed opens again
 * after it.
 */
export function keepRecentLink(): void {
  const link = recent;
  recent = null;
  if (!link || Date.now() - link.at > RECENT_MS) return;
  if (isWeb) history.replaceState(history.state, '', link.url);
  else takeUrl(link.url);
}

/** Takes the fragment out of the address bar, so that it is not reloaded, copied or read by an ad's script. */
function dropFragment(): void {
  remember(location.href);
  history.replaceState(history.state, '', location.pathname + location.search); // the state holds the back guard's mark
}

function hashInvite(): void {
  const { hash } = location;
  if (!hash.startsWith(INVITE_MARK)) return;
  dropFragment();
  takeInvite(inviteUrl(hash.slice(INVITE_MARK.length)));
}

/** Takes a room out of the address. Returns null if it names none. */
function hashRoom(): RoomLink | null {
  const link = linkFrom(location.href);
  if (!link?.room && !link?.party) return null;
  dropFragment();
  return link;
}

function takeUrl(url: string): void {
  takeInvite(url);
  takeLink(url);
}

function takeInvite(url: string): void {
  const invite = inviteFrom(url);
  if (invite) showInviteWhenSafe(invite);
}

function takeLink(url: string): void {
  const ref = refFromUrl(url);
  if (ref) keepRef(ref);
  const link = linkFrom(url);
  if (link) openLink(link);
}

/** First closes what would cover the game: a match that starts unseen is lost on time. The update lock cannot close. */
function openLink(link: RoomLink): void {
  if (!byId(link.game) || $('#updGate')) return;
  if (!Auth.user) {
    waiting = link;
    return;
  }
  close3D();
  if (!host('auth').hidden) hideAuth();
  void openRoomLink(link);
}

/** The line that brought the page may be gone for a moment, and the player has nothing to press again. */
const AT_START: Demand = { patience: 20_000 };

/** Opens what the page's address names. Called once, after the login is restored. */
export function actOnAddress(): void {
  const room = hashRoom();
  if (reopenMatch(room)) return;
  const id = playIdFromUrl();
  const challenge = challengeFrom(location.href);
  if (challenge) remember(location.href);
  const query = new URLSearchParams(location.search);
  const auto = query.get('go') === '1' || Boolean(challenge);
  if (!room && !auto && reopenRoom(id, AT_START)) return;
  if (!id) return;
  const game = byId(id);
  if (Auth.user && id === 'daily') void openDaily(AT_START);
  else if (Auth.user && game) {
    const level = levelsOf(game).find((one) => one.id === query.get('lv'))?.id;
    void (room ? openRoomLink(room, AT_START) : openGame(id, { auto, challenge, level }, AT_START));
  } else clearGameUrl();
}

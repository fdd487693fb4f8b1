// Opens what an address or a link from the Android shell names: a game, a challenge, a room or a garden invite.
import { Auth } from '../account/auth.ts';
import { keepRef, refFromUrl } from '../account/referral.ts';
import { onAppEvent } from '../base/events.ts';
import { challengeFrom, clearGameUrl, linkFrom, playIdFromUrl, type RoomLink } from '../base/route.ts';
import { byId } from '../catalogue/index.ts';
import { openDaily, openGame, openRoomLink, reopenMatch } from '../play/gate.ts';
import { INVITE_MARK, inviteFrom, inviteUrl } from '../social/invite-link.ts';
import { showInviteWhenSafe } from './notify.ts';

/** A link that arrived while nobody was signed in. A later link replaces it. */
let waiting: RoomLink | null = null;

export function followLinks(): void {
  onAppEvent('qm:openurl', (url) => {
    takeInvite(url);
    takeLink(url);
  });
  hashInvite();
  addEventListener('hashchange', hashInvite);
  Auth.onChange((user) => {
    if (!user || !waiting) return;
    const link = waiting;
    waiting = null;
    setTimeout(() => openRoomLink(link), 400);
  });
}

/** Takes an invite out of the address bar at once, so that it is not reloaded, copied or read by an ad's script. */
function hashInvite(): void {
  const { hash, pathname, search } = location;
  if (!hash.startsWith(INVITE_MARK)) return;
  history.replaceState(history.state, '', pathname + search); // the state holds the back guard's mark
  takeInvite(inviteUrl(hash.slice(INVITE_MARK.length)));
}

function takeInvite(url: string): void {
  const invite = inviteFrom(url);
  if (invite) showInviteWhenSafe(invite);
}

function takeLink(url: string): void {
  const ref = refFromUrl(url);
  if (ref) keepRef(ref);
  const link = linkFrom(url);
  if (!link || !byId(link.game)) return;
  if (Auth.user) void openRoomLink(link);
  else waiting = link;
}

/** Opens what the page's address names. Called once, after the login is restored. */
export function actOnAddress(): void {
  if (reopenMatch()) return;
  const id = playIdFromUrl();
  const link = linkFrom(location.href);
  const challenge = challengeFrom(location.href);
  const auto = new URLSearchParams(location.search).get('go') === '1' || Boolean(challenge);
  const room = Boolean(link?.room || link?.party);
  if (room) history.replaceState(history.state, '', location.pathname + location.search);
  if (!id) return;
  if (Auth.user && id === 'daily') void openDaily();
  else if (Auth.user && byId(id)) void (room && link ? openRoomLink(link) : openGame(id, { auto, challenge }));
  else clearGameUrl();
}

// The form of a garden's invite link. Its secret stands in the fragment, which browsers never send to a server.

import { urlOf } from '../base/route.ts';
import { SITE } from '../base/share.ts';

export const INVITE_MARK = '#invite=';

export const inviteUrl = (invite: string): string => `${SITE}/visit/${INVITE_MARK}${invite}`;

/** The invite in an address's fragment; null unless the fragment is exactly that. */
export const inviteIn = (fragment: string): string | null => /^#invite=([\w-]{22})$/.exec(fragment)?.[1] ?? null;

/** The invite in a link to the service's visit page; null for any other text. */
export function inviteFrom(text: string): string | null {
  const url = urlOf(text);
  const isOnSite = url && [SITE, SITE.replace('//', '//www.')].includes(url.origin);
  return isOnSite && /^\/visit\/?$/.test(url.pathname) ? inviteIn(url.hash) : null;
}

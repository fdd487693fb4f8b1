import { mustOmitCookie } from '../../account/ask.ts';
import { Auth } from '../../account/auth.ts';
import { html, type Markup } from '../../base/html.ts';
import type { Outcome } from '../../base/terms.ts';
import type { Person } from '../../net/wire.ts';
import { avatar, myCos, nameHTML } from '../../wallet/cosmetics.ts';

// Markup for players: an avatar with its name, and two of them face to face.

/** The player's name and cosmetics, as sent to others. An empty token makes the server ignore the cookie. */
export const myself = (): Person & { readonly tok?: string } => ({
  nick: Auth.user?.nick ?? '',
  cos: myCos(),
  tok: mustOmitCookie(Auth.user?.id) ? '' : undefined,
});

export const face = ({ nick, cos }: Person, size: number): Markup =>
  html`<span class="face">${avatar(nick, cos, size)}<b>${nameHTML(nick, cos)}</b></span>`;

/** The player and the opponent, with a word or a score between them. */
export const faceOff = (opponent: Person, size: number, between: string, outcome?: Outcome): Markup =>
  html`<div class="face-off ${outcome}">${face(myself(), size)}<strong class="num">${between}</strong>${face(opponent, size)}</div>`;

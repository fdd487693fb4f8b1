// The member's own referral code and status, and links that carry the code. An incoming code is in account/referral.ts.

import { ask, type Login, memberLogin } from '../account/ask.ts';
import { Auth } from '../account/auth.ts';
import { cleanRef } from '../base/ref-code.ts';
import { SITE } from '../base/share.ts';
import { storage } from '../base/store.ts';
import { sleep } from '../base/util.ts';
import type { InviteStatus } from '../net/routes.ts';

/** How long a link waits for a code that is not stored yet. */
const CODE_WAIT_MS = 2500;

let inFlight: (Login & { readonly status: Promise<InviteStatus | null> }) | null = null;

export const inviteLink = (code: string): string => `${SITE}/?r=${code}`;

/** Returns the member's stored code. Without one, returns null and fetches it for the next call. */
export function myRefCode(): string | null {
  const login = memberLogin();
  const code = login && storedCode(login.uid);
  if (!code) loadInvite().catch(() => {});
  return code;
}

/**
 * Fetches the member's referral status, and stores the code. Concurrent calls of one login share a request. Returns null
 * for a guest, and if the login has changed meanwhile. Throws an `ApiError` on failure.
 */
export async function loadInvite(): Promise<InviteStatus | null> {
  const login = memberLogin();
  if (!login) return null;
  if (inFlight?.uid === login.uid && inFlight.tok === login.tok) return inFlight.status;
  const request = { ...login, status: fetchStatus(login) };
  inFlight = request;
  return request.status.finally(() => {
    if (inFlight === request) inFlight = null;
  });
}

async function fetchStatus(login: Login): Promise<InviteStatus | null> {
  const answer = await ask(login, 'GET /invite', {});
  if (!answer.mine) return null;
  if (!answer.ok) throw answer.error;
  if (answer.reply.code) storage.write(keyOf(login.uid), answer.reply.code);
  return answer.reply;
}

/** Adds the member's code to `address` as the parameter `r`. `ref` says whether it did. Never throws. */
export async function refLink(address: string): Promise<{ url: string; ref: boolean }> {
  const uid = memberLogin()?.uid;
  if (uid && !storedCode(uid)) await Promise.race([loadInvite().catch(() => {}), sleep(CODE_WAIT_MS)]);
  const code = uid && Auth.is(uid) && storedCode(uid);
  if (!code) return { url: address, ref: false };
  const url = new URL(address);
  url.searchParams.set('r', code);
  return { url: url.href, ref: true };
}

const keyOf = (uid: string) => `qm.ref.mine.${uid}`;
const storedCode = (uid: string) => cleanRef(String(storage.read(keyOf(uid), '')));

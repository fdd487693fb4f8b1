import { isWeb } from './native.ts';

// Unit tests in Node have no `location`.
const { pathname = '', search = '' }: Partial<Location> = globalThis.location ?? {};

/** True in the sign-in document, which uses no stored login and runs no ads. */
export const AUTH_MODE = isWeb && (pathname.endsWith('/auth.html') || Boolean(new URLSearchParams(search).get('auth')));

/**
 * True in the sign-in document if nobody was signed in when it was opened, not even as a guest, as after a sign-out: its
 * address then names the welcome screen.
 */
export const AFTER_SIGN_OUT = new URLSearchParams(search).get('auth') === '1';

import { cleanRef } from '../base/ref-code.ts';
import { isOurs, urlOf } from '../base/route.ts';
import { fields, storage } from '../base/store.ts';
import { DAY } from '../base/util.ts';

// The referral code from an invitation link, stored on the device until the visitor signs up.

const KEY = 'qm.ref';
const MAX_AGE_MS = 30 * DAY;

export function refFromUrl(address: string): string | null {
  const url = urlOf(address);
  return url && isOurs(url.hostname) ? cleanRef(url.searchParams.get('r')) : null;
}

/** Stores a valid code. It replaces any earlier code, and restarts the 30 days. */
export function keepRef(text?: string | null): string | null {
  const c = cleanRef(text);
  if (c) storage.write(KEY, { c, at: Date.now() });
  return c;
}

export function pendingRef(): string | null {
  const { c, at } = fields(storage.read(KEY, null));
  return typeof c === 'string' && typeof at === 'number' && Date.now() - at < MAX_AGE_MS ? cleanRef(c) : null;
}

export const clearRef = (): void => storage.remove(KEY);

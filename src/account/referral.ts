import { isOurs, urlOf } from '../base/route.ts';
import { fields, storage } from '../base/store.ts';
import { DAY } from '../base/util.ts';

// The friend's code that a visitor came with. It waits on the device for a sign-up.

const KEY = 'qm.ref';
const KEPT_MS = 30 * DAY;

/** A typed or linked code as the server knows it: seven characters, none that is easily taken for another. */
export function cleanRef(text?: string | null): string | null {
  const code = (text ?? '').toUpperCase().replace(/[\s-]/g, '');
  return /^[A-HJ-NP-Z2-9]{7}$/.test(code) ? code : null;
}

export function refFromUrl(address: string): string | null {
  const url = urlOf(address);
  return url && isOurs(url.hostname) ? cleanRef(url.searchParams.get('r')) : null;
}

/** The last link followed wins, and its days begin anew. */
export function keepRef(text?: string | null): string | null {
  const c = cleanRef(text);
  if (c) storage.write(KEY, { c, at: Date.now() });
  return c;
}

export function pendingRef(): string | null {
  const { c, at } = fields(storage.read(KEY, null));
  return typeof c === 'string' && typeof at === 'number' && Date.now() - at < KEPT_MS ? cleanRef(c) : null;
}

export const clearRef = (): void => storage.remove(KEY);

import { fields, storage } from '../base/store.ts';
import { markMove, runMove } from './migration.ts';
import { Stats } from './stats.ts';

// Legacy accounts: earlier versions kept accounts on the device only. Each moves to the server at its next sign-in.

export interface LegacyAccount {
  readonly id: string;
  readonly nick: string;
  readonly salt: string;
  readonly hash: string;
}

const KEY = 'qm.users';
const stored = () => fields(storage.read(KEY, null));
const keyOf = (email: string): string => email.trim().toLowerCase();

export const hasLegacyAccounts = (): boolean => Object.keys(stored()).some(accountOf);

function accountOf(email: string): LegacyAccount | null {
  const { id, nick, salt, hash } = fields(stored()[keyOf(email)]);
  const whole = [id, nick, salt, hash].every((text) => typeof text === 'string');
  return whole ? ({ id, nick, salt, hash } as LegacyAccount) : null;
}

/** The legacy account under this e-mail, if the password matches. */
export async function legacyMatch(email: string, password: string): Promise<LegacyAccount | null> {
  const old = accountOf(email);
  return old && (await legacyHash(password, old.salt)) === old.hash ? old : null;
}

/** Moves the records of this e-mail's legacy account, if any, into the server account. */
export function adoptLegacy(email: string, newId: string): void {
  const old = accountOf(email);
  if (!old) return;
  if (!markMove(old.id, newId)) return void Stats.migrate(old.id, newId);
  if (runMove(newId) === 'fail') return;
  const { [keyOf(email)]: _moved, ...left } = stored();
  storage.write(KEY, left);
}

export async function legacyHash(password: string, salt: string): Promise<string> {
  if (!crypto.subtle) return shortHash(salt + password); // plain HTTP pages have no Web Crypto
  const bytes = (text: string) => new TextEncoder().encode(text);
  const key = await crypto.subtle.importKey('raw', bytes(password), 'PBKDF2', false, ['deriveBits']);
  const rounds = { name: 'PBKDF2', hash: 'SHA-256', salt: bytes(salt), iterations: 120_000 };
  const bits = new Uint8Array(await crypto.subtle.deriveBits(rounds, key, 256));
  return Array.from(bits, (byte) => byte.toString(16).padStart(2, '0')).join('');
}

/** FNV-1a, 5000 passes. Of a surrogate pair only the first code unit counts, as in the stored hashes. */
function shortHash(text: string): string {
  const codes = Array.from(text, (char) => char.charCodeAt(0));
  let h = 0x811c9dc5;
  for (let pass = 0; pass < 5000; pass++) for (const code of codes) h = Math.imul(h ^ code, 0x01000193);
  return `f${(h >>> 0).toString(16)}`;
}

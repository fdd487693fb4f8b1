import { createHash, randomBytes, randomInt, scrypt, timingSafeEqual } from 'node:crypto';
import { promisify } from 'node:util';

const derive = promisify<string, Buffer, number, Buffer>(scrypt);

/** Tokens and device ids are stored only as this hash, so a leaked database does not reveal them. */
export const hash = (text: string): string => createHash('sha256').update(text).digest('base64url');
export const newToken = (): string => randomBytes(32).toString('base64url');
/** The secret of a garden's invite link: 22 URL-safe characters. */
export const newInvite = (): string => randomBytes(16).toString('base64url');
/** Clients rely on the form: "u", then lower-case letters and digits. */
export const newAccountId = (): string => `u${Array.from({ length: 12 }, () => randomInt(36).toString(36)).join('')}`;

export async function hashPassword(password: string): Promise<string> {
  const salt = randomBytes(16);
  const key = await derive(password, salt, 32);
  return `${salt.toString('base64url')}.${key.toString('base64url')}`;
}
export async function verifyPassword(password: string, storedHash: string): Promise<boolean> {
  const [salt, key] = storedHash.split('.').map((part) => Buffer.from(part, 'base64url'));
  return timingSafeEqual(await derive(password, salt, key.length), key);
}

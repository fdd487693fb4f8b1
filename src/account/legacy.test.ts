import { afterEach, expect, test, vi } from 'vitest';
import { legacyHash } from './legacy.ts';

afterEach(() => vi.unstubAllGlobals());

// The expected hashes were computed independently, with another language's library.
test.each([
  ['morasol123', 'a1b2c3', '3d42d6e7630b48aa6a35d93135437e4dc574c9dfa5127e20dc4dec18e54d46bd'],
  ['비밀번호1', '소금', '1c09acb5527714ce6b17d1106ade668e5baed747fffe14d9b0b8853100366569'],
])('the password hash of old device accounts: %s', async (password, salt, hash) => {
  expect(await legacyHash(password, salt)).toBe(hash);
});

test.each([
  ['morasol123', 'a1b2c3', 'f144b60b5'],
  ['비밀번호🎮1', '소금', 'f4b682c25'],
])('on a page without encryption: %s', async (password, salt, hash) => {
  vi.stubGlobal('crypto', {});
  expect(await legacyHash(password, salt)).toBe(hash);
});

/*
 * Hashes the exact text between the script tags, so a change to that script's code needs a new
 * hash in the policy.
 */
import { createHash } from 'node:crypto';
import { expect, test } from 'vitest';
import { SECURITY_HEADERS } from '../../server/http/headers.ts';
import { lostFilesScript } from './pages.ts';

test('the policy allows the script in the head of the pages', () => {
  const hash = createHash('sha256').update(lostFilesScript()).digest('base64');
  expect(SECURITY_HEADERS['content-security-policy']).toContain(`'sha256-${hash}'`);
});

/*
 * Checks which addresses yield an invite: those with the site's origin or its www twin, the visit
 * path and a fragment that holds exactly one 22-character invite.
 */
import { expect, test, vi } from 'vitest';
import { inviteFrom, inviteUrl } from './invite-link.ts';

vi.mock('../base/share.ts', () => ({ SITE: 'https://service.test' }));

/**
 * Exactly 22 characters, with both `_` and `-` among them; some cases below drop or add one to
 * miss that length.
 */
const INVITE = 'Az09_-Az09_-Az09_-Az09';

test.each([
  [inviteUrl(INVITE), INVITE],
  [`https://www.service.test/visit?from=kakao#invite=${INVITE}`, INVITE],
  [`http://service.test/visit/#invite=${INVITE}`, null],
  [`https://service.test.evil.test/visit/#invite=${INVITE}`, null],
  [`https://service.test/visit/more#invite=${INVITE}`, null],
  [inviteUrl(INVITE.slice(1)), null],
  [inviteUrl(`${INVITE}x`), null],
  [inviteUrl(`${INVITE}&r=1`), null],
  [`/visit/#invite=${INVITE}`, null],
])('the invite in %s is %s', (url, invite) => expect(inviteFrom(url)).toBe(invite));

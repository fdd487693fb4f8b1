// The security headers of the client's files.

import { channelsOf } from '../../src/ads/channels.ts';
import { DEPLOYMENT, type Deployment } from '../../src/base/deployment.ts';

/** The hash of `this.media='all'`, the inline handler that switches on the app page's style sheets. */
const SWITCH_ON_HASH = 'sha256-MhtPZXr7+LpJUY5qtMutB+qWfQtMaPccfe7QXtCcEYc=';
/** The hash of the script in the head of the pages, src/shell/lost-files.js without its comments. */
const LOST_FILES_HASH = 'sha256-DbZw/2G1Z6stAumO++zWxcpr0/trqNT1zZ7DW/G/q08=';

/**
 * The documents that carry web ads: the app, and the pages to read. Any other keeps the strict policy, above all those
 * that see a password or an invitation (sign-in, account deletion, garden visit, admin).
 */
const PAGE_WITH_ADS = /^\/(index\.html|(en\/)?(about\.html|app\.html|(guide|read)(\/.*)?))$/;

function contentPolicy(adOrigins: readonly string[]): string {
  const allow = (directive: string) => [directive, ...adOrigins].join(' ');
  return [
    "default-src 'self'",
    allow(`script-src 'self' 'unsafe-hashes' '${SWITCH_ON_HASH}' '${LOST_FILES_HASH}'`),
    "style-src 'self' 'unsafe-inline'",
    allow("img-src 'self' data: blob:"),
    allow("frame-src 'self'"),
    allow("connect-src 'self'"),
    "worker-src 'self'",
    "object-src 'none'",
    "base-uri 'none'",
    "form-action 'self'",
    "frame-ancestors 'none'",
  ].join('; ');
}

/** The strict headers. The offline list holds their fingerprint, so changing them invalidates stored responses. */
export const SECURITY_HEADERS: Readonly<Record<string, string>> = {
  'content-security-policy': contentPolicy([]),
  'x-content-type-options': 'nosniff',
  'referrer-policy': 'strict-origin-when-cross-origin',
};

/** The headers of the file at `path`: the strict ones, widened by the ad origins for a page with ads. */
export function securityHeadersOf(path: string, deployment = DEPLOYMENT): Readonly<Record<string, string>> {
  if (!PAGE_WITH_ADS.test(path)) return SECURITY_HEADERS;
  return { ...SECURITY_HEADERS, 'content-security-policy': contentPolicy(adOriginsOf(deployment)) };
}

function adOriginsOf(deployment: Deployment): string[] {
  const { display, zones } = channelsOf(deployment);
  return [
    ...(display ? [new URL(deployment.webAdScript).origin] : []),
    ...(zones ? [deployment.zoneOrigin] : []),
    ...(display || zones ? deployment.adOrigins.split(' ').filter(Boolean) : []),
  ];
}

import type { Plugin } from 'vite';
import { channelsOf } from '../../src/ads/channels.ts';
import { type Deployment, readDeployment } from '../../src/base/deployment.ts';

const ZONES_ONLY = '# AdSense disabled (2026-11-01). Web ads are served by Adsterra.';

/** Names the account in an app id or a publisher id as a direct seller. The last field identifies the ad system. */
const sellerLine = (id: string): string => `google.com, ${/pub-\d+/.exec(id)?.[0]}, DIRECT, f08c47fec0942fa0`;

/** The lists by file name. A channel that is off has none. */
export function sellerListsOf(deployment: Deployment): Record<string, string> {
  const { app, display, zones } = channelsOf(deployment);
  return {
    ...(app && { 'app-ads.txt': `${sellerLine(deployment.adApp)}\n` }),
    ...((display || zones) && { 'ads.txt': `${display ? sellerLine(deployment.webAdClient) : ZONES_ONLY}\n` }),
  };
}

/** Writes ads.txt and app-ads.txt, which tell buyers who may sell the service's ad space. */
export function sellerLists(): Plugin {
  let lists: Record<string, string> = {};
  return {
    name: 'seller-lists',
    configResolved({ env }) {
      lists = sellerListsOf(readDeployment(env));
    },
    generateBundle() {
      for (const [fileName, source] of Object.entries(lists)) this.emitFile({ type: 'asset', fileName, source });
    },
  };
}

// Which ad channels the deployment settings switch on. The client, the server's content policy, the seller lists and
// the legal texts all ask here, so this file uses neither the DOM nor Node.

import { DEPLOYMENT, type Deployment } from '../base/deployment.ts';

export function channelsOf(settings: Deployment) {
  const { adApp, adRewarded, webAdClient, webAdScript, origin, zoneOrigin } = settings;
  const { zoneNative, zoneHome, zoneGuide, zoneMobile, zoneRail, zoneRailLeft } = settings;
  return {
    /** Ads inside the Android shell. */
    app: Boolean(adApp),
    /** Those of the shell's ads that pay points or farm time. Without them no screen offers one. */
    rewarded: Boolean(adApp && adRewarded),
    /** The display ad service of the web version. */
    display: /^ca-pub-\d{10,20}$/.test(webAdClient) && Boolean(webAdScript),
    /** The banner network of the web version. It runs only on the service's own host, so that must be set. */
    zones:
      Boolean(origin && zoneOrigin) &&
      [zoneNative, zoneHome, zoneGuide, zoneMobile, zoneRail, zoneRailLeft].some(Boolean),
  };
}

export const CHANNELS = channelsOf(DEPLOYMENT);

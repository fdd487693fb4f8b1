// Whether this page may show web ads. The first script asks here before it fetches any ad code.

import { AUTH_MODE } from '../base/auth-mode.ts';
import { ADSTERRA, HOST, WEB_ADS } from '../base/config.ts';
import { isWeb } from '../base/native.ts';
import { CHANNELS } from './channels.ts';

/** The windows that are large enough for the display rail at the right edge. ads.css repeats the query. */
export const RAIL_WINDOW = '(min-width: 1280px) and (min-height: 700px)';

const mayShowAds = isWeb && !AUTH_MODE;

/** Display units. */
export const webAdsOn = (): boolean => mayShowAds && CHANNELS.display;
/** Ads in the breaks of a game: before a revive, and on leaving a result. */
export const webH5On = (): boolean => webAdsOn() && WEB_ADS.h5;
/** Banner zones. A preview or an older address of the service gets none. */
export const adsterraOn = (): boolean =>
  mayShowAds && CHANNELS.zones && ADSTERRA.enabled && location.hostname === new URL(HOST).hostname;

export const anyWebAds = (): boolean => webAdsOn() || adsterraOn();

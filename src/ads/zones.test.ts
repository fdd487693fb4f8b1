// @vitest-environment happy-dom
// @vitest-environment-options { "settings": { "handleDisabledFileLoadingAsSuccess": true } }
import { afterEach, expect, test, vi } from 'vitest';
import { host } from '../base/dom.ts';

afterEach(() => {
  vi.unstubAllEnvs();
  vi.unstubAllGlobals();
});

/** The width of the zone that a place shows; 0 if it stays hidden. */
const zoneWidth = (place: HTMLElement) =>
  place.hidden ? 0 : Number.parseInt(place.querySelector('div')?.style.width ?? '', 10);

// The rows straddle the limits: 359 is below the mobile banner's minimum of 360, 500 is the first
// width without a guide banner, 800 the first with home's wide one.
test.each([
  [359, 0, 0],
  [360, 320, 320],
  [500, 320, 0],
  [799, 320, 0],
  [800, 728, 0],
])('a window of %i px gets a banner of %i px on home, and of %i px on a static page', async (width, home, guide) => {
  // The started flag and the zone keys live at module level, so each row imports fresh modules,
  // after the stubs are set.
  vi.resetModules();
  vi.stubGlobal('innerWidth', width);
  // Zones run only on the configured host.
  vi.stubEnv('VITE_HOST', location.origin);
  vi.stubEnv('VITE_ZONE_ORIGIN', 'https://zones.test');
  vi.stubEnv('VITE_ZONE_HOME', 'a'.repeat(32));
  vi.stubEnv('VITE_ZONE_MOBILE', 'b'.repeat(32));
  document.body.innerHTML = '<div id="home" hidden></div><div id="guide" data-adsterra="guide" hidden></div>';
  const { homeAd, initAdsterra } = await import('./zones.ts');
  initAdsterra();
  expect([homeAd(host('home')), zoneWidth(host('home')), zoneWidth(host('guide'))]).toEqual([home > 0, home, guide]);
});

// A build with every ad setting filled in, served beside a fake ad network on the loopback.

import { execFileSync, spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdirSync, mkdtempSync, rmSync } from 'node:fs';
import { createServer, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { join, resolve } from 'node:path';
import type { Page } from '@playwright/test';
import { openDb } from '../server/base/db.ts';

/**
 * Four different keys, so that a test can tell from `data-zone` whether a place has drawn its own
 * zone or that of another.
 */
export const ZONES = { home: 'a'.repeat(32), mobile: 'b'.repeat(32), rail: 'c'.repeat(32), left: 'd'.repeat(32) };
const HOOK_KEY = 'the-key-of-the-hook';

const FAKE_AD = 'display:grid;place-items:center;background:#dde;color:#223';
/** Draws a zone with the options that it finds when it runs, as the network's scripts do. */
const ZONE_SCRIPT = `{
  const { key, width, height } = atOptions;
  document.currentScript.insertAdjacentHTML('afterend', '<div data-zone="' + key + '" style="${FAKE_AD};height:100%">' + width + ' × ' + height + '</div>');
}`;
/** Fills units, or none while `fakeAds.unfilled` is stored. A break's ad stays until it is clicked. */
const DISPLAY_SCRIPT = `{
  const waiting = adsbygoogle;
  const play = (ad) => {
    ad.beforeAd();
    document.body.insertAdjacentHTML('beforeend', '<div id="fakeBreak" style="${FAKE_AD};position:fixed;inset:0;z-index:999">break</div>');
    fakeBreak.onclick = () => { fakeBreak.remove(); ad.adViewed?.(); ad.afterAd(); ad.adBreakDone(); };
  };
  const fill = (unit) => {
    unit.dataset.adStatus = localStorage['fakeAds.unfilled'] ? 'unfilled' : 'filled';
    unit.innerHTML = '<div style="${FAKE_AD};height:100%;min-height:100px">unit ' + unit.dataset.adSlot + '</div>';
  };
  const push = (request) => {
    if (request.onReady) request.onReady();
    else if (request.type === 'reward') request.beforeReward(() => play(request));
    else if (request.type === 'next') play(request);
    else fill(document.querySelector('ins.adsbygoogle:not([data-ad-status])'));
  };
  adsbygoogle = { push, loaded: true };
  waiting.forEach(push);
}`;

/**
 * Port 0 lets the system choose a free one. address() knows it only after the `listening` event.
 */
async function listen(server: Server): Promise<number> {
  await once(server.listen(0), 'listening');
  return (server.address() as AddressInfo).port;
}

/**
 * Both builds and the running server get these settings. `url` is the address the site believes to
 * be its own, and `network` the origin from which its ad scripts load.
 */
const settingsFor = (url: string, network: string) => ({
  VITE_HOST: url,
  VITE_AD_APP: 'ca-app-pub-1234567890~1',
  VITE_AD_REWARDED: 'ca-app-pub-1234567890/2',
  VITE_AD_INTERSTITIAL: 'ca-app-pub-1234567890/3',
  VITE_AD_REVIVE: 'ca-app-pub-1234567890/4',
  VITE_WEB_AD_CLIENT: 'ca-pub-1234567890',
  VITE_WEB_AD_SCRIPT: `${network}/display.js`,
  VITE_WEB_AD_BREAKS: 'on',
  VITE_WEB_AD_RAIL: '111111',
  VITE_WEB_AD_HOME: '222222',
  VITE_WEB_AD_RESULT: '333333',
  VITE_ZONE_ORIGIN: network,
  VITE_ZONE_HOME: ZONES.home,
  VITE_ZONE_MOBILE: ZONES.mobile,
  VITE_ZONE_RAIL: ZONES.rail,
  VITE_ZONE_RAIL_LEFT: ZONES.left,
});

/**
 * Starts the fake network, builds the site against its address, then starts the built server. The
 * order is fixed, because both ports go into the build. The caller has to call stop(), or both
 * servers keep running.
 */
export async function startAdSite() {
  const adServer = createServer((req, res) => {
    res.writeHead(200, { 'content-type': 'text/javascript; charset=utf-8', 'access-control-allow-origin': '*' });
    // Zones are requested under /22/; any other path gets the script for the display units and
    // breaks.
    res.end(req.url?.startsWith('/22/') ? ZONE_SCRIPT : DISPLAY_SCRIPT);
  });
  const network = `http://127.0.0.1:${await listen(adServer)}`;
  // A second server that answers nothing.
  const placeholder = createServer(); // holds a free port during the build, which has to know it
  const port = await listen(placeholder);
  const url = `http://localhost:${port}`;

  // Inside the project, so that the built server finds its packages.
  mkdirSync('test-results', { recursive: true });
  const folder = mkdtempSync(resolve('test-results/ad-site-'));
  // The same hook key reaches the server here and the page through fakeShell(), so the
  // confirmations that the page sends carry the key the server was given.
  const env = { ...process.env, ...settingsFor(url, network), PORT: String(port), AD_HOOK_KEY: HOOK_KEY };
  const build = (...args: string[]) =>
    execFileSync('node', ['node_modules/vite/bin/vite.js', 'build', '--mode', 'loopback', ...args], { env });
  build('--outDir', join(folder, 'dist'));
  // The server's build goes beside the site's, in `out`, from where it is started below.
  build('--outDir', join(folder, 'out'), '-c', 'server/vite.config.ts');

  // Closed just before the game's server starts, which listens on the same port.
  placeholder.close();
  // `DATA` is relative to the working directory, so the database lies in the `data` folder that
  // give() opens, and goes with the folder in stop().
  const game = spawn('node', ['out/main.js'], { cwd: folder, env: { ...env, DATA: 'data' } });
  // The first output of the server is taken as the sign that it is up.
  await once(game.stdout, 'data');
  return {
    url,
    network,
    /** Gives an item to the member with that nickname. */
    give(nick: string, item: string): void {
      // Opens the database a second time, beside the running server, and writes to it directly.
      // The server sends no notice of this, so a page has to load its inventory again. An unknown
      // nickname selects no account and inserts nothing.
      const db = openDb(join(folder, 'data'));
      db.run('insert into owned (account, item, n) select id, ?, 1 from accounts where nick = ?', item, nick);
      db.close();
    },
    async stop(): Promise<void> {
      adServer.close();
      game.kill();
      // The folder is deleted only after the process has ended, as it may still write to its
      // database until then.
      await once(game, 'exit');
      rmSync(folder, { recursive: true });
    },
  };
}

/** Makes `page` an Android shell whose rewarded videos end at once and are confirmed to the server. */
export const fakeShell = (page: Page) =>
  page.addInitScript((key) => {
    // The account and ticket of the ad prepared last. While nothing is prepared, showRewarded()
    // confirms nothing.
    let view: { userId: string; customData: string } | undefined;
    const AdMob = {
      initialize() {},
      prepareRewarded(options: unknown) {
        view = (options as { verification?: typeof view }).verification;
      },
      showRewarded: () =>
        view &&
        fetch('/api/ads/confirm', {
          method: 'POST',
          body: JSON.stringify({ key, uid: view.userId, tok: view.customData }),
        }),
    };
    // Kept in sessionStorage, so the login token survives a reload of the tab, as it would in a
    // device's secure storage.
    const SecureToken = {
      get: () => ({ value: sessionStorage.getItem('token') ?? '' }),
      set: (token: unknown) => sessionStorage.setItem('token', (token as { value: string }).value),
    };
    globalThis.MorasolShell = { native: true, plugins: { AdMob, SecureToken } };
  }, HOOK_KEY);

// The script of the display ad service: its loading, and the command queue through which the page talks to it.

import { WEB_ADS } from '../base/config.ts';
import { $$ } from '../base/dom.ts';
import { within } from './wait.ts';
import { webAdsOn, webH5On } from './web-switches.ts';

/** A plain list until the script arrives, which then works it off and takes over `push`. */
interface CommandQueue {
  push(request: object): unknown;
  readonly loaded?: boolean;
}
declare global {
  var adsbygoogle: CommandQueue | undefined;
  /** The two entry points of the service's placement interface, which the page has to define. */
  var adBreak: ((request: object) => unknown) | undefined;
  var adConfig: ((request: object) => unknown) | undefined;
}

const BREAKS = { preloadAdBreaks: 'on', sound: 'on' };
const BREAKS_READY_MS = 3000;
const PRESENT_SCRIPT_MS = 5000;

const queue = (): CommandQueue => (globalThis.adsbygoogle ??= [] as object[]);

/** Hands a request to the service. Returns false if its script throws. */
export function request(command: object): boolean {
  try {
    queue().push(command);
    return true;
  } catch {
    return false;
  }
}

let loading: Promise<boolean> | undefined;
/** Loads the script, once per page. Resolves to false if it is blocked or unreachable. */
export const load = (): Promise<boolean> => (loading ??= startLoading());

/** Loads the script ahead of the first ad. */
export function webAdsWarm(): void {
  if (webAdsOn()) void load();
}

function startLoading(): Promise<boolean> {
  queue();
  globalThis.adBreak = request;
  globalThis.adConfig = request;
  const present = $$<HTMLScriptElement>('script[src]').find(({ src }) => src.startsWith(WEB_ADS.script));
  return present ? adoptScript(present) : addScript();
}

/** An operator may have put the script into the page's head. */
async function adoptScript(script: HTMLScriptElement): Promise<boolean> {
  const hasLoaded = () => queue().loaded === true;
  const isReady = hasLoaded() || ((await within(PRESENT_SCRIPT_MS, arrival(script), null)) ?? hasLoaded());
  if (isReady && webH5On()) request(BREAKS);
  return isReady;
}

async function addScript(): Promise<boolean> {
  const script = document.createElement('script');
  script.async = true;
  script.crossOrigin = 'anonymous';
  script.src = `${WEB_ADS.script}?client=${encodeURIComponent(WEB_ADS.client)}`;
  script.dataset.adClient = WEB_ADS.client;
  if (WEB_ADS.test) script.dataset.adbreakTest = 'on';
  const arrived = arrival(script);
  document.head.append(script);
  if (!(await arrived)) return false;
  if (webH5On()) await within(BREAKS_READY_MS, new Promise((onReady) => request({ ...BREAKS, onReady })), null);
  return true;
}

const arrival = (script: HTMLScriptElement): Promise<boolean> =>
  new Promise((done) => {
    script.addEventListener('load', () => done(true));
    script.addEventListener('error', () => done(false));
  });

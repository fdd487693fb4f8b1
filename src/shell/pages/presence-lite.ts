// Counts the reader of a static page as online: beats and a goodbye, nothing else. Built as a plain script.

import { deviceId, randomId } from '../../net/ids.ts';
import type { PresencePing } from '../../net/routes.ts';
import { MARK, sourceOf } from '../../social/source.ts';

const ENDPOINT = '/api/presence';
const BEAT_MS = 30_000;

/** Unlike the app, a static page takes the first `from` parameter that fits, wherever it stands. */
function source(): string {
  const address = new URL(location.href);
  address.searchParams.set('from', address.searchParams.getAll('from').find((mark) => MARK.test(mark)) ?? '');
  return sourceOf(address.href);
}

function post(body: string, type: string, keepalive: boolean): void {
  fetch(ENDPOINT, { method: 'POST', body, headers: { 'content-type': type }, keepalive }).catch(() => {});
}

function start(): void {
  const sid = randomId('p');
  const wd = navigator.webdriver ? 1 : undefined;
  const ping: PresencePing = { sid, dev: deviceId(), plat: 'guide', src: source(), wd };

  function beat(): void {
    if (!document.hidden) post(JSON.stringify(ping), 'application/json', false);
  }
  function leave(): void {
    const body = JSON.stringify({ sid, bye: true } satisfies PresencePing);
    try {
      if (navigator.sendBeacon(ENDPOINT, body)) return;
    } catch {}
    post(body, 'text/plain', true);
  }

  beat();
  setInterval(beat, BEAT_MS);
  document.addEventListener('visibilitychange', () => (document.hidden ? leave() : beat()));
  addEventListener('pagehide', leave);
}

try {
  start();
} catch {} // the page works without signals

import { type ConnState, emit } from '../base/events.ts';

let network = navigator.onLine !== false;
/** Whether the server responded last time. Null before the first request, which counts as reachable. */
let server: boolean | null = null;
let lastOk = 0;
let emitted = state();

function state(): ConnState {
  if (!network) return 'offline';
  return server === false ? 'server' : 'online';
}

function emitIfChanged(): void {
  const was = emitted;
  emitted = state();
  if (emitted !== was) emit('qm:conn', { state: emitted, was });
}

/** Whether the server can be reached, judged by the latest requests. Changes are emitted as "qm:conn". */
export const Conn = {
  get state(): ConnState {
    return state();
  },
  get offline(): boolean {
    return state() !== 'online';
  },
  /** Time of the server's last response; 0 before the first. */
  get lastOk(): number {
    return lastOk;
  },
  ok(): void {
    network = true;
    server = true;
    lastOk = Date.now();
    emitIfChanged();
  },
  /** Reports a request that got no response (status 0) or a server error. */
  fail(status = 0): void {
    if (status < 500 && navigator.onLine === false) network = false;
    else server = false;
    emitIfChanged();
  },
};

addEventListener('offline', () => {
  network = false;
  emitIfChanged();
});
addEventListener('online', () => {
  network = true;
  server ||= null; // a failure while offline says nothing about the server
  emitIfChanged();
});

import { type ConnState, emit } from '../base/events.ts';

let network = navigator.onLine !== false;
/** Null: nobody has asked it yet, which counts as answering. */
let server: boolean | null = null;
let lastOk = 0;
let told = state();

function state(): ConnState {
  if (!network) return 'offline';
  return server === false ? 'server' : 'online';
}

function tell(): void {
  const was = told;
  told = state();
  if (told !== was) emit('qm:conn', { state: told, was });
}

/** Whether the server can be reached, as the last requests found it. */
export const Conn = {
  get state(): ConnState {
    return state();
  },
  get offline(): boolean {
    return state() !== 'online';
  },
  /** When the server last answered; 0 before it did. */
  get lastOk(): number {
    return lastOk;
  },
  ok(): void {
    network = true;
    server = true;
    lastOk = Date.now();
    tell();
  },
  /** A request got no answer (0), or the server answered that it is broken. */
  fail(status = 0): void {
    if (status < 500 && navigator.onLine === false) network = false;
    else server = false;
    tell();
  },
};

addEventListener('offline', () => {
  network = false;
  tell();
});
addEventListener('online', () => {
  network = true;
  server ||= null; // what failed without a network says nothing about now
  tell();
});

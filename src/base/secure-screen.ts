import { callShell } from './native.ts';

const reasons = { auth: false, online: false };
let applied: boolean | undefined;

function setReason(reason: keyof typeof reasons, on: boolean): void {
  reasons[reason] = on;
  const wanted = reasons.auth || reasons.online;
  if (wanted === applied) return;
  applied = wanted;
  void callShell('SecureScreen', 'set', { on: wanted });
}

/** Blocks screenshots and screen recording in the shell while a sign-in screen shows or the socket is open. */
export const SecureScreen = {
  auth: (shown: boolean): void => setReason('auth', shown),
  online: (open: boolean): void => setReason('online', open),
};

import { callShell } from './native.ts';

const reasons = { auth: false, online: false };
let applied: boolean | undefined;

function because(reason: keyof typeof reasons, on: boolean): void {
  reasons[reason] = on;
  const wanted = reasons.auth || reasons.online;
  if (wanted === applied) return;
  applied = wanted;
  void callShell('SecureScreen', 'set', { on: wanted });
}

/** No screenshots and no recording while a sign-in screen is shown or a match may be streamed. */
export const SecureScreen = {
  auth: (shown: boolean): void => because('auth', shown),
  online: (open: boolean): void => because('online', open),
};

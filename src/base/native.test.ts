// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from 'vitest';
import { EdgeGuard } from './edge-guard.ts';
import { onAppEvent } from './events.ts';
import { haptic, initNative, onBack, openUrl } from './native.ts';
import { SecureScreen } from './secure-screen.ts';
import { Settings } from './store.ts';

let sent: unknown[];
const record = (...told: unknown[]) => void sent.push(...told);
beforeEach(() => {
  sent = [];
  vi.useFakeTimers();
  // The shell appears only after the import, so `isNative` is already false, while `plugin` finds
  // these at each call. With no Lifecycle plugin here, back presses come from the Escape key.
  vi.stubGlobal('MorasolShell', {
    native: true,
    plugins: {
      GestureGuard: { set: record },
      SecureScreen: { set: record },
      Haptics: {
        impact: record,
        // `callShell` has to swallow this rejection; it would otherwise go unhandled, as `haptic`
        // does not wait for the call.
        notify: () => Promise.reject(new Error('an older phone')),
      },
    },
  });
});

test('a back press asks the newest handler first, and none that is gone or was added by the press', () => {
  initNative();
  const press = () => {
    sent = [];
    document.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape' }));
    return sent;
  };
  const handler = (name: string, taken: boolean) => () => {
    record(name);
    return taken;
  };
  onBack(handler('shell', true));
  const offSheet = onBack(handler('sheet', false));
  // Adds another handler during the press. `pressBack` works on a copy of the set, so "late" is
  // first asked at the next press, and then before the older ones.
  const offDialog = onBack(() => {
    onBack(handler('late', false));
    return handler('dialog', false)();
  });
  expect(press()).toEqual(['dialog', 'sheet', 'shell']);
  offDialog();
  // Removing a handler twice is harmless.
  offDialog();
  offSheet();
  expect(press()).toEqual(['late', 'shell']);
});

test('an app link that arrives twice at once is announced once', () => {
  const off = onAppEvent('qm:openurl', record);
  openUrl('a', 0);
  // 2999 ms after the first "a" is still within the 3 s. The dropped repeat does not restart that
  // time, so the "a" at 3000 is announced. An empty link never is.
  openUrl('a', 2999);
  openUrl('b', 2999);
  openUrl('a', 3000);
  openUrl('', 9000);
  off();
  expect(sent).toEqual(['a', 'b', 'a']);
});

test('haptics obey the setting, and a failing plugin does not throw', async () => {
  haptic('heavy');
  haptic('error');
  Settings.set('haptics', false);
  haptic('heavy');
  // Settings outlive a test, so the haptics are turned on again.
  Settings.set('haptics', true);
  await Promise.resolve();
  expect(sent).toEqual(['heavy']);
});

test('the edge guard follows the finger in few calls', () => {
  const band = (y: number) => ({ on: true, y, h: 200 });
  // Each row waits first and builds on the rows before it. From 100, a move of 39 sends nothing
  // even when forced, and one of 41 does. After the call at 141, the move to 300 goes out only
  // once 150 ms have passed, but the forced one to 400 goes at once.
  const steps: [y: number | null, wait: number, force: boolean, expected: unknown][] = [
    [100.4, 0, false, band(100)],
    [139, 999, true, undefined],
    [141, 0, false, band(141)],
    [300, 149, false, undefined],
    [300, 1, false, band(300)],
    [400, 0, true, band(400)],
    [null, 0, false, { on: false }],
    [null, 0, false, undefined],
    [400, 0, false, band(400)],
  ];
  for (const [y, wait, force, expected] of steps) {
    vi.advanceTimersByTime(wait);
    EdgeGuard.at(y, force);
    // `splice(0)` empties the record, so each step sees only its own calls.
    expect(sent.splice(0), `at ${y}`).toEqual(expected ? [expected] : []);
  }
});

test('the screen stays secure while either reason lasts, and only changes are sent', () => {
  // Nothing has been applied yet, so even this first "off" is sent. Later, `auth(false)` sends
  // nothing because the online reason still holds.
  SecureScreen.auth(false);
  SecureScreen.online(true);
  SecureScreen.auth(true);
  SecureScreen.auth(false);
  SecureScreen.online(false);
  expect(sent).toEqual([{ on: false }, { on: true }, { on: false }]);
});

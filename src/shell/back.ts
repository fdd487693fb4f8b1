import { exitApp, isWeb } from '../base/native.ts';
import { toast } from '../ui/toast.ts';
import { appShown, tabsBack } from './tabs.ts';

const EXIT_WINDOW_MS = 2000;
let warnedAt = Number.NEGATIVE_INFINITY;

/** The last handler of a back press. Goes back through the tabs; in the Android app, a second press then exits. */
export function shellBack(): boolean {
  if (!appShown()) return false;
  if (tabsBack()) return true;
  if (isWeb) return false;
  const now = Date.now();
  if (now - warnedAt < EXIT_WINDOW_MS) exitApp();
  else {
    warnedAt = now;
    toast('한 번 더 누르면 종료돼요');
  }
  return true;
}

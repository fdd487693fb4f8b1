import { exitApp, isWeb } from '../base/native.ts';
import { toast } from '../ui/toast.ts';
import { appShown, tabsBack } from './tabs.ts';

let warnedAt = Number.NEGATIVE_INFINITY;

/** The last to be asked about a back press: the tabs, and in the app a second press that leaves. */
export function shellBack(): boolean {
  if (!appShown()) return false;
  if (tabsBack()) return true;
  if (isWeb) return false;
  const now = Date.now();
  if (now - warnedAt < 2000) exitApp();
  else {
    warnedAt = now;
    toast('한 번 더 누르면 종료돼요');
  }
  return true;
}

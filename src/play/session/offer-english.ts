import { isWeb } from '../../base/native.ts';
import { storage } from '../../base/store.ts';
import { offerEnglish, setLang } from '../../i18n/lang.ts';
import { dialog } from '../../ui/dialog.ts';

const OFFERED_KEY = 'qm.englishOffered';

/**
 * Asks a visitor who may want English, once on this device, before a friend's link leads into a match: the link passes
 * the offers on home and on the game's sheet. Resolves to true if the page now reloads in English, at `address`.
 */
export async function switchesToEnglish(address: string): Promise<boolean> {
  if (!isWeb || !offerEnglish() || storage.read(OFFERED_KEY, 0)) return false;
  const isWanted = await dialog({
    title: 'English version available',
    body: '모라솔을 영어로 볼 수 있어요',
    ok: 'English',
    cancel: '한국어',
  });
  storage.write(OFFERED_KEY, 1);
  if (!isWanted) return false;
  history.replaceState(history.state, '', address);
  setLang('en');
  return true;
}

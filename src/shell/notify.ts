import { Auth } from '../account/auth.ts';
import { APP } from '../base/app.ts';
import { host } from '../base/dom.ts';
import { html } from '../base/html.ts';
import { openUpdatePage, popupDue, snooze, unsupported, updateInfo } from '../offline/update.ts';
import { playing } from '../play/gate.ts';
import { dialog } from '../ui/dialog.ts';
import { sheet } from '../ui/sheet.ts';

// Questions that wait for a safe moment, one at a time.

let asking = false;
export const isAsking = (): boolean => asking;

/** A guest's sign-up screen may lie over the app, which stays shown beneath it. */
const safeSpot = (): boolean =>
  !host('app').hidden && host('auth').hidden && Boolean(Auth.user) && !playing() && !sheet.isOpen() && !asking;

export async function maybeNotify(): Promise<void> {
  if (!safeSpot()) return;
  if (updateInfo() && popupDue()) await askForUpdate();
}
export const notifyIn = (ms: number): void => void setTimeout(maybeNotify, ms);

async function askForUpdate(): Promise<void> {
  const update = updateInfo();
  if (!update) return;
  const cant = unsupported();
  const below =
    update.notes.length > 0 && html`<ul class="upd-notes">${update.notes.map((n) => html`<li>${n}</li>`)}</ul>`;
  asking = true;
  const yes = await dialog(
    cant
      ? {
          title: '새 버전이 나왔어요',
          body: html`v${update.version}은 이 기기의 안드로이드 버전에서 설치할 수 없어요. 지금 앱은 계속 쓸 수 있어요.`,
          below,
          cancel: '',
        }
      : {
          title: '새로운 버전이 나왔어요',
          body: html`더 좋아진 ${APP.name} v${update.version}을 만나 보세요.`,
          below,
          ok: '업데이트',
          cancel: '나중에',
        },
  );
  asking = false;
  snooze();
  if (yes && !cant) openUpdatePage();
}

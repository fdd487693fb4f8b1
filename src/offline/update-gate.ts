import { put } from '../base/dom.ts';
import { html } from '../base/html.ts';
import { withI } from '../base/korean.ts';
import { holdFocus } from '../ui/focus.ts';
import { logo } from '../ui/icons.ts';
import { checkUpdate, onUpdate, openUpdatePage, unsupported, updateInfo, updatesItself } from './update.ts';

/** Covers the whole app until the newer build is installed. A failed check never locks anybody out. */
export function initUpdateGate(): void {
  if (!updatesItself) return;
  onUpdate(refreshGate);
  void checkUpdate();
  addEventListener('online', refreshGate);
  document.addEventListener('visibilitychange', refreshGate);
}

let releaseFocus = () => {};

function refreshGate(): void {
  document.getElementById('updGate')?.remove();
  releaseFocus();
  releaseFocus = () => {};
  const update = updateInfo();
  if (update && !unsupported(update)) lock(update.version);
}

function lock(version: string): void {
  const gate = document.createElement('dialog'); // as a modal one it makes the rest of the page inert
  gate.id = 'updGate';
  put(
    gate,
    html`${logo(72, 'lg-lock')}
      <h2>업데이트가 필요해요</h2>
      <p>새 버전 v${withI(version)} 나왔어요</p>
      <button type="button" class="btn primary wide">지금 업데이트</button>
      <small class="caption">업데이트해야 앱을 계속 쓸 수 있어요.<br>설치가 안 되면 홈페이지에서 새 APK를 받아 주세요.</small>`,
  );
  gate.querySelector('button')?.addEventListener('click', openUpdatePage);
  document.body.append(gate);
  gate.onclose = gate.showModal; // Escape closes it
  gate.showModal();
  releaseFocus = holdFocus(gate);
}

/*
 * Builds the settings screen once, when the module loads, and then redraws just the rows inside
 * it. One click listener serves the list: it reads the data-act of the pressed row and runs the
 * function that ACTS holds under that name. The on/off rows take a detour through the settings
 * store, whose change event updates the row, so a switch pressed here and one changed elsewhere
 * end in the same code.
 */
import { Auth } from '../../account/auth.ts';
import { Stats } from '../../account/stats.ts';
import { APP } from '../../base/app.ts';
import { hasContact } from '../../base/config.ts';
import { $, $$, host, pressed, put } from '../../base/dom.ts';
import { emit } from '../../base/events.ts';
import { html } from '../../base/html.ts';
import { haptic } from '../../base/native.ts';
import { Settings } from '../../base/store.ts';
import { isEn, otherLang, setLang } from '../../i18n/lang.ts';
import { showDoc } from '../../signin/doc.ts';
import { showSignup } from '../../signin/gate.ts';
import { LICENSES, PRIVACY, TERMS } from '../../signin/legal.ts';
import { sfx } from '../../ui/audio.ts';
import { dialog } from '../../ui/dialog.ts';
import { icon } from '../../ui/icons.ts';
import { toast } from '../../ui/toast.ts';
import { changePassword, deleteAccount, editNick, login, logout, logoutAll, moveGuest } from './account.ts';
import { type Act, groups, soundIcon } from './rows.ts';
import { pressVersion } from './version.ts';

const screen = host('screen-settings');
put(
  screen,
  html`<div class="settings">
    <header class="title-bar"><h1>설정</h1></header>
    <div class="settings-groups"></div>
    <footer class="caption">
      <p>${APP.name} v${APP.version}${APP.beta && ' · 테스트 버전'}</p>
      ${hasContact && html`<p>문의 ${APP.contact}</p>`}
    </footer>
  </div>`,
);
/**
 * The click listener sits on this element and not on the rows, so it survives each redraw of the
 * content.
 */
const [list] = $$('.settings-groups', screen);

/**
 * Replacing the rows drops the focused element, so its data-act is noted first and the new row of
 * the same name gets the focus. When the focus is outside the list, it is left alone.
 */
export function renderSettings(): void {
  const focused = list.contains(document.activeElement) && document.activeElement?.getAttribute('data-act');
  put(list, groups());
  if (focused) focusRow(focused);
}

const focusRow = (act: string): void => $(`[data-act="${act}"]`, list)?.focus({ preventScroll: true });

const ACTS: Readonly<Record<Act, () => unknown>> = {
  signup: showSignup,
  login,
  nick: editNick,
  email: () => toast('이메일은 변경할 수 없어요.'),
  logout,
  password: changePassword,
  logoutAll,
  moveGuest,
  sound: () => toggle('sound'),
  music: () => toggle('music'),
  haptics: () => toggle('haptics'),
  lang: switchLanguage,
  reset,
  terms: () => showDoc('이용약관', TERMS),
  privacy: () => showDoc('개인정보 처리방침', PRIVACY),
  licenses: () => showDoc('오픈소스 라이선스', LICENSES),
  version: pressVersion,
  delete: deleteAccount,
};

list.addEventListener('click', async (e) => {
  const press = pressed(e, 'data-act');
  if (!press) return;
  // The sound row is left out because toggle() plays its click after the change, under the new
  // setting.
  if (press.value !== 'sound') sfx.ui();
  // Waiting for the action means that a dialog it opened has been answered before the focus is
  // checked below.
  await ACTS[press.value as Act]();
  // If the list was redrawn under a dialog, the dialog could not return the focus to its row.
  if (document.activeElement === document.body) focusRow(press.value);
});

function toggle(setting: 'sound' | 'music' | 'haptics'): void {
  Settings.toggle(setting);
  // The buzz follows the change, so that switching haptics on can be felt at once.
  if (setting === 'haptics') haptic('medium');
  else sfx.ui();
}

// Another tab may change a setting, too. The row is updated in place, so that its switch animates.
Settings.on((setting, isOn) => {
  const row = $(`[data-act="${setting}"]`, list);
  if (row) row.ariaChecked = String(isOn);
  // The icon is replaced by position, so it has to stay the first child of the sound row.
  if (row && setting === 'sound') put(row.children[0], icon(soundIcon()));
});

async function switchLanguage(): Promise<void> {
  // The question is put in both languages, so that it can be answered by someone who cannot read
  // the current one.
  const yes = await dialog({
    title: html`<span translate="no">Language · 언어</span>`,
    body: html`<span translate="no">${isEn ? '한국어로 바꿀까요? · Switch to Korean?' : 'English로 바꿀까요? · Switch to English?'}</span>`,
    ok: isEn ? '한국어' : 'English',
  });
  if (yes) setLang(otherLang);
}

async function reset(): Promise<void> {
  const { member } = Auth;
  const yes = await dialog({
    title: '기록을 초기화할까요?',
    body: html`이 기기에 저장된 모든 게임의 최고 기록과 대결 전적이 지워져요. <b>되돌릴 수 없어요.</b>${
      member && html`<br>서버의 주간·전체 랭킹 기록과 포인트는 그대로 남아요.`
    }`,
    ok: '초기화',
    danger: true,
  });
  if (!yes) return;
  Stats.reset();
  haptic('medium');
  toast('기록을 초기화했어요.');
  // Sent after the records are cleared, so that listeners read the emptied ones.
  emit('qm:data');
}

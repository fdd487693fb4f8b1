/*
 * Builds the settings list as markup from the login, the settings and the language. `groups`
 * decides which sections appear, and each row is plain data that `row` turns into a button. The
 * button's `data-act` carries the action's name; what a press does is decided elsewhere. Login and
 * switch states are read on each call, so the list must be drawn again to show a change.
 */
import { Auth } from '../../account/auth.ts';
import { APP } from '../../base/app.ts';
import { html, type Markup } from '../../base/html.ts';
import { canVibrate } from '../../base/native.ts';
import { Settings } from '../../base/store.ts';
import { isEn } from '../../i18n/lang.ts';
import type { User } from '../../net/routes.ts';
import type { IconName } from '../../ui/icon-names.ts';
import { icon } from '../../ui/icons.ts';
import { version } from './version.ts';

// The markup of the settings list.

export type Act =
  | 'signup'
  | 'login'
  | 'nick'
  | 'email'
  | 'logout'
  | 'password'
  | 'logoutAll'
  | 'moveGuest'
  | 'sound'
  | 'music'
  | 'haptics'
  | 'lang'
  | 'reset'
  | 'terms'
  | 'privacy'
  | 'licenses'
  | 'version'
  | 'delete';

interface Row {
  /**
   * Written to `data-act`, so it is the only link between a row and its action.
   */
  readonly act: Act;
  readonly icon: IconName;
  readonly label: string;
  readonly line?: string;
  /**
   * The background of the icon, as a CSS colour.
   */
  readonly color?: string;
  readonly danger?: boolean;
  /** On the right: a switch, a value, or else an arrow. */
  readonly on?: boolean;
  /**
   * Has no effect on a row that sets `on`, since the switch takes its place.
   */
  readonly value?: string | Markup;
}

/**
 * A guest gets the rows for joining; a member gets the account's rows and, at the very end, a
 * group without a title for deleting it. `version()` is spread last, so it supplies the icon and
 * label and would override the value given before it.
 */
export const groups = (): Markup => {
  const { member } = Auth;
  return html`
    ${group('계정', member ? accountOf(member) : GUEST)}
    ${group('게임', [...switches(), LANGUAGE])}
    ${group('데이터', [RESET])}
    ${group('정보', [...DOCUMENTS, { act: 'version', value: `v${APP.version}${APP.beta ? ' 테스트' : ''}`, ...version() }])}
    ${member && group('', [DELETE])}`;
};

/**
 * Rows may be false, so that a list can hold a condition in place; such rows and an empty title
 * leave nothing behind.
 */
const group = (title: string, rows: readonly (Row | false)[]): Markup =>
  html`<section>
    ${title && html`<h2>${title}</h2>`}
    <div class="rows">${rows.map((found) => found && row(found))}</div>
  </section>`;

/**
 * `on` is compared with undefined and not tested for truth: a switch that is off has `on: false`
 * and must still be announced as a switch.
 */
const row = ({ act, icon: name, label, line, color, danger, on, value }: Row): Markup =>
  html`<button type="button" class="row ${danger && 'danger'}" data-act="${act}"
    ${on !== undefined && html`role="switch" aria-checked="${String(on)}"`}>
    <i class="row-icon" ${color && html`style="background:${color}"`}>${icon(name)}</i>
    <span>${label}${line && html`<small>${line}</small>`}</span>
    ${right(on, value)}
  </button>`;

function right(on?: boolean, value?: string | Markup): Markup {
  // Looks the same on and off in the markup; the state is carried by `aria-checked` on the button
  // around it.
  if (on !== undefined) return html`<i class="switch"></i>`;
  return value ? html`<b class="row-value">${value}</b>` : icon('chev', html`class="chev"`);
}

const GUEST: readonly Row[] = [
  {
    act: 'signup',
    icon: 'user',
    color: '#7C6CFF',
    label: '회원가입',
    line: '게스트 기록을 계정으로 옮길 수 있어요',
  },
  { act: 'login', icon: 'lock', label: '로그인', line: '이미 계정이 있다면' },
];

/** Marks a text that is never translated. */
const own = (text: string) => html`<span translate="no">${text}</span>`;

/**
 * The name and address are the player's own data, so they are kept from translation. The row for
 * moving records appears only while this device still holds some of a guest.
 */
const accountOf = ({ nick, email }: User): (Row | false)[] => [
  { act: 'nick', icon: 'edit', label: '닉네임', value: own(nick) },
  { act: 'email', icon: 'mail', label: '이메일', value: own(email) },
  { act: 'logout', icon: 'logout', label: '로그아웃' },
  { act: 'password', icon: 'lock', label: '비밀번호 바꾸기', line: '바꾸면 다른 기기에서는 로그아웃돼요' },
  {
    act: 'logoutAll',
    icon: 'logout',
    label: '모든 기기에서 로그아웃',
    line: '잃어버린 폰 · 다른 사람이 쓴 기기의 로그인을 끊어요',
  },
  Auth.hasGuestRecords() && {
    act: 'moveGuest',
    icon: 'restart',
    label: '게스트 기록 옮기기',
    line: '이 기기에 남은 게스트 기록을 이 계정에 합쳐요',
  },
];

/**
 * Reads the setting on each call, so the icon agrees with the switch beside it.
 */
export const soundIcon = (): IconName => (Settings.get('sound') ? 'sound' : 'mute');

/**
 * The row for vibration is left out where the device cannot vibrate.
 */
const switches = (): (Row | false)[] => [
  { act: 'sound', icon: soundIcon(), label: '효과음', on: Settings.get('sound') },
  {
    act: 'music',
    icon: 'music',
    label: '배경 음악',
    line: '게임마다 다른 음악 · 게임하는 동안만 나와요',
    on: Settings.get('music'),
  },
  canVibrate && {
    act: 'haptics',
    icon: 'vibrate',
    label: '진동',
    line: '타격감과 알림을 진동으로 느껴요',
    on: Settings.get('haptics'),
  },
];

/**
 * Built once when the module loads, so the name shown is that of the language at that time. It
 * stands in its own language, whatever the app's.
 */
const LANGUAGE: Row = { act: 'lang', icon: 'globe', label: '언어', value: own(isEn ? 'English' : '한국어') };
/**
 * `danger` only marks the row; asking for confirmation is up to the code that handles the press.
 */
const RESET: Row = {
  act: 'reset',
  icon: 'restart',
  label: '이 기기 기록 초기화',
  line: '이 기기에 저장된 최고 기록과 전적만 지워요',
  danger: true,
};
const DOCUMENTS: readonly Row[] = [
  { act: 'terms', icon: 'doc', label: '이용약관' },
  { act: 'privacy', icon: 'shield', label: '개인정보 처리방침' },
  { act: 'licenses', icon: 'doc', label: '오픈소스 라이선스' },
];
/**
 * Shown to members only, as `groups` leaves it out for a guest.
 */
const DELETE: Row = {
  act: 'delete',
  icon: 'trash',
  label: '회원 탈퇴',
  line: '계정과 모든 기록이 영구 삭제돼요',
  danger: true,
};

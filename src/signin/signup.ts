/*
 * Builds the sign-up screen, checks its fields as the player types and sends the request. `wire`
 * connects the drawn form: its events feed `sync`, which keeps the button disabled until the
 * required fields pass their rules and the required boxes are ticked. Submitting locks the button,
 * and `submit` checks the optional invite code, calls Auth and greets the new member. On failure
 * the form is unlocked and checked again.
 */
import { Auth } from '../account/auth.ts';
import { pendingRef } from '../account/referral.ts';
import { validate } from '../account/validate.ts';
import { APP } from '../base/app.ts';
import { $$, isForIme, pressed } from '../base/dom.ts';
import { html, type Markup } from '../base/html.ts';
import { cleanRef } from '../base/ref-code.ts';
import { sfx } from '../ui/audio.ts';
import { icon } from '../ui/icons.ts';
import { showDoc } from './doc.ts';
import { busy, EMAIL, field, formScreen, setErr, setFormErr, showFailure, textOf, wireEyes } from './form.ts';
import type { Screen } from './layer.ts';
import { PRIVACY, TERMS } from './legal.ts';
import { greetNewMember } from './new-member.ts';

export function signup(): Screen {
  const back = Auth.playsAsGuest() ? 'close' : 'welcome';
  const gain = Auth.playsAsGuest() ? '지금까지의 게스트 기록도 그대로 옮겨 드려요.' : '내 기록이 랭킹에 올라가요.';
  return {
    back,
    content: formScreen({
      back,
      title: '계정 만들기',
      lead: `🎁 가입 축하 ${APP.welcome}P · ${gain}`,
      fields: html`${fields()}${consents()}`,
      submit: '가입하기',
      foot: html`이미 계정이 있나요? <button type="button" class="link" data-way="login">로그인</button>`,
    }),
    wire,
  };
}

/**
 * The class `auth-fields` is where layer.ts looks for changed inputs before a back press leaves.
 * An invite code filled in through the `value` attribute is also the input's default value, so it
 * does not count as something the player wrote.
 */
const fields = (): Markup =>
  html`<div class="auth-fields">${[
    field({
      name: 'nick',
      label: '닉네임 (랭킹에 공개돼요)',
      type: 'text',
      placeholder: '2~12자 (한글, 영문, 숫자)',
      autocomplete: 'nickname',
    }),
    field(EMAIL),
    field({
      name: 'password',
      label: '비밀번호',
      type: 'password',
      placeholder: '영문+숫자 8자 이상',
      autocomplete: 'new-password',
    }),
    field({
      name: 'password2',
      label: '비밀번호 확인',
      type: 'password',
      placeholder: '한 번 더 입력',
      autocomplete: 'new-password',
    }),
    field({
      name: 'ref',
      label: '친구 초대 코드 (선택)',
      type: 'text',
      placeholder: '7자리 · 없으면 비워 두세요',
      autocomplete: 'off',
      more: html`value="${pendingRef()}" autocapitalize="characters" maxlength="9"`,
    }),
  ]}</div>`;

const DOCS = {
  terms: { title: '이용약관', text: TERMS },
  privacy: { title: '개인정보 처리방침', text: PRIVACY },
} as const;
const link = (doc: keyof typeof DOCS) =>
  html`<button type="button" class="link" data-doc="${doc}">${DOCS[doc].title}</button>`;

/**
 * The text is a paragraph that names the box by its id, not a label, so a press on a document's
 * link does not tick the box.
 */
const consent = (name: string, text: Markup): Markup => html`
  <div class="consent">
    <input type="checkbox" name="${name}" aria-labelledby="c-${name}">
    <i>${icon('check')}</i>
    <p id="c-${name}">${text}</p>
  </div>`;
const consents = (): Markup => html`
  <div class="consents">
    ${consent('all', html`<b>모두 동의합니다</b>`)}
    ${consent('age', html`[필수] 만 14세 이상입니다`)}
    ${consent('terms', html`[필수] ${link('terms')}에 동의합니다`)}
    ${consent('privacy', html`[필수] ${link('privacy')}에 동의합니다`)}
  </div>`;

/** The checks of the required fields, by name. Each returns an error message, or ''. */
const RULES: Readonly<Record<string, (form: HTMLFormElement) => string>> = {
  nick: (form) => validate.nick(textOf(form, 'nick').normalize()), // some pasted Hangul has its syllables in parts
  email: (form) => validate.email(textOf(form, 'email')),
  password: (form) => validate.password(textOf(form, 'password')),
  password2(form) {
    const again = textOf(form, 'password2');
    if (!again) return '비밀번호를 한 번 더 입력해 주세요.';
    return again === textOf(form, 'password') ? '' : '비밀번호가 서로 달라요.';
  },
};

function wire(form: HTMLFormElement): void {
  const [button] = $$<HTMLButtonElement>('.primary', form);
  // Relies on the order in `consents`: the box for all comes first, the required ones after it.
  const [all, ...required] = $$<HTMLInputElement>('.consent input', form);
  // In page order, so `missing` finds the topmost. The invite code has no rule and never counts as
  // missing.
  const inputs = [...$$<HTMLInputElement>('.field input', form), ...required];
  const touched = new Set<string>();

  /** The first input that is invalid or unchecked. */
  const missing = () => inputs.find((el) => (required.includes(el) ? !el.checked : RULES[el.name]?.(form)));
  const sync = () => {
    all.checked = required.every((box) => box.checked);
    // Typing during a request must not unlock the button.
    if (!button.classList.contains('busy')) button.disabled = missing() !== undefined;
  };
  // Locks the incomplete form at once; the layer has put back a typed e-mail before this runs.
  sync();
  wireEyes(form);

  form.addEventListener('focusout', ({ target }) => {
    const { name, value } = target as HTMLInputElement;
    if (!RULES[name]) return;
    // Noted even when empty: leaving an empty field shows no error, but from then on its input
    // events check it.
    touched.add(name);
    if (value) setErr(form, name, RULES[name](form));
  });
  form.addEventListener('input', (e) => {
    const { name, type, checked, value } = e.target as HTMLInputElement;
    if (type === 'checkbox') sfx.tap();
    // Setting `checked` from code fires no event, so `sync` below has to pick up the result.
    if (e.target === all) for (const box of required) box.checked = checked;
    // A half-written syllable is no mistake. If a keyboard reports no composition, a single letter ends the text.
    const isHalfWritten = (e as InputEvent).isComposing || /[ㄱ-ㅣ]$/.test(value);
    if (touched.has(name)) setErr(form, name, isHalfWritten ? '' : RULES[name](form));
    sync();
  });
  form.addEventListener('click', (e) => {
    const doc = DOCS[pressed(e, 'data-doc')?.value as keyof typeof DOCS];
    if (doc) showDoc(doc.title, doc.text);
  });
  // While the form is incomplete, Enter moves to the first invalid input.
  form.addEventListener('keydown', (e) => {
    const { target } = e;
    if (e.key !== 'Enter' || isForIme(e) || !button.disabled || !(target instanceof HTMLInputElement)) return;
    e.preventDefault();
    // Blurring first runs the focusout check, so a filled-in field shows its error even when it is
    // the first invalid one and gets the focus straight back.
    target.blur();
    missing()?.focus();
  });
  form.onsubmit = async (e) => {
    e.preventDefault();
    if (button.disabled) return;
    busy(button, true);
    if (await submit(form)) return;
    busy(button, false);
    // The fields may have changed during the request, so the button is judged anew after `busy`
    // enabled it.
    sync();
  };
}

/** Returns false if the player has to try again. */
async function submit(form: HTMLFormElement): Promise<boolean> {
  const [nick, email, password] = ['nick', 'email', 'password'].map((name) => textOf(form, name));
  const ref = textOf(form, 'ref').trim();
  const badRef = ref !== '' && !cleanRef(ref);
  setFormErr(form, '');
  setErr(form, 'ref', badRef ? '초대 코드는 7자리예요 (영문 대문자 · 숫자) · 없으면 비워 두세요' : '');
  if (badRef) return false;
  try {
    // Normalised in the same way as for its rule, so the nickname sent is the one checked.
    const joined = await Auth.signUp({ nick: nick.normalize(), email, password, ref });
    if (joined) greetNewMember(joined, ref !== '');
    return true;
  } catch (error) {
    if (form.isConnected) showFailure(form, error, '가입 중 문제가 생겼어요. 다시 시도해 주세요.');
    return false;
  }
}

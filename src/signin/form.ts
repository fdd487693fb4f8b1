/*
 * Renders the markup of an account form, then finds and updates its parts once it is in the page.
 * The two halves meet in names: a field called `email` gives an input `f-email` and a hint
 * `f-email-hint`, and the later helpers look these up inside the form they are given. A failed
 * request goes through `showFailure`, which puts the message under one field or under the whole
 * form. No state is kept here; what is shown lives in the elements.
 */
import { AuthError } from '../account/auth-error.ts';
import { $, $$, put } from '../base/dom.ts';
import { type Content, html, type Markup } from '../base/html.ts';
import { icon } from '../ui/icons.ts';

// Markup and helpers that the login and sign-up forms share.

interface Field {
  readonly name: string;
  readonly label: string;
  readonly type: 'text' | 'email' | 'password';
  readonly placeholder: string;
  readonly autocomplete: string;
  /** Further attributes of the input. */
  readonly more?: Markup;
}

export const EMAIL: Field = {
  name: 'email',
  label: '이메일',
  type: 'email',
  placeholder: 'mora@example.com',
  autocomplete: 'email',
  more: html`inputmode="email" autocapitalize="none"`,
};

/**
 * The eye button has to follow the input directly, since `wireEyes` takes the element before it as
 * its input. The hint is in the page from the start, empty, so that `setErr` only has to fill it
 * in.
 */
export const field = ({ name, label, type, placeholder, autocomplete, more }: Field): Markup => html`
  <div class="field">
    <label for="f-${name}">${label}</label>
    <div class="auth-input">
      <input id="f-${name}" name="${name}" type="${type}" placeholder="${placeholder}" autocomplete="${autocomplete}"
        aria-describedby="f-${name}-hint" spellcheck="false" ${more}>
      ${type === 'password' && html`<button type="button" class="icon-btn" data-eye aria-label="비밀번호 보기" aria-pressed="false">${icon('eye')}</button>`}
    </div>
    <p id="f-${name}-hint" class="hint" role="alert"></p>
  </div>`;

interface Frame {
  readonly back: string;
  readonly title: string;
  readonly lead: string;
  /**
   * Takes `false` so that a caller can pass a condition directly, as login does with `Auth.legacy
   * && movedNote(...)`.
   */
  readonly note?: Markup | false;
  readonly fields: Markup;
  readonly submit: string;
  readonly foot: Markup;
}
export const formScreen = ({ back, title, lead, note, fields, submit, foot }: Frame): Markup => html`
  <button type="button" class="icon-btn auth-back" data-way="${back}" aria-label="뒤로">${icon('back')}</button>
  <h1 tabindex="-1">${title}</h1>
  <p class="auth-lead">${lead}</p>
  ${note}
  <form novalidate>
    ${fields}
    <p class="hint" data-form-hint role="alert"></p>
    <button class="btn wide primary">${submit}</button>
  </form>
  <p class="auth-foot">${foot}</p>`;

export const movedNote = (text: Content): Markup => html`
  <div class="note-bar">${icon('info')}<div><b>계정이 서버로 옮겨졌어요</b><small>${text}</small></div></div>`;

const input = (form: HTMLFormElement, name: string) => $<HTMLInputElement>(`#f-${name}`, form);
export const textOf = (form: HTMLFormElement, name: string): string => input(form, name)?.value ?? '';

/** Shows or clears a field's error. Returns the input, or null if the form has none of that name. */
export function setErr(form: HTMLFormElement, name: string, message: string): HTMLInputElement | null {
  const el = input(form, name);
  const hint = $(`#f-${name}-hint`, form);
  if (!el || !hint) return null;
  // An empty message clears all three marks: the text, `aria-invalid` and the class `err`.
  hint.textContent = message;
  el.ariaInvalid = String(message !== '');
  el.closest('.field')?.classList.toggle('err', message !== '');
  return el;
}

export function setFormErr(form: HTMLFormElement, message: string): void {
  const hint = $('[data-form-hint]', form);
  if (hint) hint.textContent = message;
}

/** Shows an operation's error under the field that it names, else under the form. */
export function showFailure(form: HTMLFormElement, error: unknown, fallback: string): void {
  // Anything but an AuthError goes to the console, and the player sees only `fallback`.
  const known = error instanceof AuthError ? error : null;
  if (!known) console.error(error);
  // An error that names a field this form lacks, say `nick` at login, finds no input, so its
  // message goes under the form.
  const el = known && setErr(form, known.field, known.message);
  if (el) el.focus();
  else setFormErr(form, known?.message || fallback);
}

export function busy(button: HTMLButtonElement, on: boolean): void {
  button.disabled = on;
  button.classList.toggle('busy', on);
  if (!on && document.activeElement === document.body) button.focus(); // it lost the focus when it was disabled
}

export function wireEyes(form: HTMLFormElement): void {
  for (const eye of $$('[data-eye]', form)) {
    const el = eye.previousElementSibling as HTMLInputElement;
    eye.onpointerdown = (e) => e.preventDefault(); // keeps the focus, and the keyboard, in the field
    eye.onclick = () => {
      // The state after the click: an input of type `text` is readable now and is about to be
      // hidden.
      const hidden = el.type === 'text';
      el.type = hidden ? 'password' : 'text';
      eye.ariaPressed = String(!hidden);
      put(eye, icon(hidden ? 'eye' : 'eyeoff'));
    };
  }
}

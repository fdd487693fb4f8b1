import { $, host, isForIme, pressed, put } from '../base/dom.ts';
import { emit } from '../base/events.ts';
import { type Content, html, type Markup } from '../base/html.ts';
import { onBack } from '../base/native.ts';
import { sfx } from './audio.ts';
import { holdFocus } from './focus.ts';
import { forgetTap, guardSecondTap, isAskedFor, REACTION_MS, TAP_REACH, tappedPlace } from './second-tap.ts';

// The modal dialog. Only one shows at a time: a new one cancels the last.

interface Question {
  readonly title: Content;
  readonly body?: Content;
  /** Block content under the body, such as a list. */
  readonly below?: Markup | false;
  readonly ok?: string;
  /** Empty: there is no cancel button, and a tap beside the box does nothing. */
  readonly cancel?: string;
  readonly danger?: boolean;
}
interface Field {
  readonly type?: string;
  readonly autocomplete?: AutoFill;
  readonly placeholder?: string;
  readonly value?: string;
  /** Resolves to '' if the text is accepted, else to the message to show under the field. */
  readonly check?: (text: string) => Promise<string>;
}
interface Asked extends Question {
  readonly input?: Field;
  /** The label of a second answer, in place of the cancel button. */
  readonly other?: string;
}

let cancelOpen: (() => void) | null = null;

/**
 * Cancels the open dialog, as its question has settled itself. The tap that was to answer it presses nothing below, and
 * the back press that was to cancel it closes nothing there.
 */
export function withdrawDialog(): void {
  if (!cancelOpen) return;
  cancelOpen();
  guardSecondTap(Number.POSITIVE_INFINITY);
  setTimeout(
    onBack(() => true),
    REACTION_MS,
  );
}

/**
 * Resolves to false if cancelled, else to true, "other" or the entered text. The text may be empty: compare with
 * `=== false`.
 */
export function dialog(question: Question & { readonly input: Field }): Promise<string | false>;
export function dialog(question: Question & { readonly other: string }): Promise<boolean | 'other'>;
export function dialog(question: Question): Promise<boolean>;
export function dialog(question: Asked): Promise<string | boolean> {
  cancelOpen?.();
  const el = host('dialog');
  put(
    el,
    html`${box(question)}<div class="dialog-guard" ${isAskedFor() && html`style="clip-path:${tappedPlace()}"`}></div>`,
  );
  el.hidden = false;
  const releaseFocus = holdFocus(host('dlgBox'));

  return new Promise((resolve) => {
    const finish = (answer: string | boolean) => {
      cancelOpen = null;
      offBack();
      releaseFocus();
      guardSecondTap(answer === false ? 0 : TAP_REACH);
      el.hidden = true;
      el.onclick = null;
      el.replaceChildren();
      resolve(answer);
      emit('qm:dialogclosed');
    };
    const cancel = () => finish(false);
    const offBack = onBack(() => {
      forgetTap();
      cancel();
      return true;
    });
    cancelOpen = cancel;

    const field = question.input && fieldOf(question.input);
    const confirm = async () => {
      const answer = field ? await field() : true;
      if (answer !== null && cancelOpen === cancel) finish(answer);
    };
    // A press on the guard may last longer than the guard, and then click what is under it.
    const guard = $('.dialog-guard', el);
    let from: EventTarget | null | undefined;
    el.onpointerdown = ({ target }) => {
      from = target;
    };
    el.onclick = (e) => {
      if (e.detail && from === guard) return;
      const answer = pressed(e, 'data-answer')?.value;
      if (answer) sfx.ui();
      if (answer === '1') void confirm();
      if (answer === '2') finish('other');
      if (answer === '0' || (e.target === el && question.cancel !== '')) cancel();
    };
  });
}

/** Wires the input. Returns a function that resolves to its text, or to null if `check` rejects the text. */
function fieldOf({ check }: Field): () => Promise<string | null> {
  const input = host<HTMLInputElement>('dlgIn');
  const hint = host('dlgHint');
  const ok = host<HTMLButtonElement>('dlgOk');
  input.onkeydown = (e) => {
    if (e.key === 'Enter' && !isForIme(e)) ok.click();
  };
  guardSecondTap(); // a second Enter would confirm
  input.focus(); // in the press that has opened the dialog: later, an iPhone would show no keyboard
  input.select();

  const busy = (on: boolean) => {
    ok.disabled = on;
    ok.classList.toggle('busy', on);
  };
  return async () => {
    const text = input.value;
    if (!check) return text;
    busy(true);
    try {
      hint.textContent = await check(text);
    } finally {
      busy(false);
    }
    input.parentElement?.classList.toggle('err', hint.textContent !== '');
    if (!hint.textContent) return text;
    input.focus();
    return null;
  };
}

const box = ({ title, body, below, ok = '확인', cancel = '취소', other, danger, input }: Asked): Markup => html`
  <div id="dlgBox" class="dialog-box" role="alertdialog" aria-modal="true" aria-labelledby="dlgTitle">
    <h2 id="dlgTitle">${title}</h2>
    ${body && html`<p>${body}</p>`}
    ${below}
    ${
      input &&
      html`<div class="field">
        <input id="dlgIn" type="${input.type ?? 'text'}" placeholder="${input.placeholder}" value="${input.value}"
          autocomplete="${input.autocomplete ?? 'off'}" aria-labelledby="dlgTitle" aria-describedby="dlgHint">
        <p id="dlgHint" class="hint" role="alert"></p>
      </div>`
    }
    <div class="dialog-acts">
      ${(other ?? cancel) && html`<button type="button" class="btn" data-answer="${other ? 2 : 0}">${other ?? cancel}</button>`}
      <button type="button" class="btn ${danger ? 'danger' : 'primary'}" id="dlgOk" data-answer="1">${ok}</button>
    </div>
  </div>`;

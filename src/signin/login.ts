/*
 * Builds the login screen and runs its sign-in request. The layer draws the content, then calls
 * `wire`, which hands the form's submit event to `submit`. That clears old errors, locks the
 * button and waits for Auth, after which a greeting or an error is shown.
 */
import { Auth } from '../account/auth.ts';
import { isUnsaved } from '../account/session.ts';
import { $ } from '../base/dom.ts';
import { html } from '../base/html.ts';
import { withEun } from '../base/korean.ts';
import { playerName } from '../engine/names.ts';
import type { User } from '../net/routes.ts';
import { toast } from '../ui/toast.ts';
import {
  busy,
  EMAIL,
  field,
  formScreen,
  movedNote,
  setErr,
  setFormErr,
  showFailure,
  textOf,
  wireEyes,
} from './form.ts';
import type { Screen } from './layer.ts';

export function login(): Screen {
  // A guest can go back to playing, so back closes the layer; others return to the welcome screen.
  const back = Auth.playsAsGuest() ? 'close' : 'welcome';
  return {
    back,
    content: formScreen({
      back,
      title: '다시 만나서 반가워요',
      lead: '이메일로 로그인하면 랭킹, 포인트, 정원이 그대로 이어져요.',
      note: Auth.legacy && movedNote('이 기기에서 쓰던 이메일·비밀번호로 로그인하면 기록과 지갑을 그대로 옮겨 드려요.'),
      fields: html`${[
        field(EMAIL),
        field({
          name: 'password',
          label: '비밀번호',
          type: 'password',
          placeholder: '비밀번호 입력',
          autocomplete: 'current-password',
        }),
      ]}`,
      submit: '로그인',
      foot: html`계정이 없으신가요? <button type="button" class="link" data-way="signup">회원가입</button>`,
    }),
    wire(form) {
      wireEyes(form);
      form.onsubmit = (e) => {
        e.preventDefault();
        void submit(form);
      };
    },
  };
}

async function submit(form: HTMLFormElement): Promise<void> {
  const button = $<HTMLButtonElement>('.primary', form);
  // Only a running sign-in disables this button, so this stops a second one.
  if (!button || button.disabled) return;
  setErr(form, 'email', '');
  setErr(form, 'password', '');
  setFormErr(form, '');
  busy(button, true);
  try {
    const user = await Auth.signIn({ email: textOf(form, 'email'), password: textOf(form, 'password') });
    if (user && !isUnsaved()) toast(greeting(user), 3000); // the greeting would replace the warning
  } catch (error) {
    // The player has left the screen meanwhile, so there is no form to report to.
    if (!form.isConnected) return;
    busy(button, false);
    showFailure(form, error, '로그인 중 문제가 생겼어요. 다시 시도해 주세요.');
  }
}

/**
 * A moved account whose nickname changed, say from `mora` to `mora2`, gets the longer text; others
 * get the plain welcome.
 */
const greeting = ({ nick, movedFrom }: User): string =>
  movedFrom && movedFrom !== nick
    ? `계정을 옮겼어요. ${withEun(`'${playerName(movedFrom)}'`)} 이미 쓰는 닉네임이라 '${playerName(nick)}'(으)로 바꿨어요`
    : `${playerName(nick)}님, 환영해요!`;

import { Auth } from '../account/auth.ts';
import { $, $$, host, pressed, put } from '../base/dom.ts';
import { html, type Markup } from '../base/html.ts';
import { sfx } from '../ui/audio.ts';
import { dialog } from '../ui/dialog.ts';
import { toast } from '../ui/toast.ts';
import { login } from './login.ts';
import { picture } from './picture.ts';
import { signup } from './signup.ts';
import { welcome } from './welcome.ts';

// Draws the welcome, login or sign-up screen into the account layer.

/** The navigation targets of the screens. A button names one in `data-way`. */
type Ways = Readonly<Record<'welcome' | 'login' | 'signup' | 'close', () => void>>;

export interface Screen {
  readonly content: Markup;
  /** Where the back button and a back press lead. */
  readonly back?: keyof Ways;
  wire?(form: HTMLFormElement): void;
}
const SCREENS = { welcome, login, signup } satisfies Record<string, () => Screen>;
export type ScreenId = keyof typeof SCREENS;

/** Draws a screen. Returns the action for a back press, if the screen has one. */
export function draw(id: ScreenId, ways: Ways): (() => void) | undefined {
  const { content, back, wire }: Screen = SCREENS[id]();
  const layer = host('auth');
  // Draw the picture only once, so that it keeps moving across screen changes.
  if (!layer.hasChildNodes()) put(layer, html`<div class="auth-in">${picture()}<main class="auth-main"></main></div>`);
  const main = $('.auth-main', layer) ?? layer;
  const email = () => $<HTMLInputElement>('#f-email', main);
  const typed = email()?.value;
  put(main, content);
  const again = email();
  if (typed && again) again.value = typed; // the e-mail is kept when switching forms
  layer.dataset.screen = id;
  layer.hidden = false;
  host('app').inert = true; // the app may still be showing under the layer
  layer.scrollTop = 0;
  layer.onclick = (e) => {
    const way = pressed(e, 'data-way')?.value;
    if (!way) return;
    sfx.ui();
    if (way === 'guest') playAsGuest();
    else ways[way as keyof Ways]();
  };
  const form = $<HTMLFormElement>('form', main);
  if (form) wire?.(form);
  // Focus an input only with a mouse: on a phone the keyboard would cover half of the new screen.
  const first = matchMedia('(pointer: fine)').matches && $('input', main);
  (first || $('h1', main))?.focus();
  return back && (() => void mayLeave(main).then((sure) => sure && ways[back]()));
}

/** Asks before a back press discards a half-written sign-up. While the form is being sent, it cancels that unasked. */
const mayLeave = async (main: Element): Promise<boolean> =>
  !$$<HTMLInputElement>('.auth-fields input', main).some(({ value, defaultValue }) => value !== defaultValue) ||
  $('.busy', main) !== null ||
  dialog({
    title: '가입을 그만둘까요?',
    body: '적은 내용은 저장되지 않아요.',
    ok: '그만두기',
    cancel: '계속 쓰기',
  });

function playAsGuest(): void {
  Auth.guest();
  toast('게스트로 시작해요. 랭킹·포인트에 참여하려면 가입해 주세요.', 2400);
}

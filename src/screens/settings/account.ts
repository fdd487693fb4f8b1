/*
 * Asks the player in a dialog before anything about the login or the account changes, then hands
 * the change to `Auth`. Changes that need typed text run from the dialog's `check`, where
 * `attempt` turns the outcome into a string. Logging out everywhere and deleting the account share
 * `confirmWithPassword` for their second step. Plain logging out is different: it starts to save
 * the garden before it asks, and asks again if the garden is still unsaved.
 */
import { memberLogin } from '../../account/ask.ts';
import { Auth } from '../../account/auth.ts';
import { AuthError } from '../../account/auth-error.ts';
import { host } from '../../base/dom.ts';
import { emit } from '../../base/events.ts';
import { html } from '../../base/html.ts';
import { sleep } from '../../base/util.ts';
import { showLogin } from '../../signin/gate.ts';
import { dialog } from '../../ui/dialog.ts';
import { lastingToast, toast } from '../../ui/toast.ts';
import { Wallet } from '../../wallet/wallet.ts';

// The account dialogs of the settings tab. A request runs while its dialog is open, so an error shows there and the
// player can retry. The success toast does not wait for the dialog, which may have been cancelled meanwhile.

interface Request {
  /**
   * A function rather than a promise, so each retry starts a new request and `attempt` also
   * catches what it throws at once.
   */
  readonly run: () => Promise<unknown>;
  readonly done: string;
  readonly ms?: number;
  /** The message for any error other than an `AuthError`. */
  readonly failed: string;
}

/** Runs the request. Returns the error message to show under the input, or '' on success. */
async function attempt({ run, done, ms, failed }: Request): Promise<string> {
  try {
    await run();
  } catch (error) {
    // The text of an `AuthError` is shown to the player as it is, so it must be written for them.
    return error instanceof AuthError ? error.message : failed;
  }
  // Outside the `try`, so a fault in the toast is not reported as a failed request.
  toast(done, ms);
  return '';
}

export async function login(): Promise<void> {
  const yes = await dialog({
    title: '로그인할까요?',
    body: html`이 기기의 게스트 기록은 로그인한 뒤 <b>설정 › 게스트 기록 옮기기</b>에서 계정에 합칠 수 있어요.`,
    ok: '로그인',
  });
  if (yes) showLogin();
}

/**
 * The dialog's result is not needed: by the time it closes after a success, `check` has already
 * changed the name.
 */
export async function editNick(): Promise<void> {
  await dialog({
    title: '닉네임 변경',
    ok: '변경',
    input: {
      value: Auth.user?.nick,
      placeholder: '2~12자',
      check: (text) =>
        attempt({
          // `normalize` composes the text to NFC. A Hangul syllable entered as separate letters,
          // such as 한 in three code points, becomes one, so equal names compare equal and have the
          // same length.
          run: () => Auth.updateNick(text.normalize()),
          done: '닉네임을 바꿨어요.',
          failed: '변경하지 못했어요.',
        }),
    },
  });
}

/**
 * The keys are the results of `Auth.moveGuestRecords`.
 */
const MOVED = {
  done: '게스트 기록을 이 계정에 합쳤어요',
  fail: '저장 공간이 부족해 옮기지 못했어요. 공간을 비운 뒤 다시 해 주세요',
  none: '옮길 게스트 기록이 없어요',
};

export async function moveGuest(): Promise<void> {
  const yes = await dialog({
    title: '게스트 기록을 옮길까요?',
    body: html`이 기기에 남아 있는 게스트 기록(최고 기록 · 전적 · 플레이 시간)을 지금 계정에 <b>합쳐요</b>. 계정의 기록은 그대로 두고 더해요.`,
    ok: '옮기기',
  });
  if (!yes) return;
  toast(MOVED[Auth.moveGuestRecords()], 2600);
  // Sent after every result, also when nothing was moved.
  emit('qm:data');
}

/**
 * The first dialog checks only that something was typed. The current password is sent together
 * with the new one, so a mistake in it comes to light in the second dialog.
 */
export async function changePassword(): Promise<void> {
  const current = await dialog({
    title: '비밀번호 바꾸기',
    body: '먼저 지금 비밀번호를 입력해 주세요.',
    ok: '다음',
    input: {
      type: 'password',
      autocomplete: 'current-password',
      placeholder: '지금 비밀번호',
      check: async (text) => (text ? '' : '지금 비밀번호를 입력해 주세요.'),
    },
  });
  // Compared with false because the dialog returns the typed text when confirmed and false when
  // cancelled.
  if (current === false) return;
  await dialog({
    title: '새 비밀번호',
    body: html`8자 이상, 영문과 숫자를 함께 넣어 주세요.<br>바꾸면 <b>다른 기기에서는 모두 로그아웃</b>돼요.`,
    ok: '바꾸기',
    input: {
      type: 'password',
      autocomplete: 'new-password',
      placeholder: '새 비밀번호',
      check: (text) =>
        attempt({
          // The error is reworded before it reaches `attempt`, which then shows the new text under
          // the input.
          run: () => Auth.changePassword(current, text).catch(rewordWrongPassword),
          done: '비밀번호를 바꿨어요. 다른 기기에서는 로그아웃됐어요.',
          ms: 2600,
          failed: '바꾸지 못했어요. 인터넷 연결을 확인해 주세요.',
        }),
    },
  });
}
/** Rewords a wrong-password error: the current password was typed in the previous dialog. */
function rewordWrongPassword(error: unknown): never {
  // Errors about another field and errors of other kinds are thrown on unchanged, so `attempt`
  // still picks the right message for them.
  const wrong = error instanceof AuthError && error.field === 'password';
  throw wrong ? new AuthError('password', '지금 비밀번호가 일치하지 않아요. 취소한 뒤 다시 해 주세요.') : error;
}

export async function logoutAll(): Promise<void> {
  const yes = await dialog({
    title: '모든 기기에서 로그아웃할까요?',
    body: html`다른 기기(웹 · 앱)의 로그인이 모두 풀려요.<br>이 기기는 그대로 로그인돼 있어요.`,
    ok: '다음',
  });
  if (!yes) return;
  await confirmWithPassword('로그아웃', (password) => ({
    run: () => Auth.logoutAll(password),
    done: '다른 기기에서 모두 로그아웃했어요.',
    ms: 2400,
    failed: '처리하지 못했어요. 인터넷 연결을 확인해 주세요.',
  }));
}

/** Logging out waits at most this long for the garden's upload. */
const UPLOAD_WAIT_MS = 1500;

/**
 * A saved garden needs one question only. Otherwise the app waits for the upload, and if that is
 * not enough the player decides whether to leave regardless. A no to either question keeps the
 * login.
 */
export async function logout(): Promise<void> {
  const login = memberLogin();
  // Begins before the question, so the upload uses the time that the player takes to answer. The
  // limit runs from here too: after an answer that took two seconds, there is nothing left to wait
  // for. Without a member login there is no upload.
  const upload = login && Promise.race([Wallet.saveGarden(login.uid, login.tok), sleep(UPLOAD_WAIT_MS)]);
  const yes = await dialog({
    title: '로그아웃할까요?',
    body: isGardenSaved()
      ? '랭킹, 포인트, 정원은 계정에 그대로 남아 있어요.'
      : '랭킹과 포인트는 계정에 그대로 남아 있어요.',
    ok: '로그아웃',
  });
  if (!yes) return;
  if (!isGardenSaved()) await waitFor(upload);
  // Asked afresh, because the race ends in the same way for the caller whether the upload or the
  // time limit came first.
  if (!isGardenSaved() && !(await confirmUnsaved())) return;
  Auth.signOut();
  toast('로그아웃했어요.');
}

/** Blocks the app meanwhile: a round begun now would end with the login. */
async function waitFor(upload: Promise<unknown> | null): Promise<void> {
  const app = host('app');
  const hideToast = lastingToast('정원을 서버에 저장하는 중…');
  app.inert = true;
  // A null upload passes at once; otherwise the time limit in the race bounds how long the app
  // stays blocked.
  await upload;
  app.inert = false;
  hideToast();
}

/**
 * Read again at each step of `logout`, since the upload may finish while a dialog is open.
 */
const isGardenSaved = (): boolean => Wallet.gardenRev !== null || Wallet.gardenState() === 'waiting';

const confirmUnsaved = (): Promise<boolean> =>
  dialog({
    title: '그래도 로그아웃할까요?',
    body: '정원에서 바꾼 내용은 아직 이 기기에만 있어요. 여기서 다시 로그인하면 저장할 수 있어요.',
    ok: '로그아웃',
  });

export async function deleteAccount(): Promise<void> {
  const yes = await dialog({
    title: '정말 탈퇴할까요?',
    body: html`계정과 모든 전적이 <b>영구 삭제</b>되며 복구할 수 없어요.`,
    ok: '다음',
    danger: true,
  });
  if (!yes) return;
  await confirmWithPassword('탈퇴하기', (password) => ({
    run: () => Auth.deleteAccount(password),
    done: '탈퇴가 완료됐어요. 그동안 고마웠어요.',
    ms: 2400,
    failed: '탈퇴하지 못했어요.',
  }));
}

/**
 * Takes a function because the password is known only when the dialog is confirmed. The request is
 * built anew for each try with the text typed then.
 */
async function confirmWithPassword(ok: string, request: (password: string) => Request): Promise<void> {
  await dialog({
    title: '비밀번호 확인',
    body: '본인 확인을 위해 비밀번호를 입력해 주세요.',
    ok,
    danger: true,
    input: {
      type: 'password',
      autocomplete: 'current-password',
      placeholder: '비밀번호',
      // An empty input is turned away here without a request.
      check: async (text) => (text ? attempt(request(text)) : '비밀번호를 입력해 주세요.'),
    },
  });
}

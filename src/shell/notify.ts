import { Auth } from '../account/auth.ts';
import { APP } from '../base/app.ts';
import { $, host } from '../base/dom.ts';
import { html } from '../base/html.ts';
import { withEul, withEun } from '../base/korean.ts';
import { is3DOpen } from '../garden/gate.ts';
import { reportNotLoaded } from '../offline/demand.ts';
import { openUpdatePage, popupDue, snooze, unsupported, updateInfo } from '../offline/update.ts';
import { playing } from '../play/gate.ts';
import { INVITE_MARK } from '../social/invite-link.ts';
import { dialog } from '../ui/dialog.ts';
import { sheet } from '../ui/sheet.ts';
import { Wallet } from '../wallet/wallet.ts';
import { currentTab, redrawTab } from './tabs.ts';

// Shows the unprompted dialogs, such as the offer of an update: one at a time, never over a game, a sheet or
// a dialog, or under the 3D garden.

let asking = false;
/** Whether anything lies over the app. Checks #auth too, as a guest's sign-up screen covers the app without hiding it. */
export const isCovered = (): boolean =>
  playing() || sheet.isOpen() || asking || is3DOpen() || !host('auth').hidden || !host('dialog').hidden;

/** A sheet that came at a bad moment, as the function that opens it. */
let deferred: (() => void) | null = null;
/** Runs `open` at the next safe moment, in place of what waited before. */
export function whenSafe(open: () => void): void {
  deferred = open;
}

/** A garden invite that waits for a safe moment, even across a sign-out. A later one replaces it. */
let pendingInvite: string | null = null;
export function showInviteWhenSafe(invite: string): void {
  pendingInvite = invite;
  void maybeNotify();
}

export const isNoticeWaiting = (): boolean => Boolean(pendingInvite || deferred || updateInfo());

const mayInterrupt = (): boolean => !host('app').hidden && Boolean(Auth.user) && !isCovered() && !$('#updGate');

async function maybeNotify(): Promise<void> {
  if (!mayInterrupt()) return;
  if (pendingInvite) return openPendingInvite();
  if (updateInfo() && popupDue()) return askForUpdate();
  if (isConflictDue()) return askAboutConflict();
  const open = deferred;
  deferred = null;
  open?.();
}
export const notifyIn = (ms: number): void => void setTimeout(maybeNotify, ms);

/** If the sheet's code cannot be fetched, the invite keeps waiting, or goes with the offer of a reload. */
async function openPendingInvite(): Promise<void> {
  const visit = await import('../screens/visit/visit.ts').catch(() => null);
  const invite = pendingInvite;
  if (!visit && invite && (await reportNotLoaded({ offline: '', address: `/${INVITE_MARK}${invite}` }))) {
    pendingInvite = null;
  }
  if (!visit || !invite || !mayInterrupt()) return;
  pendingInvite = null;
  await visit.openInviteVisit(invite);
}

/** The revision of the other device's garden that the conflict sheet last showed. */
let conflictAsked: number | undefined;
const isConflictDue = (): boolean =>
  Wallet.conflict !== null && Wallet.conflict.rev !== conflictAsked && ['home', 'profile'].includes(currentTab());

async function askAboutConflict(): Promise<void> {
  const conflict = await import('../garden/conflict.ts').catch(() => null);
  if (!conflict || !mayInterrupt() || !isConflictDue()) return;
  conflictAsked = Wallet.conflict?.rev;
  conflict.openGardenConflict(() => redrawTab());
}

async function askForUpdate(): Promise<void> {
  const update = updateInfo();
  if (!update) return;
  const tooOld = unsupported();
  const below =
    update.notes.length > 0 && html`<ul class="upd-notes">${update.notes.map((n) => html`<li>${n}</li>`)}</ul>`;
  asking = true;
  const yes = await dialog(
    tooOld
      ? {
          title: '새 버전이 나왔어요',
          body: html`v${withEun(update.version)} 이 기기의 안드로이드 버전에서 설치할 수 없어요. 지금 앱은 계속 쓸 수 있어요.`,
          below,
          cancel: '',
        }
      : {
          title: '새로운 버전이 나왔어요',
          body: html`더 좋아진 ${APP.name} v${withEul(update.version)} 만나 보세요.`,
          below,
          ok: '업데이트',
          cancel: '나중에',
        },
  );
  asking = false;
  snooze();
  if (yes && !tooOld) openUpdatePage();
}

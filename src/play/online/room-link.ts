import { Auth } from '../../account/auth.ts';
import { APP } from '../../base/app.ts';
import { pressed } from '../../base/dom.ts';
import { html, type Markup } from '../../base/html.ts';
import { SITE, shareLink } from '../../base/share.ts';
import { storage } from '../../base/store.ts';
import type { GameDef } from '../../engine/game.ts';
import { playerName } from '../../engine/names.ts';
import { Net } from '../../net/net.ts';
import { myRefCode, refLink } from '../../social/referral.ts';
import { copyText, outgoing } from '../../social/share.ts';
import { sfx } from '../../ui/audio.ts';
import { dialog } from '../../ui/dialog.ts';
import { icon } from '../../ui/icons.ts';

// Inviting others to a room: the code to read out, and the link to share or copy.

export interface Invitation {
  readonly kind: 'room' | 'party';
  readonly code: string;
  /** Null: the room is open, or this player does not know its password. */
  readonly pw: string | null;
  readonly locked: boolean;
}

/** Shows the room's password if it is known, else its code. */
export function codeBox({ kind, code, pw, locked }: Invitation): Markup {
  const open = kind === 'room' ? '공개방 · 방 번호' : '방 번호';
  const label = locked ? `#${code} 비번방${pw ? ' · 비밀번호' : ''}` : open;
  return html`<small>${label}</small>
    <p class="digits num" aria-label="${[...(pw ?? code)].join(' ')}">${[...(pw ?? code)].map((digit) => html`<i>${digit}</i>`)}</p>
    <div class="code-acts">
      <button type="button" class="btn primary" data-share>${icon('share')}초대 링크 보내기</button>
      <button type="button" class="btn" data-copy>${icon('copy')}복사</button>
    </div>`;
}

/** Asks before a stray press closes the room, as a friend may be on the way. */
export const askToClose = (): Promise<boolean> =>
  dialog({
    title: '방을 닫을까요?',
    body: '닫으면 초대한 친구가 들어올 수 없어요.',
    ok: '방 닫기',
    cancel: '계속 기다리기',
  });

/** Stores the code of the room whose invitation was sent last: the page may be closed while the player sends it. */
const SENT_KEY = 'qm.invited';
/** Whether a friend may be on the way to the room: its invitation was sent, or it has a password. */
export const awaitsFriend = (to: Invitation | null): boolean =>
  to !== null && (to.locked || storage.read(SENT_KEY, '') === to.code);

/** Wires the share and copy buttons. `invitation` is called at each press, as the room may have changed. */
export function wireRoomShare(el: HTMLElement, g: GameDef, invitation: () => Invitation | null): void {
  // Fetches the referral code now: after a wait for it, a browser may no longer allow sharing or copying.
  myRefCode();
  el.addEventListener('click', (e) => {
    const how = pressed(e, 'data-share') ? share : pressed(e, 'data-copy') ? copy : null;
    const to = invitation();
    if (!how || !to) return;
    sfx.ui();
    storage.write(SENT_KEY, to.code);
    void how(g, to);
  });
}

async function share(g: GameDef, { kind, code, pw }: Invitation): Promise<void> {
  const url = await roomUrl(g, kind, code, pw);
  const call = kind === 'room' ? '대결을 신청했어요' : '같이 하재요';
  const text = outgoing(
    `${playerName(Auth.user?.nick ?? '')}님이 ${g.name} ${call}! 링크를 누르면 설치 없이 바로 그 방으로 들어가요 (방 #${code})`,
  );
  // Marks the host as away, so that the match does not start before the host is back from the share dialog.
  Net.send({ t: 'away', on: true });
  const done = await shareLink({ title: outgoing(`${APP.name} · ${g.name}`), text, url });
  if (!document.hidden) Net.send({ t: 'away', on: false });
  if (done === 'fail') await copyInvitation(text, url);
}

async function copy(g: GameDef, { kind, code, pw, locked }: Invitation): Promise<void> {
  const greeting = kind === 'room' ? `한 판 붙자! ${locked ? '비번방' : '공개방'}` : '같이 해요! 방';
  const secret = pw ? ` · 비밀번호 ${pw}` : '';
  const text = outgoing(
    `[${APP.name}] ${g.name} ${greeting} #${code}${secret} — 링크를 누르면 설치 없이 바로 들어와요`,
  );
  await copyInvitation(text, await roomUrl(g, kind, code, pw));
}

/** The invitation URL of a room, with a member's referral code. */
async function roomUrl(g: GameDef, kind: Invitation['kind'], code: string, pw: string | null): Promise<string> {
  const { url } = await refLink(`${SITE}/play/${g.id}`);
  return `${url}#${kind}=${code}${pw ? `&pw=${pw}` : ''}`;
}

const copyInvitation = (text: string, url: string) => copyText(`${text}\n${url}`, '초대 링크를 복사했어요');

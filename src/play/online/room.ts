import { html } from '../../base/html.ts';
import { randi } from '../../base/util.ts';
import type { GameDef } from '../../engine/game.ts';
import type { MatchOptions } from '../../net/wire.ts';
import { dialog } from '../../ui/dialog.ts';
import { state } from '../session/state.ts';
import { openMatching } from './matching.ts';
import { stakeOk } from './stake.ts';

// The dialogs before joining or making a duel room: stake and password.

/** Joins a listed room after asking for the stake and the password. `pw` comes from an invitation link. */
export async function joinRoom(g: GameDef, id: string, locked: boolean, stake = 0, pw?: string): Promise<void> {
  if (stake && !((await stakeOk(stake)) && isShown(g) && (await confirmStake(stake)))) return;
  const body = `#${id} 방은 비번방이에요. 방장에게 받은 숫자 4자리를 넣어 주세요.`;
  const secret = locked ? (pw ?? (await askPassword(body))) : null;
  if (isShown(g) && !(locked && !secret)) openMatching(g, { join: id, pw: secret, stake });
}

/** Hosts a room with the stake chosen on the sheet. */
export async function makeRoom(g: GameDef, locked: boolean, opt: MatchOptions = {}): Promise<void> {
  const stake = state.stakeSel;
  if (!(await stakeOk(stake)) || !isShown(g)) return;
  const pw = locked ? await choosePassword() : null;
  if (isShown(g) && !(locked && !pw)) openMatching(g, { make: true, pw, stake, opt });
}

/** The game's sheet may have closed while a dialog was open. */
const isShown = (g: GameDef): boolean => state.lobbyG === g.id;

const confirmStake = (stake: number): Promise<boolean> =>
  dialog({
    title: `${stake}P를 걸고 들어갈까요?`,
    body: html`이기면 <b>+${stake}P</b>, 지면 <b>-${stake}P</b>예요.<br>무승부나 무효가 되면 돌려받아요.`,
    ok: '들어가기',
  });

// ── four digits ──────────────────────────────────────────────────────────────────────────────────────────────────────

interface Question {
  readonly title: string;
  readonly body: string;
  readonly ok: string;
  readonly placeholder?: string;
  readonly value?: string;
}
/** Asks for four digits. Resolves to null if cancelled. */
export async function askDigits({
  title,
  body,
  ok,
  placeholder = '숫자 4자리',
  value,
}: Question): Promise<string | null> {
  const check = async (text: string) => (/^\d{4}$/.test(text.trim()) ? '' : '숫자 4자리를 입력해 주세요');
  const text = await dialog({ title, body, ok, input: { type: 'tel', placeholder, value, check } });
  return text === false ? null : text.trim();
}

export const askPassword = (body: string): Promise<string | null> =>
  askDigits({ title: '비밀번호 입력', body, ok: '입장' });

export const choosePassword = (): Promise<string | null> =>
  askDigits({
    title: '비번방 만들기',
    body: '친구에게 알려 줄 비밀번호예요. 원하는 숫자 4자리로 바꿔도 돼요.',
    ok: '방 만들기',
    value: String(randi(1000, 9999)),
  });

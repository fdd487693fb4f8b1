import { html } from '../../base/html.ts';
import { isVersus } from '../../catalogue/index.ts';
import { E } from '../../engine/e.ts';
import type { LoadedGame } from '../../engine/game.ts';
import type { TurnMatch } from '../../net/match.ts';
import { sfx } from '../../ui/audio.ts';
import { dialog, withdrawDialog } from '../../ui/dialog.ts';
import { icon } from '../../ui/icons.ts';
import { toast } from '../../ui/toast.ts';
import { aiLevel } from '../session/choices.ts';
import { lossWord } from './forfeit.ts';
import { hideMenu, showHowto, showMenu } from './menu.ts';

// The menu of an online turn match, and its draw offers. The match is not paused: the clock runs under the menu.

/** The current turn match, or null once it has a result. */
function openMatch(): TurnMatch | null {
  const match = E.online;
  return match?.kind === 'turn' && !match.result ? match : null;
}

export function turnMenu(): void {
  sfx.ui();
  draw();
}

function draw(): void {
  const { game, online: match } = E;
  if (!game || match?.kind !== 'turn') return;
  const { ai, drawSent } = match;
  showMenu(
    html`<h2>${ai ? '랭킹 AI 대결 중' : '온라인 대결 중'}</h2>
      <p>${about(game, match)}</p>
      <button type="button" class="btn go" data-act="on">${icon('play')}계속 두기</button>
      ${
        isVersus(game) &&
        game.draws &&
        !ai &&
        html`<button type="button" class="btn" data-act="draw" ${drawSent && html`disabled`}>${icon('flag')}${drawSent ? '무승부 제안을 보냈어요' : '무승부 제안'}</button>`
      }
      <div class="menu-two">
        <button type="button" class="btn" data-act="how">${icon('info')}게임 방법</button>
        <button type="button" class="btn" data-act="resign">${icon('close')}기권</button>
      </div>`,
    press,
  );
}

function about(g: LoadedGame, { ai, stake }: TurnMatch): string {
  const parts = [g.name, ai && aiLevel(g, ai), '시간은 계속 흘러요', stake > 0 && `${stake}P 대결`];
  return parts.filter(Boolean).join(' · ');
}

function press(what: string): void {
  sfx.ui();
  const match = openMatch();
  if (what === 'how' && E.game) showHowto(E.game, draw);
  else if (what === 'resign' && match) void resign(match);
  else {
    hideMenu();
    if (what !== 'draw' || !match) return;
    match.offerDraw();
    toast('무승부를 제안했어요. 상대가 받으면 끝나요');
  }
}

async function resign(match: TurnMatch): Promise<void> {
  const { stake } = match;
  const sure = await dialog({
    title: '기권할까요?',
    body: html`이 판은 ${lossWord()}로 기록돼요.${stake > 0 && html`<br>건 ${stake}P는 상대에게 가요.`}`,
    ok: '기권',
    cancel: '계속 두기',
    danger: true,
  });
  if (sure && openMatch() === match) match.resign();
  hideMenu();
}

const POLL_MS = 400;
let asking = false;

/** Polls for the opponent's draw offers. Asks the player about each once, for as long as the offer stands. */
export function watchDrawOffers(): void {
  setInterval(() => {
    const match = openMatch();
    const isOffered = match?.drawOffer && E.state === 'play';
    if (isOffered && !asking) void answerDraw(match);
    else if (asking && !isOffered) withdrawDialog();
  }, POLL_MS);
}

async function answerDraw(match: TurnMatch): Promise<void> {
  asking = true;
  const agreed = await dialog({
    title: '상대가 무승부를 제안했어요',
    body: `받으면 이 판은 무승부로 끝나요.${match.stake > 0 ? ' 건 포인트는 돌려받아요.' : ''}`,
    ok: '무승부 받기',
    cancel: '계속 두기',
  });
  asking = false;
  if (openMatch() === match && match.drawOffer) match.answerDraw(agreed);
}

import { ask, type Login, memberLogin } from '../../account/ask.ts';
import { Auth } from '../../account/auth.ts';
import { host, pressed } from '../../base/dom.ts';
import { html } from '../../base/html.ts';
import { haptic } from '../../base/native.ts';
import { fmtNum } from '../../base/util.ts';
import { byId, hasLevels } from '../../catalogue/index.ts';
import { lvLabel } from '../../engine/levels.ts';
import { is3DOpen } from '../../garden/gate.ts';
import type { RankRewardEntry } from '../../net/routes.ts';
import { playing } from '../../play/gate.ts';
import { sfx } from '../../ui/audio.ts';
import { icon } from '../../ui/icons.ts';
import { sheet } from '../../ui/sheet.ts';
import { toast } from '../../ui/toast.ts';
import { priceHTML } from '../../wallet/cosmetics.ts';

// The mailbox of the weekly ranking rewards.

let checking = false;
let shown: HTMLElement | undefined;

/**
 * Refreshes the account and opens the mailbox if rewards wait. During a round, or over another sheet, a dialog or the
 * 3D garden, it calls `onBusy` instead. Failures are silent, as the rewards stay on the server.
 */
export async function checkRewards(onBusy: () => void): Promise<void> {
  const login = memberLogin();
  if (!login || checking) return;
  checking = true;
  const rewards = await waitingRewards(login).finally(() => (checking = false));
  if (!rewards.length || shown?.isConnected) return;
  if (playing() || sheet.isOpen() || !host('dialog').hidden || is3DOpen()) onBusy();
  else openMailbox(login, rewards);
}

async function waitingRewards(login: Login): Promise<readonly RankRewardEntry[]> {
  const me = await Auth.refresh();
  if (!me?.rewards || !Auth.is(login.uid, login.tok)) return [];
  const answer = await ask(login, 'GET /rewards', {});
  return (answer.ok && answer.mine && answer.reply.list) || [];
}

function openMailbox(login: Login, rewards: readonly RankRewardEntry[]): void {
  const sum = rewards.reduce((total, { points }) => total + points, 0);
  const [year, week] = rewards[0].week.split('-W');
  const isOneWeek = rewards.every((reward) => reward.week === rewards[0].week);
  const body = sheet.open(
    html`<header class="mail-head">
        <span class="mail-cup">${icon('trophy')}</span>
        <h2>주간 랭킹 보상</h2>
        <p>${isOneWeek ? `${year}년 ${week}주차 순위에 따라 드려요` : '지난 몇 주의 순위에 따라 드려요'}</p>
      </header>
      <ul class="rows">${rewards.map(rewardRow)}</ul>
      <p class="mail-sum"><span>합계</span><b class="pts-amount num">${priceHTML({ p: sum }, 18)}</b></p>
      <footer><button type="button" class="btn primary wide" data-claim>${icon('gift')}모두 받기</button></footer>`,
    { style: '--c1:var(--gold)' },
  );
  shown = body;
  body.addEventListener('click', async (e) => {
    const button = pressed(e, 'data-claim')?.el;
    if (!button) return;
    button.toggleAttribute('disabled', true);
    const answer = await ask(login, 'POST /rewards/claim', {});
    if (!answer.mine) return;
    if (!answer.ok) {
      button.toggleAttribute('disabled', false);
      return toast(answer.error.message || '받지 못했어요. 잠시 뒤에 다시 시도해 주세요.');
    }
    Auth.setPoints(answer.reply.bal, login.uid);
    sfx.best();
    haptic('success');
    if (body.isConnected) sheet.close();
    // A claim that is repeated after a lost reply pays nothing: the first one paid the sum.
    toast(`보상을 받았어요! ${fmtNum(answer.reply.points || sum)}P`, 2600);
  });
}

const rewardRow = (reward: RankRewardEntry) => html`<li class="row">
  <b class="mail-rank num" data-rank="${reward.rank}">${fmtNum(reward.rank)}위</b>
  <span><b>${boardName(reward)}</b><small class="num">${fmtNum(reward.total)}명 중</small></span>
  <b class="pts-amount num">${priceHTML({ p: reward.points })}</b>
</li>`;

function boardName({ game: id, lv }: RankRewardEntry): string {
  const game = byId(id);
  if (!game) return id;
  if (lv === 'online') return `${game.name} · 온라인`;
  return hasLevels(game) && lv !== '-' ? `${game.name} · ${lvLabel(game, lv)}` : game.name;
}

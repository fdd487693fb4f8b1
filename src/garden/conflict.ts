import { $$, pressed } from '../base/dom.ts';
import { html } from '../base/html.ts';
import { sfx } from '../ui/audio.ts';
import { sheet } from '../ui/sheet.ts';
import { toast } from '../ui/toast.ts';
import { Wallet } from '../wallet/wallet.ts';
import { mountGarden } from './garden.ts';

// The sheet in which the player chooses between the garden that another device saved and this device's.

const side = (use: 'theirs' | 'mine', title: string) => html`<section>
  <h3>${title}</h3>
  <div class="garden-box"></div>
  <button type="button" class="btn wide ${use === 'mine' && 'primary'}" data-use="${use}">이 정원 쓰기</button>
</section>`;

/** `after` runs once the player has chosen, or at once when there is no conflict. */
export function openGardenConflict(after?: () => void): void {
  const shown = Wallet.conflict;
  if (!shown) {
    after?.();
    return;
  }
  const body = sheet.open(
    html`<header class="garden-head">
        <h2>어느 정원을 쓸까요?</h2>
        <p>다른 기기에서 정원이 바뀌었어요. 고르지 않은 배치는 사라져요. (아이템은 그대로 가방에 남아요)</p>
      </header>
      <div class="garden-choice">${side('theirs', '다른 기기에서 저장한 정원')}${side('mine', '이 기기에서 꾸민 정원')}</div>
      <button type="button" class="btn wide" data-close>나중에 고르기</button>`,
    { style: '--c1:var(--gold)' },
  );
  const [theirs, mine] = $$('.garden-box', body);
  mountGarden(theirs, shown.garden ?? {}, Wallet.equipped('ground'));
  mountGarden(mine, Wallet.garden(), Wallet.equipped('ground'));

  body.onclick = (e) => {
    const use = pressed(e, 'data-use')?.value;
    if (!use) return;
    body.onclick = null; // a second tap while the sheet closes would find the conflict gone
    sfx.ui();
    sheet.close();
    if (Wallet.conflict?.rev !== shown.rev) return toast('그사이 정원이 또 바뀌었어요. 다시 골라 주세요');
    if (use === 'mine') Wallet.useMyGarden();
    else Wallet.useServerGarden();
    toast(use === 'mine' ? '이 기기의 정원을 저장할게요' : '다른 기기의 정원으로 바꿨어요');
    after?.();
  };
}

import { Auth } from '../../account/auth.ts';
import { $, isRendered } from '../../base/dom.ts';
import { html, type Markup } from '../../base/html.ts';
import { isWeb } from '../../base/native.ts';
import { demand3D } from '../../garden/gate.ts';
import { icon } from '../../ui/icons.ts';

// The card with the player's garden, on wide windows. Only its frame is in the first script.

/** The width from which wide.css shows the card. */
export const wideWindow = matchMedia('(min-width: 1024px)');

export const gardenCard = (): Markup =>
  html`${
    isWeb &&
    html`<section class="home-garden card">
      <div class="head"><h2>내 정원</h2><button type="button" data-tab-go="profile">꾸미기</button></div>
      <button type="button" class="home-garden-door" data-garden aria-label="3D 정원 들어가기">
        <span class="garden-box"></span><b>${icon('play')}정원 들어가기</b>
      </button>
    </section>`
  }`;

/** Fills the card's picture, or brings it up to date. If its code cannot be fetched, the next render tries again. */
export async function drawGarden(screen: HTMLElement): Promise<void> {
  const box = $('.home-garden .garden-box', screen);
  if (!box || !isRendered(box)) return;
  const picture = await import('./garden-picture.ts').catch(() => null);
  if (Auth.user) picture?.showGarden(box);
}

export const enterGarden = async (): Promise<void> =>
  (await demand3D(() => import('../../garden/enter.ts')))?.enterGarden3D();

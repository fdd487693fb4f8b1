// The sheet "결과 자랑하기": a preview of the brag card, which the player shares, saves, or copies as a link.

import { Auth } from '../account/auth.ts';
import { APP } from '../base/app.ts';
import { $, $$, host, pressed, put } from '../base/dom.ts';
import { type Content, html } from '../base/html.ts';
import { isIOS, isNative } from '../base/native.ts';
import { challengeQuery } from '../base/route.ts';
import { SITE, shareImage, sharePicture } from '../base/share.ts';
import { colorVars } from '../catalogue/index.ts';
import { sfx } from '../ui/audio.ts';
import { icon } from '../ui/icons.ts';
import { guardSecondTap } from '../ui/second-tap.ts';
import { sheet } from '../ui/sheet.ts';
import { toast } from '../ui/toast.ts';
import { type BragCard, drawCard } from './brag-card.ts';
import { refLink } from './referral.ts';
import { copyText, outgoing } from './share.ts';

const NOTE = '카드의 QR · 링크를 누르면 설치 없이 이 게임이 바로 열려요';

export async function openBrag(card: BragCard): Promise<void> {
  const body = sheet.open(frame(), { style: colorVars(card.g) });
  host('sheet').classList.add('over-game');
  const fill = (selector: string, content: Content) => put($(selector, body) ?? body, content);

  const { url, ref } = await refLink(addressOf(card));
  if (!body.isConnected) return;
  fill('.brag-note', NOTE + referralNote(ref));

  const png = await drawCard(card, url).then(
    (canvas) => canvas.toDataURL('image/png'),
    () => null,
  );
  if (!body.isConnected) return;
  const failed = html`<p>카드를 만들지 못했어요 · 링크로 공유해 주세요</p>`;
  fill('.brag-preview', png ? html`<img src="${png}" alt="${card.g.name} 결과 카드">` : failed);
  if (png) for (const button of $$<HTMLButtonElement>('button', body)) button.disabled = false;

  body.onclick = (e) => {
    const action = pressed(e, 'data-brag')?.value;
    if (!action) return;
    sfx.ui();
    guardSecondTap(); // the browser refuses a second share sheet, which would count as a failure
    if (action === 'copy') void copyLink(url);
    else if (png && action === 'share') void share(card, png, url);
    else if (png && action === 'save') void save(card, png);
  };
}

const frame = () => html`<h2 class="sheet-title">${icon('share')}결과 자랑하기</h2>
  <div class="brag-preview"><p>카드를 만드는 중…</p></div>
  <div class="brag-acts">
    <button type="button" class="btn primary" data-brag="share" disabled>${icon('share')}카드 공유하기</button>
    <button type="button" class="btn" data-brag="save" disabled>${icon('down')}그림 저장</button>
    <button type="button" class="btn" data-brag="copy">${icon('copy')}링크 복사</button>
  </div>
  <p class="brag-note caption">${NOTE}</p>`;

/** The address that starts the card's game at once, at its level, and on the same board if the card is a challenge. */
function addressOf({ g, nick, level, challenge }: BragCard): string {
  const lv = level ? `&lv=${level}` : '';
  const query = challenge ? challengeQuery({ ...challenge, lv: level, by: Auth.member ? nick : '' }) : lv;
  return `${SITE}/play/${g.id}?go=1&from=share${query}`;
}

function referralNote(hasCode: boolean): string {
  if (hasCode) return ' · 친구가 가입하면 친구 초대로도 이어져요';
  return Auth.member ? ' · 초대 코드를 받지 못해 이 링크는 친구 초대로 이어지지 않아요' : '';
}

const copyLink = (url: string) => copyText(url, '링크를 복사했어요');

async function share({ g, big, rank, cta }: BragCard, png: string, url: string): Promise<void> {
  const [name, result, call] = [g.name, big, cta].map(outgoing);
  const text = `${name} ${result}${rank ? ` · ${outgoing(rank)}` : ''}`.replace(/!?$/, `! ${call}`);
  const title = `${outgoing(APP.name)} · ${name}`;
  if ((await shareImage(png, { title, text, url })) === 'fail') await copyLink(url);
}

async function save({ g }: BragCard, png: string): Promise<void> {
  if (isNative) {
    toast('앱에서는 [카드 공유하기]로 사진첩 · 메신저에 보낼 수 있어요', 2600);
    return;
  }
  // The app installed on an iPhone would show a download in its own place, with no way back.
  if (isIOS) {
    if ((await sharePicture(png)) === 'fail') toast('그림을 길게 눌러 저장해 주세요', 2600);
    return;
  }
  const link = document.createElement('a');
  link.href = png;
  link.download = `morasol-${g.id}.png`;
  link.click();
  toast('카드 그림을 저장했어요');
}

// The row "영상에서 본 게임", for visitors who came from one of the service's videos.

import { html, type Markup } from '../../base/html.ts';
import { isWeb } from '../../base/native.ts';
import { fields } from '../../base/store.ts';
import { byId } from '../../catalogue/index.ts';
import { isEn } from '../../i18n/lang.ts';
import { tabStore } from '../../social/source.ts';
import { shelf } from './picks.ts';

/** A video of the schedule "/promo.json": its game, its time of publication (ISO 8601) and its two-digit number. */
interface Video {
  readonly g: string;
  readonly at: string;
  readonly n: string;
}

/** The games of the first videos, shown while the schedule yields nothing. */
const PROMO_GAMES = ['watermelon', 'apple10', 'blockpuzzle', 'bullets', 'stack', 'g2048'];
/** The source labels of video and social sites. */
const SOCIAL = ['youtube', 'yt', 'instagram', 'ig', 'tiktok', 'tt', 'threads', 'th'];
const MAX_RECENT = 8;

let promo: readonly Video[] = [];
let loading: Promise<void> | undefined;

const fromVideo = (): boolean => SOCIAL.includes(tabStore.getItem('qm.src') ?? '');
export const showsVideoRow = (): boolean => isWeb && !isEn && fromVideo();

/** Fetches the schedule, once in the page's life. Never throws: after a failure the schedule stays empty. */
export function loadPromo(): Promise<void> {
  loading ??= fetch('/promo.json', { cache: 'no-store' })
    .then(async (response) => {
      const { items } = fields(response.ok && (await response.json()));
      if (Array.isArray(items))
        promo = items.map(fields).map(({ g, at, n }) => ({ g: `${g}`, at: `${at}`, n: `${n}` }));
    })
    .catch(() => {});
  return loading;
}

/** The games of the latest published videos, newest first. Videos of equal time keep the schedule's order. */
function recentPromo(): string[] {
  const published = promo
    .filter(({ g, at }) => byId(g) && Date.parse(at) <= Date.now())
    .sort((a, b) => Date.parse(b.at) - Date.parse(a.at));
  return published.length ? [...new Set(published.map(({ g }) => g))].slice(0, MAX_RECENT) : PROMO_GAMES;
}

/** The game of the video that brought the visitor. The visit's content tag is the video's number, or names its game. */
function seenGame(): string | undefined {
  const tag = tabStore.getItem('qm.cid') ?? '';
  const numbered = /^\d\d$/.test(tag) ? promo.find(({ n }) => n === tag) : undefined;
  const candidates = [...promo.map(({ g }) => g), ...PROMO_GAMES];
  return numbered?.g ?? candidates.find((id) => tag.includes(id === 'apple10' ? 'apple' : id));
}

export function videoGames(): Markup {
  const seen = byId(seenGame());
  const games = [...new Set([seen?.id, ...recentPromo()])].flatMap((id) => byId(id) ?? []);
  return html`<section aria-label="영상에서 본 게임">
    <div class="head"><h2>영상에서 본 게임</h2><small>처음엔 게임 방법부터</small></div>
    ${shelf(games, html`data-known`, seen)}
  </section>`;
}

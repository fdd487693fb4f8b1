// A game's guide page.

import { html, type Markup } from '../../src/base/html.ts';
import { colorVars, isVersus } from '../../src/catalogue/index.ts';
import { COMMON_KEYS, KEYS } from '../../src/catalogue/keys.ts';
import type { GameData } from '../../src/engine/data.ts';
import { art, icon } from '../../src/ui/icons.ts';
import type { Edition } from '../edition.ts';
import { GUIDE, organization, type Page, pictureUrl, urlOf } from '../frame.ts';
import type { Block, Both, Guide } from '../kit/text.ts';
import { blocks, buttons, card, crumbs, factTable, gameCards, guidePath, playPath, readCards, tile } from '../parts.ts';
import { shelfOf } from '../shelves.ts';
import { readsAbout } from '../texts.ts';
import { chipsOf, rankingRows } from './game-facts.ts';

/** Search engines cut a longer title off. */
const TITLE_LIMIT = 60;

/**
 * `g` supplies the facts and `guide` the written text. The shelf is looked up once here for the
 * heading and the games at the foot of the page.
 */
export function gamePage(edition: Edition, g: GameData, guide: Guide): Page {
  const name = edition.fromApp(g.name);
  const shelf = shelfOf(g);
  const label = edition.shelfLabel(shelf);
  // Compares objects and not ids, so `g` has to be the very object on the shelf. A copy would make
  // the page recommend its own game.
  const others = shelf.games.filter((other) => other !== g);
  return {
    path: guidePath(g),
    ...titleAndDescription(edition, g, guide),
    picture: g.id,
    data: [videoGame(edition, g, guide), breadcrumbList(edition, g)],
    main: html`${crumbs(edition, trailTo(edition, g), name)}
${hero(edition, g)}
${playBox(edition, g)}
<p class="lead">${edition.fromApp(g.tagline)}</p>
${cards(edition, g, guide)}
${buttons(edition, [[`${name} 바로 하기`, `Play ${name}`], playPath(g)], [['다른 게임 보기', 'See other games'], '/guide/'])}
<section><h2>${edition.say([`${label} 분류의 다른 게임`, `More ${label} games`])}</h2>${gameCards(edition, others)}</section>`,
  };
}

function titleAndDescription({ say, fromApp }: Edition, g: GameData, { titleName, cases }: Guide) {
  // A `titleName` from the guide wins. Otherwise the Korean name gets ' 게임' added unless it
  // already ends in 게임 or 놀이: 체스 becomes 체스 게임, while 윷놀이 stays as it is. The English name is used
  // unchanged.
  const name = say(titleName ?? [/(게임|놀이)$/.test(g.name) ? g.name : `${g.name} 게임`, fromApp(g.name)]);
  // Another sentence follows the tagline in the description, so it has to end like one. The
  // pattern matches the end of the text only if no full stop, exclamation mark or question mark
  // stands before it: "Race" becomes "Race.", and "Ready?" stays.
  const tagline = fromApp(g.tagline).replace(/(?<![.!?])$/, '.');
  // Brings its own comma and space, so the list in the description reads correctly with or without
  // it. A guide without cases doesn't promise examples.
  const examples = cases?.length ? say(['실제 상황 예시, ', 'worked examples, ']) : '';
  const short = `${name} – Play Free Online · Rules & Tips`;
  const long = `${short} · Morasol`;
  // The fixed English words take 34 characters and the ending 10 more. A name of up to 16
  // characters therefore keeps the ending at 60 or fewer, and one of 17 loses it. The short form
  // is not cut again. The limit has no effect on the Korean title.
  return {
    title: say([`${name} 무료로 바로 하기 · 방법과 요령 · 모라솔`, long.length > TITLE_LIMIT ? short : long]),
    description: say([
      `${name}, 설치 · 가입 없이 지금 바로 무료로 플레이하세요. ${tagline} 게임 방법, 난이도와 랭킹, ${examples}자주 하는 실수와 잘하는 요령까지 정리했어요.`,
      `Play ${name} free online right now — no download, no sign-up. ${tagline} Includes how to play, difficulty and rankings, ${examples}common mistakes and tips.`,
    ]),
  };
}

/** The index and the shelf above the game. */
const trailTo = (edition: Edition, g: GameData): [label: string, address: string][] => [
  [edition.say(GUIDE), '/guide/'],
  [edition.shelfLabel(shelfOf(g)), `/guide/#${shelfOf(g).id}`],
];

const hero = (edition: Edition, g: GameData): Markup =>
  html`<div class="hero">${tile(g)}
<h1>${edition.fromApp(g.name)} <small>${edition.say(['무료 온라인 게임', 'Free online game'])}</small></h1>
<ul class="chips">${chipsOf(edition, g).map((chip) => html`<li>${chip}</li>`)}</ul>
</div>`;

/**
 * The whole box is one link, written by hand, so it has to pass the path through `href` itself.
 * `colorVars` gives it the game's colours.
 */
function playBox({ say, fromApp, href }: Edition, g: GameData): Markup {
  const name = fromApp(g.name);
  return html`<a class="play-box" href="${href(playPath(g))}" style="${colorVars(g)}">${art(g.id)}
<span><b>${say([`${name} 지금 바로 플레이`, `Play ${name} now`])}</b>
<small>${say(['설치 · 가입 없이 무료 · 누르면 바로 시작해요', 'Free, no download or sign-up · starts instantly'])}</small></span>
<i>${icon('play')}</i></a>`;
}

function cards(edition: Edition, g: GameData, guide: Guide): Markup {
  // An absent or empty body gives false instead of a card, which is how `about` and `cases` may be
  // left out of a guide. Steps, facts, mistakes and tips arrive wrapped in one block, so their
  // cards are drawn whatever the wrapped list holds.
  const prose = (heading: Both, body: readonly Block[] = []) =>
    body.length > 0 && card(edition, heading, blocks(edition, body, edition.fromApp(g.name)));
  // The articles exist in Korean only, so other editions get an empty list and with it no card.
  const reads = edition.lang === 'ko' ? readsAbout(g) : [];
  // The array sets the order of the cards on the page. `KEYS` needs an entry for each game, if
  // only an empty one, because its length is read without a check.
  return html`${[
    prose(['어떤 게임인가요', 'What is it?'], guide.about),
    prose(['게임 방법', 'How to play'], [{ steps: guide.steps }]),
    KEYS[g.id].length > 0 && keysCard(edition, g),
    rankingCard(edition, g, guide),
    prose(['모라솔에서 알아 둘 것', 'Good to know on Morasol'], [{ list: guide.facts }]),
    prose(['상황으로 배우기', 'Learn from examples'], guide.cases),
    prose(['자주 하는 실수', 'Common mistakes'], [{ questions: guide.mistakes }]),
    prose(['잘하는 요령', 'Tips'], [{ list: guide.tips }]),
    reads.length > 0 && card(edition, '더 읽을거리', readCards(reads)),
  ]}`;
}

/**
 * The game's own keys come before the common ones. The caller leaves the card out when the game
 * has no keys of its own, so the common keys never appear alone.
 */
function keysCard(edition: Edition, g: GameData): Markup {
  const { fromApp, say } = edition;
  const rows = [...KEYS[g.id], ...COMMON_KEYS].map(([keys, action]) => [fromApp(keys), fromApp(action)] as const);
  const intro = say([
    '휴대폰에서는 화면을 눌러서 하고, PC에서는 마우스와 아래 키로도 할 수 있어요.',
    'On phones you tap the screen; on PC you can also use the mouse and the keys below.',
  ]);
  return card(
    edition,
    ['PC에서 하기 (키보드 · 마우스)', 'Playing on PC (keyboard · mouse)'],
    html`<p>${intro}</p>${factTable(edition, rows)}`,
  );
}

/**
 * The guide's `levels` text, if there is one, replaces the catalogue's note on the levels. Values
 * pass through `prose`, which takes both the pairs and the ready strings that `rankingRows`
 * returns. The note below holds for all games and so stays outside the rows.
 */
function rankingCard(edition: Edition, g: GameData, { levels }: Guide): Markup {
  const rows = rankingRows(edition, g, levels).map(([name, value]) => [name, edition.prose(value)] as const);
  const note = edition.prose([
    '주간 랭킹은 매주 월요일 0시(한국 시간)에 새로 시작해요. 자세한 규칙은 [이용 안내](/guide/help.html#rank)에 있어요.',
    'The weekly ranking starts anew every Monday at 0:00 Korea time. The [help page](/guide/help.html#rank) has the details.',
  ]);
  return card(
    edition,
    ['난이도와 랭킹', 'Difficulty and rankings'],
    html`${factTable(edition, rows)}<p class="note">${note}</p>`,
  );
}

/**
 * Structured data for search engines, in the schema.org vocabulary. Names and addresses come from
 * the same helpers as the visible page, so the two don't drift apart. The other names are given in
 * the Korean edition alone.
 */
const videoGame = (edition: Edition, g: GameData, { otherNames }: Guide) => ({
  '@type': 'VideoGame',
  name: edition.fromApp(g.name),
  alternateName: edition.lang === 'ko' ? otherNames : undefined,
  description: edition.fromApp(g.tagline),
  url: urlOf(edition, guidePath(g)),
  image: pictureUrl(edition, g.id),
  genre: edition.shelfLabel(shelfOf(g)),
  inLanguage: edition.lang,
  gamePlatform: [edition.say(['웹 브라우저', 'Web browser']), 'Android'],
  applicationCategory: 'GameApplication',
  operatingSystem: 'Web, Android',
  playMode: isVersus(g) ? 'MultiPlayer' : 'SinglePlayer',
  isAccessibleForFree: true,
  offers: { '@type': 'Offer', price: '0', priceCurrency: 'KRW' },
  publisher: organization(edition),
  potentialAction: { '@type': 'PlayAction', target: urlOf(edition, `/play/${g.id}`) },
});

/**
 * Starts from the same trail as the visible crumbs and adds the game itself. Positions count from
 * 1: the index is 1, the shelf 2 and the game 3.
 */
const breadcrumbList = (edition: Edition, g: GameData) => ({
  '@type': 'BreadcrumbList',
  itemListElement: [...trailTo(edition, g), [edition.fromApp(g.name), guidePath(g)]].map(([name, path], i) => ({
    '@type': 'ListItem',
    position: i + 1,
    name,
    item: urlOf(edition, path),
  })),
});

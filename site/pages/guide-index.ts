// The index of the game guides: all games on their shelves.

import { html, type Markup } from '../../src/base/html.ts';
import { READS } from '../../src/catalogue/articles.ts';
import { GAMES } from '../../src/catalogue/index.ts';
import type { Edition } from '../edition.ts';
import type { Page } from '../frame.ts';
import type { Both } from '../kit/text.ts';
import { buttons, card, gameCards, gameCount, readCards } from '../parts.ts';
import { SHELVES, type Shelf } from '../shelves.ts';

/**
 * The card takes the first entries of `READS`, so the order of that list decides which articles
 * appear here. The link below them gives the full number.
 */
const READS_SHOWN = 6;

/**
 * Serves as the description and as the first paragraph. Both take it through `say` alone, so it
 * has to stay plain text without link or bold marks.
 */
const LEAD: Both = [
  `설치도 가입도 없이 바로 하는 무료 미니게임 ${GAMES.length}종의 규칙과 요령을 모았어요.`,
  `Rules and tips for ${GAMES.length} free mini games that open in your browser, with no install and no sign-up.`,
];
const INTRO: Both = [
  '게임마다 하는 방법, 난이도와 랭킹 기준, 자주 하는 실수와 잘하는 요령을 한 페이지에 정리했어요. 읽다가 해 보고 싶어지면 버튼 한 번으로 그 게임이 바로 시작돼요.',
  'Each game has one page with how to play, its levels and ranking, common mistakes and tips. When you feel like trying it, one tap starts the game.',
];
/**
 * `shelfSection` looks a line up by the shelf's id and has no fallback, so each shelf needs an
 * entry here. The lines also make promises about their games: the one for `versus` says that all
 * of them can be played against the AI, which a new game on that shelf has to keep true.
 */
const SHELF_LINES: Readonly<Record<Shelf['id'], Both>> = {
  versus: [
    '바둑, 체스, 윷놀이부터 에어하키까지. 모두 AI와 할 수 있고, 대부분은 온라인으로 사람과도 겨뤄요.',
    'From go, chess and yut to air hockey. Play any of them against the AI, and most of them against people online.',
  ],
  action: [
    '달리고, 피하고, 쏘고, 쌓아요. 규칙은 몇 초면 익히고, 기록은 할수록 늘어요.',
    'Race, dodge, shoot and stack. They take seconds to learn, and your record grows with practice.',
  ],
  puzzle: [
    '차근차근 따져서 푸는 논리 퍼즐과, 한 판만 더 하게 되는 숫자 · 블록 퍼즐이에요.',
    'Logic puzzles to reason through, and number and block puzzles that keep you coming back for one more round.',
  ],
  card: [
    '트럼프 카드로 혼자 하는 고전 카드놀이예요. 한 수 앞을 보는 만큼 더 자주 풀려요.',
    'The classic solitaires. The further you look ahead, the more often you win.',
  ],
  reflex: [
    '눈과 손이 얼마나 빠른지 재 보는 짧은 게임이에요. 잠깐 기다리는 동안 한 판이 끝나요.',
    'Short tests of how quick your eyes and hands are. A round fits into a short wait.',
  ],
};

/**
 * The shelves follow the order of `SHELVES`. The card with the articles stands above them in the
 * Korean edition only, since the articles have no English text.
 */
export function guideIndex(edition: Edition): Page {
  const { say } = edition;
  return {
    path: '/guide/',
    title: say([
      `게임 안내 · 미니게임 ${GAMES.length}종 · 모라솔`,
      `Game Guide · ${GAMES.length} Free Mini Games · Morasol`,
    ]),
    description: say(LEAD),
    main: html`<h1>${say(['모라솔 게임 안내', 'Morasol Game Guide'])}</h1>
<p class="lead">${say(LEAD)}</p>
<p>${say(INTRO)}</p>
${buttons(
  edition,
  [['웹에서 바로 하기', 'Play on the web'], '/'],
  [['처음이라면: 이용 안내', 'New here? Read the help page'], '/guide/help.html'],
)}
${edition.lang === 'ko' && readingCard(edition)}
${SHELVES.map((shelf) => shelfSection(edition, shelf))}`,
  };
}

/**
 * Called for the Korean edition alone, which is why its heading and link are plain Korean strings
 * and not pairs.
 */
const readingCard = (edition: Edition): Markup =>
  card(
    edition,
    '읽을거리: 게임을 더 깊게',
    html`${readCards(READS.slice(0, READS_SHOWN))}<p><a href="/read/">읽을거리 모두 보기 (${READS.length}편)</a></p>`,
  );

/**
 * The section's id is the target of the shelf link in the crumbs of each game page, which leads to
 * `/guide/#` and the shelf's id. Renaming an id here alone would leave those links at the top of
 * the page.
 */
const shelfSection = (edition: Edition, shelf: Shelf): Markup =>
  html`<section id="${shelf.id}">
<h2>${edition.shelfLabel(shelf)} <small>${edition.say(gameCount(shelf.games.length))}</small></h2>
<p>${edition.say(SHELF_LINES[shelf.id])}</p>
${gameCards(edition, shelf.games)}</section>\n`;

/*
 * Builds the site's about page for one edition: an opening, the shelves of games, the principles,
 * suggestions for newcomers, contact details and two buttons. Fixed texts are language pairs made
 * once when the module loads, while whatever contains game links is made on each call, because
 * those links depend on the edition. `aboutPage` gathers both kinds into cards and returns them
 * with the path, title and description. Game counts and shelf contents are taken from the
 * catalogue and the shelves.
 */
import { APP } from '../../src/base/app.ts';
import { hasContact } from '../../src/base/config.ts';
import { html } from '../../src/base/html.ts';
import { GAMES } from '../../src/catalogue/index.ts';
import type { Edition } from '../edition.ts';
import { ABOUT, type Page } from '../frame.ts';
import type { Block, Both } from '../kit/text.ts';
import { blocks, buttons, card, gameCount, gameLinks, opening } from '../parts.ts';
import { APK } from '../release.ts';
import { SHELVES, type Shelf } from '../shelves.ts';
import { gameOf } from '../texts.ts';

/**
 * Serves as both the page's description and its opening text, so an edit changes both.
 */
const LEAD: Both = [
  `모라솔은 한 판씩 가볍게 즐기는 미니게임 모음이에요. 설치 없이 브라우저에서 바로 열리고, ${GAMES.length}종 모두 무료예요.`,
  `Morasol is a collection of light games that you play one round at a time. They open in your browser with no install, and all ${GAMES.length} are free.`,
];

/**
 * These claims are written by hand and must hold for the whole catalogue: a versus game without an
 * AI would make the first sentence false. Korean counts all four yut players, English the three
 * friends besides you.
 */
const WAYS_TO_PLAY: Both = [
  '대결 게임은 모두 AI와 할 수 있어요. 대부분은 난이도를 고를 수 있고, 온라인으로 사람과도 겨룰 수 있어요. 윷놀이는 방을 만들어 친구들과 넷이서 해도 좋아요.',
  'Every versus game can be played against the AI. Most let you choose its level, and most can be played against people online. For yut you can open a room and play with up to three friends.',
];

const PRINCIPLES: readonly Both[] = [
  [
    '**무료, 결제 없음** 모든 게임이 처음부터 열려 있고, 돈을 내고 사는 것은 없어요.',
    '**Free, with no payments** Every game is open from the start, and nothing costs money.',
  ],
  [
    '**공정한 기록** 온라인 대결의 승패는 서버가 판정하고, 꾸미기는 점수와 승패에 영향을 주지 않아요.',
    '**Fair records** The server judges every online match, and cosmetics never change a score or a result.',
  ],
  [
    '**포인트는 놀이로만** 포인트는 무료로 모으고, 사거나 현금으로 바꿀 수 없어요.',
    '**Points are just for fun** You earn points for free, and they cannot be bought or turned into money.',
  ],
  [
    '**필요한 정보만** 가입할 때는 이메일, 닉네임, 비밀번호만 받고, 무엇을 얼마 동안 두는지는 [개인정보처리방침](/privacy.html)에 적어 두었어요.',
    '**Only the data we need** Signing up takes just an email address, a nickname and a password, and the [privacy policy](/privacy.html) says what we keep and for how long.',
  ],
  [
    '**광고는 게임 밖에서** 광고가 나오더라도 하고 있는 판을 끊거나 가리지 않아요.',
    '**Ads stay out of the game** Where there are ads, they never interrupt or cover a round in progress.',
  ],
];

/**
 * Returns one string instead of a pair, since its parts are already in the edition's language. The
 * link lands on the shelf only if the guide page has an element with the id `shelf.id`.
 */
function shelfLine(edition: Edition, shelf: Shelf): string {
  const games = gameLinks(edition, shelf.games);
  return `**[${edition.shelfLabel(shelf)}](/guide/#${shelf.id})** ${edition.say(gameCount(shelf.games.length))} — ${games}`;
}

function suggestions(edition: Edition): Both[] {
  // The names on the left must keep the order of the ids; a mismatch would still compile and put
  // links into the wrong sentences.
  const [reaction, stack, gomoku, yut] = ['reaction', 'stack', 'gomoku', 'yut'].map((id) =>
    gameLinks(edition, [gameOf(id)]),
  );
  // The Korean particles are fixed to the present names: `나` and `가` follow a vowel, so a game
  // whose name ends in a consonant needs `이나` or `이`.
  return [
    [
      `1분밖에 없다면 ${reaction}나 ${stack}부터 해 보세요.`,
      `If you have just a minute, start with ${reaction} or ${stack}.`,
    ],
    [
      `머리를 쓰고 싶다면 AI와 ${gomoku} 한 판, 여럿이 모였다면 ${yut}가 좋아요.`,
      `For something to think about, play ${gomoku} against the AI. With friends, try ${yut}.`,
    ],
    APK
      ? [
          '안드로이드 휴대폰이라면 [앱으로 받을](/app.html) 수도 있어요.',
          'On an Android phone you can also [get the app](/app.html).',
        ]
      : [
          '[홈 화면에 추가하면](/app.html) 앱처럼 열려요.',
          '[Add Morasol to your home screen](/app.html) and it opens like an app.',
        ],
    [
      '계정, 랭킹, 포인트가 궁금하면 [이용 안내](/guide/help.html)를 보세요.',
      'The [help page](/guide/help.html) explains accounts, rankings and points.',
    ],
  ];
}

/**
 * Built even when `hasContact` is false; the condition in `aboutPage` is what keeps it off the
 * page.
 */
const CONTACT: Both = [
  `고칠 점이나 궁금한 점은 [${APP.contact}](mailto:${APP.contact})로 보내 주세요.`,
  `Send questions and bug reports to [${APP.contact}](mailto:${APP.contact}).`,
];

export function aboutPage(edition: Edition): Page {
  // A pair counts as one block, so `CONTACT` becomes a single paragraph, not two. The principles
  // call `card` directly because they pass it a fourth argument, which this helper does not take.
  const prose = (heading: Both, ...body: Block[]) => card(edition, heading, blocks(edition, body));
  const shelves = SHELVES.map((shelf) => shelfLine(edition, shelf));
  return {
    path: '/about.html',
    title: `${edition.say(ABOUT)} · ${edition.product}`,
    description: edition.say(LEAD),
    main: html`${opening(edition, ABOUT, ['모라솔을 소개합니다', 'About Morasol'], LEAD)}
${prose(['어떤 게임이 있나요', 'What games are there?'], { list: shelves }, WAYS_TO_PLAY)}
${card(edition, ['모라솔이 지키는 원칙', 'Our principles'], blocks(edition, [{ list: PRINCIPLES }]), 'principles')}
${prose(['처음이라면', 'New here?'], { list: suggestions(edition) })}
${hasContact && prose(['문의', 'Contact'], CONTACT)}
${buttons(edition, [['모라솔 바로 하기', 'Play Morasol'], '/'], [['게임 안내 보기', 'See the game guide'], '/guide/'])}`,
  };
}

// The terms, the privacy policy and the account-deletion page: plain documents without the frame, scripts or ads.

import { Window } from 'happy-dom';
import { html, type Markup } from '../../src/base/html.ts';
import { doNode } from '../../src/i18n/page.ts';
import { PRIVACY, TERMS } from '../../src/signin/legal.ts';
import { type Edition, KOREAN } from '../edition.ts';
import {
  alternatesOf,
  contactLink,
  DELETION_LINK,
  languageLink,
  link,
  PRIVACY_LINK,
  TERMS_LINK,
  typeset,
  urlOf,
  verbatim,
} from '../frame.ts';
import type { Both, Section } from '../kit/text.ts';
import { blocks, buttons } from '../parts.ts';
import { styleSheet } from '../styles.ts';

/**
 * `own` and `other` are link constants: `own` supplies the page's path and title, while `other`
 * heads the links at the foot of the page.
 */
interface LegalText {
  readonly own: typeof TERMS_LINK;
  readonly other: typeof TERMS_LINK;
  readonly description: Both;
  /** The app's own document. */
  readonly text: Markup;
}

/**
 * The two entries name each other as `other`, so each document links to its counterpart.
 * Descriptions are pairs in the order Korean, English.
 */
export const LEGAL_TEXTS: readonly LegalText[] = [
  {
    own: PRIVACY_LINK,
    other: TERMS_LINK,
    description: [
      '모라솔이 어떤 정보를 왜, 얼마 동안 다루는지 알려 드려요.',
      'What data Morasol handles, why, and for how long.',
    ],
    text: PRIVACY,
  },
  {
    own: TERMS_LINK,
    other: PRIVACY_LINK,
    description: [
      '모라솔의 계정, 랭킹, 온라인 대결, 포인트를 이용하는 조건이에요.',
      'The terms for accounts, rankings, online matches and points on Morasol.',
    ],
    text: TERMS,
  },
];

/**
 * Shell shared by the legal pages and the deletion page. The style sheet is inlined through
 * `verbatim`, because its text must reach the `<style>` element unescaped. Only `main` passes
 * through `typeset`; `title` and `head` are inserted as they come.
 */
const plainDocument = ({ lang }: Edition, title: string, head: Markup | false, main: Markup): Markup =>
  html`<!doctype html>
<html lang="${lang}">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${title}</title>
${head}
<link rel="icon" href="/icons/icon.svg" type="image/svg+xml">
<style>${verbatim(styleSheet('base', 'document'))}</style>
</head>
<body>
${typeset(main)}
</body>
</html>
`;

/** Translates markup exactly as the English app translates its page. */
function inEnglish(text: Markup): string {
  // `doNode` works on DOM nodes, which Node.js lacks, so the markup is parsed in a happy-dom
  // window made for this one call.
  const { body } = new Window().document;
  body.innerHTML = String(text);
  // The translation happens in place, which is why the body is read back afterwards. The cast is
  // needed because happy-dom's node type is not the `Node` that `doNode` declares.
  doNode(body as unknown as Node);
  return body.innerHTML;
}

/**
 * Builds one legal document in one edition. The Korean edition uses the app's markup directly,
 * while the English one is first run through `inEnglish`.
 */
export function legalPage(edition: Edition, { own, other, description, text }: LegalText): Markup {
  const { say, lang, product } = edition;
  const [path, name] = own;
  // Leaves only the alternates for actual languages; the `x-default` entry gets no link in the
  // head.
  const alternates = alternatesOf(path).filter(([hreflang]) => hreflang !== 'x-default');
  const head = html`<meta name="description" content="${say(description)}">
<link rel="canonical" href="${urlOf(edition, path)}">
${alternates.map(([hreflang, href]) => html`<link rel="alternate" hreflang="${hreflang}" href="${href}">\n`)}`;
  // In the app the headings stand under the sheet's own title; here they are the second level.
  const article = (lang === 'en' ? inEnglish(text) : String(text)).replaceAll(/(<\/?)h3>/g, '$1h2>');
  // The document's own link is left out. `as const` keeps the entries as tuples of path and label
  // instead of widening them to arrays.
  const links = [other, DELETION_LINK, ['/', ['모라솔 웹으로 하기', 'Play Morasol on the web']]] as const;
  // `article` is a plain string after the heading replacement, so it needs `verbatim` to be
  // inserted as markup. The note about the prevailing version appears in the English edition only.
  const main = html`<main>
<h1>${product} ${say(name)}</h1>
<p class="note">${say(['앱 안의 [설정]에서 보는 내용과 같습니다.', 'This is the same text shown in [Settings] in the app.'])}</p>
${lang === 'en' && html`<p class="note">This English text is a translation for your convenience. Where the two differ, the Korean version prevails.</p>`}
<article>${verbatim(article)}</article>
<nav>${links.map((entry) => link(edition, entry))}${contactLink(edition)}${languageLink(edition, path)}</nav>
</main>`;
  return plainDocument(edition, `${say(name)} · ${product}`, head, main);
}

/**
 * Plain strings rather than language pairs, since the deletion page exists in Korean only. The
 * numbering comes from the `steps` block, so the texts carry no numbers.
 */
const HOW_TO_DELETE = [
  '앱이나 웹 버전을 열고 지울 계정으로 로그인해요.',
  '**설정 → 회원 탈퇴**를 누르고 비밀번호를 입력해요.',
  '계정은 바로 지워지고, 되돌릴 수 없어요.',
];
/**
 * Fixed text that nothing ties to the deletion code: a change in what the server erases or keeps,
 * such as the 7 days for backups, must be carried over here by hand.
 */
const WHAT_HAPPENS: readonly Section[] = [
  {
    heading: '지워지는 정보',
    body: [
      {
        list: [
          '계정: 이메일, 닉네임, 비밀번호 해시, 로그인 기록',
          '게임 기록과 랭킹, 포인트와 그 내역, 보상, 꾸미기, 정원',
        ],
      },
    ],
  },
  {
    heading: '남는 정보',
    body: [
      {
        list: [
          '포인트를 건 대결의 번호, 친구 초대 기록, 오늘의 한판 점수와 그때 쓴 기기 번호의 해시는 남아요. 보상을 두 번 주거나 기록을 두 번 세지 않기 위해서이고, 계정과의 연결은 끊어져요.',
          '다른 기기에 저장된 기록은 그 기기에서 앱이나 사이트 데이터를 지울 때까지 남아요.',
          '서버 백업에 들어 있는 정보는 길어도 7일 뒤에 지워져요.',
        ],
      },
    ],
  },
];

/**
 * Takes no edition: everything is rendered with `KOREAN`, so there is no language link.
 */
export function deletionPage(): Markup {
  const main = html`<main class="narrow">
<h1>모라솔 계정 삭제 안내</h1>
<p class="note">계정은 앱에서 지울 수 있고, 앱을 이미 지웠다면 웹에서도 지울 수 있어요.</p>
<article>
<h2>삭제하는 방법</h2>
${blocks(KOREAN, [{ steps: HOW_TO_DELETE }])}
${buttons(KOREAN, ['웹 버전 열기', '/'])}
${WHAT_HAPPENS.map(({ heading, body }) => html`<h2>${KOREAN.say(heading)}</h2>${blocks(KOREAN, body)}`)}
</article>
</main>`;
  // `false` stands for an empty head: this page has no description, canonical link or alternates.
  return plainDocument(KOREAN, '계정 삭제 안내 · 모라솔', false, main);
}

// The articles and their index, which exist in Korean only.

import { html } from '../../src/base/html.ts';
import { READS, type Read, readPath } from '../../src/catalogue/articles.ts';
import { KOREAN } from '../edition.ts';
import { organization, type Page, urlOf } from '../frame.ts';
import type { Article } from '../kit/text.ts';
import {
  blocks,
  buttons,
  card,
  crumbs,
  gameCards,
  gameLinks,
  guidePath,
  opening,
  playPath,
  readCards,
  titleOf,
} from '../parts.ts';
import { gameOf } from '../texts.ts';

/**
 * An upper bound. `readsAfter` starts behind the article and counts on through the doubled list,
 * so the last of ten articles links to the first four. The list needs at least five entries, or an
 * article would come round to itself.
 */
const FURTHER_READS = 4;

/**
 * Splits the string instead of building a `Date`, so no time zone can move the day. `Number` drops
 * leading zeros: '2024-03-05' gives 2024, 3 and 5, shown as 2024년 3월 5일.
 */
function koreanDate(date: string): string {
  const [year, month, day] = date.split('-').map(Number);
  return `${year}년 ${month}월 ${day}일`;
}

/** The articles that follow `read` in the list, which wraps round. */
const readsAfter = (read: Read): Read[] => [...READS, ...READS].slice(READS.indexOf(read) + 1).slice(0, FURTHER_READS);

/**
 * `ids` must name at least one game. The first one is the main game, which names the last crumb,
 * is passed to the text blocks and is where both buttons lead.
 */
export function articlePage(read: Read, { date, games: ids, lead, sections }: Article): Page {
  const games = ids.map(gameOf);
  const [main] = games;
  const trail = [
    [KOREAN.product, '/guide/'],
    ['읽을거리', '/read/'],
  ] as const;
  // A name that already ends in ' 게임' loses that ending in the second label, which adds the word
  // itself. Otherwise the word would stand there twice.
  const tryIt = html`${gameCards(KOREAN, games)}
${buttons(KOREAN, [`${main.name} 바로 하기`, playPath(main)], [`${main.name.replace(/ 게임$/, '')} 게임 안내`, guidePath(main)])}`;
  return {
    path: readPath(read),
    koreanOnly: true,
    title: `${read.title} · 모라솔`,
    description: read.desc,
    picture: games.length === 1 ? main.id : undefined,
    data: [articleData(read, date)],
    main: html`${crumbs(KOREAN, trail, main.name)}
<article>
<h1>${titleOf(read)}</h1>
<p class="note"><time datetime="${date}">${koreanDate(date)}</time> · 모라솔 읽을거리 · 관련 게임: ${KOREAN.prose(gameLinks(KOREAN, games))}</p>
<p class="lead">${KOREAN.prose(lead)}</p>
${sections.map(({ heading, body }) => html`<section><h2>${KOREAN.say(heading)}</h2>${blocks(KOREAN, body, main.name)}</section>\n`)}
</article>
${card(KOREAN, '직접 해 보기', tryIt)}
<section><h2>다른 읽을거리</h2>${readCards(readsAfter(read))}</section>`,
  };
}

/**
 * Both dates come from the article's single `date`, the same one the page prints.
 */
const articleData = (read: Read, date: string) => ({
  '@type': 'Article',
  headline: read.title,
  description: read.desc,
  inLanguage: 'ko',
  datePublished: date,
  dateModified: date,
  mainEntityOfPage: urlOf(KOREAN, readPath(read)),
  author: organization(KOREAN),
  publisher: organization(KOREAN),
});

const INDEX_LEAD = '왜 그렇게 두면 이기는지, 그 숫자는 어디서 나왔는지. 질문 하나를 끝까지 따라가 본 글을 모았어요.';

export const articleIndex = (): Page => ({
  path: '/read/',
  koreanOnly: true,
  title: '읽을거리 · 게임 공략과 원리 · 모라솔',
  description: INDEX_LEAD,
  main: html`${opening(KOREAN, '읽을거리', '읽을거리', INDEX_LEAD)}
<p>글에 나오는 확률과 점수는 모라솔에서 하는 그 게임의 규칙을 기준으로 했어요. 다 읽고 나면 글 끝의 버튼으로 바로 시험해 볼 수 있어요.</p>
${readCards(READS)}
${buttons(KOREAN, ['모라솔 바로 하기', '/'], ['게임 안내 보기', '/guide/'])}`,
});

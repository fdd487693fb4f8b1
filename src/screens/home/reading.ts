// Home's first-visit guide and its reading list of the day.

import { html, type Markup } from '../../base/html.ts';
import { daySeed } from '../../base/seed.ts';
import { READS, readPath } from '../../catalogue/articles.ts';
import { GAMES } from '../../catalogue/index.ts';

/** The articles for newcomers. */
export const FIRST_READS = ['ranking-wilson', 'yut-probability', 'freecell-deals'];
const READS_A_DAY = 4;

export function firstGuide(): Markup {
  const reads = FIRST_READS.flatMap((id) => READS.find((read) => read.id === id) ?? []);
  return html`<section class="home-guide" aria-label="처음이라면">
    <div class="head"><h2>처음이라면</h2><small>규칙 · 예시 · 요령</small></div>
    <nav>
      <a class="btn" href="/guide/help.html">이용 안내</a>
      <a class="btn" href="/guide/">게임 안내 ${GAMES.length}종</a>
      <a class="btn" href="/read/">읽을거리 ${READS.length}편</a>
    </nav>
    ${reads.length > 0 && html`<div class="reads compact">${reads.map((read) => html`<a href="${readPath(read)}"><b>${read.title}</b></a>`)}</div>`}
  </section>`;
}

/** Today's articles, without those whose ids are in `skip`. */
export function readList(skip: readonly string[]): Markup {
  const pool = READS.filter(({ id }) => !skip.includes(id));
  if (!pool.length) return html``;
  const first = daySeed() % pool.length;
  const todays = [...pool.slice(first), ...pool.slice(0, first)].slice(0, READS_A_DAY);
  return html`<section class="home-reads" aria-label="읽을거리">
    <div class="head"><h2>읽을거리</h2><a href="/read/">모두 보기 (${READS.length}편)</a></div>
    <div class="reads">${todays.map((read) => html`<a href="${readPath(read)}"><b>${read.title}</b><small>${read.desc}</small></a>`)}</div>
  </section>`;
}

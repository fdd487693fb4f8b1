// The pieces of markup that the pages are put together from.

import { html, type Markup } from '../src/base/html.ts';
import { type Read, readPath } from '../src/catalogue/articles.ts';
import { colorVars } from '../src/catalogue/index.ts';
import type { GameData } from '../src/engine/data.ts';
import { art } from '../src/ui/icons.ts';
import type { Edition } from './edition.ts';
import type { Block, Both, Case, Text } from './kit/text.ts';

export const guidePath = ({ id }: GameData): string => `/guide/${id}.html`;
/** Opens the app, which starts the game at once. */
export const playPath = ({ id }: GameData): string => `/play/${id}?go=1`;

/** The games' names as links to their guides, in the notation of prose. */
export const gameLinks = ({ fromApp }: Edition, games: readonly GameData[]): string =>
  games.map((g) => `[${fromApp(g.name)}](${guidePath(g)})`).join(', ');

export const gameCount = (count: number): Both => [`${count}종`, `${count} games`];

type Link = readonly [label: Text, address: string];

/** The path to a page: links to the pages above it, then its own name. */
export const crumbs = ({ say, href }: Edition, above: readonly Link[], here: Text): Markup =>
  html`<p class="crumbs">${above.map(([label, address]) => html`<a href="${href(address)}">${say(label)}</a> › `)}${say(here)}</p>`;

/** The top of a page that stands directly under the site's root. */
export const opening = (edition: Edition, name: Text, heading: Text, lead: Text): Markup =>
  html`${crumbs(edition, [[edition.product, '/guide/']], name)}
<h1>${edition.say(heading)}</h1>
<p class="lead">${edition.prose(lead)}</p>`;

export const button = ({ say, href }: Edition, [label, address]: Link, kind: 'primary' | 'soft'): Markup =>
  html`<a class="button ${kind}" href="${href(address)}">${say(label)}</a>`;

export const buttons = (edition: Edition, primary: Link, second?: Link): Markup =>
  html`<p class="buttons">${button(edition, primary, 'primary')}${second && button(edition, second, 'soft')}</p>`;

export const card = ({ say }: Edition, heading: Text, content: Markup, id?: string): Markup =>
  html`<section class="card"${id && html` id="${id}"`}><h2>${say(heading)}</h2>${content}</section>\n`;

export const tile = (g: GameData): Markup => html`<span class="tile" style="${colorVars(g)}">${art(g.id)}</span>`;

export const gameCards = ({ fromApp, href }: Edition, games: readonly GameData[]): Markup =>
  html`<div class="games">${games.map(
    (g) =>
      html`<a href="${href(guidePath(g))}">${tile(g)}<span><b>${fromApp(g.name)}</b><small>${fromApp(g.tagline)}</small></span></a>\n`,
  )}</div>`;

/** An article's title, which may name number patterns: a line breaks in none of them. */
export const titleOf = ({ title }: Read): string => title.replaceAll(/-(?=\d)/g, '-\u2060');

export const readCards = (reads: readonly Read[]): Markup =>
  html`<div class="reads">${reads.map(
    (read) => html`<a href="${readPath(read)}"><b>${titleOf(read)}</b><small>${read.desc}</small></a>\n`,
  )}</div>`;

/** A table of names and their values. */
export const factTable = ({ say }: Edition, rows: readonly (readonly [name: Text, value: string | Markup])[]): Markup =>
  html`<table class="facts">${rows.map(([name, value]) => html`<tr><th scope="row">${say(name)}</th><td>${value}</td></tr>`)}</table>`;

/** Writes prose. `subject` names what the worked cases are examples of. */
export const blocks = (edition: Edition, body: readonly Block[], subject = ''): Markup =>
  html`${body.map((one) => html`${block(edition, one, subject)}\n`)}`;

const isText = (block: Block): block is Text => typeof block === 'string' || Array.isArray(block);

function block(edition: Edition, block: Block, subject: string): Markup {
  const { prose } = edition;
  const items = (texts: readonly Text[]) => texts.map((text) => html`<li>${prose(text)}</li>`);
  if (isText(block)) return html`<p>${prose(block)}</p>`;
  if ('list' in block) return html`<ul>${items(block.list)}</ul>`;
  if ('steps' in block) return html`<ol class="steps">${items(block.steps)}</ol>`;
  if ('table' in block) return table(edition, block.table);
  if ('questions' in block) {
    return html`<dl class="questions">${block.questions.map(({ q, a }) => html`<dt>${prose(q)}</dt><dd>${prose(a)}</dd>`)}</dl>`;
  }
  return workedCase(edition, block, subject);
}

const table = ({ prose }: Edition, [head, ...rows]: readonly (readonly Text[])[]): Markup =>
  html`<div class="scroll"><table>
<thead><tr>${head.map((cell) => html`<th scope="col">${prose(cell)}</th>`)}</tr></thead>
<tbody>${rows.map((row) => html`<tr>${row.map((cell) => html`<td>${prose(cell)}</td>`)}</tr>`)}</tbody>
</table></div>`;

/** A small drawing is enlarged by this factor; site.css limits the width. */
const FIGURE_SCALE = 1.5;

function workedCase({ say, prose, lang }: Edition, { title, text, figure }: Case, subject: string): Markup {
  const label = `${subject} ${say(['예시', 'example'])}: ${say(title)}`;
  const drawing =
    figure &&
    html`<svg role="img" aria-label="${label}" viewBox="0 0 ${figure.width} ${figure.height}" width="${Math.round(figure.width * FIGURE_SCALE)}">${figure.draw(lang)}</svg>`;
  return html`<figure class="case">${drawing}<figcaption><b>${say(title)}</b><p>${prose(text)}</p></figcaption></figure>`;
}

// Card figures. A card is a token (see token.ts) of rank and suit, such as `Q♠` or `10♥`; `#` is a card's back and `_` an
// empty place.

import { html, type Markup } from '../../src/base/html.ts';
import { at, circle, cross, frame, GOLD, INK, RED, rect, text } from './svg.ts';
import { type Figure, inLang, type Lang, type Text } from './text.ts';
import { type Token, tokensOf } from './token.ts';

const [WIDTH, HEIGHT] = [44, 62];
const GAP = 8;
const MARGIN = 14;
const CAPTION = 22;
/** How much of a covered card shows in a pile, and in a row that is too long to lie side by side. */
const [PILE_STEP, FAN_STEP] = [21, 22];
const SIDE_BY_SIDE = 6;
const MIN_WIDTH = 240;

/** Rows of cards, each under its caption: `hands([['내 손', 'Your hand'], 'Q♠! 10♥ 2♣'], …)`. */
export function hands(...rows: readonly (readonly [caption: Text, cards: string])[]): Figure {
  const laid = rows.map(([caption, row]) => {
    const tokens = tokensOf(row);
    const step = tokens.length > SIDE_BY_SIDE ? FAN_STEP : WIDTH + GAP;
    return {
      caption,
      width: (tokens.length - 1) * step + WIDTH,
      cards: tokens.map((t, i) => at(i * step, 0, card(t))),
    };
  });
  const rowHeight = CAPTION + HEIGHT + GAP;
  return onTable(Math.max(...laid.map((row) => row.width)), rows.length * rowHeight - GAP, (lang) =>
    laid.map(({ caption, cards }, r) =>
      at(
        0,
        r * rowHeight,
        html`${text(inLang(caption, lang), 0, 7, 13, '#D9F2E4', 'start')}${at(0, CAPTION, html`${cards}`)}`,
      ),
    ),
  );
}

/** The piles of a solitaire, each from its deepest card to its free one: `piles('# # 9♠ 8♥!', '_', 'K♦')`. */
export function piles(...columns: readonly string[]): Figure {
  const stacks = columns.map(tokensOf);
  const width = stacks.length * (WIDTH + GAP) - GAP;
  const height = (Math.max(...stacks.map((stack) => stack.length)) - 1) * PILE_STEP + HEIGHT;
  const left = Math.max(0, MIN_WIDTH - width) / 2;
  const cards = stacks.flatMap((stack, c) => stack.map((t, i) => at(left + c * (WIDTH + GAP), i * PILE_STEP, card(t))));
  return onTable(width, height, () => cards);
}

function onTable(innerWidth: number, innerHeight: number, content: (lang: Lang) => Markup[]): Figure {
  const [width, height] = [Math.max(innerWidth, MIN_WIDTH) + 2 * MARGIN, innerHeight + 2 * MARGIN];
  return {
    width,
    height,
    draw: (lang) => html`${rect(0, 0, width, height, '#17623F', 12)}${at(MARGIN, MARGIN, html`${content(lang)}`)}`,
  };
}

const card = ({ value, marked, crossed, faint, label }: Token): Markup =>
  html`${at(0, 0, face(value), faint)}${marked && frame(0, 0, WIDTH, HEIGHT, 5)}
${crossed && at(WIDTH / 2, HEIGHT * 0.64, html`${cross(10, '#fff', 8)}${cross(10, RED, 4)}`)}
${label && html`${circle(10, HEIGHT - 10, 8, GOLD)}${text(label, 10, HEIGHT - 10, 11, INK)}`}`;

function face(value: string): Markup {
  if (value === '_') return rect(0, 0, WIDTH, HEIGHT, '#0003', 5);
  const blank = html`${rect(-0.75, -0.75, WIDTH + 1.5, HEIGHT + 1.5, '#0006', 5.5)}${rect(0, 0, WIDTH, HEIGHT, '#FFFDF7', 5)}`;
  if (value === '#') return html`${blank}${rect(3, 3, WIDTH - 6, HEIGHT - 6, '#3D5BD9', 3)}`;

  const [, rank, suit] = /^(10|[2-9AJQK])([♠♥♦♣])$/.exec(value) ?? [];
  if (!rank) throw new Error(`No card "${value}"`);
  const color = '♥♦'.includes(suit) ? RED : INK;
  const pip = `${suit}\uFE0E`; // the selector keeps phones from drawing an emoji
  return html`${blank}${text(rank, 11.5, 11, rank === '10' ? 14 : 16, color)}${text(pip, 33, 11, 13, color)}
${text(pip, 11.5, 28, 13, color)}${text(pip, 29, 45, 22, color)}`;
}

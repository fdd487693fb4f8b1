import { html, type Markup } from '../base/html.ts';
import type { IconName } from './icon-names.ts';
import { LINE_ICONS } from './line-icons.ts';
import { SILHOUETTES } from './silhouettes.ts';

// Inline SVG: line icons, game silhouettes and the logo. All are hidden from screen readers; the element around each
// carries the label.

/** A line icon in the text's colour. `extra` is attributes for the picture: html`class="spin"`. */
export const icon = (name: IconName, extra?: Markup): Markup =>
  html`<svg viewBox="0 0 24 24" fill="none" stroke="currentColor" stroke-width="2" stroke-linecap="round" stroke-linejoin="round" aria-hidden="true" ${extra}>${shapes(LINE_ICONS, name)}</svg>`;

/** A game's white silhouette. The element around it paints the game's colours and sets --c1 and --c3 for the details. */
export const art = (id: string): Markup =>
  html`<svg viewBox="0 0 64 64" fill="#fff" stroke-linecap="round" stroke-linejoin="round" font-family="system-ui" font-weight="900" text-anchor="middle" aria-hidden="true">${shapes(SILHOUETTES, id)}</svg>`;

/** The app's logo. Each copy on a page needs its own `id`: a gradient defined in a hidden copy paints nothing. */
export const logo = (size = 34, id = 'lg'): Markup =>
  html`<svg class="logo" width="${size}" height="${size}" viewBox="0 0 64 64" aria-hidden="true"><linearGradient id="${id}" x2="1" y2="1"><stop stop-color="#8A6CFF"/><stop offset=".55" stop-color="#5B7BFF"/><stop offset="1" stop-color="#35C8FF"/></linearGradient><rect width="64" height="64" rx="18" fill="url(#${id})"/><path fill="#fff" stroke="#fff" stroke-width="2.6" stroke-linejoin="round" d="M18.3 15.8v12.4L30.7 22z"/><g fill="#fff"><rect x="36" y="13" width="15" height="15" rx="4.5" opacity=".9"/><rect x="13" y="36" width="15" height="15" rx="4.5" opacity=".65"/><rect x="36" y="36" width="15" height="15" rx="4.5" opacity=".4"/></g></svg>`;

const shapes = (table: Readonly<Record<string, Markup>>, name: string) => Object.hasOwn(table, name) && table[name];

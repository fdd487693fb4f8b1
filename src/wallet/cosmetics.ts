import { html, type Markup } from '../base/html.ts';
import type { Cosmetics, PublicSlot } from '../base/terms.ts';
import { shownNick } from '../base/tr.ts';
import { avatarColor, fmtNum } from '../base/util.ts';
import { avatarArt } from './items/avatars.ts';
import { itemById } from './items/index.ts';
import type { DataOf, ItemDef, Slot } from './items/item.ts';
import { DEFAULTS } from './items/slots.ts';
import { Wallet } from './wallet.ts';

// Draws the cosmetics that a player has equipped: avatar, name, theme, skins. They never affect a result.

/** Slots that are never empty. */
type WornSlot = Extract<Slot, keyof typeof DEFAULTS>;

/** An item's drawing data. An id that is unknown or of another slot gives the slot's free default. */
export function dataOf<S extends WornSlot>(slot: S, id?: string): DataOf[S] {
  const fits = (row?: ItemDef) => (row?.slot === slot ? row : undefined);
  return (fits(itemById(id)) ?? itemById(DEFAULTS[slot]))?.data as DataOf[S];
}
const worn = <S extends WornSlot>(slot: S): DataOf[S] => dataOf(slot, Wallet.equipped(slot));

// ── people ───────────────────────────────────────────────────────────────────────────────────────────────────────────

export function avatar(nick: string, cos?: Cosmetics | null, size = 32): Markup {
  const picture = avatarArt(dataOf('avatar', cos?.avatar).art);
  const face = picture ? pictureFace(picture, size) : letterFace(nick, size);
  const { cls } = dataOf('frame', cos?.frame);
  return cls === 'fr-none' ? face : html`<span class="avf ${cls}" style="--as:${size}px">${face}</span>`;
}

const pictureFace = ([background, drawing]: readonly [string, Markup], size: number) =>
  html`<span class="avatar art" aria-hidden="true" style="width:${size}px;height:${size}px;background:${background}"><svg viewBox="0 0 64 64">${drawing}</svg></span>`;

const letterFace = (nick: string, size: number) =>
  html`<span class="avatar" translate="no" aria-hidden="true" style="width:${size}px;height:${size}px;font-size:${Math.round(size * 0.42)}px;background:${avatarColor(nick)}">${[...shownNick(nick)][0] ?? '?'}</span>`;

export function nameHTML(nick: string, cos?: Cosmetics | null): Markup {
  const { cls } = dataOf('name', cos?.name);
  return html`<span translate="no" ${cls !== 'nm-default' && html`class="${cls}"`}>${shownNick(nick)}</span>`;
}

/** The cosmetics that opponents see in a match. */
export const myCos = (): Readonly<Record<Extract<PublicSlot, 'avatar' | 'frame' | 'name'>, string>> => ({
  avatar: Wallet.equipped('avatar') ?? DEFAULTS.avatar,
  frame: Wallet.equipped('frame') ?? DEFAULTS.frame,
  name: Wallet.equipped('name') ?? DEFAULTS.name,
});

// ── points ───────────────────────────────────────────────────────────────────────────────────────────────────────────

export const pointIcon = (size = 16): Markup =>
  html`<svg class="cur" width="${size}" height="${size}" viewBox="0 0 24 24" aria-hidden="true"><circle cx="12" cy="12" r="10" fill="#2FC98E"/><circle cx="12" cy="12" r="7.4" fill="#5BE3AE"/><path d="M9.6 17V7.4h3.3a2.9 2.9 0 0 1 0 5.8H9.6" fill="none" stroke="#0E7A53" stroke-width="2.2" stroke-linecap="round" stroke-linejoin="round"/></svg>`;

export const priceHTML = (price: { readonly p: number }, size = 14): Markup =>
  html`${pointIcon(size)}${fmtNum(price.p)}`;

// ── the player's own choices ─────────────────────────────────────────────────────────────────────────────────────────

export function applyTheme(id = Wallet.equipped('theme')): void {
  const { c1, c2, c3 } = dataOf('theme', id);
  const colors = {
    '--brand': c2,
    '--on-brand': isBright(c2) ? '#000' : '#fff',
    '--brand-2': c3,
    '--brand-grad': `linear-gradient(135deg, ${c1}, ${c2} 50%, ${c3})`,
    '--tint1': withOpacity(c1, 0.16),
    '--tint2': withOpacity(c3, 0.08),
    '--tab-bg': withOpacity(c2, 0.22),
    '--tab-fg': c1,
  };
  for (const [name, value] of Object.entries(colors)) document.documentElement.style.setProperty(name, value);
}
export const resetTheme = (): void => applyTheme(DEFAULTS.theme);

const rgbOf = (hex: string): number[] => [1, 3, 5].map((at) => Number.parseInt(hex.slice(at, at + 2), 16));
const withOpacity = (hex: string, opacity: number): string => `rgba(${rgbOf(hex).join(', ')}, ${opacity})`;

/** True if black text reads better than white on a button of this colour, going by its luma. */
function isBright(hex: string): boolean {
  const [r, g, b] = rgbOf(hex);
  return 0.3 * r + 0.59 * g + 0.11 * b > 135;
}

/** The effect of a hit in a game. */
export const fxOf = (): DataOf['fx'] => worn('fx');
/** How a new record is celebrated. */
export const celeOf = (): DataOf['cele']['kind'] => worn('cele').kind;

type SkinGame = 'gomoku' | 'snake' | 'flappy' | 'shooter';
/** The equipped skin of a game; an empty object for a game without skins. */
export function skinOf<G extends SkinGame>(game: G): DataOf[`skin_${G}`];
export function skinOf(game: string): object;
export function skinOf(game: string): object {
  const slot = `skin_${game}`;
  return slot in DEFAULTS ? worn(slot as `skin_${SkinGame}`) : {};
}

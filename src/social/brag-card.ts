// Draws the brag card: a round's result as a picture to post, with a QR code of its link. All lengths are pixels.

import { encode } from 'uqr';
import { APP } from '../base/app.ts';
import type { ChallengeLink } from '../base/route.ts';
import { kstDate } from '../base/seed.ts';
import type { Level } from '../base/terms.ts';
import { tr } from '../base/tr.ts';
import { GAMES } from '../catalogue/index.ts';
import type { GameData } from '../engine/data.ts';
import { playerName } from '../engine/names.ts';
import { darken } from '../kits/color.ts';
import { art } from '../ui/icons.ts';

export interface BragCard {
  readonly g: GameData;
  /** The level or mode, shown in a pill under the game's name. */
  readonly lv?: string;
  /** The level at which the card's link starts. */
  readonly level?: Level;
  readonly nick: string;
  /** The result is a new personal best. */
  readonly best?: boolean;
  /** The headline: the outcome or the score. */
  readonly big: string;
  readonly sub?: string;
  /** The call to action. */
  readonly cta: string;
  /** The board and the score to beat, for a game whose board comes from a seed. */
  readonly challenge?: Pick<ChallengeLink, 'seed' | 'score'>;
  /** This week's rank and the line under it. Both are set later, when the server has ranked the record. */
  rank?: string;
  rankSub?: string;
}

type Context = CanvasRenderingContext2D;
interface TextStyle {
  readonly weight: number;
  /** The starting size. A text wider than `maxWidth` is drawn smaller. */
  readonly size: number;
  readonly maxWidth?: number;
  readonly color?: string;
  readonly align?: CanvasTextAlign;
}

const WIDTH = 1080;
const HEIGHT = 1350;
const CENTRE = WIDTH / 2;
const TEXT_WIDTH = 920;
const MIN_TEXT_SIZE = 20;
const GOLD = '#FFD54F';
const white = (alpha: number) => `rgb(255 255 255 / ${alpha})`;

const DISCS = [
  [960, 120, 220],
  [90, 520, 140],
  [1000, 760, 110],
] as const;
const QR = { x: 70, y: 1110, size: 180 };

/** Returns a new canvas with the card. Art or a QR code that cannot be made is left out. */
export async function drawCard(card: BragCard, url: string): Promise<HTMLCanvasElement> {
  const silhouette = await loadArt(card.g);
  const canvas = document.createElement('canvas');
  canvas.width = WIDTH;
  canvas.height = HEIGHT;
  const ctx = canvas.getContext('2d');
  if (!ctx) throw new Error('No 2D canvas');
  ctx.textBaseline = 'middle';

  drawBackground(ctx, card.g);
  drawTile(ctx, card.g, silhouette);
  drawResult(ctx, card);
  const signature = `${playerName(card.nick)} · ${kstDate().replaceAll('-', '.')}`;
  write(ctx, signature, CENTRE, 1040, { weight: 700, size: 30, color: white(0.7) });
  drawPanel(ctx, card, url);
  return canvas;
}

function drawBackground(ctx: Context, { color }: GameData): void {
  const night = ctx.createLinearGradient(0, 0, 432, HEIGHT);
  night.addColorStop(0, color);
  night.addColorStop(0.62, '#1a1d3d');
  night.addColorStop(1, '#0B0C1A');
  ctx.fillStyle = night;
  ctx.fillRect(0, 0, WIDTH, HEIGHT);
  ctx.fillStyle = white(0.12);
  for (const [x, y, radius] of DISCS) {
    ctx.beginPath();
    ctx.arc(x, y, radius, 0, 2 * Math.PI);
    ctx.fill();
  }
  write(ctx, APP.name, 80, 96, { weight: 900, size: 46, align: 'left' });
  write(ctx, `미니게임 ${GAMES.length}종 · 주간 랭킹`, 1000, 98, {
    weight: 700,
    size: 30,
    color: white(0.8),
    align: 'right',
  });
}

function drawTile(ctx: Context, { color, c2 }: GameData, silhouette: HTMLImageElement | null): void {
  const face = ctx.createLinearGradient(430, 150, 650, 370);
  face.addColorStop(0, color);
  face.addColorStop(1, c2);
  withShadow(ctx, { alpha: 0.35, blur: 30, down: 12 }, () => fillRounded(ctx, [430, 150, 220, 220, 58], face));
  ctx.beginPath();
  ctx.roundRect(432, 152, 216, 216, 56);
  ctx.strokeStyle = white(0.35);
  ctx.lineWidth = 4;
  ctx.stroke();
  if (silhouette) ctx.drawImage(silhouette, 452, 172, 176, 176);
}

/** The column from the game's name down to the rank. Each optional line moves the rest down. */
function drawResult(ctx: Context, { g, lv, best, big, sub, rank, rankSub }: BragCard): void {
  write(ctx, g.name, CENTRE, 436, { weight: 900, size: 76 });
  if (lv) drawPill(ctx, lv, { top: 490, height: 60, padding: 56, fill: white(0.18) }, { weight: 800, size: 34 });
  let y = lv ? 615 : 560;
  if (best) {
    write(ctx, '★ 최고 기록 경신 ★', CENTRE, y, { weight: 900, size: 38, color: GOLD });
    y += 46;
  }
  withShadow(ctx, { alpha: 0.3, blur: 20, down: 0 }, () =>
    write(ctx, big, CENTRE, y + 75, { weight: 900, size: 170, maxWidth: 960 }),
  );
  y += 198; // clear of the comma in a score
  if (sub) {
    write(ctx, sub, CENTRE, y, { weight: 700, size: 36, color: white(0.85) });
    y += 52;
  }
  if (!rank) return;
  drawPill(
    ctx,
    rank,
    { top: y - 6, height: 70, padding: 80, fill: `${GOLD}2e` },
    { weight: 900, size: 44, color: GOLD },
  );
  if (rankSub) write(ctx, rankSub, CENTRE, y + 92, { weight: 700, size: 30, color: white(0.75) });
}

function drawPanel(ctx: Context, { g, cta }: BragCard, url: string): void {
  fillRounded(ctx, [50, 1090, 980, 220, 36], '#fff');
  drawQr(ctx, url);
  const { host, pathname } = new URL(url);
  const column = { align: 'left', maxWidth: 730 } as const;
  write(ctx, cta, 280, 1152, { ...column, weight: 900, size: 50, color: '#14162e' });
  write(ctx, '링크를 누르면 설치 없이 바로 시작', 280, 1208, { ...column, weight: 700, size: 30, color: '#555a7a' });
  // Darkened, as a game's yellow or light green cannot be read on white.
  write(ctx, host + pathname, 280, 1260, { ...column, weight: 800, size: 32, color: darken(g.color, 0.35) });
}

function drawQr(ctx: Context, url: string): void {
  const rows = qrModules(url);
  const cell = QR.size / rows.length;
  // Every edge lies on a whole pixel. Blurred or overlapping modules are not read at this small size.
  const edge = (index: number) => Math.round(index * cell);
  ctx.fillStyle = '#111';
  for (const [r, row] of rows.entries()) {
    for (const [k, isDark] of row.entries()) {
      if (isDark) ctx.fillRect(QR.x + edge(k), QR.y + edge(r), edge(k + 1) - edge(k), edge(r + 1) - edge(r));
    }
  }
}

/** The code's modules by row, true for dark, with a margin of one module. Empty if the text cannot be encoded. */
function qrModules(text: string): boolean[][] {
  try {
    return encode(text, { ecc: 'M', border: 1 }).data;
  } catch {
    return [];
  }
}

/** The game's silhouette as a picture. A picture inherits no custom properties, so its colours are written in. */
async function loadArt({ id, color, c2, c3 }: GameData): Promise<HTMLImageElement | null> {
  const svg = String(art(id))
    .replace('<svg', '<svg xmlns="http://www.w3.org/2000/svg" width="176" height="176"')
    .replaceAll('var(--c1)', color)
    .replaceAll('var(--c2)', c2)
    .replaceAll('var(--c3)', c3);
  const image = new Image();
  image.src = `data:image/svg+xml,${encodeURIComponent(svg)}`;
  return image.decode().then(
    () => image,
    () => null,
  );
}

// ── drawing helpers ──────────────────────────────────────────────────────────────────────────────────────────────────

function write(ctx: Context, text: string, x: number, y: number, style: TextStyle): void {
  fit(ctx, text, style);
  ctx.fillStyle = style.color ?? '#fff';
  ctx.textAlign = style.align ?? 'center';
  ctx.fillText(tr(text), x, y);
}

/** Sets the largest font, in steps of 2 px, in which the text fits. Returns the text's width in that font. */
function fit(ctx: Context, text: string, style: TextStyle): number {
  const { weight, size, maxWidth = TEXT_WIDTH } = style;
  ctx.font = `${weight} ${size}px ${getComputedStyle(document.body).fontFamily || 'sans-serif'}`;
  const { width } = ctx.measureText(tr(text));
  return width <= maxWidth || size <= MIN_TEXT_SIZE ? width : fit(ctx, text, { ...style, size: size - 2 });
}

interface Pill {
  readonly top: number;
  readonly height: number;
  /** The space beside the text, both sides together. */
  readonly padding: number;
  readonly fill: string;
}
function drawPill(ctx: Context, text: string, { top, height, padding, fill }: Pill, font: TextStyle): void {
  const style = { ...font, maxWidth: TEXT_WIDTH - padding };
  const width = fit(ctx, text, style) + padding;
  fillRounded(ctx, [CENTRE - width / 2, top, width, height, height / 2], fill);
  write(ctx, text, CENTRE, top + height / 2, style);
}

type Rounded = readonly [x: number, y: number, width: number, height: number, radius: number];
function fillRounded(ctx: Context, box: Rounded, fill: string | CanvasGradient): void {
  ctx.beginPath();
  ctx.roundRect(...box);
  ctx.fillStyle = fill;
  ctx.fill();
}

function withShadow(ctx: Context, shadow: { alpha: number; blur: number; down: number }, draw: () => void): void {
  ctx.save();
  ctx.shadowColor = `rgb(0 0 0 / ${shadow.alpha})`;
  ctx.shadowBlur = shadow.blur;
  ctx.shadowOffsetY = shadow.down;
  draw();
  ctx.restore();
}

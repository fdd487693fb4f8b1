// The garden's board in 3D: its checkered ground and the decorations on it.

import { type Group, type Matrix4, type Object3D, Sprite, SpriteMaterial, type Texture } from 'three';
import { rng } from '../../../base/seed.ts';
import { line } from '../../../kits/shapes.ts';
import { itemById } from '../../../wallet/items/index.ts';
import type { Ground } from '../../../wallet/items/item.ts';
import { SPRITES } from '../../sprites.ts';
import { fuse, group, place, repeat } from '../batch.ts';
import { box, canvas2d, M, moved, plane } from '../kit.ts';
import { painting, rect } from '../textures.ts';
import { deco3D, ROTATE } from './models.ts';
import { WHITE } from './parts.ts';
import { BLOCKED, type Bob, type SpaceContext, type WalkGrid } from './space.ts';

const CELL_PIXELS = 48;
const STROKES_PER_CELL = 40;
/** The height at which decorations stand. */
const TOP = 0.04;
const HOVERING = new Set(['butterfly', 'firefly']);

/** The board has `n` cells a side. Its left edge is at x = `ox`, and its back edge at z = 0. */
export interface BoardPlan {
  readonly n: number;
  readonly ox: number;
}

function paintGround(n: number, { top }: Ground, anisotropy: number): Texture {
  const side = n * CELL_PIXELS;
  const c = canvas2d(side, side);
  for (let row = 0; row < n; row++) {
    for (let column = 0; column < n; column++) {
      rect(c, column * CELL_PIXELS, row * CELL_PIXELS, CELL_PIXELS, CELL_PIXELS, top[(column + row) % 2]);
    }
  }
  const v = rng(n * 31);
  for (let i = 0; i < n * n * STROKES_PER_CELL; i++) {
    const [x, y] = [v() * side, v() * side];
    const color = v() < 0.5 ? 'rgba(0,0,0,.08)' : 'rgba(255,255,255,.12)';
    line(c, [x, y], [x + (v() - 0.5) * 2, y - 3 - v() * 4], color, 1.2);
  }
  const texture = painting(c);
  texture.anisotropy = anisotropy;
  return texture;
}

export function boardGround({ n, ox }: BoardPlan, ground: Ground, anisotropy: number): Group {
  const [x, z] = [ox + n / 2, n / 2];
  return fuse(
    box(n + 0.24, 0.16, n + 0.24, ground.side[0], x, -0.07, z),
    // Turf that closes the gap under the picture.
    box(n, 0.025, n, ground.top[1], x, 0.0225, z),
    plane(n, n, M(WHITE, { map: paintGround(n, ground, anisotropy) }), x, z, 0.045),
  );
}

interface Tile {
  readonly index: number;
  readonly x: number;
  readonly z: number;
}

/** The cells that hold a decoration, by its art key. Items that this version cannot draw are skipped. */
function tilesByArt({ n, ox }: BoardPlan, tiles: Readonly<Record<string, string>> = {}): Map<string, Tile[]> {
  const byArt = new Map<string, Tile[]>();
  for (let index = 0; index < n * n; index++) {
    const item = itemById(tiles[index]);
    if (item?.slot !== 'garden' || !SPRITES[item.data.art]) continue;
    const tile = { index, x: ox + (index % n), z: Math.floor(index / n) };
    byArt.set(item.data.art, [...(byArt.get(item.data.art) ?? []), tile]);
  }
  return byArt;
}

/** A hash of the cell turns round models, so that neighbours differ and every visit shows the same garden. */
const placeOn = ({ index, x, z }: Tile, art: string): Matrix4 =>
  place(x + 0.5, TOP, z + 0.5, ROTATE.has(art) ? ((index * 2654435761) % 628) / 100 : 0);

function pictureCard({ x, z }: Tile, material: SpriteMaterial): Sprite {
  const card = new Sprite(material);
  card.scale.set(1.1, 1.1, 1);
  // A sprite's drawing touches the ground 6 of 64 units above its lower edge.
  card.center.set(0.5, 6 / 64);
  return moved(card, x + 0.5, TOP, z + 0.5);
}

/** Stands the layout's decorations on the board and blocks their cells. */
export function decorations(plan: BoardPlan, cells: WalkGrid, ctx: SpaceContext): { root: Group; bob: Bob[] } {
  const parts: Object3D[] = [];
  const bob: Bob[] = [];
  for (const [art, tiles] of tilesByArt(plan, ctx.garden?.tiles)) {
    for (const { x, z } of tiles) cells.set(x, z, x, z, BLOCKED);
    const model = deco3D(art, ctx.tx);
    if (model) {
      const places = tiles.map((tile) => placeOn(tile, art));
      parts.push(repeat(model, places));
      continue;
    }
    // The clear corners of a card must not hide what is drawn after it.
    const material = new SpriteMaterial({ map: ctx.tex(art), alphaTest: 0.02 });
    const cards = tiles.map((tile) => pictureCard(tile, material));
    parts.push(...cards);
    if (HOVERING.has(art)) bob.push(...cards.map((card, i) => ({ o: card, y: 0.35, k: tiles[i].index })));
  }
  return { root: group(...parts), bob };
}

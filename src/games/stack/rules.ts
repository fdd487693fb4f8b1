// The stacker's tower: the block that slides above it, and what a drop leaves of that block. Lengths are in pixels.

interface Tuning {
  /** The block's speed in px/s: at the start, more for each floor, and at most. */
  readonly v0: number;
  readonly dv: number;
  readonly vmax: number;
  /** How far a perfect drop may be off. */
  readonly perfect: number;
}
export const LV = {
  easy: { v0: 150, dv: 5, vmax: 400, perfect: 7 },
  normal: { v0: 190, dv: 7, vmax: 480, perfect: 5 },
  hard: { v0: 240, dv: 9, vmax: 560, perfect: 4 },
} satisfies Record<string, Tuning>;

/** The height of a floor, and the depth of its top and side faces. */
export const BH = 26;
export const D = 12;
/** How far the block slides to each side of the tower, in canvas widths. */
const SWEEP = 0.46;
/** From this many perfect drops in a row, each one widens the block by up to so many pixels. */
const REGROWTH = { from: 3, pixels: 12 };

/** The left edge and the width of a front face. */
export interface Block {
  x: number;
  w: number;
}
interface MovingBlock extends Block {
  dir: 1 | -1;
  /** The range of `x`. */
  readonly min: number;
  readonly max: number;
  readonly speed: number;
}

export interface Tower {
  readonly tuning: Tuning;
  /** The starting width, which no block exceeds. */
  readonly w0: number;
  /** The pedestal, then the floors. */
  readonly blocks: Block[];
  /** Null after a miss. */
  cur: MovingBlock | null;
  /** Perfect drops: in the current run, in the round, and in the longest run. */
  combo: number;
  perfects: number;
  maxCombo: number;
}

/** A pedestal in the middle of a canvas of that width. Call `spawn` for the first block. */
export function newTower(tuning: Tuning, width: number): Tower {
  const w0 = Math.min(0.6 * width, 250);
  return { tuning, w0, blocks: [{ x: (width - w0 - D) / 2, w: w0 }], cur: null, combo: 0, perfects: 0, maxCombo: 0 };
}

export const topBlock = ({ blocks }: Tower): Block => blocks[blocks.length - 1];

/** Starts the next block. The sides alternate, beginning on the left. */
export function spawn(tower: Tower, width: number): void {
  const { v0, dv, vmax } = tower.tuning;
  const floor = tower.blocks.length;
  const { x, w } = topBlock(tower);
  const dir = floor % 2 ? 1 : -1;
  const range = SWEEP * width;
  tower.cur = { x: x - dir * range, w, dir, min: x - range, max: x + range, speed: Math.min(vmax, v0 + floor * dv) };
}

export function slide(block: MovingBlock, dt: number): void {
  block.x += block.dir * block.speed * dt;
  if (block.x >= block.min && block.x <= block.max) return;
  block.dir = block.x > block.max ? -1 : 1;
  block.x = block.x > block.max ? block.max : block.min;
}

/** `piece` is what falls, and `side` where: -1 on the left. */
type Drop =
  { readonly kind: 'perfect' } | { readonly kind: 'cut' | 'miss'; readonly piece: Block; readonly side: 1 | -1 };

/** Drops the moving block where it is. What stays of it becomes the next floor. */
export function place(tower: Tower, { x, w }: Block): Drop {
  const below = topBlock(tower);
  const [left, right] = [Math.max(x, below.x), Math.min(x + w, below.x + below.w)];
  const side = x < below.x ? -1 : 1;
  tower.cur = null;
  if (right > left && Math.abs(x - below.x) <= tower.tuning.perfect) return placePerfectly(tower);
  tower.combo = 0;
  if (right <= left) return { kind: 'miss', piece: { x, w }, side };
  tower.blocks.push({ x: left, w: right - left });
  return { kind: 'cut', piece: { x: side < 0 ? x : right, w: w - (right - left) }, side };
}

function placePerfectly(tower: Tower): Drop {
  const { x, w } = topBlock(tower);
  tower.combo++;
  tower.perfects++;
  tower.maxCombo = Math.max(tower.maxCombo, tower.combo);
  const growth = tower.combo >= REGROWTH.from ? Math.min(REGROWTH.pixels, tower.w0 - w) : 0;
  tower.blocks.push({ x: x - growth / 2, w: w + growth });
  return { kind: 'perfect' };
}

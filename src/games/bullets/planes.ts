// Draws the propeller planes. All share one shape, given nose up in units of a sixteenth of the plane's size.

import { clamp } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { spriteCache } from '../../engine/sprite.ts';
import { type Ctx, disc, linear, mirrored, outline, oval, plate, polygon } from '../../kits/draw.ts';
import type { FoeKind } from './rules.ts';

type Model = FoeKind | 'player';
interface Livery {
  readonly size: number;
  readonly color: string;
  /** The colours of the wing roundel, from the outside in. The first is that of the nose too. */
  readonly roundel: readonly [string, string];
  /** The engine pods' distances from the middle. */
  readonly pods: readonly number[];
}

const ENEMY_ROUNDEL = ['#E5383B', '#8E1622'] as const;
const FIGHTER: Livery = { size: 20, color: '#6E8C4A', roundel: ENEMY_ROUNDEL, pods: [] };
const LIVERIES: Readonly<Record<Model, Livery>> = {
  player: { size: 21, color: '#E8EEF6', roundel: ['#2F6FE0', '#FFFFFF'], pods: [] },
  fighter: FIGHTER,
  sweep: FIGHTER,
  gun: { size: 34, color: '#9C7A4C', roundel: ENEMY_ROUNDEL, pods: [-7.5, 7.5] },
  boss: { size: 58, color: '#5A5F7A', roundel: ENEMY_ROUNDEL, pods: [-10.6, -6, 6, 10.6] },
};

// biome-ignore format: an outline reads best as a run of points
const SHAPE = {
  wings: mirrored([[0, -7], [14.5, -4.8], [17, -3.8], [18, -2], [17.4, -0.2], [15, 1], [4, 3], [0, 4]]),
  tail: mirrored([[0, 9.5], [6.4, 11.6], [7.6, 13], [6.8, 14.6], [0, 15]]),
  fuselage: mirrored([[0, -14.4], [2.2, -13.8], [3.1, -11.5], [3.4, -5], [3, 2], [1.5, 12], [0.6, 16], [0, 16.5]]),
};
const NOSE_Y = -15;
const POD_Y = -9.6;
const LIGHT = 'rgba(255,255,255,.4)';
const SHADE = 'rgba(4,14,34,.38)';
const CLEAR = 'rgba(128,128,128,0)';

/** A sprite of the plane's size, painted in the shape's units. */
const planeSprite = (model: Model, paint: (c: Ctx, livery: Livery) => void) => {
  const livery = LIVERIES[model];
  return E.sprite(2.5 * livery.size, 2.25 * livery.size, (c, w, h) => {
    c.translate(w / 2, h / 2);
    c.scale(livery.size / 16, (model === 'player' ? 1 : -1) * (livery.size / 16));
    c.lineJoin = 'round';
    paint(c, livery);
  });
};

function paintPlane(c: Ctx, { size, color, roundel, pods }: Livery): void {
  const edge = () => outline(c, 'rgba(6,18,40,.8)', 16 / size);
  const rounded = (x: number, r: number) => linear(c, [x - r, 0], [x + r, 0], LIGHT, [0.55, CLEAR], SHADE);
  /** Lays the light and the edge over the shape that was just filled. */
  const finish = (light: CanvasGradient) => {
    c.fillStyle = light;
    c.fill();
    edge();
  };

  polygon(c, SHAPE.tail, color);
  finish(linear(c, [0, 10], [0, 16], LIGHT, CLEAR, SHADE));
  polygon(c, SHAPE.wings, color);
  finish(linear(c, [0, -7], [0, 5], LIGHT, [0.55, CLEAR], SHADE));
  for (const side of [-1, 1]) {
    const r = pods.length ? 1.7 : 2.5;
    disc(c, side * (16.2 - 1.4 * r), -1.9, r, roundel[0]);
    disc(c, side * (16.2 - 1.4 * r), -1.9, 0.68 * r, roundel[1]);
  }
  for (const x of pods) {
    c.beginPath();
    c.roundRect(x - 1.5, POD_Y + 0.4, 3, 9.5, [1.2, 1.2, 1.5, 1.5]);
    c.fillStyle = color;
    c.fill();
    finish(rounded(x, 1.5));
    plate(c, x - 1.3, POD_Y + 0.4, 2.6, 1.6, 0.8, '#232838');
  }
  polygon(c, SHAPE.fuselage, color);
  finish(rounded(0, 3.4));
  plate(c, -2.6, -14.2, 5.2, 2.8, 1.3, roundel[0]);
  plate(c, -0.45, 10, 0.9, 6, 0.45, SHADE);
  oval(c, 0, -5.6, 1.9, 3.6, linear(c, [-2, -9], [2, -2], '#D8F6FF', '#2B6FA8'));
  edge();
}

const body = spriteCache((model: Model) => planeSprite(model, paintPlane));
const shadow = spriteCache((model: Model) =>
  planeSprite(model, (c) => {
    c.filter = 'blur(2px)'; // Safari ignores it, and shows a sharp shadow
    for (const part of Object.values(SHAPE)) polygon(c, part, '#02122B');
  }),
);

/** Planes and bullets appear and vanish behind the HUD, which is transparent. They fade there, so that none pops. */
export const opacityAt = (y: number): number => clamp((y - E.top + 30) / 30, 0, 1);

/** Two blades seen edge on, inside the faint disc that they sweep. */
function drawPropeller(c: Ctx, x: number, y: number, r: number): void {
  const blade = r * (0.25 + 0.75 * Math.abs(Math.cos(37 * E.clock + r * x)));
  oval(c, x, y, r, 0.2 * r, 'rgba(255,255,255,.22)');
  oval(c, x, y, blade, 0.11 * r, 'rgba(240,246,255,.85)');
}

export function drawShadow(c: Ctx, model: Model, x: number, y: number): void {
  const { size } = LIVERIES[model];
  c.globalAlpha = 0.3 * opacityAt(y);
  shadow(model).drawCentered(x + 6 + 0.2 * size, y + 10 + 0.3 * size, 0.85);
  c.globalAlpha = 1;
}

/** `bank`, from -1 to 1, rolls the plane to one side. */
export function drawPlane(c: Ctx, model: Model, x: number, y: number, bank = 0): void {
  const { size, pods } = LIVERIES[model];
  const unit = size / 16;
  const forward = model === 'player' ? unit : -unit;
  c.save();
  c.globalAlpha = opacityAt(y);
  c.translate(x, y);
  c.rotate(0.14 * bank);
  c.scale(1 - 0.2 * Math.abs(bank), 1);
  body(model).drawCentered(0, 0);
  drawPropeller(c, 0, NOSE_Y * forward, (pods.length ? 5 : 7) * unit);
  for (const pod of pods) drawPropeller(c, pod * unit, POD_Y * forward, (pods.length > 2 ? 2.3 : 3.4) * unit);
  c.restore();
}

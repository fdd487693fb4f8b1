// The inside of the player's house: a table, two chairs to sit on, and a bed.

import { type Group, type Material, type Object3D, Vector3 } from 'three';
import { fuse, group } from '../batch.ts';
import { ball, box, cyl, ico, M, moved, plane, SIDES, shadows, type TextureSet, turned } from '../kit.ts';
import { corners, fading, painted, post, WHITE } from './parts.ts';
import { BLOCKED, type GardenSpace, grid, type Seat, type SpaceContext, trigger, type Wall } from './space.ts';

const W = 8;
const H = 6;
const WALL_HEIGHT = 2.6;
const BACKGROUND = '#efe7d8';

/** Both chairs face the table. */
const SEATS: readonly Seat[] = SIDES.map((side) => {
  const [x, z] = [4 + side * 1.5, 2.5];
  return { x, z, ry: (-side * Math.PI) / 2, y: 0.49, out: { x, z: z + 0.95 } };
});
const BED = { x: 7, z: 1.9, y: 0.8, out: { x: 5.5, z: 1.3 } };

function windows(): Object3D[] {
  const glass = M('#bfe6fb', { roughness: 0.1, metalness: 0.2, emissive: '#bfe6fb', emissiveIntensity: 0.35 });
  return [2, 6].flatMap((x) => [
    box(1, 0.72, 0.06, WHITE, x, 1.5, 0.03),
    box(0.86, 0.6, 0.06, glass, x, 1.5, 0.04),
    box(0.04, 0.6, 0.02, WHITE, x, 1.5, 0.08),
  ]);
}

/** They stand outside the grid, whose edge keeps the player in. The doorway is only a picture. */
function walls(tx: TextureSet): Wall[] {
  // The glow keeps the plaster warm on the sides that only the blue sky lights.
  const plaster = { map: tx.get('plaster', 2, 1), emissive: '#ffc98a', emissiveIntensity: 0.22 };
  const wall = (w: number, d: number, x: number, z: number, h = WALL_HEIGHT) =>
    box(w, h, d, M(WHITE, plaster), x, WALL_HEIGHT - h / 2, z);
  // The front's three pieces fade as one unseen wall, or a camera behind the doorway would see little of the room.
  const front = wall(W, 0.2, 4, 6.1);
  front.material.visible = false;
  return [
    fading(wall(8.4, 0.2, 4, -0.1), ...windows()),
    ...[-0.1, 8.1].map((x) => fading(wall(0.2, 6.2, x, 3.1))),
    fading(front, ...[1.75, 6.25].map((x) => wall(3.5, 0.2, x, 6.1)), wall(1, 0.2, 4, 6.1, 0.8)),
  ];
}

const trim = (): Object3D[] => [
  box(W, 0.12, 0.04, '#8d6e63', 4, 0.06, 0.02),
  ...[0.02, W - 0.02].map((x) => box(0.04, 0.12, H, '#8d6e63', x, 0.06, 3)),
  box(1, 0.03, 0.2, '#8d6e63', 4, 0.005, 6.1), // threshold
];

function table(wood: Material): Group {
  const parts = group(
    box(1.8, 0.08, 0.9, wood, 0, 0.75),
    ...corners(0.8, 0.4, (x, z) => post(0.08, 0.75, wood, x, z)),
    cyl(0.12, 0.09, 0.14, WHITE, 0, 0.86),
    ball(0.07, '#ff7043', -0.04, 0.96, 0),
    ball(0.06, '#ffd23f', 0.06, 0.95, 0.02),
  );
  return moved(parts, 4, 0, 2.5);
}

function chair({ x, z, ry }: Seat, wood: Material): Group {
  const parts = group(
    box(0.5, 0.08, 0.5, wood, 0, 0.45),
    box(0.5, 0.55, 0.08, wood, 0, 0.75, -0.22),
    ...corners(0.2, 0.2, (legX, legZ) => post(0.05, 0.45, wood, legX, legZ)),
  );
  return turned(moved(parts, x, 0, z), 0, ry, 0);
}

const bed = (wood: Material): Object3D[] => [
  box(1.8, 0.4, 1.9, wood, 7, 0.2, 1),
  box(1.7, 0.18, 1.8, WHITE, 7, 0.49, 1),
  box(1.72, 0.2, 1.22, '#64b5f6', 7, 0.51, 1.3),
  box(0.9, 0.12, 0.4, WHITE, 7, 0.64, 0.35),
  box(1.8, 0.7, 0.08, wood, 7, 0.7, 0.04),
];

const rugs = (): Object3D[] => [
  box(2.4, 0.01, 1.6, '#ef9a9a', 4, 0.005, 4.2),
  box(2, 0.01, 1.2, '#ffcdd2', 4, 0.01, 4.2),
];

const pottedPlant = (): Object3D[] => [
  cyl(0.18, 0.13, 0.3, '#c96a3f', 0.6, 0.15, 5.3),
  ico(0.26, '#4fa83f', 0.6, 0.5, 5.3),
  ico(0.18, '#5cbc4a', 0.66, 0.76, 5.26),
];

export function buildHouse(ctx: SpaceContext): GardenSpace {
  const { tx } = ctx;
  const cells = grid(W, H);
  cells.set(2, 2, 5, 2, BLOCKED); // chairs and table
  cells.set(6, 0, 7, 1, BLOCKED); // bed
  cells.set(0, 5, 0, 5, BLOCKED); // plant

  const floor = plane(W, H, painted(tx, 'wood', 2, 1.5, { roughness: 0.6 }), 4, 3);
  const grain = { map: tx.get('wood', 0.5, 0.5) };
  const [light, dark] = [M('#e0bd98', grain), M('#a1887f', grain)];
  const chairs = SEATS.map((seat) => chair(seat, dark));
  const furniture = [table(light), ...chairs, ...bed(light), ...rugs(), ...pottedPlant()];
  const room = walls(tx);
  const root = group(...room, fuse(floor, ...trim(), ...furniture));
  shadows(root);
  // Shadows on the walls would leak a line of light at each corner.
  for (const wall of room) wall.traverse((part) => (part.receiveShadow = false));

  return {
    id: 'house',
    name: '집',
    ...cells,
    root,
    fade: room,
    trig: [
      ...SEATS.map((seat) => trigger(seat.out.x, seat.out.z, 0.85, '🪑 의자에 앉기', () => ctx.sit(seat))),
      trigger(5.55, 1.25, 0.9, '🛏️ 침대에 눕기', () => ctx.lie(BED)),
      trigger(4, 5.4, 0.9, '🚪 정원으로 나가기', () => ctx.go('garden', 'house')),
    ],
    bob: [],
    flows: [],
    upd: [],
    outdoor: false,
    sky: [BACKGROUND, BACKGROUND],
    center: new Vector3(W / 2, 0, H / 2),
    viewDist: 9,
    spawns: { fromGarden: { x: 4, z: 4.8, ry: Math.PI } },
  };
}

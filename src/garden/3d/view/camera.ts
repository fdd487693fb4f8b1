// The camera of the walkable view: behind the doll, where it sees through walls, or in the doll's eyes.

import { type Material, type PerspectiveCamera, Plane, Raycaster, Vector2, Vector3 } from 'three';
import { clamp, lerp, patch } from '../../../base/util.ts';
import type { Pose } from '../doll/pose.ts';
import { materialsOf, SIDES } from '../kit.ts';
import type { GardenSpace, Spot, Wall } from '../world/space.ts';
import { LEVEL_LOOK, type ViewState } from './state.ts';

/** The heights above the doll's origin of the first person's eyes, and of the point that the third person looks at. */
const EYE_Y: Record<Pose, number> = { walk: 1.55, jump: 1.55, sit: 1.45, ride: 1.45, swim: 1.3, lie: 0.2 };
const HEAD_Y: Record<Pose, number> = { walk: 1.35, jump: 1.35, sit: 1.35, ride: 1.35, swim: 1.2, lie: 0.2 };
/** A wall that hides one of the doll's ears, the chest or the knees turns see-through. */
const EAR_Y = 1.5;
const CHEST_Y = 1;
const KNEE_Y = 0.35;
/** Less than the doll's least distance from a wall. */
const HALF_HEAD = 0.23;
/** From the middle of a lying doll to its eyes. */
const TO_PILLOW = 0.7;

/** Keeps the camera above the ground and the water. */
const LOWEST = 0.22;
const SEE_THROUGH = 0.1;
/** The time in which a wall turns see-through and back. One that only grazes the line of sight then does not flicker. */
const FADE_SECONDS = 0.25;
/** The part of the opening flight that passes in a second. */
const INTRO_RATE = 1.4;

const GROUND = new Plane(new Vector3(0, 1, 0));
const ray = new Raycaster();

/** Puts the camera behind the doll, as a space starts. Indoors it looks in over the walls. */
export function resetCamera(s: ViewState, { outdoor }: GardenSpace): void {
  patch(s, { yaw: s.ry + Math.PI, pitch: outdoor ? 0.38 : 0.95, dist: outdoor ? 5.2 : 4.6, look: LEVEL_LOOK });
}

export function zoom(s: ViewState, factor: number): void {
  if (s.view === '3p') s.dist = clamp(s.dist * factor, 2.2, 9);
}

/** Turns the camera by a drag of that many pixels. */
export function lookAround(s: ViewState, dx: number, dy: number): void {
  if (s.view === '1p') patch(s, { yaw: s.yaw - 0.005 * dx, look: clamp(s.look - 0.004 * dy, -1.1, 1.1) });
  else patch(s, { yaw: s.yaw - 0.006 * dx, pitch: clamp(s.pitch + 0.004 * dy, 0.08, 1.25) });
}

/** The point of the ground that is seen at (x, y) of the picture, each from -1 to 1. Null for the sky. */
export function groundAt(camera: PerspectiveCamera, x: number, y: number): Spot | null {
  ray.setFromCamera(new Vector2(x, y), camera);
  return ray.ray.intersectPlane(GROUND, new Vector3());
}

const abovePlayer = (s: ViewState, height: number) => new Vector3(s.pos.x, s.baseY + s.jy + height, s.pos.z);
const direction = (yaw: number, up: number) => new Vector3().setFromSphericalCoords(1, Math.PI / 2 - up, yaw);

interface Shot {
  readonly eye: Vector3;
  readonly target: Vector3;
}

function firstPerson(s: ViewState): Shot {
  const eye = abovePlayer(s, EYE_Y[s.st]);
  if (s.st === 'lie') eye.z -= TO_PILLOW;
  return { eye, target: direction(s.yaw + Math.PI, s.look).add(eye) };
}

function thirdPerson(s: ViewState): Shot {
  const head = abovePlayer(s, HEAD_Y[s.st]);
  return { eye: direction(s.yaw, s.pitch).multiplyScalar(s.dist).add(head), target: head };
}

/** Blends the shot towards a high corner of the space, less with every frame. */
function flyIn(s: ViewState, { eye, target }: Shot, { center, viewDist }: GardenSpace, dt: number): void {
  s.intro = Math.max(0, s.intro - INTRO_RATE * dt);
  eye.lerp(new Vector3(0.6, 0.7, 0.6).multiplyScalar(viewDist).add(center), s.intro ** 2);
  target.lerp(center, s.intro ** 2);
}

/** Only the wall and its own children count. Its trim lies deeper, and is too thin to hide the doll. */
function isBetween(wall: Wall, from: Vector3, to: Vector3): boolean {
  ray.set(from, to.clone().sub(from).normalize());
  ray.far = from.distanceTo(to);
  return ray.intersectObjects([wall, ...wall.children], false).length > 0;
}

/** The opacity that each material had before it was first faded. */
const ownOpacity = new WeakMap<Material, number>();
/** How far each wall has turned see-through, from 0 to 1. */
const faded = new WeakMap<Wall, number>();

function setSeeThrough(material: Material, share: number): void {
  const own = ownOpacity.get(material) ?? material.opacity;
  ownOpacity.set(material, own);
  patch(material, { opacity: own * lerp(1, SEE_THROUGH, share), depthWrite: share < 0.5 });
}

function fadeWalls(s: ViewState, eye: Vector3, { fade }: GardenSpace, dt: number): void {
  const across = direction(s.yaw + Math.PI / 2, 0);
  const watched = [
    ...SIDES.map((side) => abovePlayer(s, EAR_Y).addScaledVector(across, side * HALF_HEAD)),
    ...[CHEST_Y, KNEE_Y].map((height) => abovePlayer(s, height)),
  ];
  for (const wall of fade) {
    // Cast from the doll: a ray from a camera inside the wall would meet only back faces, which do not count.
    const hides = s.view === '3p' && watched.some((point) => isBetween(wall, point, eye));
    const change = (hides ? dt : -dt) / FADE_SECONDS;
    const share = clamp((faded.get(wall) ?? Number(hides)) + change, 0, 1);
    faded.set(wall, share);
    wall.traverse((part) => {
      for (const material of materialsOf(part)) setSeeThrough(material, share);
    });
  }
}

/** Places the camera for this frame. On the slide it follows `tangent`, the slide's direction. */
export function updateCamera(
  s: ViewState,
  camera: PerspectiveCamera,
  space: GardenSpace,
  dt: number,
  tangent?: Vector3,
): void {
  if (tangent) s.yaw = Math.atan2(-tangent.x, -tangent.z);
  if (tangent && s.view === '1p') s.look = Math.max(-0.9, Math.asin(tangent.y));

  const shot = s.view === '1p' ? firstPerson(s) : thirdPerson(s);
  shot.eye.y = Math.max(shot.eye.y, LOWEST);
  if (s.intro > 0) flyIn(s, shot, space, dt);
  camera.position.copy(shot.eye);
  camera.lookAt(shot.target);
  fadeWalls(s, shot.eye, space, dt);
}

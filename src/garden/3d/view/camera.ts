// The camera of the walkable view: behind the doll and in front of walls, or in the doll's eyes.

import { type Material, type PerspectiveCamera, Plane, Raycaster, Vector2, Vector3 } from 'three';
import { clamp, patch } from '../../../base/util.ts';
import type { Pose } from '../doll/pose.ts';
import { materialsOf, SIDES } from '../kit.ts';
import type { GardenSpace, Spot, Wall } from '../world/space.ts';
import { LEVEL_LOOK, type ViewState } from './state.ts';

/** The heights above the doll's origin of the first person's eyes, and of the point that the third person looks at. */
const EYE_Y: Record<Pose, number> = { walk: 1.55, jump: 1.55, sit: 1.45, ride: 1.45, swim: 1.3, lie: 0.2 };
const HEAD_Y: Record<Pose, number> = { walk: 1.35, jump: 1.35, sit: 1.35, ride: 1.35, swim: 1.2, lie: 0.2 };
/** A wall that hides the doll's head or a shoulder turns see-through. Indoors the knees count too. */
const CROWN_Y = 1.65;
const SHOULDER_Y = 1.2;
const KNEE_Y = 0.35;
/** Less than the doll's least distance from a wall. */
const HALF_SHOULDERS = 0.2;
/** From the middle of a lying doll to its eyes. */
const TO_PILLOW = 0.7;

/** Keeps the camera above the ground and the water. */
const LOWEST = 0.22;
/** The camera stays this far in front of a wall, but no closer than `CLOSEST` to the head. */
const WALL_GAP = 0.25;
/** Any closer, and the doll would fill the picture. The camera then stands in the wall or behind it. */
const CLOSEST = 2.2;
const SEE_THROUGH = 0.22;
/** The part of the opening flight that passes in a second. */
const INTRO_RATE = 1.4;

const GROUND = new Plane(new Vector3(0, 1, 0));
const ray = new Raycaster();

/** Puts the camera behind the doll, as a space starts. Indoors it looks in over the walls. */
export function resetCamera(s: ViewState, { outdoor }: GardenSpace): void {
  patch(s, { yaw: s.ry + Math.PI, pitch: outdoor ? 0.38 : 0.95, dist: outdoor ? 5.2 : 4.6, look: LEVEL_LOOK });
}

export function zoom(s: ViewState, factor: number): void {
  if (s.view === '3p') s.dist = clamp(s.dist * factor, CLOSEST, 9);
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

function thirdPerson(s: ViewState, { occ }: GardenSpace): Shot {
  const head = abovePlayer(s, HEAD_Y[s.st]);
  const back = direction(s.yaw, s.pitch);
  ray.set(head, back);
  ray.far = s.dist;
  const [wall] = ray.intersectObjects([...occ], false);
  const distance = wall ? Math.max(CLOSEST, wall.distance - WALL_GAP) : s.dist;
  return { eye: back.multiplyScalar(distance).add(head), target: head };
}

/** Blends the shot towards a high corner of the space, less with every frame. */
function flyIn(s: ViewState, { eye, target }: Shot, { center, viewDist }: GardenSpace, dt: number): void {
  s.intro = Math.max(0, s.intro - INTRO_RATE * dt);
  eye.lerp(new Vector3(0.6, 0.7, 0.6).multiplyScalar(viewDist).add(center), s.intro ** 2);
  target.lerp(center, s.intro ** 2);
}

function isBetween(wall: Wall, from: Vector3, to: Vector3): boolean {
  ray.set(from, to.clone().sub(from).normalize());
  ray.far = from.distanceTo(to);
  return ray.intersectObject(wall, false).length > 0;
}

/** The opacity that each material had before it was first faded. */
const ownOpacity = new WeakMap<Material, number>();

function setSeeThrough(material: Material, isSeeThrough: boolean): void {
  const own = ownOpacity.get(material) ?? material.opacity;
  ownOpacity.set(material, own);
  patch(material, { opacity: isSeeThrough ? SEE_THROUGH * own : own, depthWrite: !isSeeThrough });
}

function fadeWalls(s: ViewState, eye: Vector3, { fade, outdoor }: GardenSpace): void {
  const across = direction(s.yaw + Math.PI / 2, 0);
  const watched = [
    ...SIDES.map((side) => abovePlayer(s, SHOULDER_Y).addScaledVector(across, side * HALF_SHOULDERS)),
    ...(outdoor ? [CROWN_Y] : [CROWN_Y, KNEE_Y]).map((height) => abovePlayer(s, height)),
  ];
  for (const wall of fade) {
    // Cast from the doll: a ray from a camera inside the wall would meet only back faces, which do not count.
    const hides = s.view === '3p' && watched.some((point) => isBetween(wall, point, eye));
    wall.traverse((part) => {
      for (const material of materialsOf(part)) setSeeThrough(material, hides);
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

  const shot = s.view === '1p' ? firstPerson(s) : thirdPerson(s, space);
  shot.eye.y = Math.max(shot.eye.y, LOWEST);
  if (s.intro > 0) flyIn(s, shot, space, dt);
  camera.position.copy(shot.eye);
  camera.lookAt(shot.target);
  fadeWalls(s, shot.eye, space);
}

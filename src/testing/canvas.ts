// A 2D canvas for tests. It draws nothing, but throws where a browser throws (negative radii, empty images, bad colour
// stops), and also on NaN and unreadable colours, which a browser skips without a word.

/** Methods that only need finite numbers. */
const PLAIN_PATH_METHODS = ['moveTo', 'lineTo', 'bezierCurveTo', 'quadraticCurveTo', 'rect', 'closePath'];
/**
 * Kept apart from the path methods, because those also go onto `FakePath2D`.
 */
const PLAIN_METHODS = [
  ...['beginPath', 'fill', 'stroke', 'clip', 'fillRect', 'strokeRect', 'clearRect', 'strokeText', 'putImageData'],
  ...['translate', 'rotate', 'scale', 'transform', 'setTransform', 'resetTransform', 'setLineDash'],
];
/** Path methods that take radii, with the positions of those arguments. */
const RADII = { arc: [2], arcTo: [4], ellipse: [2, 3], roundRect: [4] };

/**
 * The keys also decide which properties `fakeContext` guards: one that is missing here would be
 * assigned without a check.
 */
const DEFAULT_STATE = {
  fillStyle: '#000',
  strokeStyle: '#000',
  shadowColor: '#0000',
  shadowBlur: 0,
  shadowOffsetX: 0,
  shadowOffsetY: 0,
  globalAlpha: 1,
  globalCompositeOperation: 'source-over',
  lineWidth: 1,
  lineCap: 'butt',
  lineJoin: 'miter',
  lineDashOffset: 0,
  font: '10px sans-serif',
  textAlign: 'start',
  textBaseline: 'alphabetic',
};
const COLOR_PROPERTIES = new Set(['fillStyle', 'strokeStyle', 'shadowColor']);

/**
 * Any single word passes as a colour name, even "undefined", so `checkColor` also tests
 * `BROKEN_VALUE`.
 */
const COLOR = /^(#([\da-f]{3,4}|[\da-f]{6}|[\da-f]{8})|(rgb|hsl)a?\(([-+\d.e%,/ ]|deg)+\)|[a-z]+)$/i;
/** What a missing or miscalculated value leaves in a string. */
export const BROKEN_VALUE = /NaN|undefined|\bnull\b|Infinity|\[object /;

function refuse(call: string, args: readonly unknown[], reason: string): never {
  throw new Error(`${call}(${args.join(', ')}): ${reason}`);
}

/**
 * Descends into arrays, such as the radii of `roundRect`. Strings and omitted arguments pass.
 */
function checkFinite(call: string, args: readonly unknown[]): void {
  for (const arg of args) {
    if (Array.isArray(arg)) checkFinite(call, arg);
    else if (typeof arg === 'number' && !Number.isFinite(arg)) refuse(call, args, 'not a finite number');
  }
}

/**
 * An omitted radius becomes NaN, which is not below 0, and so passes.
 */
const isNegative = (radius: unknown): boolean => (Array.isArray(radius) ? radius.some(isNegative) : Number(radius) < 0);

/**
 * Finiteness comes first, since a NaN radius would not count as negative.
 */
function checkRadii(call: string, args: readonly unknown[], positions: readonly number[]): void {
  checkFinite(call, args);
  if (positions.some((at) => isNegative(args[at]))) refuse(call, args, 'negative radius');
}

function checkColor(call: string, color: unknown): void {
  if (typeof color !== 'string' || !COLOR.test(color) || BROKEN_VALUE.test(color)) refuse(call, [color], 'no colour');
}

/**
 * The negated test also refuses a missing image and a NaN size, which `width < 1` would let
 * through.
 */
function checkImage(call: string, image: { width: number; height: number } | undefined): void {
  if (!(image && image.width >= 1 && image.height >= 1)) refuse(call, [image?.width, image?.height], 'empty image');
}

/**
 * A pattern carries its `image`, which is checked again here because the canvas behind it may have
 * been resized since. Other objects, such as gradients, pass. In text, `NaNpx serif` as a font is
 * refused with "no value".
 */
function checkProperty(name: string, value: unknown): void {
  if (value instanceof Object && 'image' in value) checkImage(name, value.image as ImageBitmap);
  if (COLOR_PROPERTIES.has(name) && typeof value !== 'object') checkColor(name, value);
  else if (typeof value === 'number') checkFinite(name, [value]);
  else if (typeof value !== 'object' && BROKEN_VALUE.test(String(value))) refuse(name, [value], 'no value');
}

const plainMethods = (names: readonly string[]) =>
  Object.fromEntries(names.map((name) => [name, (...args: unknown[]) => checkFinite(name, args)]));

const PATH = {
  ...plainMethods(PLAIN_PATH_METHODS),
  ...Object.fromEntries(
    Object.entries(RADII).map(([name, at]) => [name, (...args: unknown[]) => checkRadii(name, args, at)]),
  ),
};

/**
 * One object serves all gradients, because it keeps no stops.
 */
const GRADIENT = {
  addColorStop(offset: number, color: string): void {
    if (!(offset >= 0 && offset <= 1)) refuse('addColorStop', [offset, color], 'offset outside 0 to 1');
    checkColor('addColorStop', color);
  },
};
/**
 * Without `radii`, only finiteness is checked. For a radial gradient, positions 2 and 5 are the
 * radii of its two circles.
 */
const gradientMaker =
  (call: string, radii: readonly number[] = []) =>
  (...args: unknown[]) => {
    checkRadii(call, args, radii);
    return GRADIENT;
  };

/**
 * Four bytes per pixel, all zero: 2 by 3 pixels give 24 bytes.
 */
const imageData = (width: number, height: number) => ({
  width,
  height,
  data: new Uint8ClampedArray(4 * width * height),
});

/**
 * Nothing in here depends on a particular context, so all contexts share these functions.
 */
const STATELESS = {
  ...PATH,
  ...plainMethods(PLAIN_METHODS),
  createLinearGradient: gradientMaker('createLinearGradient'),
  createConicGradient: gradientMaker('createConicGradient'),
  createRadialGradient: gradientMaker('createRadialGradient', [2, 5]),
  createPattern(image: ImageBitmap) {
    checkImage('createPattern', image);
    return { image, setTransform() {} };
  },
  drawImage(image: ImageBitmap, ...args: number[]) {
    checkImage('drawImage', image);
    checkFinite('drawImage', args);
  },
  createImageData: imageData,
  getImageData: (_x: number, _y: number, width: number, height: number) => imageData(width, height),
  // Ten units per UTF-16 code unit whatever the font: "abc" is 30 wide.
  measureText: (text: string) => ({ width: text.length * 10, actualBoundingBoxAscent: 9, actualBoundingBoxDescent: 1 }),
};

export class FakePath2D {
  addPath(): void {}
}
// Puts the checked path methods on the prototype, where every instance finds them.
Object.assign(FakePath2D.prototype, PATH);

interface FakeContext extends CanvasRenderingContext2D {
  /** Calls of `save` that no `restore` has matched yet. */
  readonly saveDepth: number;
}

/** The context of a canvas of that many pixels. Every text that it fills is pushed onto `texts`. */
export function fakeContext(width: number, height: number, texts?: string[]): FakeContext {
  let state: Record<string, unknown> = { ...DEFAULT_STATE };
  const saved: (typeof state)[] = [];
  const context = {
    ...STATELESS,
    canvas: { width, height },
    // A getter, because a plain property would stay at the 0 of the moment of creation.
    get saveDepth() {
      return saved.length;
    },
    // Saves a copy, since the setters below change `state` in place. With alpha 1 saved and 0.5
    // set afterwards, `restore` brings back 1.
    save: () => void saved.push({ ...state }),
    restore() {
      // A `restore` without a matching `save` leaves the state as it is, like in a browser.
      state = saved.pop() ?? state;
    },
    fillText(text: string, ...args: number[]) {
      checkFinite('fillText', [text, ...args]);
      texts?.push(text);
    },
  };
  // The accessors look up `state` at each use, so they follow `restore` when it swaps the object.
  for (const name of Object.keys(DEFAULT_STATE)) {
    Object.defineProperty(context, name, {
      get: () => state[name],
      set(value) {
        // Checked before it is stored, so a refused value leaves the old one in place.
        checkProperty(name, value);
        state[name] = value;
      },
    });
  }
  return context as unknown as FakeContext;
}

/** Gives a test without a DOM a `document` that makes only fake canvases, for code that paints textures. */
export function stubCanvases(): void {
  // Ignores the tag name. 300 by 150 is the default size of an HTML canvas; code may then assign
  // `width` and `height`, which `checkImage` reads when the canvas is drawn.
  const createElement = () => {
    const context = fakeContext(300, 150);
    // The same context is returned each time, so state set through one `getContext` call is seen
    // by the next.
    return Object.assign(context.canvas, { getContext: () => context });
  };
  Object.assign(globalThis, { document: { createElement } });
}
